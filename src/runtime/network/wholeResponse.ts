/**
 * The response once its body is there, too. Clients hand it over before that, and a body that never
 * comes must run into the same limits.
 */
export async function wholeResponse(begun: Promise<Response>): Promise<Response> {
  const response = await begun;
  await response.clone().arrayBuffer();
  return response;
}
