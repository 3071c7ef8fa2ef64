/*
 * Registers the texts of the feeds and of the summary of what came while the user was away, and
 * makes their keys known to the type checker. Where a text holds `{name}`, each language needs the
 * placeholder, or the name is missing there.
 */
import { addTexts } from '../../texts/dictionary';

/** What others do, and what came while the user was away. */
export const texts = addTexts({
  // In place of the names that records have for them.
  FEED_GREETED: { pt: 'Um oi para você', es: 'Un saludo para ti', en: 'Somebody says hi' },
  FEED_KNOCKED: { pt: 'Batem à porta', es: 'Llaman a la puerta', en: 'Somebody’s at the door' },
  FEED_REGISTER: {
    pt: '{name} sugere que você crie uma conta. Com ela você recebe presentes e guarda o que encontrar.',
    es: '{name} te sugiere crear una cuenta. Con ella recibes regalos y guardas lo que encuentres.',
    en: '{name} suggests that you sign up. With an account you can get gifts and keep what you find.',
  },

  FEED_SILENCED: {
    pt: 'A sala está em silêncio: só se ouve quem recebeu o microfone.',
    es: 'La sala está en silencio: solo se oye a quien recibió el micrófono.',
    en: 'This room is silent: only those who were given the microphone are heard.',
  },

  AWAY: { pt: 'Enquanto você esteve fora', es: 'Mientras no estabas', en: 'While you were away' },
  AWAY_OFFER: { pt: 'oferta', es: 'oferta', en: 'offer' },
  AWAY_OFFERS: { pt: 'ofertas', es: 'ofertas', en: 'offers' },
  AWAY_GIFT: { pt: 'presente', es: 'regalo', en: 'gift' },
  AWAY_GIFTS: { pt: 'presentes', es: 'regalos', en: 'gifts' },
  AWAY_GREETING: { pt: 'aceno', es: 'saludo', en: 'greeting' },
  AWAY_GREETINGS: { pt: 'acenos', es: 'saludos', en: 'greetings' },
});

/**
 * Merges into the interface that `texts/keys` declares. As it takes the type of `texts`, a key
 * added above is known here without another edit.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    feeds: typeof texts;
  }
}
