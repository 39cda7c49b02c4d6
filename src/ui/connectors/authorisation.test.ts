import { expect, it } from 'vitest';
import { isSafePage } from './authorisation';

it.each([
  ['https://provider.example/consent?id=1', true],
  ['http://127.0.0.1:4190/consent/google/', true],
  ['http://provider.example/consent', false],
  ['http://127.0.0.1:4190@provider.example/', false],
  ['javascript:alert("https://")', false],
  ['tel:0123', false],
])('opens %s: %s', (url, expected) => {
  expect(isSafePage(url, 'http://127.0.0.1:4190')).toBe(expected);
});
