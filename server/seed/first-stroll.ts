/*
 * Makes the stroll through the first day in two halves: one function returns the room record, the
 * other puts things into that room and a way to it into the tour room. Both read the same list of
 * stops. A stop's index there is its address, used by the ways between pictures and as the `space`
 * of whatever stands in it, so the halves agree only as long as they share that list. The record
 * is returned, not written, so the caller has to store it.
 */
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { PanoramaSpace, RoomRecord, SpaceTransition } from '../../src/model/room';
import type { Book } from './book';
import { action, putInto, saying, standing, type Words } from './items';
import { placeFiles, type PlaceName } from './places';
import { recipe, recipes } from './recipes';
import { rooms } from './rooms';
import { modelOf, pictureOf } from './things';

/** One stop: a picture, the way on from it, and what somebody remembers there. */
interface Stop {
  place: PlaceName;
  picture: string;
  name: string;
  memory: Words;
}

/**
 * The first stop gives the room its cover photo and is where visitors from the tour arrive. The
 * last one gets the guitar and the postcard, so moving an entry moves those roles too.
 */
const stops: Stop[] = [
  {
    place: 'plaza',
    picture: 'fountain',
    name: 'Praça da Fonte',
    memory: {
      pt: 'No primeiro dia a fonte não funcionava.\nTomás trouxe um balde. Aplaudimos o balde.',
      es: 'El primer día la fuente no funcionaba.\nTomás trajo un balde. Aplaudimos al balde.',
      en: 'On the first day the fountain didn’t work.\nTomás brought a bucket. We clapped for the bucket.',
    },
  },
  {
    place: 'workshop',
    picture: 'benches',
    name: 'Feito à mão',
    memory: {
      pt: 'A primeira cadeira saiu torta.\nMateo disse que era para quem pensa de lado.',
      es: 'La primera silla salió torcida.\nMateo dijo que era para quien piensa de costado.',
      en: 'The first chair came out crooked.\nMateo said it was for people who think sideways.',
    },
  },
  {
    place: 'lounge',
    picture: 'stage',
    name: 'Horizonte',
    memory: {
      pt: 'Três músicas, dois acordes, uma plateia de cinco.\nO violão ainda está aí: toque.',
      es: 'Tres canciones, dos acordes, un público de cinco.\nLa guitarra sigue ahí: tócala.',
      en: 'Three songs, two chords, an audience of five.\nThe guitar is still there: play it.',
    },
  },
];

/** They have faded since. */
const pictureOfStop = ({ place, picture }: Stop): string =>
  `/assets/rooms/first-day/${place}-${picture}.webp`;

/** 360-degree pictures of the platform's first years. Ways lead to places in the list: the pictures have no ids. */
export function firstStroll(): RoomRecord {
  // The pictures are listed in the order of `stops`, with nothing filtered out, because the ways
  // address them by index.
  return {
    id: rooms.firstStroll,
    roomName: 'Primeiro passeio',
    name: 'empty',
    event: DEFAULT_WORLD,
    company: 'praca',
    admin: ['helena'],
    father: rooms.plaza,
    description: 'Três fotos do primeiro dia, e o que se conta em cada uma.',
    photo: pictureOfStop(stops[0]!),
    gamepath: '',
    multiplayer: 0,
    defaultPlace: { x: 1, y: 1 },
    nonisometric: true,
    backgroundPhoto: stops.map((stop, at): PanoramaSpace => {
      // There is one file per stop, so the large, medium and small sizes all point at it.
      const photo = pictureOfStop(stop);
      // The remainder closes the loop: with three stops, 0 leads to 1, 1 to 2, and 2 back to 0.
      // Every picture therefore has one way on and none leads outside the list.
      const next = (at + 1) % stops.length;
      return {
        pbig: photo,
        pmed: photo,
        psma: photo,
        x: 0,
        y: 0,
        ra: 5,
        r: 0,
        rx: 0,
        transitions: [wayTo(next)],
      };
    }),
    textures: {},
  };
}

