import { beforeAll, expect, test } from 'vitest';
import { functions, type FunctionName } from '../../src/catalogue';
import { loadFunctions } from '.';
import { findFunction } from './registry';

/** Functions that nobody has built yet. This list only gets shorter. */
const NOT_BUILT: readonly FunctionName[] = [];

beforeAll(loadFunctions);

test('every function of the catalogue is served, but for those still to be built', () => {
  const missing = (Object.keys(functions) as FunctionName[]).filter((name) => !findFunction(name));
  expect(missing.sort()).toEqual([...NOT_BUILT].sort());
});
