/*
 * Follows one record through two reading languages and a save, with `document` stubbed since
 * `asRead` takes the language from there.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { copyOf, merge } from '../model/merge';
import { adopt, originOf } from '../model/origin';
import { asRead, readAnew } from './as-read';

afterEach(() => vi.unstubAllGlobals());

test('whoever reads a record in English, then in Spanish, and changes it leaves the Portuguese words stored', () => {
  vi.stubGlobal('document', { documentElement: { lang: 'en' } });
  const wording = [{ pt: 'Café coado', es: 'Café de filtro', en: 'Filter coffee' }];
  const stored = { name: 'Café coado', cost: 3, wording };
  const read = asRead(adopt(copyOf(stored), 'recipes/1'));
  expect(read.name).toBe('Filter coffee');
  vi.stubGlobal('document', { documentElement: { lang: 'es' } });
  expect(readAnew(read).name).toBe('Café de filtro');
  // `read` now says 'Café de filtro' and `stored` 'Café coado': the merge must take over the cost
  // alone, 3 to 4.
  const saved = merge(originOf(read)!.fields(), copyOf({ ...read, cost: 4 }), stored);
  expect(saved).toEqual({ ...stored, cost: 4 });
});
