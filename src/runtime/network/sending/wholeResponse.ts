/**
 * The response once its body is there, too. Clients hand it over before that, and a body that never
 * comes must run into the same limits.
 */
export async function wholeResponse(begun: Promise<Response>): Promise<Response> {
  const response = await begun;
  // The copy is handed on: on the phone each look at the original's status or headers blocks.
  const copy = response.clone();
  await response.arrayBuffer();
  return copy;
}
