/*
 * Describes the action that shows a text panel by a thing, with its colours, letter size,
 * alignment and measures. Fields built with `number`, `colour` or `choice` name a value to use
 * when nothing is stored, while `maybeNumber` and `maybeShift` fields may stay empty. The section
 * at the end refers to fields by key, so renaming a field means changing its entry there too.
 */
import { say } from '../fields/field';
import { choice, colour, flag, maybeNumber, maybeShift, number, text as words } from '../fields/fields';
import { record } from '../record';

/**
 * Shared by `textAlign`, `justifyContent` and `alignItems`, so a change of wording shows in all
 * three choices.
 */
const CENTRE = say('Centro', 'Centro', 'Centre');
/**
 * Kept neutral because 'flex-start' carries this caption on both axes: it is the top or bottom
 * edge in one choice and a side in the other.
 */
const BEGINNING = say('Início', 'Inicio', 'Start');
const END = say('Fim', 'Fin', 'End');

/**
 * This export takes the name `text`, which is why the field builder of that name is imported as
 * `words`. An empty `fontSize` is a meaning of its own, fitting the panel, so it has no `missing`
 * value. Of the two measures only `height` has `above: 0` besides its `min`.
 */
export const text = record({
  caption: say('Mostrar um texto', 'Mostrar un texto', 'Show a text'),
  names: ['Texto'],
  line: say(
    'Mostra um texto junto à coisa.',
    'Muestra un texto junto a la cosa.',
    'Shows a text by the thing.',
  ),
  icon: 'text',
  menus: { onClick: 15, onClose: 17 },
  preview: 'text',
  fields: {
    text: words(say('Texto', 'Texto', 'Text'), { lines: true, required: true }),
    color: colour(say('Cor das letras', 'Color del texto', 'Text colour'), '#ffffff'),
    backgroundColor: colour(say('Cor do fundo', 'Color del fondo', 'Background'), '#222222'),
    backgroundOpacity: number(say('Opacidade do fundo', 'Opacidad del fondo', 'Background opacity'), {
      missing: 1,
      min: 0,
      max: 1,
      step: 0.05,
      slider: true,
    }),
    fontSize: maybeNumber(say('Altura das letras', 'Tamaño del texto', 'Text size'), {
      min: 0,
      max: 100,
      hint: say('Vazia: combina com o painel.', 'Vacío: se ajusta al panel.', 'Empty: fits the panel.'),
    }),
    textAlign: choice(
      say('Alinhamento', 'Alineación', 'Alignment'),
      {
        center: CENTRE,
        left: say('Esquerda', 'Izquierda', 'Left'),
        right: say('Direita', 'Derecha', 'Right'),
      },
      { missing: 'center' },
    ),
    /** Turns to face whoever looks. */
    billboard: flag(
      say('Vira-se para quem olha', 'Se gira hacia quien mira', 'Turns to face those who look'),
      { missing: true },
    ),
    width: maybeNumber(say('Largura', 'Ancho', 'Width'), { min: 0, max: 1000 }),
    height: maybeNumber(say('Altura', 'Alto', 'Height'), { min: 0, max: 1000, above: 0 }),
    padding: number(say('Margem', 'Margen', 'Margin'), {
      missing: 0.04,
      min: 0,
      max: 1,
      step: 0.01,
      slider: true,
    }),
    justifyContent: choice(
      say('Na vertical', 'En vertical', 'Vertically'),
      {
        center: CENTRE,
        'flex-start': BEGINNING,
        'flex-end': END,
        'space-between': say('Espalhado', 'Repartido', 'Spread out'),
      },
      { missing: 'center' },
    ),
    alignItems: choice(
      say('Na horizontal', 'En horizontal', 'Horizontally'),
      { center: CENTRE, 'flex-start': BEGINNING, 'flex-end': END },
      { missing: 'center' },
    ),
    offset: maybeShift(say('Deslocamento', 'Desplazamiento', 'Offset'), { min: -1000, max: 1000 }),
    /** Folder of the font's files. */
    fontPath: {
      control: { as: 'nothing' },
      // There is no control for this, so the value comes from what is stored. Any string is kept
      // unchanged; anything else, such as undefined or a number, becomes the default folder.
      read: (value) => (typeof value === 'string' ? value : 'assets/fonts/'),
    },
  },
  sections: [
    {
      caption: say('Tamanho e lugar', 'Tamaño y lugar', 'Size and place'),
      fields: ['width', 'height', 'padding', 'justifyContent', 'alignItems', 'offset'],
    },
  ],
});
