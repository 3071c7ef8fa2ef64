/*
 * Declares records with empty `fields`, so an entry of these kinds has nothing to fill in. The
 * records share no state; menus.ts reads them to build its menus, where a lower number comes
 * first, and searches their captions, lines and `names`. Three of them, slides, gravity and
 * mouseFollow, have no place in any menu built there, though their kinds still have captions and
 * icons.
 */
import { say } from '../fields/field';
import { record } from '../record';

// Kinds without settings of their own. What is stored in them is passed on as it is.

export const animation = record({
  caption: say('Mexer-se', 'Mover el modelo', 'Play its animation'),
  names: ['Animação', 'Animation'],
  line: say(
    'Mostra o movimento do modelo.',
    'Muestra el movimiento del modelo.',
    'Plays the model’s own movement.',
  ),
  icon: 'animation',
  menus: { onClose: 9, onOver: 3 },
  fields: {},
  open: true,
});

/**
 * Place 5 under onGrab puts this after movable at 1, cloth at 2 and equipable at 3, which are
 * declared in wearing.ts. Places are shared across files, so check the other kinds before choosing
 * a number.
 */
export const containable = record({
  caption: say('Guardar em algum lugar', 'Guardar en otro sitio', 'Put it away'),
  names: ['Containable'],
  line: say(
    'Pode ser guardada num container.',
    'Se puede guardar en un contenedor.',
    'Can be put into a container.',
  ),
  icon: 'card',
  menus: { onGrab: 5 },
  hands: true,
  fields: {},
  open: true,
});

/**
 * Place 1 makes this the first offer under onOver, ahead of shine at 2, animation at 3 and sound
 * at 4. The order of declaration here plays no part in that.
 */
export const tooltip = record({
  caption: say('Mostrar o nome', 'Mostrar su nombre', 'Show its name'),
  names: ['Tooltip'],
  line: say(
    'Mostra o nome sob o ponteiro.',
    'Muestra el nombre bajo el puntero.',
    'Shows the name under the pointer.',
  ),
  icon: 'tooltip',
  menus: { onOver: 1 },
  fields: {},
  open: true,
});

export const shine = record({
  caption: say('Brilhar', 'Brillar', 'Shine'),
  names: ['Shine'],
  line: say('Brilha sob o ponteiro.', 'Brilla bajo el puntero.', 'Shines under the pointer.'),
  icon: 'shine',
  menus: { onOver: 2 },
  fields: {},
  open: true,
});

export const sound = record({
  caption: say('Fazer um som', 'Sonar', 'Make a sound'),
  names: ['Sound'],
  line: say('Soa sob o ponteiro.', 'Suena bajo el puntero.', 'Sounds under the pointer.'),
  icon: 'audio',
  menus: { onOver: 4 },
  fields: {},
  open: true,
});

/** Called "static" in stored actions. */
export const slides = record({
  caption: say('Deslizar', 'Deslizarse', 'Slide'),
  line: say(
    'Desliza pelo caminho do modelo.',
    'Se desliza por el camino del modelo.',
    'Slides along its model’s path.',
  ),
  icon: 'path',
  menus: {},
  hands: true,
  fields: {},
  open: true,
});

/**
 * An empty `menus` yields undefined for each trigger, and the menu builder skips such kinds. It
 * tests the place for truthiness, so a place of 0 would leave a kind out as well.
 */
export const gravity = record({
  caption: say('Gravidade', 'Gravedad', 'Gravity'),
  line: say('As coisas da sala caem.', 'Las cosas de la sala caen.', 'The room’s things fall.'),
  icon: 'physics',
  menus: {},
  fields: {},
  open: true,
});

/** The game in which one follows a thing with the pointer. */
export const mouseFollow = record({
  caption: say('Jogar “Siga o pato”', 'Jugar a “Sigue al pato”', 'Play “Follow the duck”'),
  line: say('Abre o jogo do pato.', 'Abre el juego del pato.', 'Opens the game of the duck.'),
  icon: 'animation',
  menus: {},
  fields: {},
  open: true,
});
