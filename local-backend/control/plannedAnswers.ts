import { setTimeout as wait } from 'node:timers/promises';

import type { Call } from '../hosted/call';

/** What shall happen to the next calls of a path. */
export interface Plan {
  /** The exact path, or its beginning followed by "*". */
  path: string;
  method?: string;
  /** How many calls it holds for; 1 when left out. */
  times?: number;
  delayMs?: number;
  /** Answers with this, and the call does nothing. */
  answer?: { status: number; body: unknown; headers?: Record<string, string> };
  /** Breaks the connection: before the call did anything, or when it is done. */
  lose?: 'request' | 'answer';
}

/** Lets tests make calls fail, wait or get lost. */
export class PlannedAnswers {
  #plans: Plan[] = [];

  add(plan: Plan): void {
    this.#plans.push({ ...plan, times: plan.times ?? 1 });
  }

  clear(): void {
    this.#plans = [];
  }

  /** Carries the call out as planned, or just so when nothing is. */
  async apply(call: Call, carryOut: () => Promise<void>): Promise<void> {
    const plan = this.#take(call.req.method, call.req.path);
    if (plan?.delayMs) await wait(plan.delayMs);
    if (plan?.answer) {
      const { status, body, headers = {} } = plan.answer;
      call.res = Response.json(body, { status, headers });
    } else if (plan?.lose === 'request') {
      call.res = new Response();
    } else {
      await carryOut();
    }
    if (plan?.lose) await breakConnection(call);
  }

  #take(method: string, path: string): Plan | undefined {
    const plan = this.#plans.find(
      (candidate) =>
        (candidate.method ?? method) === method &&
        (candidate.path.endsWith('*')
          ? path.startsWith(candidate.path.slice(0, -1))
          : path === candidate.path),
    );
    if (plan?.times && (plan.times -= 1) === 0) {
      this.#plans = this.#plans.filter((other) => other !== plan);
    }
    return plan;
  }
}

/** A browser silently repeats a request whose connection breaks before any byte, a POST too. */
async function breakConnection(call: Call): Promise<void> {
  const { socket } = call.env.incoming;
  await new Promise((resolve) => socket.write('HTTP/1.1 200 OK\r\n', resolve));
  socket.destroy();
}
