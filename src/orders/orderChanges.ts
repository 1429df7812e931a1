let revision = 0;

/**
 * To be called when the user has booked, paid or acted on an order, also when the answer was lost:
 * no list of orders that was loaded before counts as fresh any more.
 */
export function noteOrdersChanged(): void {
  revision += 1;
}

/** Rises with every change that was noted. */
export function ordersRevision(): number {
  return revision;
}
