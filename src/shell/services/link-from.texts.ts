/*
 * Puts the wording for typed links and films into the dictionary in three languages, as a side
 * effect of being imported. link-from.ts imports it for that alone, so whoever takes the parsers
 * from there has the messages for refused input as well.
 */
import { addTexts } from '../texts/dictionary';

/** Addresses that people type. */
export const texts = addTexts({
  LINK_ADDRESS: { pt: 'Endereço', es: 'Dirección', en: 'Address' },
  LINK_WRONG: {
    pt: 'Esse endereço não abre. Confira e tente de novo.',
    es: 'Esa dirección no abre. Revísala e inténtalo de nuevo.',
    en: 'That address doesn’t open. Check it and try again.',
  },
  FILM_WRONG: {
    pt: 'Esse vídeo não abre. Cole o endereço dele, como no navegador.',
    es: 'Ese video no abre. Pega su dirección, como está en el navegador.',
    en: 'That film doesn’t open. Paste its address as your browser shows it.',
  },
  SUB_ROOM_LINK: { pt: 'Mostrar uma página aqui', es: 'Mostrar una página aquí', en: 'Show a page here' },
});

/**
 * Merges into the interface declared in keys; the property name must not be taken there by another
 * group of texts.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    links: typeof texts;
  }
}
