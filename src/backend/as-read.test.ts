import { afterEach, expect, test, vi } from 'vitest';
import { copyOf, merge } from '../model/merge';
import { adopt, originOf } from '../model/origin';
import { asRead } from './as-read';

afterEach(() => vi.unstubAllGlobals());

test('whoever reads a record in English and changes it leaves the Portuguese words stored', () => {
  vi.stubGlobal('document', { documentElement: { lang: 'en' } });
  const wording = [{ pt: 'Café coado', es: 'Café de filtro', en: 'Filter coffee' }];
  const stored = { name: 'Café coado', cost: 3, wording };
  const read = asRead(adopt(copyOf(stored), 'recipes/1'));
  expect(read.name).toBe('Filter coffee');
  const saved = merge(originOf(read)!.fields(), copyOf({ ...read, cost: 4 }), stored);
  expect(saved).toEqual({ ...stored, cost: 4 });
});
