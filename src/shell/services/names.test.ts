/*
 * Checks both directions of naming: asWritten gives the name that goes into records, nameFor the
 * one that a reader sees. Guests are renamed in both, people with accounts in neither.
 */
import { expect, test } from 'vitest';
import { asWritten, nameFor } from './names';

/**
 * Stands in for the page's text function and gives the same word for whatever key is asked.
 */
const english = { text: () => 'Guest' };

test('a guest is called in each reader’s language, whoever wrote the record', () => {
  const { full_name = '' } = asWritten({ uid: '-17234561240', full_name: 'Guest' });
  // The record gets the Portuguese word and the last four digits of the uid, although the user
  // came with an English name.
  expect(full_name).toBe('Visitante 1240');
  // The Portuguese name is passed in and dropped: for a guest only the uid and the reader's word
  // count.
  expect(nameFor('-17234561240', full_name, english)).toBe('Guest 1240');
});

test('people with accounts keep their own name', () => {
  const ana = { uid: 'ana', full_name: 'Ana' };
  // toBe compares identity: the very same object comes back, not a copy.
  expect(asWritten(ana)).toBe(ana);
  expect(nameFor('ana', 'Ana', english)).toBe('Ana');
});
