/*
 * Furnishes the plaza, the lounge and the workshop with what people meet there: doors, characters,
 * screens, loose things and boxes with something in them. `writeRoomItems` makes one `put` and
 * hands it to a function for each room. Small helpers build parts of items, which those functions
 * spread together, and since later parts win, the order of the spreads counts. `put` returns the
 * new item's id, which is needed to fill a box.
 */
import { defaultParticleParam } from '../../src/model/actions/kinds/particles';
import type { ItemDocument } from '../../src/model/item';
import type { Spot } from '../../src/model/place-file';
import type { Book } from './book';
import {
  action,
  before,
  hanging,
  item,
  lying,
  nameSign,
  putInto,
  saying,
  standing,
  type Words,
} from './items';
import { npcParam } from './npcs';
import { characterSpot, placeFiles, type PlaceName } from './places';
import { madeFrom, recipe, recipes } from './recipes';
import { rooms } from './rooms';
import { modelOf, pictureOf } from './things';

const FILM = '/assets/films/places.webm';

/**
 * The ids in `rooms`, not the keys they are listed under.
 */
type Room = (typeof rooms)[keyof typeof rooms];

export function writeRoomItems(book: Book): void {
  const put: Put = (room, fields) => putInto(book, room, {})(fields);
  plazaItems(book, put);
  loungeItems(put);
  workshopItems(book, put);
}

/** Doors that can be read from where people come into the plaza. */
const FROM_ENTRY = 9;
/** The eaves of their houses, and how far these stand out. */
const EAVES = 2.55;
const FRONT = 1.05;

/**
 * Takes the room with each call, unlike the `Put` of `./items` that the race uses, which is bound
 * to one room.
 */
type Put = (room: Room, fields: ItemDocument) => string;

/** `greeting` is what they say to whoever comes near. */
export function npcItem(
  id: string,
  { x, y, z, yaw, space }: Spot & { space: number },
  greeting?: Words,
): ItemDocument {
  const param = npcParam(id);
  // Name, picture and model come from the character's parameters, which are also stored whole as
  // `param`. The yaw of the spot is negated: 0.5 becomes a rotation of -0.5 about z. Without a
  // greeting there is no `onClose` at all.
  return {
    kind: 'npc',
    name: String(param.name),
    thumbnail: String(param.avatar),
    model: String(param.model),
    param,
    static: true,
    position: { x, y, z },
    rotation: { x: 0, y: 0, z: -yaw },
    scale: { x: 1, y: 1, z: 1 },
    dimension: { x: 1, y: 1, z: 2 },
    space,
    triggers: {
      onClick: [action('npcTalk', { npcId: id })],
      ...(greeting && { onClose: [saying(greeting, 2.6, 4.5)] }),
    },
  };
}

/** A way to another room, with its name in words for whoever is so near, in metres. */
export function wayTo(
  name: string,
  roomToGo: string,
  place: PlaceName,
  near = 4,
  height = 2.9,
  aside = { x: 0, y: 0 },
): ItemDocument {
  // Has no position, size or model: callers spread it together with `standing` or `mat`, which
  // bring them. `roomToGo` and `place` have to belong together, and nothing checks it: `place`
  // only supplies the spot and the angle at which people arrive.
  return {
    name,
    thumbnail: pictureOf('door'),
    static: true,
    triggers: {
      onClick: [entrance(roomToGo, placeFiles(place).defaultPlace)],
      onClose: [nameSign(name, near, height, aside)],
    },
  };
}

/**
 * Most ways lead to space 0; the one to the tour passes the id of a panorama in its place.
 */
const entrance = (roomToGo: string, { x, y, z, yaw }: Spot, space: string | number = 0) =>
  action('door', { kind: 'toRoom', roomToGo, space, x, y, z, nextAngle: yaw, teleport: false });

/** Loose things of a recipe: whoever comes by may take them. */
const looseItem = (id: string, spot: Spot): ItemDocument => ({ ...madeFrom(recipe(id)), ...lying(spot) });

/** A screen of the place. For those before it, it plays a short film. */
export function screenItem(screen: Spot & { width: number; height: number }, room: Room): ItemDocument {
  // Taken from the plaza whatever the room, so the screens in the lounge and the workshop show the
  // square as well. `room` is only passed on to the action.
  const picture = placeFiles('plaza').thumbnail;
  return {
    ...hanging(screen, screen.width, screen.height),
    name: 'Telão',
    thumbnail: picture,
    static: true,
    triggers: {
      onClick: [action('imageShow', { url: picture, text: 'A praça às cinco da tarde', room })],
      onClose: [action('videoShow', { url: FILM, dx: 6, dy: 6 })],
    },
  };
}

