/**
 * Resolves once the response's body has arrived, too. `fetch` resolves before that, and the
 * deadline must also cover a body that never arrives.
 */
export async function wholeResponse(pending: Promise<Response>): Promise<Response> {
  const response = await pending;
  // The copy is returned, because on the phone each access to the original's status or headers
  // blocks.
  const copy = response.clone();
  await response.arrayBuffer();
  return copy;
}
