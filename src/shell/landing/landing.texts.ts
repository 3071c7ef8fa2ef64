/*
 * Adds the landing site's words in Portuguese, Spanish and English to the shared dictionary and
 * makes their keys known to the type checker. Adding happens once, when the module is first
 * loaded, so an import for its side effect alone is enough. What `addTexts` returns serves here as
 * the source of the type below.
 */
import { addTexts } from '../texts/dictionary';

/** A company's landing site. */
export const texts = addTexts({
  LANDING_SECTIONS: { pt: 'Partes desta página', es: 'Partes de esta página', en: 'Parts of this page' },
  LANDING_MENU: { pt: 'Menu', es: 'Menú', en: 'Menu' },
  LANDING_DARK: { pt: 'Modo escuro', es: 'Modo oscuro', en: 'Dark mode' },
  LANDING_FILMS: { pt: 'Filmes', es: 'Películas', en: 'Films' },
  LANDING_WATCH: { pt: 'Assistir', es: 'Ver', en: 'Watch' },
  LANDING_GALLERY: { pt: 'Por dentro', es: 'Por dentro', en: 'A look inside' },
  LANDING_PREVIOUS: { pt: 'Foto anterior', es: 'Foto anterior', en: 'Previous picture' },
  LANDING_NEXT: { pt: 'Próxima foto', es: 'Foto siguiente', en: 'Next picture' },
  LANDING_VOICES: { pt: 'Quem já veio', es: 'Quienes ya vinieron', en: 'People who’ve been here' },
  LANDING_COME: {
    pt: 'A porta está aberta',
    es: 'La puerta está abierta',
    en: 'The door is open',
  },
  LANDING_COME_TEXT: {
    pt: 'Entre como você está. Não precisa instalar nada nem ter conta.',
    es: 'Entra tal como estás. No hay nada que instalar ni hace falta cuenta.',
    en: 'Come as you are. There’s nothing to install, and you don’t need an account.',
  },
});

/**
 * Taken from `texts` itself, so a key added above is part of the type without a second list.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    landing: typeof texts;
  }
}
