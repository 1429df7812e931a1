import { textOrNull } from '@/domain/fields';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

const operation = new StoredRecord({
  name: 'tarnova:password-recovery:operation',
  isText: true,
  read: textOrNull,
});

/** Returns the token of the operation to resume, or null if there is none. */
export const readStoredOperation = async () => (await operation.read()) ?? null;

export async function storeOperation(token: string): Promise<void> {
  if (!(await operation.write(token))) throw new Error('The recovery cannot be stored.');
}

/** If this fails, the leftover does no harm, because the operation also ends on the server. */
export const removeStoredOperation = () => operation.remove();
