/*
 * Sets out objects in the lounge, the workshop and the tour that answer when somebody clicks,
 * touches, grabs or comes close to them. For each one the entry function makes a put bound to the
 * book and one room, and a small function describes the object and its triggers. These functions
 * share no state, and the order between them carries no data. Only inside the shooting gallery
 * does order count, since the slingshot needs what putting the balloons returned.
 */
import type { Book } from './book';
import { SQUARE_SITE } from './company-sites';
import { action, putInto, saying, standing, type Put } from './items';
import { rooms } from './rooms';
import { modelOf, pictureOf } from './things';

/** Small things that reward those who try them out. */
export function writeCuriosities(book: Book): void {
  // The room is fixed here, so the functions below give positions without naming a room. Moving an
  // object elsewhere means changing its call and also its coordinates.
  const into = (room: string) => putInto(book, room);
  guitar(into(rooms.lounge));
  quietCorner(into(rooms.lounge));
  guide(into(rooms.lounge));
  rack(into(rooms.workshop));
  nails(into(rooms.workshop));
  shootingGallery(into(rooms.workshop));
  balloonRide(into(rooms.tour));
}

/** Whoever only brushes it hears it. */
function guitar(put: Put): void {
  // Click and touch use different actions, audioShow and sound, with the same file. A new
  // recording has to be set in both.
  put({
    ...standing({ x: 2.2, y: -5.75, z: 0.4, yaw: Math.PI }, 0.4, 0.3, 1),
    name: 'Violão do Caio',
    model: modelOf('guitar'),
    thumbnail: pictureOf('guitar'),
    triggers: {
      onClick: [action('audioShow', { url: '/assets/sounds/strum.mp3' })],
      onOver: [action('tooltip'), action('sound', { url: '/assets/sounds/strum.mp3' })],
    },
  });
}

/** Those on the sofas by the window talk among themselves. */
function quietCorner(put: Put): void {
  // One onClose trigger carries two actions: the talk area, with its own dx and dy, and the words
  // that tell people about it.
  put({
    ...standing({ x: 6.1, y: -0.9, z: 2.25, yaw: 0 }, 0.4, 0.4, 0.5),
    name: 'Luminária da conversa',
    model: modelOf('paper-lantern'),
    thumbnail: pictureOf('lamp'),
    triggers: {
      onClose: [
        action('talk', { dx: 2.4, dy: 1.5 }),
        saying(
          {
            pt: 'Aqui a conversa\nfica entre vocês.',
            es: 'Aquí la charla\nqueda entre ustedes.',
            en: 'What’s said here\nstays between you.',
          },
          -0.35,
          2.4,
        ),
      ],
    },
  });
}

function guide(put: Put): void {
  // The click embeds the site that SQUARE_SITE names, so the address is kept in one place and not
  // repeated here.
  put({
    ...standing({ x: 2.6, y: 6.9, z: 0, yaw: 0 }, 0.9, 0.6, 1.6),
    name: 'Mundaréu por dentro',
    model: '/assets/furniture/picture-stand.glb',
    thumbnail: '/assets/furniture/picture-stand.webp',
    collision: true,
    triggers: {
      onClick: [action('embed', { link: SQUARE_SITE })],
      onClose: [
        saying(
          {
            pt: 'O que mais dá\npara fazer aqui?',
            es: '¿Qué más se puede\nhacer aquí?',
            en: 'What else can\nyou do here?',
          },
          2.1,
          2.5,
        ),
      ],
    },
  });
}

/** Takes everything that one wears. */
function rack(put: Put): void {
  put({
    ...standing({ x: 8.5, y: -4.5, z: 0, yaw: 0 }, 0.4, 0.4, 1.7),
    name: 'Perchero (clic: dejar todo)',
    model: modelOf('rack'),
    thumbnail: pictureOf('hat'),
    collision: true,
    triggers: { onClick: [action('unequip')], onOver: [action('tooltip')] },
  });
}

/** Whatever lies beside a box wants to be in it. */
function nails(put: Put): void {
  // Static is false because this object is meant to be picked up: its main action hangs on onGrab,
  // not on a click as with the rack.
  put({
    ...standing({ x: 4.7, y: 4.5, z: 0, yaw: 0 }, 0.35, 0.35, 0.35),
    name: 'Clavos que van en la caja',
    model: modelOf('sack'),
    thumbnail: pictureOf('cube'),
    static: false,
    scale: { x: 0.6, y: 0.6, z: 0.6 },
    triggers: { onGrab: [action('containable')], onOver: [action('tooltip')] },
  });
}

/** Three balloons across the hall. Everybody pops their own. */
function shootingGallery(put: Put): void {
  // The place in the list sets the position: x runs -7.6, -6.85, -6.1 and z runs 1.1, 1.35, 1.1,
  // so the middle one hangs higher. Only place 1, the yellow one, gets the onClose words; for the
  // others the condition is false, and spreading false adds nothing. The results of put are kept
  // for the slingshot.
  const balloons = (['red', 'yellow', 'teal'] as const).map((colour, place) =>
    put({
      ...standing({ x: -7.6 + place * 0.75, y: -6.1, z: 1.1 + (place % 2) * 0.25, yaw: 0 }, 0.35, 0.35, 1),
      name: 'Globo',
      model: modelOf(`balloon-${colour}`),
      thumbnail: pictureOf('ball'),
      triggers: {
        onOver: [action('shine', { color: '#ffffff' })],
        ...(place === 1 && {
          onClose: [
            saying(
              {
                pt: 'Acerta lá do outro lado?\nO estilingue está na mesinha.',
                es: '¿Les das desde el otro lado?\nEl tirachinas está en la mesita.',
                en: 'Can you hit us from over there?\nThe slingshot is on the little table.',
              },
              1.5,
              4,
            ),
          ],
        }),
      },
    }),
  );
  // Has to come after the balloons, because its hand click lists them for removal. Grabbing equips
  // it to the hand, and the pop is nested under onSuccess, so it belongs to a removal that worked
  // and not to the click itself.
  put({
    ...standing({ x: 7.95, y: -3.2, z: 0.85, yaw: 0 }, 0.15, 0.1, 0.25),
    name: 'Tirachinas',
    model: modelOf('slingshot'),
    thumbnail: pictureOf('wood'),
    static: false,
    triggers: {
      onGrab: [action('equipable', { location: 'hand', grip: { size: 1 } })],
      onHandClick: [
        {
          ...action('removeItens', { itens: balloons }),
          triggers: { onSuccess: [action('audioShowActionSecond', { url: '/assets/sounds/pop.mp3' })] },
        },
      ],
    },
  });
}

/** From beside the fountain up to the terrace, without a way between. */
function balloonRide(put: Put): void {
  // The space is set after the spread, so it wins over one that standing might give. The ride
  // starts in 'fountain', and the teleport names only the space 'terrace', with no room.
  put({
    ...standing({ x: -3.1, y: -3.4, z: 0.2, yaw: 0.7 }, 0.5, 0.5, 1),
    space: 'fountain',
    name: 'En globo a la terraza',
    model: modelOf('balloon-red'),
    thumbnail: pictureOf('ball'),
    scale: { x: 2, y: 2, z: 2 },
    triggers: { onClick: [action('teleport', { space: 'terrace' })], onOver: [action('tooltip')] },
  });
}
