import { setTimeout as wait } from 'node:timers/promises';

import type { Call, Web } from '../hosted/call';

interface PlannedResponse {
  status: number;
  body: unknown;
  headers?: Record<string, string>;
}

/** What happens to the next requests to a path. */
export interface Plan {
  /** The exact path, or its beginning followed by "*". */
  path: string;
  method?: string;
  /** Only for requests whose query has this parameter. */
  parameter?: string;
  /** How many requests it applies to. The default is 1. */
  times?: number;
  delayMs?: number;
  /** Returns this response without running the request. */
  respond?: PlannedResponse;
  /** Returns this response although the request took effect. */
  respondAfter?: PlannedResponse;
  /** Breaks the connection before the request takes effect, or afterwards. */
  lose?: 'request' | 'response';
  /**
   * Runs the request twice and returns the second response, as when Android's HTTP client silently
   * repeats a request whose response was lost.
   */
  isRepeated?: boolean;
}

/** Lets tests make requests fail, wait or get lost. */
export class PlannedResponses {
  private plans: Plan[] = [];
  private readonly repetitions = new WeakSet<Request>();

  constructor(private readonly web: Web) {}

  add(plan: Plan): void {
    this.plans.push({ ...plan, times: plan.times ?? 1 });
  }

  clear(): void {
    this.plans = [];
  }

  /** Runs the request, or does what a plan for it says. */
  async apply(call: Call, handle: () => Promise<void>): Promise<void> {
    const plan = this.repetitions.has(call.req.raw) ? undefined : this.take(call);
    if (plan?.delayMs) await wait(plan.delayMs);
    if (plan?.lose === 'request') call.res = new Response();
    else if (!plan?.respond) await handle();
    if (plan?.isRepeated) call.res = await this.repeat(call);
    const planned = plan?.respond ?? plan?.respondAfter;
    if (planned) {
      const { status, body, headers = {} } = planned;
      call.res = Response.json(body, { status, headers });
    }
    if (plan?.lose) await breakConnection(call);
  }

  private async repeat({ req, env }: Call): Promise<Response> {
    const { url, method, raw } = req;
    const body = method === 'GET' ? null : await req.arrayBuffer();
    const repetition = new Request(url, { method, headers: raw.headers, body });
    this.repetitions.add(repetition);
    return this.web.fetch(repetition, env);
  }

  private take({ req }: Call): Plan | undefined {
    const { method, path } = req;
    const plan = this.plans.find(
      (candidate) =>
        (candidate.method ?? method) === method &&
        (!candidate.parameter || req.query(candidate.parameter) !== undefined) &&
        (candidate.path.endsWith('*')
          ? path.startsWith(candidate.path.slice(0, -1))
          : path === candidate.path),
    );
    if (plan?.times && (plan.times -= 1) === 0) {
      this.plans = this.plans.filter((other) => other !== plan);
    }
    return plan;
  }
}

/**
 * Writes the first line of a response before closing the connection: browsers silently repeat a
 * request, even a POST, if the connection closes before the first byte.
 */
async function breakConnection(call: Call): Promise<void> {
  const { socket } = call.env.incoming;
  await new Promise((resolve) => socket.write('HTTP/1.1 200 OK\r\n', resolve));
  socket.destroy();
}
