/*
 * Builds the 360-degree tours behind the feed: one room for the lookout, then one for each feed
 * card that has stops. Both kinds pass through the same builder, which writes a single room
 * document per tour. The order of the stops is the order of the walk, since each picture is linked
 * only to its neighbours in the list.
 */
import type { PanoramaSpace, SpaceTransition } from '../../src/model/room';
import type { Book } from './book';
import { cards, type Stop } from './feed-cards';
import type { Words } from './items';
import { people } from './people';
import { placeFiles } from './places';
import { rooms, small } from './rooms';

/** Where the world of the feed's page begins. */
const LOOKOUT = '1752341543384';

const lookout: { name: Words; text: Words; stops: readonly Stop[] } = {
  name: { pt: 'Mirante', es: 'Mirador', en: 'The lookout' },
  text: {
    pt: 'Daqui se vê a praça. Escolha aonde ir.',
    es: 'Desde aquí se ve la plaza. Elige adónde ir.',
    en: 'You can see the square from here. Pick where to go.',
  },
  stops: [['plaza', 'roofs', { pt: 'Mirante', es: 'Mirador', en: 'The lookout' }]],
};

/** The 360-degree places that people have made for the feed. */
export function writeFeedRooms(book: Book): void {
  writeTour(book, { id: LOOKOUT, by: 'helena', ...lookout });
  for (const { stops, ...card } of cards) if (stops) writeTour(book, { ...card, stops });
}

interface Tour {
  id: string;
  by: string;
  name: Words;
  text: Words;
  stops: readonly Stop[];
  /**
   * A fraction of the first picture's width. Left out, it equals `AHEAD` and the picture is not
   * turned; 0.5 turns it by (0.5 - 0.25) * 2π, about 1.57 radians. Later stops keep 0.
   */
  look?: number;
}

/** Somebody who arrives looks at what is a quarter of the way across. */
const AHEAD = 0.25;

function writeTour(book: Book, { id, by, name, text, stops, look = AHEAD }: Tour): void {
  // The author's language picks the plain name and description, while `wording` keeps every
  // translation. An unknown `by` throws here, before this tour is written.
  const { lang } = people.find(({ uid }) => uid === by)!;
  book.document(`rooms/${id}`, {
    ...small,
    id,
    roomName: name[lang],
    description: text[lang],
    wording: [name, text, ...stops.map(([, , words]) => words)],
    user: by,
    admin: [by],
    father: rooms.plaza,
    defaultPlace: { x: 0, y: 0, z: 0 },
    defaultSpace: stops[0]![1],
    nonisometric: false,
    version: '1',
    backgroundPhoto: stops.map(([place, id, words], at): PanoramaSpace => {
      const { pbig, pmed, psma } = placeFiles(place).panoramas.find((picture) => picture.id === id)!;
      // Past either end of the list this gives undefined, which `flatMap` drops without shifting
      // `side`: 0 stays the way back, 1 the way on. Three stops get one, two and one ways.
      const beside = [stops[at - 1], stops[at + 1]];
      return {
        ...{ id, name: words[lang], pbig, pmed, psma },
        ...{ x: 0, y: 0, ra: 10, transaction: 'n/a' },
        r: at ? 0 : (look - AHEAD) * 2 * Math.PI,
        transitions: beside.flatMap((stop, side) => (stop ? wayTo(stop[1], stop[2][lang], side) : [])),
      };
    }),
    textures: {},
  });
}

/** Back on the left, on to the right. */
const wayTo = (idx: string, name: string, side: number): SpaceTransition => ({
  ...{ idx, name, nextAngle: 0 },
  ...{ x: side ? 1.8 : -1.8, y: -4, z: 0 },
  ...{ rx: 0, ry: 0, rz: 0, sx: 0.65, sy: 0.65, sz: 0.65 },
});
