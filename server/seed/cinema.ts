/*
 * Fills a cinema and the film dome behind it, and puts two doors, a box of keys and a television
 * into the lounge. Each helper gets a `put` tied to one room and lays its things through it;
 * `writeCinema` then writes the two rooms' own records. The lanterns have to be put before the
 * dome's record is built, because that record lists their ids. Lanterns and dome share one clock,
 * the film's, in milliseconds.
 */
import type { RoomRecord } from '../../src/model/room';
import type { Book } from './book';
import { action, hanging, putInto, saying, standing, type Put } from './items';
import { characterSpot, placeFiles } from './places';
import { recipe, recipes } from './recipes';
import { mat, npcItem, wayTo } from './room-items';
import { place3D, rooms, small } from './rooms';
import { STAFF_QUEST } from './story/ids';
import { modelOf, pictureOf } from './things';

/** Its two doors stand beside the stage of the Horizonte. */
const CINEMA = '1644803653179';
/** Behind the green door of the cinema: a film all around. */
const DOME = '1644803653192';
/**
 * The crate hands out this recipe and the locked door asks for this name. Taking the name from the
 * recipe keeps the two together when the key is renamed.
 */
const KEY = recipe(recipes.cinemaKey).name;
/** Milliseconds into the film. */
const FIREWORKS = 8000;
/**
 * The last moment of a lantern's flight. It must come after the last lantern has reached full
 * size, which with six is at 8000 + 5 × 900 + 1200 = 13,700. A fifteenth would get there at
 * 21,800, and its frames would be out of order.
 */
const MORNING = 21_000;

export function writeCinema(book: Book): void {
  const into = (room: string) => putInto(book, room);
  doors(into(rooms.lounge));
  television(into(rooms.lounge));
  hall(into(CINEMA));
  seats(into(DOME));
  greeting(into(DOME));
  wayOut(into(DOME));
  book.document(`rooms/${CINEMA}`, cinema());
  book.document(`rooms/${DOME}`, dome(lanterns(into(DOME))));
}

/** The film, who shows people to their seats, popcorn for everybody, and the way into the dome. */
function hall(put: Put): void {
  const { spaces, defaultPlace } = placeFiles('cinema');
  // The film hangs on the place's first screen and takes its size from it. A place without a space
  // or a screen stops the seeding with a TypeError, since `!` checks nothing at run time.
  const [screen] = spaces[0]!.screens;
  put({
    ...hanging(screen!, screen!.width, screen!.height),
    name: 'O filme',
    thumbnail: placeFiles('plaza').thumbnail,
    triggers: { onClose: [action('videoShow', { url: '/assets/films/stroll.webm', dx: 24, dy: 24 })] },
  });
  put(
    npcItem('anselmo', characterSpot('cinema', 'usher'), {
      pt: 'Vai começar!\nEscolha uma poltrona.',
      es: '¡Ya empieza!\nElige una butaca.',
      en: 'It’s about to start!\nPick a seat.',
    }),
  );
  const floor = defaultPlace.z;
  put({
    ...standing({ x: -5.2, y: 6.2, z: floor + 1, yaw: Math.PI / 2 }, 0.8, 0.6, 1),
    name: 'Pipoca',
    thumbnail: pictureOf('popcorn'),
    scale: { x: 0.35, y: 0.35, z: 0.35 },
    triggers: {
      onClick: [action('recipe', { recipe: recipes.popcorn })],
      onOver: [action('tooltip')],
      onClose: [
        saying(
          {
            pt: 'Pipoca?\nÉ por conta da casa.',
            es: '¿Palomitas?\nInvita la casa.',
            en: 'Popcorn?\nOn the house.',
          },
          0.8,
          3,
        ),
      ],
    },
  });
  put({
    ...mat({ x: 0, y: 8.4, z: floor, yaw: 0 }),
    ...wayTo('Horizonte', rooms.lounge, 'lounge', 1.5, 2.1),
  });
  // 'dusk' is the id of the dome's only background, and 0, 0, 0 is its default place, in the
  // middle of the seats. Whoever renames that id has to do so here, on the things put into the
  // dome and in its record.
  put({
    ...standing({ x: 5.9, y: 7, z: floor, yaw: -Math.PI / 2 }, 1.36, 0.2, 2.4),
    name: 'A cúpula',
    model: modelOf('crew-door'),
    thumbnail: pictureOf('door'),
    triggers: {
      onClick: [
        action('door', { kind: 'toRoom', roomToGo: DOME, space: 'dusk', x: 0, y: 0, z: 0, teleport: false }),
      ],
      onClose: [
        saying(
          {
            pt: 'Aqui a noite cai\nem volta de você.',
            es: 'Aquí la noche cae\na tu alrededor.',
            en: 'In here night falls\nall around you.',
          },
          2.7,
          4,
        ),
      ],
    },
  });
}

