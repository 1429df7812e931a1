import { fork, type ChildProcess } from 'node:child_process';
import { join } from 'node:path';

import { request, type APIRequestContext } from '@playwright/test';

import type { ClockMove } from '../../local-backend/control/control';
import type { NotificationRequest } from '../../local-backend/control/notifications';
import type { OrderRequest } from '../../local-backend/control/orders';
import type { Plan } from '../../local-backend/control/PlannedResponses';
import type { SentCall } from '../../local-backend/control/SentCalls';
import type { Message } from '../../local-backend/core/Outbox';
import type { DataSetName } from '../../local-backend/core/State';
import type { Order } from '../../local-backend/data/orders';
import type { PaymentServiceSettings } from '../../local-backend/data/paymentAttempts';
import type { Change } from '../../local-backend/hosted/Live';
import type { Push } from '../../local-backend/hosted/pushRelay';

const ROOT = join(__dirname, '..', '..');

/** Starts a local backend for one worker, and controls it for the tests. */
export class TestBackend {
  private constructor(
    readonly port: number,
    private readonly process: ChildProcess,
    private readonly control: APIRequestContext,
  ) {}

  static async start(site = 'dist/e2e'): Promise<TestBackend> {
    const options = ['--port', '0', '--site', site, '--media-host', '--test-controls'];
    const process = fork(join(ROOT, 'local-backend/main.ts'), options, {
      cwd: ROOT,
      execArgv: ['--import', 'tsx'],
      silent: true,
    });
    process.stderr?.pipe(global.process.stderr);
    const port = await new Promise<number>((resolve, reject) => {
      process.once('message', (message: { port: number }) => resolve(message.port));
      process.once('exit', () => reject(new Error('The local backend did not start.')));
    });
    const control = await request.newContext({
      baseURL: `https://127.0.0.1:${port}/__control/`,
      ignoreHTTPSErrors: true,
    });
    return new TestBackend(port, process, control);
  }

  async stop(): Promise<void> {
    await this.control.dispose();
    this.process.kill();
  }

  /** Recreates all data, and clears planned responses and recorded calls. */
  reset(dataSet: DataSetName = 'sample', now?: Date): Promise<void> {
    return this.post('reset', { dataSet, now });
  }

  /** Moves the clock of the business rules, applies what became due, and returns the new time. */
  async moveClock(move: ClockMove): Promise<Date> {
    return new Date((await this.post<{ now: string }>('clock', move)).now);
  }

  /** Moves the clock of the sign-in service, by which its tokens expire. */
  moveSessionClock(aheadMs: number): Promise<void> {
    return this.post('session-clock', { aheadMs });
  }

  /** Books a lesson without the wizard, and takes the order to the given status. */
  placeOrder(order: OrderRequest = {}): Promise<Order> {
    return this.post('orders', order);
  }

  /** A learner's orders as the server stores them, with charges and refunds, the newest last. */
  ordersOf({ id }: { id: string }): Promise<Order[]> {
    return this.get('orders', { learnerId: id });
  }

  /** Stores a notification for an account, and pushes it to its devices. */
  notify({ id }: { id: string }, notification: NotificationRequest): Promise<void> {
    return this.post(`notifications/${id}`, notification);
  }

  /** The notifications pushed to all devices, oldest first. */
  pushes(): Promise<Push[]> {
    return this.get('pushes');
  }

  /** Makes the payment service slow or unavailable, or limits it to checkout pages. */
  setPaymentService(settings: Partial<PaymentServiceSettings>): Promise<void> {
    return this.post('payment-service', settings);
  }

  /** Makes the next calls to a path fail, wait or get lost. */
  plan(plan: Plan): Promise<void> {
    return this.post('plan', plan);
  }

  /** Sends the change of a row to the live channels. */
  emit(change: Change): Promise<void> {
    return this.post('live', change);
  }

  /** The recorded calls to a path, or all of them, in order. */
  calls(path = ''): Promise<SentCall[]> {
    return this.get('calls', { path });
  }

  /** The last JSON body sent to a path. Bodies with secrets are not recorded. */
  lastBody(method: string, path: string): Promise<unknown> {
    return this.get('last-body', { method, path });
  }

  /** The codes and links that real services would have sent to an address, oldest first. */
  outbox(to: string): Promise<Message[]> {
    return this.get('outbox', { to });
  }

  /** Calls one of the controls in `local-backend/control`. */
  async post<T = void>(path: string, data: object = {}): Promise<T> {
    const response = await this.control.post(path, { data });
    if (!response.ok()) throw new Error(`${path}: ${await response.text()}`);
    return response.json();
  }

  async get<T>(path: string, params: Record<string, string> = {}): Promise<T> {
    const response = await this.control.get(path, { params });
    if (!response.ok()) throw new Error(`${path}: ${await response.text()}`);
    return response.json();
  }
}
