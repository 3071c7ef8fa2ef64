/*
 * Checks the shared dictionary and the phrase book, which are filled as a side effect of importing
 * the files that add to them. Each test therefore imports what it needs before it asserts. The
 * dictionary checks compare lists of offending keys with an empty list, so a failure names the
 * keys.
 */
import { readdirSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { dictionary } from './dictionary';
import { phraseIn, type Phrase } from './phrases';
import { said } from './said';

test('no key is written in two subjects, and each has its text in every language, with the same gaps', async () => {
  const shell = dirname(import.meta.dirname);
  const subjects = readdirSync(shell, { recursive: true, encoding: 'utf8' });
  // A key that is there already throws.
  for (const name of subjects.filter((file) => file.endsWith('.texts.ts')))
    await import(/* @vite-ignore */ join(shell, name));
  const { pt, ...others } = dictionary;
  // Without this floor, a search that found no files would leave no keys, and the checks below
  // would pass on nothing.
  expect(Object.keys(pt).length).toBeGreaterThan(250);
  for (const texts of [pt, ...Object.values(others)])
    expect(Object.keys(pt).filter((key) => !texts[key])).toEqual([]);
  // What is filled in, and the word for one beside that for several, stand in all of them.
  const gaps = (text: string) =>
    text
      .match(/\{\w+\}|\|/g)
      ?.sort()
      .join(' ');
  // Gaps are sorted first, so a translation may reorder them but not drop or repeat one. Two texts
  // without gaps both give undefined and count as equal.
  for (const texts of Object.values(others))
    expect(Object.keys(pt).filter((key) => gaps(texts[key]!) !== gaps(pt[key]!))).toEqual([]);
});

test('what somebody asked in Portuguese is read in the reader’s language, and other texts stay as they are', async () => {
  await import('./host-phrases');
  const asked = 'Ana (RH) recusou seu pedido de teleporte.';
  expect(phraseIn('en', asked)).toBe('Ana (RH) declined your invitation.');
  expect(phraseIn('pt', asked)).toBe(asked);
  expect(phraseIn('pt', 'Modo de Audio Alterado')).toBe('Modo de Áudio Alterado');
  // @ts-expect-error: one changed letter would leave it Portuguese for everybody
  said('Contato entregui');
  expect(phraseIn('en', 'Sim, vamos')).toBe('Sim, vamos');
  const price = 'Esse evento já está com 3 participantes. Você só possui 5 deseja comprar mais?';
  expect(phraseIn('es', price)).toContain('Solo tienes 5.');
});

test('no phrase is hidden by one that stands before it', async () => {
  const books = await Promise.all([import('./host-phrases'), import('./things-phrases')]);
  const named = (text: string) => text.replaceAll('{}', 'Ana');
  // The first matching pattern wins, so a broader phrase placed earlier would answer with its own
  // translation here.
  for (const [pt, es, en] of books.flatMap(({ default: book }): readonly Phrase[] => book))
    expect([phraseIn('es', named(pt)), phraseIn('en', named(pt))]).toEqual([es, en].map(named));
});
