/*
 * Hands addTexts the Portuguese, Spanish and English wording for the company pages, at the moment
 * the module is first imported. The components of this folder import it for that effect alone and
 * then name the keys in their templates.
 */
import { addTexts } from '../../texts/dictionary';

/** What all pages of companies say. */
export const texts = addTexts({
  COMPANY_WORLD: { pt: 'O mundo da empresa', es: 'El mundo de la empresa', en: 'The company’s world' },
  COMPANY_ENTER: { pt: 'Visitar agora', es: 'Visitar ahora', en: 'Walk in now' },
  COMPANY_COURSES: { pt: 'Cursos', es: 'Cursos', en: 'Courses' },
  COMPANY_NONE: {
    pt: 'Ainda não há uma página aqui',
    es: 'Todavía no hay una página aquí',
    en: 'There’s no page here yet',
  },
  COMPANY_NONE_TEXT: {
    pt: 'A empresa não fez a sua, ou o link está errado.',
    es: 'La empresa no ha hecho la suya, o el enlace no es correcto.',
    en: 'The company hasn’t made one, or the link isn’t right.',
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

/**
 * Types only: this merges the keys above into FeatureTexts, so a key added there needs no second
 * entry here.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    company: typeof texts;
  }
}
