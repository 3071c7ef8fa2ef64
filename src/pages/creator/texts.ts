/*
 * Settles the language of the creator page once, as the module loads, and hands out its words in
 * that language. The address is read for two things: lang chooses the language, and name changes
 * the title and the button for the figure of somebody else. Both are read at load only, so a later
 * change of the address has no effect on what was exported.
 */
import { textsIn } from '../../model/texts/texts-in';
import { languageOf } from '../../model/user';

const TEXTS = {
  title: { pt: 'Faça a sua figura', es: 'Haz tu figura', en: 'Make your figure' },
  done: { pt: 'Pronto, sou eu', es: 'Listo, soy yo', en: 'That’s me' },
  nameTitle: { pt: 'A figura de {name}', es: 'La figura de {name}', en: 'What {name} looks like' },
  nameDone: { pt: 'Pronto', es: 'Listo', en: 'Done' },
  sending: { pt: 'Um instante …', es: 'Un momento …', en: 'One moment …' },
  failed: {
    pt: 'Não deu para enviar. Tente de novo.',
    es: 'No se pudo enviar. Inténtalo de nuevo.',
    en: 'It couldn’t be sent. Try again.',
  },
  noStage: {
    pt: 'Este navegador não mostra 3D. Você pode enviar um modelo seu.',
    es: 'Este navegador no muestra 3D. Puedes subir un modelo tuyo.',
    en: 'This browser doesn’t show 3D. You can upload a model of your own.',
  },
  surprise: { pt: 'Surpresa', es: 'Sorpresa', en: 'Surprise me' },
  back: { pt: 'Desfazer', es: 'Deshacer', en: 'Undo' },
  body: { pt: 'Corpo', es: 'Cuerpo', en: 'Body' },
  face: { pt: 'Rosto', es: 'Cara', en: 'Face' },
  hair: { pt: 'Cabelo', es: 'Pelo', en: 'Hair' },
  glasses: { pt: 'Óculos', es: 'Gafas', en: 'Glasses' },
  top: { pt: 'Em cima', es: 'Arriba', en: 'Top' },
  bottom: { pt: 'Embaixo', es: 'Abajo', en: 'Bottom' },
  shoes: { pt: 'Tênis', es: 'Zapatillas', en: 'Shoes' },
  build: { pt: 'Silhueta', es: 'Silueta', en: 'Build' },
  height: { pt: 'Altura', es: 'Altura', en: 'Height' },
  skin: { pt: 'Cor da pele', es: 'Color de piel', en: 'Skin colour' },
  eyes: { pt: 'Cor dos olhos', es: 'Color de ojos', en: 'Eye colour' },
  colour: { pt: 'Cor', es: 'Color', en: 'Colour' },
  beard: { pt: 'Barba', es: 'Barba', en: 'Beard' },
  print: { pt: 'Estampa', es: 'Estampado', en: 'Print' },
  none: { pt: 'Sem', es: 'Sin', en: 'None' },
} as const;
export type TextKey = keyof typeof TEXTS;

/** The page that holds this one says in its address which language its user reads. */
const query = new URLSearchParams(location.search);
/**
 * The browser's language counts only if the address has no lang at all. An empty one, as in
 * "?lang=", still goes to languageOf.
 */
const language = languageOf(query.get('lang') ?? navigator.language);
// Screen readers and hyphenation go by this attribute.
document.documentElement.lang = language;

export const texts = textsIn(language, TEXTS);

/** Whose figure it is, where it isn't the user's own. */
const name = query.get('name');
/**
 * The name comes from a function because replace would expand signs such as $& in a plain string.
 * An empty name counts as none and gives the user's own title.
 */
export const titleText = name ? texts.nameTitle.replace('{name}', () => name) : texts.title;
export const doneText = name ? texts.nameDone : texts.done;
