import { type Fields, fieldsOf } from '@/domain/fields';
import {
  type ApiRequest,
  type ApiResult,
  callApi,
  mapData,
  unwrap,
} from '@/runtime/network/apiClient';

type OrderRequest = Pick<ApiRequest, 'method' | 'body' | 'signal' | 'policy'>;

/** Returns the whole response body. */
export function callBare(path: string, request: OrderRequest): Promise<ApiResult<Fields>> {
  const isRead = !request.method || request.method === 'GET';
  // Even a refusal may mean that the order has changed since the lists were loaded.
  return callApi(path, { ...request, changes: isRead ? undefined : 'orders' });
}

/** Returns the data in the response's envelope. */
export async function callEnvelope(
  path: string,
  request: OrderRequest = {},
): Promise<ApiResult<Fields>> {
  // These endpoints may leave out `ok` when they succeed.
  const envelope = mapData(await callBare(path, request), (body): Fields => ({
    ok: true,
    ...body,
  }));
  return mapData(unwrap(envelope), fieldsOf);
}

/** Converts the data of a successful call with the given function. */
export async function readResult<Data>(
  read: (record: Fields) => Data,
  call: Promise<ApiResult<Fields>>,
): Promise<ApiResult<Data>> {
  return mapData(await call, read);
}
