/*
 * Registers, on loading, the words with which `ModelCheck` builds its question and its refusals.
 * Several are fragments that it joins with numbers, as in "Too heavy: 80 MB (at most 50)", so
 * their punctuation and word order must suit that pattern in all three languages. The colon
 * belongs to the text, since the service adds only a space after it.
 */
import { addTexts } from '../../texts/dictionary';

/** What is said of a 3D model before it is sent. */
export const texts = addTexts({
  MEDIA_HEAVY: { pt: 'Este modelo é pesado', es: 'Este modelo es pesado', en: 'This is a heavy model' },
  MEDIA_HEAVY_TEXT: {
    pt: 'Quem entra na sala vai esperar, e em celulares a imagem pode travar.',
    es: 'Quien entre en la sala esperará, y en los celulares la imagen puede trabarse.',
    en: 'Whoever enters the room will wait, and on phones the picture may stutter.',
  },
  MEDIA_HEAVY_USE: { pt: 'Usar mesmo assim', es: 'Usar de todos modos', en: 'Use it anyway' },
  MEDIA_TOO_HEAVY: { pt: 'Pesado demais:', es: 'Demasiado pesado:', en: 'Too heavy:' },
  MEDIA_TRIANGLES: { pt: 'triângulos', es: 'triángulos', en: 'triangles' },
  MEDIA_LIGHT_UP_TO: { pt: 'leve até', es: 'ligero hasta', en: 'light up to' },
  MEDIA_AT_MOST: { pt: 'no máximo', es: 'como máximo', en: 'at most' },
  MEDIA_NO_MODEL: {
    pt: 'Este arquivo não é um modelo que se possa abrir.',
    es: 'Este archivo no es un modelo que se pueda abrir.',
    en: 'This file isn’t a model that can be opened.',
  },
});

/**
 * Has no effect at run time; it adds the type of these texts to the interface that features share.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    modelCheck: typeof texts;
  }
}
