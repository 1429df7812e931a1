import { fork, type ChildProcess } from 'node:child_process';
import { join } from 'node:path';

import { request, type APIRequestContext } from '@playwright/test';

import type { ClockMove } from '../../local-backend/control/control';
import type { NotificationWish } from '../../local-backend/control/notifications';
import type { OrderWish } from '../../local-backend/control/orders';
import type { Plan } from '../../local-backend/control/plannedAnswers';
import type { SentCall } from '../../local-backend/control/sentCalls';
import type { Message } from '../../local-backend/core/outbox';
import type { DataSetName } from '../../local-backend/core/state';
import type { Order } from '../../local-backend/data/orders';
import type { PaymentServiceSettings } from '../../local-backend/data/paymentAttempts';
import type { Change } from '../../local-backend/hosted/live';
import type { Push } from '../../local-backend/hosted/pushRelay';

const ROOT = join(__dirname, '..', '..');

/** A local backend of its own for one worker, and the tests' hand on it. */
export class TestBackend {
  private constructor(
    readonly port: number,
    private readonly process: ChildProcess,
    private readonly control: APIRequestContext,
  ) {}

  static async start(site = 'dist/e2e'): Promise<TestBackend> {
    const options = ['--port', '0', '--site', site, '--media-host', '--steered'];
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

  /** Makes all data anew; planned answers and what was sent are forgotten. */
  reset(dataSet: DataSetName = 'sample', now?: Date): Promise<void> {
    return this.post('reset', { dataSet, now });
  }

  /** Moves the clock of the business rules, does what fell due, and tells the new time. */
  async moveClock(move: ClockMove): Promise<Date> {
    return new Date((await this.post<{ now: string }>('clock', move)).now);
  }

  /** Books a lesson without the wizard, and takes the order as far as is asked for. */
  placeOrder(wish: OrderWish = {}): Promise<Order> {
    return this.post('orders', wish);
  }

  /** A learner's orders as the server keeps them, with charges and refunds; the newest last. */
  ordersOf({ id }: { id: string }): Promise<Order[]> {
    return this.get('orders', { learnerId: id });
  }

  /** Stores a notification for an account, and pushes it to its devices. */
  notify({ id }: { id: string }, wish: NotificationWish): Promise<void> {
    return this.post(`notifications/${id}`, wish);
  }

  /** What was pushed to any device, oldest first. */
  pushes(): Promise<Push[]> {
    return this.get('pushes');
  }

  /** Makes the payment service slow to charge, unavailable, or one of checkout pages only. */
  setPaymentService(settings: Partial<PaymentServiceSettings>): Promise<void> {
    return this.post('payment-service', settings);
  }

  /** Makes the next calls of a path fail, wait or get lost. */
  plan(plan: Plan): Promise<void> {
    return this.post('plan', plan);
  }

  /** Tells the live channels a change of a row. */
  emit(change: Change): Promise<void> {
    return this.post('live', change);
  }

  /** The calls of a path, or all of them, in their order. */
  calls(path = ''): Promise<SentCall[]> {
    return this.get('calls', { path });
  }

  /** The last JSON body sent to a path; those that hold something secret are not kept. */
  lastBody(method: string, path: string): Promise<unknown> {
    return this.get('last-body', { method, path });
  }

  /** The codes and links that the real services would have sent to an address, oldest first. */
  outbox(to: string): Promise<Message[]> {
    return this.get('outbox', { to });
  }

  /** Any of the controls in `local-backend/control`. */
  async post<T = void>(path: string, data: object = {}): Promise<T> {
    const answer = await this.control.post(path, { data });
    if (!answer.ok()) throw new Error(`${path}: ${await answer.text()}`);
    return answer.json();
  }

  async get<T>(path: string, params: Record<string, string> = {}): Promise<T> {
    const answer = await this.control.get(path, { params });
    if (!answer.ok()) throw new Error(`${path}: ${await answer.text()}`);
    return answer.json();
  }
}