function plazaItems(book: Book, put: Put): void {
  const room = rooms.plaza;
  // The two doors mirror each other across x = 0. The same yaw turns a door and sets its name out
  // before the eaves, so a door that is turned needs the new value in both places.
  const [left, right] = [2.25, -2.25];
  put(room, {
    ...standing({ x: -7.2, y: 8.2, z: 0, yaw: left }, 2.1, 1.5, 3.2),
    ...wayTo('Horizonte', rooms.lounge, 'lounge', FROM_ENTRY, EAVES, before(left, FRONT)),
    model: modelOf('door-yellow'),
  });
  put(room, {
    ...standing({ x: 7.2, y: 8.2, z: 0, yaw: right }, 2.1, 1.5, 3.2),
    ...wayTo('Feito à mão', rooms.workshop, 'workshop', FROM_ENTRY, EAVES, before(right, FRONT)),
    model: modelOf('door-green'),
  });
  // Spots are found by their id in the plaza's place file. If `guide` were missing there,
  // `characterSpot` would throw, and nothing further down would be written.
  put(
    room,
    npcItem('cida', characterSpot('plaza', 'guide'), {
      // On phones neither door is in view from where people come in.
      pt: 'Oi, meu bem!\nOlhe para os lados:\nporta amarela, música;\nporta verde, oficina.',
      es: '¡Hola, mi cielo!\nMira a los lados:\npuerta amarilla, música;\npuerta verde, taller.',
      en: 'Hello, my dear!\nLook left and right:\nyellow door, music;\ngreen door, workshop.',
    }),
  );
  put(
    room,
    npcItem('nino', characterSpot('plaza', 'barista'), {
      pt: 'Vai um café?\nAcabei de passar.',
      es: '¿Un café?\nEstá recién hecho.',
      en: 'Coffee?\nIt’s freshly made.',
    }),
  );
  put(
    room,
    npcItem('gigi', characterSpot('plaza', 'kiosk'), {
      es: '¿Te animas con el sabor\nque todavía no tiene nombre?',
      pt: 'Topa provar o sabor\nque ainda não tem nome?',
      en: 'Care to try the flavour\nthat has no name yet?',
    }),
  );
  // These `triggers` replace those of `npcItem` as a whole: a click starts `vendorTalk` and no
  // `npcTalk`.
  put(room, {
    ...npcItem('banca', characterSpot('plaza', 'flowers')),
    triggers: { onClick: [action('vendorTalk', { npcId: 'banca' })] },
  });
  // Makes one item for each screen that the first space lists; an empty list adds none.
  for (const screen of placeFiles('plaza').spaces[0]!.screens) put(room, screenItem(screen, room));
  put(room, {
    ...standing({ x: -3.2, y: 9.6, z: 0, yaw: Math.PI }, 1.5, 0.2, 2),
    model: modelOf('board'),
    thumbnail: pictureOf('note'),
    name: 'Quadro de avisos',
    static: true,
    triggers: {
      onClick: [
        action('text', {
          text: 'Sexta, 20h: Caio toca no Horizonte.\nSábado, 10h: oficina de bancos na Feito à mão.\nAlguém viu um guarda-chuva amarelo?',
          width: 3,
          textAlign: 'left',
          backgroundColor: '#fff8e7',
          color: '#3b2f2a',
          offset: { x: 0, y: 0, z: 1 },
        }),
      ],
      onOver: [action('tooltip')],
      onClose: [
        saying(
          {
            pt: 'O que tem esta semana?\nClique e descubra.',
            es: '¿Qué hay esta semana?\nHaz clic y descúbrelo.',
            en: 'What’s on this week?\nClick and find out.',
          },
          2.5,
          4,
        ),
      ],
    },
  });
  // The id is kept, since the contents are stored beneath it. The box therefore has to be put into
  // the room before it is filled.
  const box = put(room, {
    ...standing({ x: -4.7, y: 9.7, z: 0, yaw: Math.PI }, 0.8, 0.6, 0.5),
    model: modelOf('crate'),
    thumbnail: pictureOf('basket'),
    name: 'Caixa de trocas',
    static: true,
    triggers: {
      onClick: [action('container', { isDB: true })],
      onClose: [
        saying(
          {
            pt: 'O que será que\ntem aqui dentro?',
            es: '¿Qué habrá\naquí dentro?',
            en: 'I wonder what’s\nin here.',
          },
          1.2,
          2.5,
        ),
      ],
    },
  });
  for (const [thing, name] of [
    ['books', 'Três romances policiais'],
    ['scarf', 'Cachecol sem dono'],
    ['dice', 'Dois dados, um torto'],
  ] as const) {
    // `item` returns the finished item with its id. Storing it under the id of the box is what
    // puts it inside; it has no position in the room.
    const inside = item(book, { name, thumbnail: pictureOf(thing), location: 'bag', owner: 'helena', room });
    book.document(`container/${box}/itens/${inside.objectId}`, inside);
  }
  // Somebody has left it on the box for swaps.
  put(room, looseItem(recipes.postcard, { x: -4.6, y: 9.8, z: 0.44, yaw: 2.7 }));
  put(room, looseItem(recipes.beans, { x: 2.3, y: -18.6, z: 0, yaw: Math.PI }));
  put(room, looseItem(recipes.tomato, { x: 14.2, y: -5.2, z: 0, yaw: 0 }));
  otherViews(room, { x: -9.1, y: 2.6, z: 0, yaw: 2.5 }, put);
  hearth(room, { x: -13, y: -4, z: 0, yaw: 0 }, put);
}

