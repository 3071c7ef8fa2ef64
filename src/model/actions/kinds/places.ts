/*
 * Describes four things an action can do with places: seat people, let them talk apart, become a
 * floor, or send them elsewhere in the room. A point such as `seat` or `arrival` names sibling
 * fields that hold its numbers, so a capture's `fill` has to return values under those sibling
 * names. The numbers in `menus` and `tiles` are sort places that menus.ts reads to build its
 * lists.
 */
import { say } from '../fields/field';
import { coordinate, flag, maybeNumber, pickSpace, point } from '../fields/fields';
import { record } from '../record';

/** Those who only come near sit down where they are. */
const clicked = (trigger: string) => trigger !== 'onClose';
/**
 * The numbers carry the same `under` test as the `seat` point that names them, so point and
 * numbers follow one rule: 'onClick' passes, 'onClose' does not.
 */
const offset = { ...coordinate, under: clicked };

export const sittable = record({
  caption: say('Sentar', 'Sentarse', 'Sit down'),
  line: say('Quem chega senta aqui.', 'Quien llega se sienta aquí.', 'People sit down here.'),
  icon: 'seat',
  menus: { onClick: 2, onClose: 2 },
  fields: {
    seat: point(
      say(
        'Lugar do assento, a partir da coisa',
        'Dónde se sienta, medido desde la cosa',
        'Seat, measured from the thing',
      ),
      ['dx', 'dy', 'dz'],
      {
        under: clicked,
        capture: {
          caption: say('Onde estou', 'Donde estoy', 'Where I stand'),
          fill({ user, item }) {
            // The seat is a difference of two positions, so both must be known. With the user at x
            // 5 and the item at x 3, `dx` becomes 2.
            if (!user || !item) return undefined;
            return {
              dx: user.position.x - item.position.x,
              dy: user.position.y - item.position.y,
              dz: user.position.z - item.position.z,
            };
          },
        },
      },
    ),
    dx: offset,
    dy: offset,
    dz: offset,
  },
});

const muted = flag(say('Em silêncio', 'En silencio', 'Muted'));

export const talk = record({
  caption: say('Conversar', 'Conversar', 'Talk together'),
  line: say(
    'Quem está perto conversa à parte.',
    'Quienes están cerca conversan aparte.',
    'Those who are near talk among themselves.',
  ),
  icon: 'talk',
  menus: { onClose: 8 },
  fields: { muted },
});

export const walkArea = record({
  caption: say('Virar chão', 'Volverse suelo', 'Become a floor'),
  names: ['Caminhar'],
  line: say('Vira chão por onde se anda.', 'Se vuelve suelo para caminar.', 'Becomes a floor to walk on.'),
  icon: 'floor',
  menus: { onClose: 15 },
  fields: { muted },
});

/**
 * Compares with the three empty values instead of testing truthiness, because 0 is a real
 * coordinate: x 0 and y 0 together are a valid arrival.
 */
const isSet = (value: unknown) => value !== undefined && value !== null && value !== '';
const NOWHERE = say(
  'Escolha um espaço ou um ponto.',
  'Elige un espacio o un punto.',
  'Choose a space or a place.',
);

/**
 * With `menus` empty and `tiles` set, this kind is missing from the ordinary item menus and is
 * added only to the click menu of rooms with tiles.
 */
export const teleport = record({
  caption: say('Ir a outro ponto daqui', 'Ir a otro punto de aquí', 'Go elsewhere in this room'),
  names: ['Teleporte'],
  line: say(
    'Leva a outro lugar ou espaço desta sala.',
    'Lleva a otro lugar o espacio de esta sala.',
    'Leads to another place or space of this room.',
  ),
  icon: 'door',
  menus: {},
  tiles: 7,
  fields: {
    space: pickSpace(say('Espaço', 'Espacio', 'Space')),
    /** Without one people stay where they are and only change spaces. */
    arrival: point(say('Ponto de chegada', 'Punto de llegada', 'Where people arrive'), ['x', 'y'], {
      // A space alone is enough, and so is a complete point. An x of 3 without y and without a
      // space gives NOWHERE.
      fault: (_, { space, x, y }) => (isSet(space) || (isSet(x) && isSet(y)) ? undefined : NOWHERE),
      capture: {
        caption: say('Onde estou', 'Donde estoy', 'Where I stand'),
        // Returns the user's space along with x and y, so that the captured point and the space it
        // lies in belong together.
        fill: ({ user }) => user && { x: user.position.x, y: user.position.y, space: user.space },
      },
    }),
    x: maybeNumber(undefined),
    y: maybeNumber(undefined),
  },
});
