/*
 * Describes two actions that change how a thing looks: it shines a light or becomes water. Their
 * fields turn what is stored into usable values, falling back where something is missing or of the
 * wrong type. For water, the choice of wave picture lives in `waterNormals`: `waves` writes it,
 * and the picker for `url` looks at it.
 */
import type { StoredPoint } from '../../spacial';
import { isRecord, say } from '../fields/field';
import { colour, maybePick, mode, number, silent, silentText } from '../fields/fields';
import { record } from '../record';

const picture = say('Imagem', 'Imagen', 'Picture');

/**
 * A strength that is missing or stored as 0 reads as 1, while the slider itself begins at 0.1.
 * `kind` keeps a stored text that is not empty and otherwise gives 'spotLight', so a stored 5
 * becomes 'spotLight'.
 */
export const spotLight = record({
  caption: say('Acender uma luz', 'Encender una luz', 'Shine a light'),
  names: ['spotLight'],
  line: say(
    'Acende uma luz para quem chega perto.',
    'Enciende una luz para quien se acerca.',
    'Lights up for those who come near.',
  ),
  icon: 'light',
  menus: { onClose: 11 },
  fields: {
    color: colour(say('Cor', 'Color', 'Colour'), ''),
    intensity: number(say('Força', 'Fuerza', 'Strength'), {
      missing: 1,
      // Older lights shine whatever their strength says.
      zero: 1,
      min: 0.1,
      max: 10,
      step: 0.1,
      slider: true,
    }),
    /** The address of a picture of the room. */
    url: maybePick(picture, 'imageFiles', { clears: ['url'] }),
    kind: silent((value) => (typeof value === 'string' && value) || 'spotLight'),
  },
});

/**
 * Keeps numbers other than 0 and NaN. A width of 512 stays, while "512" and 0 both read as
 * undefined, as does a `sunColor` of 0.
 */
const maybe = silent((value) => (typeof value === 'number' && value ? value : undefined));
/**
 * Checks only that the value is a record. The cast looks at no coordinate, so readers cannot count
 * on them being numbers.
 */
const direction = silent((value) => (isRecord(value) ? (value as StoredPoint) : undefined));
/**
 * Serves both `dx` and `dy`. A stored 0 reads as 10, just as a missing one does.
 */
const distance = { ...number(undefined, { missing: 10, zero: 10 }), beside: true } as const;

export const water = record({
  caption: say('Virar água', 'Volverse agua', 'Become water'),
  names: ['water'],
  line: say(
    'Vira uma superfície de água.',
    'Se vuelve una superficie de agua.',
    'Becomes a surface of water.',
  ),
  icon: 'water',
  menus: { onClose: 12 },
  nearInDepth: true,
  preview: 'water',
  fields: {
    waterColor: colour(say('Cor', 'Color', 'Colour'), '#0d5c8c'),
    distortionScale: number(say('Ondulação', 'Oleaje', 'Waves'), {
      missing: 20,
      min: 0,
      max: 100,
      step: 1,
      slider: true,
    }),
    waves: mode(say('Desenho das ondas', 'Dibujo de las olas', 'Wave pattern'), [
      { value: 'usual', caption: say('Padrão', 'Estándar', 'Standard'), sets: { waterNormals: '' } },
      {
        value: 'own',
        caption: say('Personalizado', 'Personalizado', 'Custom'),
        sets: { waterNormals: 'custom' },
      },
    ]),
    url: maybePick(picture, 'imageFiles', {
      // Holds once `waves` is set to 'own', which stores 'custom'. A stored address is not
      // 'custom', so it does not call for a picture here.
      when: ({ waterNormals }) => waterNormals === 'custom',
      required: true,
    }),
    /** Empty for the built-in picture of the waves, "custom" for that of `url`, or an address. */
    waterNormals: silentText,
    kind: silent((value) => (typeof value === 'string' && value) || 'water'),
    dx: distance,
    dy: distance,
    // What no form shows, and a stored surface may tell all the same: its own size, that of the mirrored picture, …
    width: maybe,
    height: maybe,
    textureWidth: maybe,
    textureHeight: maybe,
    alpha: maybe,
    clipBias: maybe,
    sunColor: maybe,
    fog: silent((value) => (value === true ? value : undefined)),
    sunDirection: direction,
    flowDirection: direction,
  },
});
