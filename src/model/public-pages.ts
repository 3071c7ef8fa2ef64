import type { Language } from './user';

/** The pages that tell strangers about the platform, in the order of the links to them: file and the link's words. */
export const publicPages = {
  home: { file: 'index', link: { pt: 'O que é', es: 'Qué es', en: 'What it is' } },
  tourism: { file: 'turismo', link: { pt: 'Turismo', es: 'Turismo', en: 'Tourism' } },
  tour: { file: 'tourvirtual', link: { pt: 'Tour virtual', es: 'Tour virtual', en: 'Virtual tours' } },
  everyone: { file: 'metaversotodos', link: { pt: 'Para todos', es: 'Para todos', en: 'For everyone' } },
  industry: { file: 'industria', link: { pt: 'Indústria', es: 'Industria', en: 'Industry' } },
} as const satisfies Record<string, { file: string; link: Record<Language, string> }>;

/** What a public page is about. */
export type Subject = keyof typeof publicPages;

export const subjects = Object.keys(publicPages) as Subject[];

/** The name of a page's file in some language, without its ending. */
export function fileOf(subject: Subject, language: Language): string {
  const { file } = publicPages[subject];
  return language === 'pt' ? file : `${file}-${language}`;
}

export const addressOf = (subject: Subject, language: Language) => `/${fileOf(subject, language)}.html`;
