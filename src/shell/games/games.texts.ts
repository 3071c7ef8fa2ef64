/*
 * Hands the wording of the duck game to the shared dictionary in Portuguese, Spanish and English.
 * This happens as the module is loaded, which is why the game's component imports it without
 * taking a name from it. The type declaration at the end makes the same keys known to the
 * compiler.
 */
import { addTexts } from '../texts/dictionary';

/**
 * `{part}` in FOLLOW_RESULT is filled in by the game's endAction with a rounded percentage, so
 * each language has to keep it, spelled the same.
 */
export const texts = addTexts({
  FOLLOW: { pt: 'Siga o pato', es: 'Sigue al pato', en: 'Follow the duck' },
  FOLLOW_BEGIN: {
    pt: 'Encoste no pato e vá com ele até a bandeira.',
    es: 'Toca al pato y ve con él hasta la bandera.',
    en: 'Touch the duck and stay with it all the way to the flag.',
  },
  FOLLOW_KEYS: {
    pt: 'Lagoa do pato. Use as setas para acompanhar.',
    es: 'Laguna del pato. Síguelo con las flechas.',
    en: 'The duck’s pond. Follow with the arrow keys.',
  },
  FOLLOW_GOOD: { pt: 'Isso, coladinho!', es: '¡Eso, bien pegado!', en: 'That’s it, stay close!' },
  FOLLOW_LOST: {
    pt: 'Quá! O pato fugiu de você!',
    es: '¡Cuac! ¡Se te escapa!',
    en: 'Quack! It’s getting away!',
  },
  FOLLOW_START: { pt: 'Soltar o pato', es: 'Soltar al pato', en: 'Let the duck go' },
  FOLLOW_RESULT: {
    pt: 'Do lado do pato em {part}% do caminho',
    es: 'Junto al pato el {part}% del camino',
    en: 'By the duck’s side for {part}% of the way',
  },
  FOLLOW_FASTER: {
    pt: 'Ele gostou de você. Agora vai mais depressa!',
    es: 'Le caíste bien. ¡Ahora va más rápido!',
    en: 'It likes you. Now it goes faster!',
  },
  FOLLOW_SAME: {
    pt: 'Ele espera você na largada.',
    es: 'Te espera en la salida.',
    en: 'It’s waiting for you at the start.',
  },
  GAME_SILENCE: { pt: 'Tirar o som', es: 'Quitar el sonido', en: 'Mute' },
  GAME_SOUND: { pt: 'Ligar o som', es: 'Activar el sonido', en: 'Unmute' },
  FOLLOW_AGAIN: { pt: 'Mais uma vez', es: 'Otra vez', en: 'Once more' },
});

/**
 * Taken from `typeof texts`, so a key added above is in the type without a second list.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    games: typeof texts;
  }
}
