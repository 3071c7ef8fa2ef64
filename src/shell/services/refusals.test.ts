/*
 * Checks which text key `refusalText` picks for errors of different shapes. The `text` passed in
 * returns its key unchanged, so the expectations compare keys and depend on no language.
 */
import { expect, test } from 'vitest';
import { CallRefused } from '../../backend/call';
import { refusals } from '../../model/refusals';
import { refusalText } from './refusals.texts';

/** Each store wraps the server's words in its own way. */
test.each([
  ['a document', new Error(refusals.storage), 'REFUSED_storage'],
  ['a value', new Error(`ERROR: ${refusals.storage}`), 'REFUSED_storage'],
  ['a value on a full disk', new Error(`error: ${refusals.noRoom}`), 'REFUSED_noRoom'],
  ['a file', new Error(`An unknown error occurred.\n{"error":"${refusals.storage}"}`), 'REFUSED_storage'],
  ['a function', new CallRefused(409, refusals.gone, 'gone'), 'REFUSED_gone'],
  ['a lost connection', new TypeError('Failed to fetch'), 'PROFILE_NOT_SAVED'],
])('a screen has words of its own only where the server gives no reason: %s', (_, error, said) => {
  // The fallback is passed in every case, yet only the lost connection, which carries no known
  // reason, gets it.
  expect(refusalText(error, { text: (key) => key as string }, 'PROFILE_NOT_SAVED')).toBe(said);
});

test('whoever hears a no without a reason is not told that the server is away', () => {
  // No reason and no fallback are given here, so the status decides; 500 has no entry and ends as
  // unknown.
  const said = [403, 404, 429, 500].map((status) =>
    refusalText(new CallRefused(status, 'No.'), { text: (key) => key as string }),
  );
  expect(said).toEqual(['REFUSED_notAllowed', 'REFUSED_missing', 'REFUSED_tooOften', 'REFUSED_unknown']);
});
