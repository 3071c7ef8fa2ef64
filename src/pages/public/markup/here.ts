/*
 * Gathers what the markup of one page draws on, so that its parts take one argument and look up
 * nothing themselves.
 */
import { textsIn } from '../../../model/texts/texts-in';
import type { Language } from '../../../model/user';
import type { pages } from '../pages';
import { common } from '../texts/common';
import { subjects } from '../texts/subjects';

/** What the parts of a page need to know of it. */
export interface Here {
  page: (typeof pages)[string];
  language: Language;
  /**
   * These texts are already in the page's language. Those of subject still hold all languages and
   * are read by code, as in subject.title[language].
   */
  said: ReturnType<typeof textsIn<typeof common>>;
  subject: (typeof subjects)[keyof typeof subjects];
}

/**
 * Language and texts both follow from the page, so they can't disagree.
 */
export const hereOn = (page: Here['page']): Here => ({
  page,
  language: page.language,
  said: textsIn(page.language, common),
  subject: subjects[page.subject],
});

/**
 * Takes a name without folder or ending: 'bench-tools' gives '/assets/companies/bench-tools.avif'.
 */
export const picture = (name: string) => `/assets/companies/${name}.avif`;
