/*
 * Describes four actions on things of a room: making them appear, making them vanish, putting them
 * back and taking them off a person. Each is plain data handed to `record`, with its words in
 * three languages, and each stores the chosen things as `itens` beside a `room`.
 */
import { say } from '../fields/field';
import { pickMany, sourceRoom } from '../fields/fields';
import { record } from '../record';

const THINGS = say('Coisas', 'Cosas', 'Things');
/**
 * One object for both `addItens` and `removeItens`, so a change here reaches the two of them. Both
 * require a choice of things.
 */
const fields = { itens: pickMany(THINGS, 'items', { required: true }), room: sourceRoom };

export const addItens = record({
  caption: say('Fazer aparecer coisas', 'Añadir cosas', 'Add things'),
  names: ['Adicionar Itens'],
  line: say(
    'Faz aparecer coisas da sala.',
    'Hace aparecer cosas de la sala.',
    'Makes things of the room appear.',
  ),
  icon: 'add',
  menus: { onClick: 13, onGrab: 6 },
  second: { kind: 'addItensSecondAction', menu: 4 },
  fields,
});

export const removeItens = record({
  caption: say('Fazer sumir coisas', 'Quitar cosas', 'Take things away'),
  names: ['Remover Itens', 'Remove Itens'],
  line: say(
    'Faz sumir coisas da sala.',
    'Hace desaparecer cosas de la sala.',
    'Makes things of the room vanish.',
  ),
  icon: 'remove',
  menus: { onClick: 14, onGrab: 7, onHandClick: 2 },
  second: { kind: 'removeItensSecondAction', menu: 5 },
  hands: true,
  outcomes: ['onSuccess'],
  fields,
});

/**
 * Picks from 'movables' instead of 'items' and requires nothing, so it cannot take the shared
 * `fields`.
 */
export const moveback = record({
  caption: say('Devolver ao lugar', 'Devolver a su sitio', 'Put things back'),
  line: say(
    'Põe coisas movidas de volta onde estavam.',
    'Devuelve cosas movidas a donde estaban.',
    'Puts things that were moved back where they were.',
  ),
  icon: 'back',
  menus: {},
  fields: { itens: pickMany(THINGS, 'movables'), room: sourceRoom },
});

/**
 * Offers the same 'items' as the shared `fields`, but without `required`, since an empty choice
 * has a meaning of its own here.
 */
export const unequip = record({
  caption: say('Tirar do corpo', 'Quitar del cuerpo', 'Take things off'),
  line: say(
    'Tira coisas que a pessoa veste.',
    'Quita cosas que la persona lleva.',
    'Takes off what the person wears.',
  ),
  icon: 'remove',
  menus: {},
  /** None: all of them. */
  fields: { itens: pickMany(THINGS, 'items'), room: sourceRoom },
});