/** One opens with a key from the box beside the stage, the other for those of the staff who know the place. */
function doors(put: Put): void {
  const { x, y, z, yaw } = placeFiles('cinema').defaultPlace;
  // Both doors lead to this one spot, the cinema's default place, and so does the way out of the
  // dome. Each door of the lounge adds only its own condition to it.
  const inside = { kind: 'toRoom', roomToGo: CINEMA, space: 0, x, y, z, nextAngle: yaw, teleport: false };
  put({
    ...standing({ x: -6.4, y: -7.45, z: 0, yaw: Math.PI }, 1.36, 0.2, 2.4),
    name: 'Cinema',
    model: modelOf('cinema-door'),
    thumbnail: pictureOf('door'),
    triggers: {
      onClick: [action('door', { ...inside, locked: true, key: KEY })],
      onClose: [
        saying(
          {
            pt: 'Trancado.\nHá chaves numa caixa perto do palco.',
            es: 'Cerrado.\nHay llaves en una caja junto al escenario.',
            en: 'Locked.\nThere are keys in a box near the stage.',
          },
          2.9,
          3,
        ),
      ],
    },
  });
  put({
    ...standing({ x: 6.4, y: -7.45, z: 0, yaw: Math.PI }, 1.36, 0.2, 2.4),
    name: 'Cinema, entrada da equipe',
    model: modelOf('crew-door'),
    thumbnail: pictureOf('door'),
    triggers: {
      onClick: [action('door', { ...inside, writTest: { writ: STAFF_QUEST, job: 0 } })],
      onClose: [
        saying(
          {
            pt: 'Só para a equipe.\nComeçou hoje? Fale com a Otília, na praça.',
            es: 'Solo para el equipo.\n¿Empiezas hoy? Habla con Otília, en la plaza.',
            en: 'Staff only.\nFirst day? Talk to Otília in the square.',
          },
          2.9,
          3,
        ),
      ],
    },
  });
  // Everybody finds one: there is no end to them.
  put({
    ...standing({ x: -2.9, y: -3.9, z: 0, yaw: 0.4 }, 0.35),
    name: 'Caixa de chaves',
    model: modelOf('crate'),
    scale: { x: 0.5, y: 0.5, z: 0.5 },
    thumbnail: pictureOf('key'),
    triggers: {
      onClick: [action('recipe', { recipe: recipes.cinemaKey })],
      onOver: [action('tooltip')],
      onClose: [saying({ pt: 'Pegue a sua chave', es: 'Toma tu llave', en: 'Take your key' }, 1.1, 2)],
    },
  });
}

/** Shows its film on its own screen to those before it. */
function television(put: Put): void {
  put({
    ...standing({ x: -3.4, y: 6.9, z: 0, yaw: 0 }, 1.2, 0.5, 1.3),
    name: 'Televisor da vovó',
    model: modelOf('television'),
    thumbnail: pictureOf('picture'),
    collision: true,
    triggers: { onClose: [action('videoShow', { url: '/assets/films/places.webm', dx: 4, dy: 4 })] },
  });
}

/** They come with the fireworks, rise as long as it is night, and keep to the film's time. */
function lanterns(put: Put): string[] {
  // Angles in radians around the middle, with 0 towards negative y. The first three lanterns are
  // on that side, the last three, close to π, across from them. With -0.5 and a distance of 5 the
  // first one is at about x -2.4, y -4.4.
  return [-0.5, -0.1, 0.4, 2.6, 3.1, 3.7].map((angle, nth) => {
    const far = 5 + (nth % 3);
    // One frame at a moment of the film. A lantern never leaves its spot on the floor plan, only
    // height, size and turn change. The turn comes from the time alone: at 21,000 it is about 2.33
    // for each of them.
    const at = (time: number, z: number, size: number) => ({
      time,
      position: { x: Math.sin(angle) * far, y: -Math.cos(angle) * far, z },
      rotation: { x: 0, y: 0, z: time / 9000 },
      scale: { x: size, y: size, z: size },
    });
    // Each one starts 900 ms after the one before: 8000, 8900, and so on to 12,500 for the sixth.
    const start = FIREWORKS + nth * 900;
    // Times have to rise from frame to frame. The first two have the same height and size, which
    // keeps a lantern low and tiny until its turn. Within 1200 ms it is full size, and by morning
    // it is at 6 or 7, alternately.
    const frames = [
      at(0, 0.1, 0.01),
      at(start, 0.1, 0.01),
      at(start + 1200, 0.5, 1),
      at(MORNING, 6 + (nth % 2), 1),
    ];
    // It is placed where its first frame has it, so that the animation begins without a jump. What
    // `put` gives back is the id that `dome` needs.
    return put({
      ...standing({ ...frames[0]!.position, yaw: 0 }, 0.4, 0.4, 0.5),
      space: 'dusk',
      name: 'Lanterna de papel',
      model: modelOf('paper-lantern'),
      thumbnail: pictureOf('lamp'),
      triggers: { onClose: [action('animation', { frames, dx: 50, dy: 50 })] },
    });
  });
}

