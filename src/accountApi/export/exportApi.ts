import { fieldsOf } from '@/domain/fields';
import { callApi, unwrap } from '@/runtime/network/apiClient';
import type { OwnerSession } from '@/runtime/network/requestOwnership';

/** Asks the server to prepare the export. The returned token can fetch it once. */
export async function prepareExport(session: OwnerSession | null): Promise<{ token: unknown }> {
  const path = '/api/mobile/account/deletion/export-link';
  const result = unwrap(await callApi(path, { method: 'POST', session }));
  return { token: result.ok ? fieldsOf(result.data).token : undefined };
}

/** Returns the export as the server wrote it, and rejects on failure. */
export async function fetchExport(token: string, session: OwnerSession | null): Promise<string> {
  const request = { method: 'POST', body: { token }, session };
  const { text } = await callApi('/api/account-deletion/export', request);
  if (!text) throw new Error('The export did not arrive.');
  return text;
}
