import type { Outbox } from './core/outbox';
import type { State } from './core/state';
import type { Web } from './hosted/call';
import type { Files } from './hosted/files';
import type { Live } from './hosted/live';
import type { OneTimeCodes } from './hosted/oneTimeCodes';
import type { Procedure } from './hosted/rest';
import type { Sessions } from './hosted/sessions';
import type { Table } from './hosted/table';

/** What rules and families of calls are built from. */
export interface Backend {
  readonly state: State;
  /** Under tests, nobody plays the reviewers or the bank: the control path decides for them. */
  readonly isSteered: boolean;
  /** The product's web API and web site, and the hosted project's own paths. */
  readonly web: Web;
  readonly procedures: Map<string, Procedure>;
  readonly tables: Map<string, Table>;
  readonly sessions: Sessions;
  readonly files: Files;
  readonly live: Live;
  readonly outbox: Outbox;
  readonly codes: OneTimeCodes;
  /**
   * The site's own address, for links that are mailed or shown to others. The one that a request
   * names is the sender's choice, and could lead the receiver elsewhere.
   */
  readonly origin: () => string;
}

/** Adds one family of calls. */
export type Family = (backend: Backend) => void;
