/*
 * Lets the loader fail once and then succeed. The first two calls share the failure, the next
 * three share the second run, so five calls load twice.
 */
import { loadOnce } from './loadOnce';

test('calls at the same time share one result, and a failure is tried again', async () => {
  const load = jest.fn<Promise<string>, []>();
  load.mockRejectedValueOnce(new Error('locked')).mockResolvedValue('key');
  const get = loadOnce(load);

  const failed = await Promise.allSettled([get(), get()]);
  expect(failed.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  expect(await Promise.all([get(), get(), get()])).toEqual(['key', 'key', 'key']);
  expect(load).toHaveBeenCalledTimes(2);
});
