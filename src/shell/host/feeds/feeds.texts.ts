import { addTexts } from '../../texts/dictionary';

/** What came while the user was away. */
export const texts = addTexts({
  AWAY: { pt: 'Enquanto você esteve fora', es: 'Mientras no estabas', en: 'While you were away' },
  AWAY_OFFER: { pt: 'oferta', es: 'oferta', en: 'offer' },
  AWAY_OFFERS: { pt: 'ofertas', es: 'ofertas', en: 'offers' },
  AWAY_GIFT: { pt: 'presente', es: 'regalo', en: 'gift' },
  AWAY_GIFTS: { pt: 'presentes', es: 'regalos', en: 'gifts' },
  AWAY_GREETING: { pt: 'aceno', es: 'saludo', en: 'greeting' },
  AWAY_GREETINGS: { pt: 'acenos', es: 'saludos', en: 'greetings' },
});

declare module '../../texts/keys' {
  interface FeatureTexts {
    feeds: typeof texts;
  }
}