/** A board with two other ways to see the square: from above, and in 360-degree pictures. */
function otherViews(room: Room, board: Spot, put: Put): void {
  const { floor, panoramas } = placeFiles('plaza');
  // The tour begins with the first panorama, so the plaza's place file has to list at least one.
  const first = panoramas[0]!;
  put(room, {
    ...standing(board, 1.5, 0.2, 2),
    model: modelOf('board'),
    thumbnail: pictureOf('map'),
    name: 'Outros jeitos de ver a praça',
    static: true,
    triggers: {
      onClose: [
        saying(
          {
            pt: 'A praça de cima,\nou em volta de você?',
            es: '¿La plaza desde arriba\no a tu alrededor?',
            en: 'The square from above,\nor all around you?',
          },
          2.5,
          4,
        ),
      ],
    },
  });
  const origin = { x: 0, y: 0, z: 0, yaw: 0 };
  // The floor's `defaultPlace` is spread over the origin, so that a coordinate or yaw it leaves
  // out stays 0. The tour starts at the origin itself, in the space named by its first panorama.
  const posters = [
    {
      name: 'A praça vista de cima',
      picture: pictureOf('map'),
      way: entrance(rooms.board, { ...origin, ...floor.defaultPlace }),
    },
    { name: 'Passeio em 360°', picture: first.psma, way: entrance(rooms.tour, origin, first.id) },
  ];
  for (const [place, { name, picture, way }] of posters.entries()) {
    // Puts the posters on either side of the middle, 0.68 apart. As each is 0.6 wide, a gap of
    // 0.08 stays between them.
    const aside = place ? -0.34 : 0.34;
    // Turns the offsets with the board: `aside` runs along its face, and 0.12 comes out in front,
    // slightly more than half its depth of 0.2, so that the posters don't sink into it. For the
    // board at -9.1, 2.6 with a yaw of 2.5, cosine and sine are about -0.80 and 0.60: the first
    // poster hangs near -9.30, 2.90 and the second near -8.76, 2.49.
    const spot = {
      x: board.x + Math.cos(board.yaw) * aside + Math.sin(board.yaw) * 0.12,
      y: board.y + Math.sin(board.yaw) * aside - Math.cos(board.yaw) * 0.12,
      z: 1.4,
      yaw: board.yaw,
    };
    // Each poster is an item of its own and so has its own click and tooltip; the board behind
    // them has no click.
    put(room, {
      ...hanging(spot, 0.6, 0.6),
      name,
      thumbnail: picture,
      static: true,
      triggers: { onClick: [way], onOver: [action('tooltip')] },
    });
  }
}

/** An iron bowl, and the fire in it. */
function hearth(room: Room, spot: Spot, put: Put): void {
  // Spread first into both items, so that what follows could still replace it.
  const shared = { thumbnail: pictureOf('lamp'), static: true };
  put(room, {
    ...shared,
    ...standing(spot, 0.85, 0.85, 0.6),
    name: 'Braseiro',
    model: modelOf('brazier'),
    collision: true,
  });
  // The fire stands on the spot of the bowl but 0.5 higher, just below the rim at 0.6, and follows
  // when `spot` is moved. Only the bowl sets `collision`. `dx` and `dy` come after the defaults,
  // because they have to replace those.
  put(room, {
    ...shared,
    ...standing({ ...spot, z: spot.z + 0.5 }, 0.4),
    name: 'Fogo',
    kind: 'particle',
    param: { url: [] },
    triggers: { onClose: [action('particles', { ...defaultParticleParam(), dx: 15, dy: 15 })] },
  });
}

/** The mat before a room's own door. */
export function mat({ x, y, z }: Spot): ItemDocument {
  // The yaw of the spot is ignored: a mat lies at 0 whatever is passed.
  return { ...standing({ x, y, z, yaw: 0 }, 1.5, 0.8, 0.03), model: modelOf('mat') };
}

