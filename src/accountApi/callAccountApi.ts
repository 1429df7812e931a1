import { type Fields, fieldsOf, recordsOf, textOrNull } from '@/domain/fields';
import {
  apiFailure,
  type ApiRequest,
  type ApiResult,
  callApi,
  mapData,
  parseData,
  unwrap,
} from '@/runtime/network/apiClient';

/** One page of a list. A `nextCursor` of null means that it is the last one. */
export interface AccountPage<Item> {
  items: Item[];
  nextCursor: string | null;
}

const WITHOUT_DATA = apiFailure('request_failed', 400);

/** Calls the account endpoints of the web API. A response without data is a failure. */
export async function callAccountApi(path: string, request?: ApiRequest): Promise<ApiResult> {
  return parseData(unwrap(await callApi(path, request)), (data) => data, WITHOUT_DATA);
}

/** Like `callAccountApi`, for a response whose data is a record. */
export async function callAccountRecord<Data>(
  read: (data: Fields) => Data,
  path: string,
  request?: ApiRequest,
): Promise<ApiResult<Data>> {
  return mapData(await callAccountApi(path, request), (data) => read(fieldsOf(data)));
}

/** Loads one page of a list; the path must already have a query. A missing list is an error. */
export async function fetchAccountPage<Item>(
  readItem: (item: Fields) => Item,
  path: string,
  cursor?: string | null,
): Promise<ApiResult<AccountPage<Item>>> {
  const place = cursor ? `&cursor=${encodeURIComponent(cursor)}` : '';
  const readPage = ({ items, nextCursor }: Fields) =>
    Array.isArray(items)
      ? { items: recordsOf(items).map(readItem), nextCursor: textOrNull(nextCursor) }
      : undefined;
  const result = await callAccountApi(path + place);
  return parseData(result, (data) => readPage(fieldsOf(data)), WITHOUT_DATA);
}
