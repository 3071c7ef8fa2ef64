/*
 * Registers the captions of the shared picture library in Portuguese, Spanish and English: its
 * heading, the choice of category, the notice for an empty library and the part for adding.
 */
import { addTexts } from '../../texts/dictionary';

/** Pictures that the people of a world share. */
export const texts = addTexts({
  SHARED_PICTURES: { pt: 'Deste mundo', es: 'De este mundo', en: 'From this world' },
  SHARED_CATEGORY: { pt: 'Categoria', es: 'Categoría', en: 'Category' },
  SHARED_CATEGORY_HINT: {
    pt: 'Um nome novo cria uma categoria.',
    es: 'Un nombre nuevo crea una categoría.',
    en: 'A new name makes a new category.',
  },
  SHARED_EMPTY: {
    pt: 'Ninguém compartilhou imagens ainda',
    es: 'Nadie ha compartido imágenes todavía',
    en: 'Nobody has shared pictures yet',
  },
  SHARED_EMPTY_TEXT: {
    pt: 'Traga a primeira: todos neste mundo poderão usá-la.',
    es: 'Trae la primera: todos en este mundo podrán usarla.',
    en: 'Bring the first one: everybody in this world can use it.',
  },
  SHARED_ADD: {
    pt: 'Compartilhar uma imagem com todos',
    es: 'Compartir una imagen con todos',
    en: 'Share a picture with everybody',
  },
});

/**
 * Makes the keys above known to the compiler as texts. It has no effect at run time; addTexts does
 * the registering.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    eventLibrary: typeof texts;
  }
}
