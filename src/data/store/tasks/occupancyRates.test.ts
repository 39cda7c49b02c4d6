import { expect, test } from 'vitest';
import type { OccupancyRate } from '@/data/model';
import { updateOccupancyRates } from './occupancyRates';
import { storeWith } from './tasks.fixtures';

const rate = (id: string, memberId: string) => ({ id, memberId }) as OccupancyRate;

test('rates join the known ones, or replace all that their members had', () => {
  const { store } = storeWith({ tasks: [] });
  const ann = rate('ann', 'ann');
  const tom = rate('tom', 'tom');
  updateOccupancyRates({ store, response: { occupancyRates: [ann, tom], occupancyRatesWeekly: [ann] } });
  updateOccupancyRates({ store, response: { occupancyRatesWeekly: [tom, ann] } });
  expect(store.root.getEntity()).toMatchObject({
    occupancyRatesIds: ['ann', 'tom'],
    occupancyRatesWeeklyIds: ['ann', 'tom'],
  });

  const response = { occupancyRates: [ann] };
  updateOccupancyRates({ store, response, membersIds: ['ann'], clearStore: true });
  expect(store.root.getEntity()).toMatchObject({
    occupancyRatesIds: ['tom', 'ann'],
    occupancyRatesWeeklyIds: ['tom'],
  });
});
