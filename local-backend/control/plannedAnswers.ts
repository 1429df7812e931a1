import { setTimeout as wait } from 'node:timers/promises';

import type { Call } from '../hosted/call';

interface PlannedAnswer {
  status: number;
  body: unknown;
  headers?: Record<string, string>;
}

/** What shall happen to the next calls of a path. */
export interface Plan {
  /** The exact path, or its beginning followed by "*". */
  path: string;
  method?: string;
  /** Only for calls whose query names this parameter. */
  parameter?: string;
  /** How many calls it holds for; 1 when left out. */
  times?: number;
  delayMs?: number;
  /** Answers with this, and the call does nothing. */
  answer?: PlannedAnswer;
  /** Answers with this although the call was carried out. */
  answerAfter?: PlannedAnswer;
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
    const plan = this.#take(call);
    if (plan?.delayMs) await wait(plan.delayMs);
    if (plan?.lose === 'request') call.res = new Response();
    else if (!plan?.answer) await carryOut();
    const planned = plan?.answer ?? plan?.answerAfter;
    if (planned) {
      const { status, body, headers = {} } = planned;
      call.res = Response.json(body, { status, headers });
    }
    if (plan?.lose) await breakConnection(call);
  }

  #take({ req }: Call): Plan | undefined {
    const { method, path } = req;
    const plan = this.#plans.find(
      (candidate) =>
        (candidate.method ?? method) === method &&
        (!candidate.parameter || req.query(candidate.parameter) !== undefined) &&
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
