/*
 * Builds the room records of the demo world and files each in the book under `rooms/` and its id.
 * Most records start from `place3D`, which turns the files of a place into a room to walk through,
 * and then add names, owner and father; the board and the tour draw on the same plaza files for a
 * 2D view and for panoramas. Order inside the object literals matters, because a later field
 * replaces what an earlier spread brought. The ids `archive` and `firstStroll` are given here, but
 * `writeRooms` files no record for them.
 */
import { DEFAULT_ROOM, DEFAULT_WORLD, platform } from '../../src/model/platform';
import type { GridRectangle, PanoramaSpace, RoomRecord, SpaceTransition } from '../../src/model/room';
import type { Book } from './book';
import { drawnSeats, placeFiles, type PlaceName } from './places';
import { pictureOf } from './things';

/**
 * Fathers, the plaza's reception and other seed files reach these rooms through this map, so an id
 * changed here changes in all those places together. The plaza takes the platform's default room,
 * the others have fixed ids of their own.
 */
export const rooms = {
  plaza: DEFAULT_ROOM,
  lounge: '1644803653159',
  workshop: '1644803653160',
  /** The plaza seen from above, as a 2D room. */
  board: '1644803653161',
  /** The plaza in 360-degree pictures. */
  tour: '1644803653162',
  /** A room as the platform made them in its first years. */
  archive: '1644803653163',
  /** A meeting room that opens with its key. */
  meeting: '1644803653164',
  /** 360-degree pictures of those years. */
  firstStroll: '1644803653165',
  /** A captured bunch of flowers to walk around. */
  flowers: '1644803653166',
} as const;

/** What every room with people in it has. */
const peopled = {
  event: DEFAULT_WORLD,
  gamepath: platform.gameServer,
  voiceStatus: 0,
  jitsiKey: true,
  collisions: [],
  transparencies: [],
  localTalks: [],
} satisfies Partial<RoomRecord>;

/**
 * Spread early in a record so that the record can still differ: the tour lowers `multiplayer` to
 * 12 and keeps `roomLimit` at 40. A spread copies references, so rooms without their own
 * `collisions` or `localTalks` hold the very same arrays from `peopled`; give a room a new list
 * instead of pushing into one.
 */
const shared = { ...peopled, multiplayer: 65, roomLimit: 40 } satisfies Partial<RoomRecord>;
/** A room for a few. */
export const small = { ...peopled, multiplayer: 20, roomLimit: 20 } satisfies Partial<RoomRecord>;

/** What every room has that people walk through. One tile is a metre. */
export const walkable = {
  defaultSpace: 0,
  tileSize: 1,
  scale: { x: 1, y: 1, z: 1 },
  talkDistance: 6,
  photos: true,
  version: 1,
} satisfies Partial<RoomRecord>;

/**
 * Has to run before `writeSocial`, which fetches three of these records from the book again. Only
 * the meeting room needs the book itself, for its starting time.
 */
export function writeRooms(book: Book): void {
  const records: RoomRecord[] = [plaza(), lounge(), workshop(), board(), tour(), meeting(book), flowerShow()];
  for (const room of records) book.document(`rooms/${room.id}`, room);
}

/**
 * Yields a partial record: the caller must add at least an `id`. Each space of the place stands at
 * the origin with the same thumbnail, and its plain list of targets is wrapped, so `[1, 2]`
 * becomes `[{ idx: 1 }, { idx: 2 }]`.
 */
export function place3D(name: PlaceName): Partial<RoomRecord> {
  const { defaultPlace, spaces, thumbnail } = placeFiles(name);
  // Picks the coordinates one by one, which keeps the `yaw` of a place's default spot out of the
  // room record.
  const { x, y, z } = defaultPlace;
  return {
    ...shared,
    ...walkable,
    defaultPlace: { x, y, z },
    photo: thumbnail,
    background3d: spaces.map(({ id, model, transitions }) => ({
      id,
      modelM: model,
      img: thumbnail,
      x: 0,
      y: 0,
      z: 0,
      transitions: transitions.map((idx) => ({ idx })),
    })),
  };
}

/**
 * The root of the tree of rooms: the others written here name it as their `father`, and it has
 * none.
 */
function plaza(): RoomRecord {
  return {
    ...place3D('plaza'),
    id: rooms.plaza,
    roomName: 'Praça da Fonte',
    name: 'praca',
    company: 'praca',
    user: 'helena',
    admin: ['helena', 'tomas'],
    key: 'Chave da praça',
    reception: rooms.meeting,
    map: { lat: -22.9176, lng: -43.1822 },
    description: 'O chafariz no meio, o café na esquina e sempre alguém no banco.',
    keyWords: 'praça, café, encontro',
    help: { phone: '5521999990000', text: 'Olá! Preciso de ajuda na praça.' },
    textures: {
      icons: [
        {
          id: 1,
          name: 'Café',
          i2d: pictureOf('coffee'),
          i3d: pictureOf('coffee'),
          dimensions: { x: 1, y: 1 },
        },
        { id: 2, name: 'Girassol', i2d: pictureOf('sunflower'), dimensions: { x: 1, y: 1 } },
      ],
      images: [{ id: 3, name: 'Mapa da praça', url: pictureOf('map') }],
      videos: [],
      audios: [],
      models: [],
      animation: [],
    },
  };
}

