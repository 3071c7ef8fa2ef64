/*
 * Runs isUrl over texts that are, hold or merely resemble addresses.
 */
import { expect, test } from 'vitest';
import { isUrl } from './is-url';

// The last row, 100,001 characters long, would stall a pattern that backtracks heavily.
test.each([
  ['https://mundo.example/sala/1?x=a&y=b#fim', true],
  ['Mundo.Example', true],
  ['10.0.0.1:8000/', true],
  ['http://mundo', false],
  ['veja mundo.example', false],
  ['-x.example', false],
  ['javascript:alert(1)', false],
  ['oi...', false],
  [`${'a-'.repeat(50_000)}!`, false],
])('%.40s: %s', (text, address) => expect(isUrl(text)).toBe(address));