/** All around whoever has come in: one sits in a cinema, and what goes on above the rim is a film. */
function seats(put: Put): void {
  put({
    // At the very middle it would count as not placed yet.
    ...standing({ x: 0, y: 0, z: 0.01, yaw: 0 }, 5, 5, 0.7),
    // In pictures one looks from a metre above the floor.
    scale: { x: 0.62, y: 0.62, z: 0.62 },
    space: 'dusk',
    name: 'Poltronas',
    model: modelOf('dome-seats'),
    thumbnail: pictureOf('popcorn'),
    static: true,
  });
}

/** Says what the film will show. */
function greeting(put: Put): void {
  // Looks like the rising lanterns but has no animation. Its id is not kept, so it is not among
  // those that the dome adds when somebody enters.
  put({
    ...standing({ x: 0.5, y: -4.8, z: 0.9, yaw: 0 }, 0.4, 0.4, 0.5),
    space: 'dusk',
    name: 'Lanterna de papel',
    model: modelOf('paper-lantern'),
    thumbnail: pictureOf('lamp'),
    triggers: {
      onClose: [
        saying(
          {
            pt: 'Um filme\nem volta de você.\nEspere pelos fogos!',
            es: 'Una película\na tu alrededor.\n¡Espera los fuegos!',
            en: 'A film\nall around you.\nWait for the fireworks!',
          },
          1.1,
          50,
        ),
      ],
    },
  });
}

function wayOut(put: Put): void {
  const { x, y, z, yaw } = placeFiles('cinema').defaultPlace;
  // The yaw turns the door towards the middle, where people arrive: atan(2.6 / 3.4) is about 0.65,
  // and it is negative on the side of positive x, as with the dome's door in the hall. Moving the
  // door means working it out again.
  put({
    ...standing({ x: 2.6, y: 3.4, z: 0, yaw: -0.65 }, 1.36, 0.2, 2.4),
    space: 'dusk',
    name: 'Sair da cúpula',
    model: modelOf('crew-door'),
    thumbnail: pictureOf('door'),
    triggers: {
      onClick: [
        action('door', {
          kind: 'toRoom',
          roomToGo: CINEMA,
          space: 0,
          x,
          y,
          z,
          nextAngle: yaw,
          teleport: false,
        }),
      ],
      onOver: [action('tooltip')],
    },
  });
}

function cinema(): RoomRecord {
  return {
    ...place3D('cinema'),
    ...small,
    id: CINEMA,
    roomName: 'Cinema Anoitecer',
    name: 'cinema',
    company: 'praca',
    user: 'malik',
    admin: ['helena', 'malik'],
    father: rooms.lounge,
    description: 'Cinquenta poltronas vermelhas, pipoca de graça e a nossa praça no papel principal.',
    keyWords: 'cinema, filme, pipoca',
    textures: {},
  };
}

/**
 * Hands the lanterns' ids to `onEnter`, together with the moment at which the first of them begins
 * to grow. It takes nothing from `place3D`, so the default place and space are written out here.
 */
function dome(lanterns: string[]): RoomRecord {
  // The pictures that go with the dome's film are borrowed from the market's first panorama. If
  // the market had none, the seeding would stop here.
  const { pmed, psma } = placeFiles('market').panoramas[0]!;
  return {
    ...small,
    id: DOME,
    roomName: 'A cúpula do cinema',
    name: 'cupula',
    company: 'praca',
    user: 'malik',
    admin: ['helena', 'malik'],
    father: CINEMA,
    defaultPlace: { x: 0, y: 0, z: 0 },
    defaultSpace: 'dusk',
    nonisometric: false,
    version: '1',
    photo: '/assets/items/dome.webp',
    description:
      'Um filme em volta de você: uma rua em festa, com fogos sobre os telhados a cada vinte e quatro segundos.',
    keyWords: 'cúpula, 360, fogos',
    backgroundPhoto: [
      {
        id: 'dusk',
        name: 'Anoitecer',
        video: '/assets/films/dusk.webm',
        pmed,
        psma,
        x: 0,
        y: 0,
        ra: 10,
        r: 0,
        transitions: [],
        triggers: { onEnter: [action('addItens', { itens: lanterns, startParam: FIREWORKS })] },
      },
    ],
    textures: {},
  };
}
