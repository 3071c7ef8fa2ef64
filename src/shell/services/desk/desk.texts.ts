/*
 * Registers the labels of the desk's things in three languages when the module loads. `things.ts`
 * imports it for that effect alone and refers to the labels by key.
 */
import { addTexts } from '../../texts/dictionary';

/** Notes and documents. */
export const texts = addTexts({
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
});

/**
 * Merges into the shared interface at compile time only; the registration itself is the `addTexts`
 * call.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    desk: typeof texts;
  }
}