/**
 * The label is the name of the stop it leads to, not of the one it stands in. An `idx` outside the
 * list would throw at `name`.
 */
const wayTo = (idx: number): SpaceTransition => ({
  idx,
  name: stops[idx]!.name,
  ...{ x: 1.6, y: -4, z: 0, r: 0, nextAngle: 0 },
  ...{ sx: 0.65, sy: 0.65, sz: 0.65 },
});

/** What is told at each stop, a door home, and a souvenir at the end. */
export function writeFirstStroll(book: Book): void {
  const put = putInto(book, rooms.firstStroll);
  const { x, y, z, yaw } = placeFiles('plaza').defaultPlace;
  // Arrival is at the plaza's own default place. `start` further down copies this object and
  // replaces the room, the position and the angle, so a change to `kind`, `space` or `teleport`
  // here also changes the way in from the tour.
  const home = { kind: 'toRoom', roomToGo: rooms.plaza, space: 0, x, y, z, nextAngle: yaw, teleport: false };
  // The index of the memory doubles as the `space`, which puts each picture stand in the picture
  // it tells about.
  stops.forEach(({ memory }, space) => {
    put({
      ...standing({ x: -1.7, y: -3.6, z: 0, yaw: 2.7 }, 0.9, 0.6, 1.6),
      space,
      name: 'O primeiro dia',
      model: '/assets/furniture/picture-stand.glb',
      thumbnail: pictureOf('camera'),
      triggers: { onClose: [saying(memory, 2, 9)] },
    });
    // Each stop has its own door, so a visitor can leave without walking the rest of the loop.
    put({
      ...standing({ x: 4.6, y: -4.2, z: 0, yaw: -2.3 }, 1.5, 0.9, 2.5),
      space,
      name: 'Saída para a praça',
      model: modelOf('door-green'),
      thumbnail: pictureOf('door'),
      triggers: { onClick: [action('door', home)], onOver: [action('tooltip')] },
    });
  });
  // Counted from the list, so the souvenirs stay at the end when a stop is added; with three stops
  // it is 2.
  const last = stops.length - 1;
  put({
    ...standing({ x: 0.2, y: -3.4, z: 0, yaw: 0 }, 0.4, 0.3, 1),
    space: last,
    name: 'Violão do Caio',
    model: modelOf('guitar'),
    thumbnail: pictureOf('guitar'),
    triggers: {
      onClick: [action('audioShow', { url: '/assets/sounds/strum.mp3' })],
      onOver: [action('tooltip')],
    },
  });
  // The postcard's looks and token come from its recipe, and `recipeId` below names the same
  // recipe, so the two can't drift apart.
  const { name, thumbnail, model, tokenId } = recipe(recipes.postcard);
  // This call passes a third argument that `put` above was made without, which is why `put` isn't
  // reused here.
  putInto(
    book,
    rooms.firstStroll,
    {},
  )({
    ...standing({ x: 0.8, y: -2.6, z: 0, yaw: 0 }, 0.4),
    space: last,
    ...{ name, thumbnail, model, tokenId },
    recipeId: recipes.postcard,
    reach: 9,
  });
  // Found by those who already look around in pictures.
  const start = { ...home, roomToGo: rooms.firstStroll, x: 0, y: 0, z: 0, nextAngle: 0 };
  // This stand goes into another room, the tour. Its `space` is a string there, not an index as in
  // the stroll, while `start` still uses 0 to arrive at the stroll's first stop.
  putInto(
    book,
    rooms.tour,
  )({
    ...standing({ x: -1.8, y: -4.6, z: 0, yaw: 2.8 }, 0.9, 0.6, 1.6),
    space: 'fountain',
    name: 'Primeiro passeio',
    model: '/assets/furniture/picture-stand.glb',
    thumbnail: pictureOf('camera'),
    triggers: { onClick: [action('door', start)], onOver: [action('tooltip')] },
  });
}
