import { DEFAULT_ROOM, DEFAULT_WORLD, platform } from '../../src/model/platform';
import type { PanoramaSpace, RoomRecord, SpaceTransition } from '../../src/model/room';
import type { Book } from './book';
import { placeFiles, type PlaceName } from './places';
import { pictureOf } from './things';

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
} as const;

/** What every room with people in it has. */
const shared = {
  event: DEFAULT_WORLD,
  gamepath: platform.gameServer,
  multiplayer: 65,
  roomLimit: 40,
  voiceStatus: 0,
  jitsiKey: true,
  collisions: [],
  transparencies: [],
  localTalks: [],
} satisfies Partial<RoomRecord>;

export function writeRooms(book: Book): void {
  const records: RoomRecord[] = [plaza(), lounge(), workshop(), board(), tour(), archive(), meeting(book)];
  for (const room of records) book.document(`rooms/${room.id}`, room);
}

/** A room that people walk through. One tile is a metre. */
function place3D(name: PlaceName): Partial<RoomRecord> {
  const { defaultPlace, spaces, thumbnail } = placeFiles(name);
  const { x, y, z } = defaultPlace;
  return {
    ...shared,
    defaultPlace: { x, y, z },
    defaultSpace: 0,
    tileSize: 1,
    scale: { x: 1, y: 1, z: 1 },
    talkDistance: 6,
    photos: true,
    version: 1,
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

function plaza(): RoomRecord {
  return {
    ...place3D('plaza'),
    id: rooms.plaza,
    roomName: 'Praça da Fonte',
    name: 'praca',
    company: 'VANTORA',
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

function lounge(): RoomRecord {
  return {
    ...place3D('lounge'),
    id: rooms.lounge,
    roomName: 'Horizonte',
    name: 'horizonte',
    company: 'VANTORA',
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
    textures: { icons: [], images: [], videos: [], audios: [], models: [], animation: [] },
  };
}

function board(): RoomRecord {
  const { floor, thumbnail } = placeFiles('plaza');
  const { columns, rows } = floor;
  return {
    ...shared,
    id: rooms.board,
    roomName: 'A praça vista de cima',
    name: 'praca-2d',
    company: 'VANTORA',
    user: 'beatriz',
    admin: ['helena', 'beatriz'],
    father: rooms.plaza,
    view: '2D',
    background2d: [{ bg: floor.bg, fg: floor.fg, x: 0, y: 0 }],
    shift: { x: floor.originX / floor.width, y: floor.originY / floor.height },
    tileSize: floor.tileWidth / 2,
    characterScale: 1,
    nonisometric: false,
    defaultPlace: floor.defaultPlace,
    defaultSpace: 0,
    collisions: floor.collisions,
    localTalks: [{ x: columns - 16, y: rows - 11, w: 12, h: 8, v: 4, space: 0 }],
    border: { x: 0, y: 0, w: columns, h: rows },
    photo: thumbnail,
    textures: {
      icons: [{ id: 1, name: 'Café', i2d: pictureOf('coffee') }],
      background: floor.bg,
      bilhete: { path: pictureOf('note'), rows: 1, cols: 1 },
      bola: pictureOf('ball'),
    },
    roomObjects: floor.seats.map(({ id, x, y, orientation }) => ({
      objectId: id,
      kind: 'sittable',
      name: 'Banco',
      position: { x, y, z: 0 },
      dimensions: { x: floor.tileWidth, y: floor.tileWidth, z: 0 },
      orientation,
      collision: false,
      deltas: { x: 0, y: 0, z: 0 },
      static: true,
    })),
  };
}

function tour(): RoomRecord {
  const { panoramas, thumbnail } = placeFiles('plaza');
  const backgroundPhoto = panoramas.map(({ id, name, pbig, pmed, psma }, position): PanoramaSpace => {
    const next = panoramas[(position + 1) % panoramas.length]!;
    return {
      id,
      name,
      pbig,
      pmed,
      psma,
      x: 0,
      y: 0,
      ra: 10,
      r: 0,
      transaction: 'n/a',
      transitions: next.id === id ? [] : [transitionTo(next.id, next.name)],
    };
  });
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

function transitionTo(idx: string, name: string): SpaceTransition {
  return { idx, name, x: -5, y: 0, z: 0, rx: 0, ry: 0, rz: 0, sx: 1, sy: 1, sz: 1, nextAngle: 0 };
}

/** Transitions by position, the older list of backgrounds, numbered actions: all that readers must still understand. */
function archive(): RoomRecord {
  const { panoramas, floor } = placeFiles('plaza');
  const { id: _, ...space } = panoramas[0]!;
  return {
    id: rooms.archive,
    roomName: 'Arquivo da praça',
    name: 'empty',
    event: DEFAULT_WORLD,
    company: 'VANTORA',
    admin: ['helena'],
    father: rooms.plaza,
    gamepath: '',
    multiplayer: 0,
    defaultPlace: { x: 1, y: 1 },
    spaceSpec: { columns: 2, rows: 1, x: 20, y: 40 },
    nonisometric: true,
    template: false,
    backgroundPhoto: [
      {
        ...space,
        x: 0,
        y: 0,
        ra: 5,
        r: 0,
        rx: 0,
        transitions: [{ idx: 0, x: 4, y: 0, z: 0, r: 1.57, nextAngle: 0 }],
      },
    ],
    background: [
      { x: 0, y: 0, x0: 0, y0: 0, x1: 19, y1: 39, img: floor.bg, spa: [0, 1] },
      { x: 20, y: 0, x0: 20, y0: 0, x1: 39, y1: 39, img: floor.bg, transitions: [{ idx: 0 }] },
    ],
    textures: { background: floor.bg, bola: pictureOf('ball') },
    collisions: [],
    transparencies: [],
    localTalks: [],
    roomObjects: [
      {
        objectId: '1583020800000',
        position: { x: 3, y: 4 },
        texture: 'bola',
        name: 'Jornal do bairro',
        action: 2,
        param: { link: '/landing' },
        collision: true,
        collisionData: { x: 0, y: 0, width: 1, height: 1 },
      },
      {
        objectId: 1583020800001,
        position: { x: 8, y: 4, z: 0 },
        texture: 'bola',
        name: 'Voltar à praça',
        action: 'eventDoor',
        param: { roomToGo: rooms.plaza, teleport: { x: 0, y: 14 } },
      },
    ],
  };
}

function meeting(book: Book): RoomRecord {
  return {
    ...place3D('lounge'),
    id: rooms.meeting,
    roomName: 'Sala de reunião',
    name: 'reuniao',
    company: 'VANTORA',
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
