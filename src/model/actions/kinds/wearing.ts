/*
 * Describes three ways to take a thing along: carrying it, wearing it and equipping it. Carrying
 * and wearing share the fields in `carried`, which say where the thing ends up and how it may
 * turn, and the folded section `course` that shows them. Captures read the thing's present pose
 * and return it under the flat field names that get stored. The points hold no values themselves
 * but name the number fields beside them.
 */
import { say, type Capture, type Pose } from '../fields/field';
import {
  choice,
  coordinate,
  group,
  maybeNumber,
  maybeText,
  number,
  pickMany,
  point,
  text,
} from '../fields/fields';
import { inRange, oneOf } from '../fields/read';
import { record } from '../record';

/**
 * These captions are shared between the end pose and the grip, so a new wording changes both.
 */
const POSITION = say('Posição', 'Posición', 'Position');
const ROTATION = say('Rotação, em graus', 'Rotación, en grados', 'Rotation, in degrees');
const SCALE = say('Tamanho', 'Tamaño', 'Size');
/**
 * Labels the captures that read the item, for the end pose as well as for both turning limits.
 */
const AS_IT_STANDS = say('Como a coisa está', 'Como está la cosa', 'As the thing stands');

/**
 * The stored numbers behind the three points of `end`. The names must match those listed in the
 * points and those returned by `endPose`. Scale is read as a plain `coordinate` here, not as the
 * `factor` that key frames use.
 */
const POSE = {
  xEnd: coordinate,
  yEnd: coordinate,
  zEnd: coordinate,
  rxEnd: coordinate,
  ryEnd: coordinate,
  rzEnd: coordinate,
  sxEnd: coordinate,
  syEnd: coordinate,
  szEnd: coordinate,
};

/**
 * Flattens a nested pose into the keys of POSE. An item at x 4, turned by 90 about y, gives `xEnd`
 * 4 and `ryEnd` 90. A key missing here would be left out of the capture.
 */
const endPose = ({ position: p, rotation: r, scale: s }: Pose) => ({
  xEnd: p.x,
  yEnd: p.y,
  zEnd: p.z,
  rxEnd: r.x,
  ryEnd: r.y,
  rzEnd: r.z,
  sxEnd: s.x,
  syEnd: s.y,
  szEnd: s.z,
});

/** Where a thing ends up, and how near counts as there. */
const end = group(
  say('Onde termina', 'Dónde termina', 'Where it ends up'),
  {
    position: point(POSITION, ['xEnd', 'yEnd', 'zEnd']),
    rotation: point(ROTATION, ['rxEnd', 'ryEnd', 'rzEnd'], { angle: true }),
    scale: point(SCALE, ['sxEnd', 'syEnd', 'szEnd']),
    ...POSE,
    distance: number(say('Tolerância', 'Tolerancia', 'Tolerance'), { missing: 2, min: 0 }),
  },
  { capture: { caption: AS_IT_STANDS, fill: ({ item }) => item && endPose(item) } },
);

/**
 * Builds the capture for one turning limit. Both limits read the same angle of the item, and
 * `name` decides under which field it is returned, so people set one limit, turn the thing and set
 * the other.
 */
const limit = (name: 'minRot' | 'maxRot'): Capture => ({
  caption: AS_IT_STANDS,
  fill({ item }, { staticRotate }) {
    // The choice stores 'X', 'Y' or 'Z', but a rotation has lower-case keys. With no axis chosen
    // this yields the text 'undefined', which the test in the next line keeps from being used as a
    // key.
    const axis = String(staticRotate).toLowerCase() as 'x' | 'y' | 'z';
    // Returns a single field. With 'Y' chosen and the item at 30 about y, the capture for 'minRot'
    // gives { minRot: 30 }.
    return item && staticRotate ? { [name]: item.rotation[axis] } : undefined;
  },
});
/**
 * The limits mean nothing without an axis, so `from` and `to` depend on one being chosen.
 */
const turns = ({ staticRotate }: { staticRotate?: unknown }) => !!staticRotate;

/**
 * Spread into both movable and cloth, so a change here reaches both kinds. `minRot` and `maxRot`
 * have no caption because the points `from` and `to` show them.
 */
const carried = {
  end,
  /** Turns only about this axis, between the two limits; absent: carried freely. */
  staticRotate: choice(
    say('Só gira em torno de', 'Solo gira en torno a', 'Only turns about'),
    { X: say('X', 'X', 'X'), Y: say('Y', 'Y', 'Y'), Z: say('Z', 'Z', 'Z') },
    { missing: undefined },
  ),
  from: point(say('Desde, em graus', 'Desde, en grados', 'From, in degrees'), ['minRot'], {
    angle: true,
    when: turns,
    capture: limit('minRot'),
  }),
  to: point(say('Até, em graus', 'Hasta, en grados', 'To, in degrees'), ['maxRot'], {
    angle: true,
    when: turns,
    capture: limit('maxRot'),
  }),
  minRot: maybeNumber(undefined),
  maxRot: maybeNumber(undefined),
};

