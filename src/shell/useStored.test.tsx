// @vitest-environment happy-dom
import { act } from 'react';
import { expect, it } from 'vitest';
import { LocalClient } from '@/data/manager/LocalClient';
import { draw } from '@/testing/draw';
import { memoryStorage } from '@/testing/signedIn';
import { LocalClientContext } from './localClient';
import { useStored } from './useStored';

const open = async (kept: string | undefined) => {
  const storage = memoryStorage();
  if (kept) await storage.setItem('TASK_FILTER_7', kept);
  const client = new LocalClient(storage);
  const choose = { current: (_: string) => {} };
  const View = ({ id }: { id: string }) => {
    const [value, setValue] = useStored(['TASK_FILTER', id], 'ALL');
    choose.current = setValue;
    return `${value} `;
  };
  await draw(
    <LocalClientContext value={client}>
      <View id="8" />
      <View id="7" />
      <View id="7" />
    </LocalClientContext>,
  );
  return { storage, choose };
};

it.each([
  ['"LATE"', 'ALL LATE LATE '],
  [undefined, 'ALL ALL ALL '],
  ['{ broken', 'ALL ALL ALL '],
  ['["LATE"]', 'ALL ALL ALL '],
])('reads %s', async (kept, shown) => {
  await open(kept);
  expect(document.body.textContent).toBe(shown);
});

it('keeps a choice and shows it in every view of its key', async () => {
  const { storage, choose } = await open('"LATE"');
  await act(async () => choose.current('PLANNED'));
  expect(document.body.textContent).toBe('ALL PLANNED PLANNED ');
  expect(await storage.getItem('TASK_FILTER_7')).toBe('"PLANNED"');
});
