import { type LoadResult, RecordLoader } from './RecordLoader';

type Result = LoadResult<string, string>;

const arrived = (data: string) => async (): Promise<Result> => ({ ok: true, data });
const failed = async (): Promise<Result> => ({ ok: false, error: 'offline' });

/** A load that ends when `end` is called. */
function slow() {
  let end: (result: Result) => void = () => undefined;
  const result = new Promise<Result>((resolve) => (end = resolve));
  return { load: () => result, end };
}

test('keeps the record while later loads run or fail, and clears the error when one succeeds', async () => {
  const loader = new RecordLoader<string>();
  await loader.refresh(failed);
  expect(loader.state.read()).toEqual({ error: 'offline', loading: false });
  const { load, end } = slow();
  const refresh = loader.refresh(load);
  expect(loader.state.read()).toMatchObject({ error: 'offline', loading: false });
  end({ ok: true, data: 'one' });
  await refresh;
  expect(loader.state.read()).toEqual({ data: 'one', loading: false });
  await loader.refresh(failed);
  expect(loader.state.read()).toEqual({ data: 'one', error: 'offline', loading: false });
  void loader.retry(slow().load);
  expect(loader.state.read()).toEqual({ data: 'one', loading: true });
});

test('loads a record again only after a failure', async () => {
  const loader = new RecordLoader<string>();
  const load = jest.fn(failed);
  await loader.refreshOnce(load);
  load.mockImplementation(arrived('one'));
  await loader.refreshOnce(load);
  await loader.refreshOnce(load);
  expect(load).toHaveBeenCalledTimes(2);
  await loader.refreshOnce(arrived('other'));
  expect(loader.state.read().data).toBe('other');
});

test.each([
  ['a newer load', (loader: RecordLoader<string>) => void loader.refresh(arrived('new'))],
  ['a newer record', (loader: RecordLoader<string>) => loader.update(() => 'new')],
])('ignores a response that arrives after %s', async (_, overtake) => {
  const loader = new RecordLoader<string>();
  await loader.refresh(arrived('oldest'));
  const { load, end } = slow();
  const first = loader.refresh(load);
  overtake(loader);
  await Promise.resolve();
  end({ ok: true, data: 'old' });
  await first;
  expect(loader.state.read()).toEqual({ data: 'new', loading: false });
});
