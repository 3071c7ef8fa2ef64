/*
 * Registers the street search's own labels and refusals in three languages as the module loads.
 * The search imports it for that effect alone and names the texts by key.
 */
import { addTexts } from '../texts/dictionary';

/** What is asked on the way out of a room, or further into a city. */
export const texts = addTexts({
  STREET_WHERE: { pt: 'Rua, praça ou cidade', es: 'Calle, plaza o ciudad', en: 'Street, square or city' },
  STREET_GO: { pt: 'Ir para lá', es: 'Ir allí', en: 'Go there' },
  STREET_UNKNOWN: {
    pt: 'Não achamos esse lugar. Tente com o nome da cidade.',
    es: 'No encontramos ese lugar. Prueba con el nombre de la ciudad.',
    en: 'We can’t find that place. Try adding the city.',
  },
  STREET_NO_VIEW: {
    pt: 'Ninguém fotografou as ruas por ali.',
    es: 'Nadie ha fotografiado las calles de esa zona.',
    en: 'Nobody has photographed the streets around there.',
  },
  STREET_FAULT: {
    pt: 'O mapa não respondeu. Tente de novo daqui a pouco.',
    es: 'El mapa no respondió. Inténtalo de nuevo en un momento.',
    en: 'The map didn’t answer. Try again in a moment.',
  },
});

/**
 * Declaration merging makes these texts known to the type checker. Their type is taken from what
 * addTexts returned, so it isn't written out twice.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    ways: typeof texts;
  }
}
