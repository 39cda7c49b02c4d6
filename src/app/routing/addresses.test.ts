import { expect, it } from 'vitest';
import { placeOfAddress } from './addresses';

it.each([
  ['/project/a-7_B/task/9?task_view=who', true],
  ['/team/invitations/*/', true],
  ['/search/oak%2Fwax%205', true],
  ['/project/7%2F..%2F..%2Fme/tasklist/', false],
  ['/project/../tasklist/', false],
  ['/user/buzzs/4%3Fall', false],
  ['section', false],
])('%s', (address, isOpened) => {
  expect(placeOfAddress(address)).toBe(isOpened ? address : '/not-found');
});
