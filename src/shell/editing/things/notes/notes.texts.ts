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
  NOTE_POSTIT: { pt: 'Bilhete', es: 'Nota', en: 'Note' },
  NOTE_TEXT: { pt: 'Texto', es: 'Texto', en: 'Text' },
  NOTE_SHEET: { pt: 'Planilha', es: 'Hoja de cálculo', en: 'Sheet' },
  NOTE_SLIDES: { pt: 'Apresentação', es: 'Presentación', en: 'Slides' },
  NOTE_DRAWING: { pt: 'Desenho', es: 'Dibujo', en: 'Drawing' },
  NOTE_NAME: {
    pt: 'Selecione o nome do arquivo',
    es: 'Elige el nombre del archivo',
    en: 'Choose the file’s name',
  },
  NOTE_NO_NAME: {
    pt: 'Selecione um nome pro arquivo',
    es: 'Elige un nombre para el archivo',
    en: 'Choose a name for the file',
  },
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
  SUB_ROOM_LINK: { pt: 'Mostrar uma página aqui', es: 'Mostrar una página aquí', en: 'Show a page here' },
  LINK_WRONG: {
    pt: 'Esse endereço não abre. Confira e tente de novo.',
    es: 'Esa dirección no abre. Revísala e inténtalo de nuevo.',
    en: 'That address doesn’t open. Check it and try again.',
  },
});

declare module '../../../texts/keys' {
  interface FeatureTexts {
    notes: typeof texts;
  }
}
