/*
 * Hands the door bell's phrases, in Portuguese, Spanish and English, to the dictionary as soon as
 * the module is loaded. The door bell component imports it for that effect alone and names no
 * export, so without that import the call might never run. The type of the result is merged into
 * the shared key types below.
 */
import { addTexts } from '../../texts/dictionary';

/** In front of a locked room's conversation. */
export const texts = addTexts({
  BELL: {
    pt: 'A sala está trancada. Peça a quem está dentro para participar.',
    es: 'La sala está cerrada con llave. Pide a quienes están dentro que te dejen participar.',
    en: 'This room is locked. Ask the people inside to let you join.',
  },
  BELL_RING: { pt: 'Tocar a campainha', es: 'Tocar el timbre', en: 'Ring the bell' },
  BELL_RANG: {
    pt: 'Tocou. Espere alguém abrir.',
    es: 'Sonó. Espera a que alguien abra.',
    en: 'It rang. Wait for someone to let you in.',
  },
  BELL_REFUSED: {
    pt: 'Quem está dentro prefere não abrir agora.',
    es: 'Quienes están dentro prefieren no abrir ahora.',
    en: 'The people inside would rather not open the door now.',
  },
  BELL_EMPTY: { pt: 'Não há ninguém na sala', es: 'No hay nadie en la sala', en: 'Nobody is in the room' },
  BELL_EMPTY_TEXT: {
    pt: 'Ninguém ouviria a campainha. Espere aqui até alguém chegar, ou volte mais tarde.',
    es: 'Nadie oiría el timbre. Espera aquí hasta que llegue alguien, o vuelve más tarde.',
    en: 'Nobody would hear the bell. Wait here until somebody comes, or come back later.',
  },
  BELL_WRITE: { pt: 'Escrever para', es: 'Escribir a', en: 'Write to' },
  BELL_FAULT: {
    pt: 'A campainha não tocou. Tente de novo.',
    es: 'El timbre no sonó. Inténtalo de nuevo.',
    en: 'The bell didn’t ring. Try again.',
  },
});

declare module '../../texts/keys' {
  // Interfaces of one name merge, so this adds a property to those declared elsewhere. The
  // declaration vanishes at runtime and loads no phrases.
  interface FeatureTexts {
    /**
     * Taken from the value, so the type follows the table above without a second list to keep.
     * Another property of this name with a different type would not compile.
     */
    doorBell: typeof texts;
  }
}
