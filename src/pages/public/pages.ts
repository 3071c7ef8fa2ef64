import { fileOf, subjects, type Subject } from '../../model/public-pages';
import type { Language } from '../../model/user';

/** What a public page has, beside its words and pictures. */
export interface Equipment {
  /** The long form, with a subject. */
  contactForm?: boolean;
  newsletterForm?: boolean;
  messageWidget?: boolean;
  /** Links to the sales team that carry the visit's code. */
  codeLinks?: boolean;
  events?: boolean;
  film: { name: 'main' | 'industry' | 'tour'; how: 'added' | 'emptied' | 'swapped' };
  /** Milliseconds until film and events are asked for: the page itself comes first. */
  wait: 5000 | 30_000;
  /** The bar that stays at the top. Pages without it have the one-page layout, with a header of its own. */
  fixedBar?: boolean;
  exitModal?: boolean;
  cookieBanner?: boolean;
  backToTop?: boolean;
  slideTrack?: boolean;
  newsletterModal?: boolean;
}

/** Every page has the short form. */
interface PublicPage extends Equipment {
  subject: Subject;
  language: Language;
}

const visit = {
  fixedBar: true,
  exitModal: true,
  cookieBanner: true,
  backToTop: true,
  slideTrack: true,
  newsletterModal: true,
} satisfies Partial<Equipment>;

const portuguese: Record<Subject, Equipment> = {
  home: {
    contactForm: true,
    messageWidget: true,
    events: true,
    film: { name: 'main', how: 'emptied' },
    wait: 30_000,
    ...visit,
  },
  tourism: {
    contactForm: true,
    messageWidget: true,
    events: true,
    film: { name: 'main', how: 'emptied' },
    wait: 30_000,
    ...visit,
  },
  tour: {
    contactForm: true,
    messageWidget: true,
    film: { name: 'tour', how: 'emptied' },
    wait: 30_000,
    ...visit,
  },
  everyone: {
    contactForm: true,
    newsletterForm: true,
    events: true,
    film: { name: 'industry', how: 'added' },
    wait: 5000,
    cookieBanner: true,
    backToTop: true,
    slideTrack: true,
    newsletterModal: true,
  },
  industry: {
    messageWidget: true,
    codeLinks: true,
    events: true,
    film: { name: 'industry', how: 'swapped' },
    wait: 30_000,
    exitModal: true,
  },
};

/** Where a page in another language differs from the Portuguese one. */
const differences: Record<string, Partial<Equipment>> = {
  'index-en': { newsletterForm: true, film: { name: 'main', how: 'added' }, wait: 5000 },
  'industria-en': { codeLinks: false, film: { name: 'industry', how: 'added' }, wait: 5000 },
};

const LANGUAGES: readonly Language[] = ['pt', 'es', 'en'];

/** All public pages by the names of their files. */
export const pages: Readonly<Record<string, PublicPage>> = Object.fromEntries(
  subjects.flatMap((subject) =>
    LANGUAGES.map((language) => {
      const file = fileOf(subject, language);
      return [file, { ...portuguese[subject], ...differences[file], subject, language }] as const;
    }),
  ),
);
