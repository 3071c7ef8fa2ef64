/*
 * Gives the dictionary the wording for the furnishing tool in Portuguese, Spanish and English:
 * shelf names, search, placing, the tasks for the whole room and their outcomes. The furnishing
 * component imports this module only for its side effect, since registration happens while it
 * loads. Texts are then asked for by key, and the declaration at the end adds the keys' types to
 * the shared interface.
 */
import { addTexts } from '../../../texts/dictionary';

/**
 * Some keys serve more than one place, so a change of wording shows in each. FURNISH_LOOSEN is
 * both the label in the menu and the title of the question that follows it. FURNISH_STOCK and
 * FURNISH_RECIPES name a shelf only when it has no name of its own. FURNISH_FAILED is handed to
 * `refusalText` along with the error when a task fails.
 */
export const texts = addTexts({
  FURNISH_STOCK: { pt: 'Da empresa', es: 'De la empresa', en: 'From the company' },
  FURNISH_RECIPES: { pt: 'Feito neste mundo', es: 'Hecho en este mundo', en: 'Made in this world' },
  FURNISH_FIND: {
    pt: 'Procurar móveis e coisas',
    es: 'Buscar muebles y cosas',
    en: 'Find furniture and things',
  },
  FURNISH_NONE: { pt: 'Nada com esse nome', es: 'Nada con ese nombre', en: 'Nothing by that name' },
  FURNISH_NONE_TEXT: {
    pt: 'Tente uma palavra mais curta, ou ponha aqui o que tem uma imagem sua.',
    es: 'Prueba con una palabra más corta, o pon aquí algo con una imagen tuya.',
    en: 'Try a shorter word, or put up something with a picture of your own.',
  },
  FURNISH_OWN: {
    pt: 'Algo com uma imagem minha',
    es: 'Algo con una imagen mía',
    en: 'Something with my own picture',
  },
  FURNISH_HINT: {
    pt: 'Escolha uma coisa e aponte na sala onde ela deve ficar.',
    es: 'Elige una cosa y señala en la sala dónde debe quedar.',
    en: 'Pick a thing, then point to where in the room it should stand.',
  },
  FURNISH_WHERE: {
    pt: 'Aponte um lugar na sala: cada toque põe mais uma.',
    es: 'Señala un lugar en la sala: cada toque pone una más.',
    en: 'Point to a place in the room: each press puts one more.',
  },
  FURNISH_TURN: { pt: 'Girar', es: 'Girar', en: 'Turn' },
  FURNISH_BESIDE: { pt: 'Ao meu lado', es: 'A mi lado', en: 'Beside me' },
  FURNISH_DONE: { pt: 'Pronto', es: 'Listo', en: 'Done' },
  FURNISH_MORE: { pt: 'Toda a sala', es: 'Toda la sala', en: 'The whole room' },
  FURNISH_EDIT: { pt: 'Mudar coisas daqui', es: 'Cambiar cosas de aquí', en: 'Change things here' },
  FURNISH_FIX: { pt: 'Fixar todas as coisas', es: 'Fijar todas las cosas', en: 'Fix all things in place' },
  FURNISH_LOOSEN: { pt: 'Soltar todas as coisas', es: 'Soltar todas las cosas', en: 'Make all things loose' },
  FURNISH_LOOSEN_TEXT: {
    pt: 'Quem passar poderá mover e levar o que está aqui.',
    es: 'Quien pase podrá mover y llevarse lo que hay aquí.',
    en: 'Whoever comes by can then move and take what is here.',
  },
  FURNISH_FIXED: { pt: 'Tudo está fixo agora', es: 'Todo está fijo ahora', en: 'Everything is fixed now' },
  FURNISH_LOOSE: { pt: 'Tudo está solto agora', es: 'Todo está suelto ahora', en: 'Everything is loose now' },
  FURNISH_ICONS: {
    pt: 'Consertar números dos ícones',
    es: 'Reparar números de los iconos',
    en: 'Repair icon numbers',
  },
  FURNISH_ICONS_DONE: { pt: 'Ícones em ordem', es: 'Iconos en orden', en: 'Icons are in order' },
  FURNISH_TO_BAG: {
    pt: 'Pôr coisas na minha mochila',
    es: 'Poner cosas en mi bolso',
    en: 'Put things into my bag',
  },
  FURNISH_WHAT: { pt: 'O quê', es: 'Qué', en: 'What' },
  FURNISH_HOW_MANY: { pt: 'Quantas', es: 'Cuántas', en: 'How many' },
  FURNISH_MEDIA: {
    pt: 'Filmes e sons da sala',
    es: 'Videos y sonidos de la sala',
    en: 'The room’s videos and sounds',
  },
  FURNISH_FAILED: {
    pt: 'Isso não deu certo. Tente outra vez.',
    es: 'Eso no salió bien. Inténtalo otra vez.',
    en: 'That didn’t work. Please try again.',
  },
});

declare module '../../../texts/keys' {
  // Interfaces of the same name merge across modules, so this adds one property beside those of
  // other features, such as `roomData`, and replaces none of them.
  interface FeatureTexts {
    furnish: typeof texts;
  }
}
