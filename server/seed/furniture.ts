/*
 * Turns one table of furniture into the media packs that everybody shares, and hands out single
 * pieces of it to other seeds. Each row holds a look, three names and how the piece is used; the
 * same conversion makes a recipe from it in both cases. Sizes are not in the table but are looked
 * up by the look, so a new row needs an entry there and files named after it.
 */
import { FURNITURE } from '../../src/model/furniture';
import type { Wording } from '../../src/model/texts/wording';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { RecipeDocument } from '../../src/model/recipe';
import type { MediaPack } from '../../src/model/room';
import type { Book } from './book';

/** A line of the shelf. */
type Piece = [
  /** Names its model and its picture. */
  look: string,
  pt: string,
  es: string,
  en: string,
  /** How high one sits on it; one walks over what is flat. */
  use?: number | 'flat',
];

/**
 * `Required` makes all three languages compulsory, so a name with a missing translation doesn't
 * compile.
 */
const say = (pt: string, es: string, en: string): Required<Wording> => ({ pt, es, en });

/** What everybody furnishes with, in the order of the shelf. */
const packs: { id: string; name: Required<Wording>; pieces: Piece[] }[] = [
  {
    id: 'living',
    name: say('Sala de estar', 'Sala de estar', 'Living room'),
    pieces: [
      ['sofa-teal', 'Sofá verde', 'Sofá verde', 'Green sofa', 0.45],
      ['sofa-clay', 'Sofá coral', 'Sofá coral', 'Coral sofa', 0.45],
      ['armchair-sun', 'Poltrona', 'Sillón', 'Armchair', 0.45],
      ['pouf-clay', 'Pufe coral', 'Puf coral', 'Coral pouf', 0.4],
      ['pouf-teal', 'Pufe verde', 'Puf verde', 'Green pouf', 0.4],
      ['coffee-table', 'Mesa de centro', 'Mesa de centro', 'Coffee table'],
      ['rug-round', 'Tapete redondo', 'Alfombra redonda', 'Round rug', 'flat'],
      ['rug-long', 'Tapete', 'Alfombra', 'Rug', 'flat'],
      ['bookcase', 'Estante de livros', 'Librero', 'Bookcase'],
      ['arc-lamp', 'Luminária de arco', 'Lámpara de arco', 'Arc lamp'],
      ['picture-stand', 'Quadro no cavalete', 'Cuadro en caballete', 'Picture on an easel'],
      ['plant-tall', 'Planta grande', 'Planta grande', 'Tall plant'],
      ['plant-low', 'Vaso de planta', 'Maceta', 'Potted plant'],
    ],
  },
  {
    id: 'home',
    name: say('Casa', 'Casa', 'Home'),
    pieces: [
      ['bed', 'Cama', 'Cama', 'Bed', 0.55],
      ['dining-table', 'Mesa de jantar', 'Mesa de comedor', 'Dining table'],
      ['chair-oak', 'Cadeira', 'Silla', 'Chair', 0.46],
      ['desk', 'Escrivaninha', 'Escritorio', 'Desk'],
      ['lantern', 'Lanterna de papel', 'Farol de papel', 'Paper lantern'],
      ['screen', 'Biombo', 'Biombo', 'Folding screen'],
      ['wall', 'Parede', 'Pared', 'Wall'],
      ['wall-window', 'Parede com janela', 'Pared con ventana', 'Wall with a window'],
    ],
  },
  {
    id: 'garden',
    name: say('Café e jardim', 'Café y jardín', 'Café and garden'),
    pieces: [
      ['bench', 'Banco de praça', 'Banco de plaza', 'Park bench', 0.46],
      ['bistro-table', 'Mesa de café', 'Mesa de café', 'Café table'],
      ['bistro-chair-clay', 'Cadeira coral', 'Silla coral', 'Coral chair', 0.47],
      ['bistro-chair-teal', 'Cadeira verde', 'Silla verde', 'Green chair', 0.47],
      ['parasol', 'Guarda-sol', 'Sombrilla', 'Parasol'],
      ['flower-box', 'Floreira', 'Jardinera', 'Flower box'],
      ['street-lamp', 'Poste de luz', 'Farola', 'Street lamp'],
      ['bicycle', 'Bicicleta', 'Bicicleta', 'Bicycle'],
    ],
  },
  {
    id: 'party',
    name: say('Palco e festa', 'Escenario y fiesta', 'Stage and party'),
    pieces: [
      ['podium', 'Palco', 'Tarima', 'Stage'],
      ['speaker', 'Caixa de som', 'Altavoz', 'Speaker'],
      ['microphone', 'Microfone', 'Micrófono', 'Microphone'],
      ['high-table', 'Mesa alta', 'Mesa alta', 'High table'],
      ['bar-stool', 'Banqueta', 'Taburete', 'Bar stool', 0.79],
    ],
  },
];

export function writeFurniture(book: Book): void {
  packs.forEach(({ id, name, pieces }, place) => {
    // The index in the id keeps the order of the table: living has 0, home 1, garden 2 and party
    // 3. It isn't padded, so compared as text an eleventh pack, 10, would come between 1 and 2.
    // Moving a pack changes its id, and with it the path it is written to. Recipes carry the
    // Portuguese name alone; the translations are gathered in the pack's `wording`, its own name
    // first.
    const pack: MediaPack = {
      // Read in this order.
      id: `${DEFAULT_WORLD}-${place}-${id}`,
      uid: DEFAULT_WORLD,
      name: name.pt,
      recipes: pieces.map(recipeFor),
      wording: [name, ...pieces.map(([, pt, es, en]) => say(pt, es, en))],
    };
    book.document(`user-packs/${pack.id}`, pack);
  });
}

/** A piece of the shelf, by its look. */
export function furniture(look: string): RecipeDocument & { wording: Wording[] } {
  // Searches all packs in order and takes the first match, so a look should appear only once on
  // the shelf.
  const piece = packs.flatMap(({ pieces }) => pieces).find(([name]) => name === look);
  // A misspelt look stops the seeding with its name in the message, before a recipe is made from
  // nothing.
  if (!piece) throw new Error(`The shelf has no ${look}.`);
  const [, pt, es, en] = piece;
  // A piece handed out alone has no pack around it to hold its translations, so it carries them
  // itself.
  return { ...recipeFor(piece), wording: [say(pt, es, en)] };
}

/**
 * `use` decides two things. The teal sofa's 0.45 gives a solid piece with the `sittable` action
 * and a `dz` of 0.45. A rug's 'flat' gives no collision and no action. The coffee table leaves it
 * out and is solid without an action, since spreading `false` adds nothing.
 */
function recipeFor([look, name, , , use]: Piece): RecipeDocument {
  // The `!` only quiets the compiler: a look without a size in `FURNITURE` throws here. As the
  // whole shelf is converted, one such row stops `writeFurniture` at its pack, after the earlier
  // packs were handed to the book.
  const [x, y, z] = FURNITURE[look]!;
  return {
    id: look,
    name,
    thumbnail: `/assets/furniture/${look}.webp`,
    model: `/assets/furniture/${look}.glb`,
    dimension: { x, y, z },
    collision: use !== 'flat',
    ...(typeof use === 'number' && { action: 'sittable', param: { dx: 0, dy: 0, dz: use } }),
  };
}