/**
 * People in `user` and `admin` must have a seeded account and `father` must be a stored room; the
 * seed test checks both for every room.
 */
function lounge(): RoomRecord {
  return {
    ...place3D('lounge'),
    id: rooms.lounge,
    roomName: 'Horizonte',
    name: 'horizonte',
    company: 'praca',
    user: 'malik',
    admin: ['helena', 'malik', 'caio'],
    father: rooms.plaza,
    key: 'Backstage pass',
    microphone: ['caio'],
    mic: ['caio'],
    description: 'Um palco pequeno, sofás fundos e uma regra só: quem toca escolhe a próxima.',
    keyWords: 'música, palco, sofá',
    textures: { icons: [], images: [], videos: [], audios: [], models: [], animation: [] },
  };
}

/**
 * Belongs to a different company than the plaza, yet still hangs below it through `father`.
 */
function workshop(): RoomRecord {
  return {
    ...place3D('workshop'),
    id: rooms.workshop,
    roomName: 'Feito à mão',
    name: 'taller',
    company: 'feitoamao',
    user: 'mateo',
    admin: ['mateo', 'kenji'],
    father: rooms.plaza,
    key: 'Llave del taller',
    description: 'Madera, herramientas y una mesa grande. Lo que empieces aquí, aquí te espera.',
    keyWords: 'taller, madera, cursos',
    kind: 'retail',
    textures: { icons: [], images: [], videos: [], audios: [], models: [], animation: [] },
  };
}

function board(): RoomRecord {
  const place = placeFiles('plaza');
  const { floor } = place;
  // `edgeOf` closes the floor with four strips lying one tile outside it. For 10 columns and 6
  // rows these are rows -1 and 6, each 12 tiles wide from column -1 so that the corners are shut
  // too, and columns -1 and 10, each 6 tiles high.
  const { columns, rows } = floor;
  // Measures come from the floor, so a new picture moves them along. `shift` is a fraction of the
  // picture: an origin at 500 in a width of 2000 gives 0.25. The talking area is counted from the
  // far corner: on 40 by 30 tiles it starts at column 24, row 19. In `orientation` just the first
  // E or W is swapped, so 'SE' turns into 'SW' and 'N' stays.
  return {
    ...shared,
    id: rooms.board,
    roomName: 'A praça vista de cima',
    name: 'praca-2d',
    company: 'praca',
    user: 'beatriz',
    admin: ['helena', 'beatriz'],
    father: rooms.plaza,
    view: '2D',
    background2d: [{ bg: floor.bg, fg: floor.fg, x: 0, y: 0 }],
    shift: { x: floor.originX / floor.width, y: floor.originY / floor.height },
    tileSize: floor.tileWidth / 2,
    characterScale: 1,
    nonisometric: false,
    // Further in than on foot: from the edge one would see half a picture of nothing.
    defaultPlace: { ...floor.defaultPlace, x: floor.defaultPlace.x - 9 },
    defaultSpace: 0,
    collisions: [...edgeOf(columns, rows), ...floor.collisions],
    localTalks: [{ x: columns - 16, y: rows - 11, w: 12, h: 8, v: 4, space: 0 }],
    border: { x: 0, y: 0, w: columns, h: rows },
    photo: '/assets/rooms/plaza/above.jpg',
    photoBackground: '/assets/rooms/around/haze.svg',
    textures: {
      icons: [{ id: 1, name: 'Café', i2d: pictureOf('coffee') }],
      background: floor.bg,
      bilhete: { path: pictureOf('note'), rows: 1, cols: 1 },
      bola: pictureOf('ball'),
    },
    roomObjects: drawnSeats(place).map((seat) => ({
      ...seat,
      name: 'Banco',
      dimensions: { x: floor.tileWidth, y: floor.tileWidth, z: 0 },
      // Rooms of such small tiles name east and west the other way round.
      orientation: seat.orientation.replace(/[EW]/, (side) => (side === 'E' ? 'W' : 'E')),
      collision: false,
      static: true,
    })),
  };
}

/** Nobody walks out of the picture. */
export const edgeOf = (w: number, h: number): GridRectangle[] => [
  { x: -1, y: -1, w: w + 2, h: 1, v: 1 },
  { x: -1, y: h, w: w + 2, h: 1, v: 1 },
  { x: -1, y: 0, w: 1, h, v: 1 },
  { x: w, y: 0, w: 1, h, v: 1 },
];

