/*
 * Renders all public pages once and checks the finished markup as text: how pages are linked,
 * whether ids are unique and references to them lead somewhere, and whether there is a form and
 * the right language. The patterns expect attributes in double quotes, as the templates write
 * them.
 */
import { expect, test } from 'vitest';
import { pages } from './pages';
import { renderPage } from './render';

const all = Object.keys(pages).map((file) => [file, renderPage(file)] as const);
/**
 * Returns what the first group caught, so a pattern needs a group, and the g flag that matchAll
 * demands.
 */
const found = (page: string, form: RegExp) => [...page.matchAll(form)].map(([, what]) => what!);
const linksOf = (page: string) => found(page, /<a\s[^>]*?href="([^"]+)"/g);

test('whoever begins on the first page finds all others by links, in their language and in the others', () => {
  const reached = new Set<string>();
  const visit = (file: string) => {
    // Pages link back to each other; without this the visits would never end.
    if (reached.has(file)) return;
    reached.add(file);
    for (const link of linksOf(Object.fromEntries(all)[file]!)) {
      // '/industria-en.html' gives 'industria-en', while '/game' and '#contato' give undefined and
      // are passed over.
      const next = /^\/([\w-]+)\.html$/.exec(link)?.[1];
      if (!next) continue;
      expect(pages, `${file} leads to ${link}`).toHaveProperty(next);
      visit(next);
    }
  };
  visit('index');
  expect([...reached].sort()).toEqual(Object.keys(pages).sort());
  for (const [file, page] of all) {
    const inMine = Object.keys(pages).filter((other) => pages[other]!.language === pages[file]!.language);
    expect(linksOf(page), file).toEqual(expect.arrayContaining(inMine.map((other) => `/${other}.html`)));
  }
});

test.each(all)('%s: every link, label and description within the page leads somewhere', (_, page) => {
  const ids = found(page, /\sid="([^"]+)"/g);
  // The Set drops repeats, so an id used twice makes the two lists differ.
  expect(ids).toEqual([...new Set(ids)]);
  // A bare '#' names no element and is left out.
  const named = [
    ...linksOf(page).flatMap((link) => (/^#./.test(link) ? [link.slice(1)] : [])),
    ...found(page, /\s(?:for|aria-labelledby|aria-describedby|aria-controls)="([^"]+)"/g),
  ];
  expect(named.filter((id) => !ids.includes(id))).toEqual([]);
  // Values that are missing or were never turned into text show up as these words.
  expect(page).not.toMatch(/undefined|\[object|NaN/);
});

test.each(all)('%s: a visitor can write to us, and reads the page in one language', (file, page) => {
  // A button without a type submits too, so either way of writing it counts.
  expect(page).toMatch(/<form[\s\S]*<button[^>]*type="submit"|<form[\s\S]*<button(?![^>]*type=)/);
  expect(page).toContain(`<html lang="${{ pt: 'pt-BR', es: 'es', en: 'en' }[pages[file]!.language]}"`);
});
