/*
 * Registers the words, in three languages, for making notes and documents and for opening a bag.
 * `addTexts` runs when the module is imported, which is why the note dialog imports it without
 * using a name from it.
 */
import { addTexts } from '../../../texts/dictionary';

/** Notes and documents that people put into rooms, and the small rooms on tables and walls. */
export const texts = addTexts({
  NOTE_WHICH: {
    pt: 'Que item deseja criar?',
    es: '¿Qué objeto quieres crear?',
    en: 'What would you like to make?',
  },
  NOTE_NEW: { pt: 'Nota ou documento', es: 'Nota o documento', en: 'Note or document' },
  NOTE_SHORT: { pt: 'Nota', es: 'Nota', en: 'Note' },
  NOTE_SAY: { pt: 'O que está escrito no bilhete?', es: '¿Qué dice la nota?', en: 'What does the note say?' },
  NOTE_NOT_MADE: {
    pt: 'Não conseguimos criar. Tente de novo.',
    es: 'No pudimos crearlo. Inténtalo de nuevo.',
    en: 'We couldn’t make it. Try again.',
  },
  NOTE_MADE: {
    pt: 'Seu item foi criado e está disponível para uso',
    es: 'Tu objeto fue creado y está listo para usar',
    en: 'Your thing is made and ready to use',
  },
  SUB_ROOM_BAG: { pt: 'Abrir a bolsa', es: 'Abrir el bolso', en: 'Open the bag' },
});

declare module '../../../texts/keys' {
  // Merged into the shared interface, so the type of these keys follows the object above without
  // being written twice.
  interface FeatureTexts {
    notes: typeof texts;
  }
}
