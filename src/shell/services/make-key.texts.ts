/*
 * Registers the wording of the dialogs in which a room's key is made, given in three languages.
 * makeKey imports it for its side effect and picks the texts by key: first the question, then the
 * news that the key is done.
 */
import { addTexts } from '../texts/dictionary';

/**
 * Which question is put depends on the room: KEY_ANOTHER where it has a key already, KEY_NAME_ASK
 * together with the field KEY_NAME where it has none. KEY_GIVE labels the second button of the
 * closing dialog, which opens the bag with the new key.
 */
export const texts = addTexts({
  KEY_MAKE: { pt: 'Criar chave', es: 'Crear llave', en: 'Make a key' },
  KEY_MORE: { pt: 'Mais uma chave', es: 'Otra llave', en: 'Another key' },
  KEY_NAME_ASK: {
    pt: 'Digite o nome da chave',
    es: 'Escribe el nombre de la llave',
    en: 'What is the key called?',
  },
  KEY_NAME: { pt: 'Nome', es: 'Nombre', en: 'Name' },
  KEY_ANOTHER: {
    pt: 'Mais uma chave desta sala vai para sua mochila. Quem a tiver também cuida da sala.',
    es: 'Otra llave de esta sala irá a tu bolso. Quien la tenga también cuida la sala.',
    en: 'Another key to this room goes into your bag. Whoever has it looks after the room too.',
  },
  KEY_DONE: { pt: 'Chave feita', es: 'Llave hecha', en: 'The key is made' },
  KEY_DONE_TEXT: {
    pt: 'Chave feita e posta em sua mochila',
    es: 'La llave está hecha y en tu bolso',
    en: 'The key is made and in your bag',
  },
  KEY_GIVE: { pt: 'Dar a alguém', es: 'Dar a alguien', en: 'Give it to somebody' },
});

/**
 * Types only: this adds nothing at run time, where the call of addTexts does the work.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    roomKeys: typeof texts;
  }
}