/** Few things need it: folded away until somebody asks. */
const course = {
  caption: say('Onde termina e como gira', 'Dónde termina y cómo gira', 'Where it ends up and how it turns'),
  fields: ['end', 'staticRotate', 'from', 'to'],
};

/**
 * Takes `course` as it is, leaving `itens` outside the folded section, since here it says where
 * the thing may be dropped. Unlike cloth, it also has the outcome 'onDualWield'.
 */
export const movable = record({
  caption: say('Levar de um lado a outro', 'Llevar de un lado a otro', 'Carry it about'),
  names: ['Movivel'],
  line: say('Pode ser pega e levada.', 'Se puede tomar y llevar.', 'Can be picked up and carried.'),
  icon: 'hand',
  menus: { onGrab: 1 },
  hands: true,
  outcomes: ['onSuccess', 'onDualWield'],
  sections: [course],
  fields: {
    ...carried,
    itens: pickMany(
      say('Onde pode ser largada', 'Dónde se puede soltar', 'Where it can be dropped'),
      'items',
    ),
  },
});

/**
 * Copies `course` and adds 'itens' to the copy. Adding to the shared list itself would put the
 * field into movable's section as well. The fields after `itens` are read without a caption to
 * show them by.
 */
export const cloth = record({
  caption: say('Vestir', 'Ponerse', 'Wear it'),
  names: ['Roupa'],
  line: say('Pode ser vestida.', 'Cualquiera puede ponérsela.', 'Can be put on.'),
  icon: 'cloth',
  menus: { onClose: 16, onGrab: 2 },
  hands: true,
  outcomes: ['onSuccess'],
  sections: [{ ...course, fields: [...course.fields, 'itens'] }],
  fields: {
    where: choice(
      say('Onde se veste', 'Dónde se lleva', 'Where it is worn'),
      {
        head: say('Cabeça', 'Cabeza', 'Head'),
        chest: say('Peito', 'Pecho', 'Chest'),
        legs: say('Pernas', 'Piernas', 'Legs'),
        feet: say('Pés', 'Pies', 'Feet'),
      },
      { missing: 'chest' },
    ),
    ...carried,
    itens: pickMany(say('Coisas', 'Cosas', 'Things'), 'items'),
    /** Made of the thing's own model, or a sheet of its own. */
    clothMode: {
      control: { as: 'nothing' },
      // Falls back to 'procedural' when the stored value is neither of the two modes.
      read: (value) => oneOf(value, ['mesh', 'procedural'], 'procedural'),
    },
    /** How wide the sheet is at its narrowest, as a part of its width. */
    pinch: {
      control: { as: 'nothing' },
      // Keeps the result above 0 and at most 1. A reading of 0.4 stays, one of 3 becomes 1, and
      // zero or less gives 0.25, so the sheet never narrows to nothing.
      read: (value) => Math.min(1, inRange(value, 0) > 0 ? inRange(value, 0) : 0.25),
    },
    /** How high the ground is on which it comes to lie. */
    groundZ: maybeNumber(undefined),
  },
});

/**
 * `location` has no default and stays undefined until somebody chooses. The value 'grip' there is
 * a place on the body, while the field `grip` is the group of numbers for the hand. `assetId`
 * looks like a text field but borrows the `read` of `maybeText`, which replaces the one from the
 * spread.
 */
export const equipable = record({
  caption: say('Equipar', 'Equipar', 'Equip it'),
  names: ['Equipavel'],
  line: say(
    'Vai para a mão ou para o corpo.',
    'Va a la mano o al cuerpo.',
    'Goes into the hand or onto the body.',
  ),
  icon: 'equip',
  menus: { onGrab: 3 },
  hands: true,
  sections: [
    {
      caption: say('Ajuste fino', 'Ajuste fino', 'Fine tuning'),
      fields: ['grip', 'assetId'],
    },
  ],
  fields: {
    location: choice(
      say('Onde fica', 'Dónde va', 'Where it goes'),
      {
        head: say('Cabeça', 'Cabeza', 'Head'),
        body: say('Corpo', 'Cuerpo', 'Body'),
        hand: say('Mão', 'Mano', 'Hand'),
        grip: say('Punho', 'Puño', 'Grip'),
        foot: say('Pé', 'Pie', 'Foot'),
      },
      { missing: undefined },
    ),
    /** How it sits in the hand, relative to it. */
    grip: group(say('Na mão', 'En la mano', 'In the hand'), {
      position: point(POSITION, ['x', 'y', 'z']),
      rotation: point(ROTATION, ['rx', 'ry', 'rz'], { angle: true }),
      x: coordinate,
      y: coordinate,
      z: coordinate,
      rx: coordinate,
      ry: coordinate,
      rz: coordinate,
      size: number(SCALE, { min: 0 }),
    }),
    /** The asset's id at the avatar service. */
    assetId: {
      ...text(
        say(
          'Código no serviço de avatares',
          'Código en el servicio de avatares',
          'Code at the avatar service',
        ),
      ),
      read: maybeText.read,
    },
  },
});