/** Its name hangs before the door, below the letters on the wall. */
const loungeExit = (): ItemDocument => ({
  ...mat({ x: 0.4, y: 7.2, z: 0, yaw: 0 }),
  ...wayTo('Praça da Fonte', rooms.plaza, 'plaza', 4, 2.1),
});

/**
 * Needs no `book`, unlike the other two rooms, as nothing here is put into a box.
 */
function loungeItems(put: Put): void {
  const room = rooms.lounge;
  put(room, loungeExit());
  put(
    room,
    npcItem('sol', characterSpot('lounge', 'host'), {
      en: 'Hey, you made it!\nSofa or stage?',
      pt: 'Oi, que bom que você veio!\nSofá ou palco?',
      es: '¡Hola, llegaste!\n¿Sofá o escenario?',
    }),
  );
  for (const screen of placeFiles('lounge').spaces[0]!.screens) put(room, screenItem(screen, room));
  put(room, looseItem(recipes.guitar, { x: -2.6, y: -5.9, z: 0.4, yaw: Math.PI }));
  put(room, looseItem(recipes.ticket, { x: 3.2, y: 6.6, z: 0, yaw: 0 }));
}

function workshopItems(book: Book, put: Put): void {
  const room = rooms.workshop;
  // Keeps the defaults of `wayTo`: the name can be read from 4 metres and hangs at 2.9, higher
  // than the 2.1 in the lounge.
  put(room, { ...mat({ x: 0, y: 6.3, z: 0, yaw: 0 }), ...wayTo('Praça da Fonte', rooms.plaza, 'plaza') });
  put(
    room,
    npcItem('julian', characterSpot('workshop', 'maker'), {
      es: 'Pasa, pasa.\n¿Hacemos una silla?',
      pt: 'Entra, entra.\nVamos fazer uma cadeira?',
      en: 'Come on in.\nShall we build a chair?',
    }),
  );
  for (const screen of placeFiles('workshop').spaces[0]!.screens) put(room, screenItem(screen, room));
  // Apprentices come every day: there is no end to them.
  for (const step of [0, 1, 2, 3]) {
    // Each plank lies 0.05 above the last, which is the height in its recipe, and is turned by
    // another 0.1: the fourth is at 0.15 with a yaw of 0.3. `recipeId` is cleared and the triggers
    // are replaced, so these are not loose planks to pick up but a fixed pile that hands out the
    // recipe on a click. Only the top one speaks, or people would get the same words four times.
    put(room, {
      ...looseItem(recipes.plank, { x: 2.4, y: 4.6, z: step * 0.05, yaw: 0.1 * step }),
      name: 'Pilha de tábuas',
      recipeId: undefined,
      static: true,
      triggers: {
        onClick: [action('recipe', { recipe: recipes.plank })],
        onOver: [action('tooltip')],
        ...(step === 3 && {
          onClose: [saying({ pt: 'Pegue uma tábua', es: 'Toma una tabla', en: 'Take a plank' }, 0.9, 2)],
        }),
      },
    });
  }
  // Picks single fields instead of using `madeFrom`, because this stool is a fixed piece with an
  // owner and a size of its own. `recipe` has already filled in the `tokenId`.
  const { name, thumbnail, model, tokenId } = recipe(recipes.stool);
  // The seat height of 0.45 repeats the `param` of the stool's recipe by hand, so a change there
  // has to be made here as well.
  put(room, {
    ...standing({ x: -2.2, y: 4.2, z: 0, yaw: 2.6 }, 0.55, 0.45, 0.9),
    name,
    thumbnail,
    model,
    tokenId,
    recipeId: recipes.stool,
    owner: 'mateo',
    static: true,
    admin: ['mateo'],
    triggers: { onClick: [action('sittable', { dx: 0, dy: 0, dz: 0.45 })] },
  });
  // Filled in the same way as the box for swaps on the plaza, so its id is needed below.
  const crate = put(room, {
    ...standing({ x: 3.8, y: 4.6, z: 0, yaw: Math.PI }, 0.8, 0.6, 0.5),
    model: modelOf('crate'),
    thumbnail: pictureOf('basket'),
    name: 'Caja de madera',
    static: true,
    triggers: { onClick: [action('container', { isDB: true })] },
  });
  // Twelve pegs are one item with a quantity, not twelve items, and so take a single document in
  // the crate.
  const pegs = {
    name: 'Espigas de repuesto',
    thumbnail: pictureOf('wood'),
    quantity: 12,
    owner: 'mateo',
    room,
  };
  const inside = item(book, pegs);
  book.document(`container/${crate}/itens/${inside.objectId}`, inside);
}
