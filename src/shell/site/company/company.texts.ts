import { addTexts } from '../../texts/dictionary';

/** What all pages of companies say. */
export const texts = addTexts({
  COMPANY_WORLD: { pt: 'O mundo da empresa', es: 'El mundo de la empresa', en: 'The company’s world' },
  COMPANY_ENTER: { pt: 'Visitar agora', es: 'Visitar ahora', en: 'Walk in now' },
  COMPANY_COURSES: { pt: 'Cursos', es: 'Cursos', en: 'Courses' },
  COMPANY_NONE: {
    pt: 'Esta página mudou de lugar',
    es: 'Esta página cambió de lugar',
    en: 'This page has moved on',
  },
  COMPANY_NONE_TEXT: {
    pt: 'O endereço não leva a nenhuma empresa. Confira o link, ou comece pela praça.',
    es: 'La dirección no lleva a ninguna empresa. Revisa el enlace, o empieza por la plaza.',
    en: 'The address leads to no company. Check the link, or start at the plaza.',
  },
  COMPANY_UNREAD: {
    pt: 'A página não chegou. Confira sua conexão.',
    es: 'La página no llegó. Revisa tu conexión.',
    en: 'The page didn’t arrive. Check your connection.',
  },
  COMPANY_FILM_GONE: {
    pt: 'Este filme não está mais aqui.',
    es: 'Esta película ya no está aquí.',
    en: 'This film isn’t here any more.',
  },
});

declare module '../../texts/keys' {
  interface FeatureTexts {
    company: typeof texts;
  }
}
