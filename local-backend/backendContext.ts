import type { Outbox } from './core/Outbox';
import type { State } from './core/State';
import type { Web } from './hosted/call';
import type { Files } from './hosted/Files';
import type { Live } from './hosted/Live';
import type { OneTimeCodes } from './hosted/OneTimeCodes';
import type { Procedure } from './hosted/rest';
import type { Sessions } from './hosted/Sessions';
import type { Table } from './hosted/table';

/** The shared objects that rules and route handlers work with. */
export interface Backend {
  readonly state: State;
  /**
   * True in tests. Nothing is then decided automatically for reviewers or the bank: tests decide it
   * through the control path.
   */
  readonly hasTestControls: boolean;
  /** The router for the product's web API and web site, and for the hosted project's own paths. */
  readonly web: Web;
  readonly procedures: Map<string, Procedure>;
  readonly tables: Map<string, Table>;
  readonly sessions: Sessions;
  readonly files: Files;
  readonly live: Live;
  readonly outbox: Outbox;
  readonly codes: OneTimeCodes;
  /**
   * Returns the site's own address, for links that are mailed or shown to others. The host of a
   * request must not be used for that: its sender chooses it, and could send the recipient
   * elsewhere.
   */
  readonly origin: () => string;
}

/** Registers a group of related routes, procedures and tables. */
export type AddRoutes = (backend: Backend) => void;