/** Lucía names them in her own language. */
const CORNERS: Record<string, string> = { fountain: 'La fuente', terrace: 'La terraza', cafe: 'El café' };

function tour(): RoomRecord {
  const { panoramas: all, thumbnail } = placeFiles('plaza');
  // Filtering comes before the map, so positions count the kept corners alone and a panorama left
  // out makes no gap between neighbours.
  const panoramas = all.filter(({ id }) => id in CORNERS);
  // The order of the panoramas is the order of the walk. With three corners the first leads to the
  // second, the second to both others, and the third back to the second.
  const backgroundPhoto = panoramas.map((here, position): PanoramaSpace => {
    const { id, name, pbig, pmed, psma } = here;
    // One strolls from corner to corner: two ways in the same direction would lie on each other.
    const beside = panoramas.filter((_, other) => Math.abs(other - position) === 1);
    // Each picture is its own space around the origin; where the corner really lies on the plaza
    // only decides where the markers go.
    return {
      id,
      name: CORNERS[id] ?? name,
      pbig,
      pmed,
      psma,
      x: 0,
      y: 0,
      ra: 10,
      r: 0,
      transaction: 'n/a',
      transitions: beside.map((there) => wayTo(there, here)),
    };
  });
  // `defaultSpace` is the id of the first kept corner, so at least one panorama must have an id
  // listed in `CORNERS`; with none, reading the id throws.
  return {
    ...shared,
    id: rooms.tour,
    roomName: 'Passeio pela praça em 360°',
    user: 'lucia',
    admin: ['lucia'],
    father: rooms.plaza,
    multiplayer: 12,
    defaultPlace: { x: 0, y: 0, z: 0 },
    defaultSpace: panoramas[0]!.id,
    nonisometric: false,
    version: '1',
    photo: thumbnail,
    description: 'Tres rincones de la plaza a la hora en que la sombra llega al café.',
    backgroundPhoto,
    textures: {},
  };
}

type Corner = { id: string; name: string; x: number; y: number };

/** A marker on the floor, a few steps towards the next corner. */
function wayTo({ id, name, x, y }: Corner, from: Corner): SpaceTransition {
  // Shrinks the way to the next corner to 4.4 metres and keeps its direction. From (0, 0) to (6,
  // 8) the distance is 10 and `part` 0.44, which puts the marker at (2.64, 3.52), rounded to
  // centimetres. The corners must stand apart: a distance of zero would make the coordinates NaN.
  const part = 4.4 / Math.hypot(x - from.x, y - from.y);
  const step = (metres: number) => Math.round(metres * part * 100) / 100;
  const size = { sx: 0.65, sy: 0.65, sz: 0.65 };
  const place = { x: step(x - from.x), y: step(y - from.y), z: 0 };
  // `idx` carries the id of the panorama to go to, matching the `id` that `tour` gives each space,
  // and not its position in the list.
  return { idx: id, name: CORNERS[id] ?? name, ...place, rx: 0, ry: 0, rz: 0, ...size, nextAngle: 0 };
}

/** A bunch of flowers captured as it stood, among all the others: drawing it takes a good graphics card. */
function flowerShow(): RoomRecord {
  // Keeps the first space of the greenhouse and replaces its transitions with a single one to
  // space 1, the captured flowers. The new `background3d` must follow the spread of `place`, or
  // the original spaces would win. The `!` holds because `place3D` always sets the list.
  const place = place3D('greenhouse');
  const [hall] = place.background3d!;
  return {
    ...place,
    background3d: [
      { ...hall, transitions: [{ idx: 1 }] },
      { id: 1, splat: '/assets/rooms/flowers.splat', x: 0, y: 0, z: 0 },
    ],
    id: rooms.flowers,
    roomName: 'As flores da Grace',
    name: 'flores',
    company: 'praca',
    user: 'helena',
    admin: ['helena'],
    father: rooms.plaza,
    description: 'Uma estufa com todas as cores, e um vaso no meio. Dê a volta devagar.',
    keyWords: 'flores, exposição',
    textures: {},
  };
}

/**
 * Its `start` is reckoned by the book, so this is the one record here that needs the book to be
 * built.
 */
function meeting(book: Book): RoomRecord {
  return {
    ...place3D('meeting'),
    id: rooms.meeting,
    roomName: 'Sala de reunião',
    name: 'reuniao',
    company: 'praca',
    user: 'helena',
    admin: ['helena'],
    father: rooms.plaza,
    key: 'Chave da sala de reunião',
    meeting: true,
    meetingName: 'Moradores da praça',
    meetingObjective: 'Escolher as cores do novo toldo e quem rega as árvores em agosto.',
    locked: false,
    start: book.daysAhead(1),
    textures: { icons: [], images: [], videos: [], audios: [], models: [], animation: [] },
  };
}
