/*
 * Describes how a thing moves along a path of key frames, or follows a person instead. FRAME is
 * the single source for one stop: it gives the KeyFrame type, and `readFields` uses it to read
 * each stored frame. Once the fields are read, `settle` moves an animation stored for the whole
 * path into the frames.
 */
import { isRecord, readFields, say, type Field, type ValuesOf } from '../fields/field';
import { choice, coordinate, factor, flag, maybeText, number, pick, point, silent } from '../fields/fields';
import { objectIds } from '../fields/read';
import { record } from '../record';

/** Where the thing is, how it is turned and scaled, `time` seconds after the start. */
export const FRAME = {
  time: number(say('Momento, em segundos', 'Momento, en segundos', 'Moment, in seconds'), {
    missing: 1,
    min: 0,
  }),
  place: point(say('Posição', 'Posición', 'Position'), ['dx', 'dy', 'dz']),
  turn: point(say('Rotação, em graus', 'Rotación, en grados', 'Rotation, in degrees'), ['rx', 'ry', 'rz'], {
    angle: true,
  }),
  size: point(say('Tamanho', 'Tamaño', 'Size'), ['sx', 'sy', 'sz']),
  dx: coordinate,
  dy: coordinate,
  dz: coordinate,
  rx: coordinate,
  ry: coordinate,
  rz: coordinate,
  sx: factor,
  sy: factor,
  sz: factor,
  /** Media reference of a room animation; empty for none. */
  animation: pick(
    say('Animação do modelo', 'Animación del modelo', 'The model’s own movement'),
    'animation',
    {
      clears: ['animation'],
    },
  ),
  ease: choice(
    say('Movimento', 'Movimiento', 'Movement'),
    {
      linear: say('linear', 'lineal', 'steady'),
      easeInOut: say('suave', 'suave', 'smooth'),
      easeIn: say('entrada', 'entrada', 'slow start'),
      easeOut: say('saída', 'salida', 'slow end'),
    },
    { missing: 'linear' },
  ),
};

/**
 * Derived from FRAME, so a field added there becomes part of the type and of reading at once.
 */
export type KeyFrame = ValuesOf<typeof FRAME>;

/**
 * Shown when the thing does not follow anyone and its path has no stops.
 */
const NO_WAY = say(
  'Marque pelo menos um ponto do caminho.',
  'Marca al menos un punto del camino.',
  'Set at least one stop along the path.',
);

const keyFrames: Field<KeyFrame[]> = {
  caption: say('Quadros', 'Puntos del camino', 'Stops along the path'),
  control: { as: 'keyFrames' },
  // Anything but a list becomes an empty path, and entries that are not records are dropped.
  // `readFields` then completes the rest, so a frame without `time` gets 1.
  read: (value) =>
    Array.isArray(value) ? value.filter(isRecord).map((frame) => readFields(FRAME, frame)) : [],
  // Following needs no path, so an empty list is a fault only while `follow` is off.
  fault: (value, { follow }) => (follow || (Array.isArray(value) && value.length) ? undefined : NO_WAY),
};

/**
 * A single id may be stored as a bare string: 'a' becomes ['a']. Everything else is left to
 * `objectIds`.
 */
const objectIdsOf = (value: unknown) => (typeof value === 'string' && value ? [value] : objectIds(value));

export const walkAnimation = record({
  caption: say('Mover-se por um caminho', 'Moverse por un camino', 'Move along a path'),
  names: ['walkAnimation'],
  line: say(
    'A coisa se move de ponto em ponto.',
    'La cosa se mueve de un punto a otro.',
    'The thing moves from point to point.',
  ),
  icon: 'path',
  menus: { onClick: 12, onClose: 13 },
  itself: 'itens',
  fields: {
    keyFrames,
    follow: flag(say('Segue a pessoa', 'Sigue a la persona', 'Follows the person'), {
      // A click sends it along its path.
      under: (trigger) => trigger === 'onClose',
    }),
    /** The thing itself. */
    itens: silent(objectIdsOf),
    /** Older entries hold one for all frames. */
    animation: maybeText,
  },
  // `animation` is taken out in both cases, so later code finds it only in the frames. A frame's
  // own animation wins: with 'b' for the whole path, frames holding 'a' and nothing come out as
  // 'a' and 'b'.
  settle({ animation, ...param }) {
    if (!animation) return param;
    return {
      ...param,
      keyFrames: param.keyFrames.map((frame) => ({ ...frame, animation: frame.animation || animation })),
    };
  },
});
