/*
 * Checks that deviceStorage still remembers what a page writes when the browser's storage is
 * missing or refuses writes.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { deviceStorage } from './storage';

afterEach(() => vi.unstubAllGlobals());

const full = {
  getItem: (key: string) => (key === 'lang' ? 'pt' : null),
  setItem: () => {
    throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
  },
  removeItem: () => undefined,
};

test.each([
  ['blocks its storage', undefined, null],
  ['has no room left', full, 'pt'],
])('a page of a browser that %s remembers by itself', (_what, storage, before) => {
  vi.stubGlobal('localStorage', storage);
  expect(deviceStorage.getItem('lang')).toBe(before);
  deviceStorage.setItem('lang', 'es');
  expect(deviceStorage.getItem('lang')).toBe('es');
  expect(deviceStorage.keys()).toContain('lang');
  deviceStorage.removeItem('lang');
  // The stub's removeItem does nothing, so its 'pt' shows again once the page's own 'es' is gone;
  // without storage nothing is left.
  expect(deviceStorage.getItem('lang')).toBe(before);
});
