import type { Wording } from '../../src/model/texts/wording';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { RecipeDocument } from '../../src/model/recipe';
import type { MediaPack } from '../../src/model/room';
import type { Book } from './book';

/** A line of the shelf. Its sizes are in metres, and what it takes up on the floor. */
type Piece = [
  /** Names its model and its picture. */
  look: string,
  pt: string,
  es: string,
  en: string,
  size: [width: number, depth: number, height: number],
  /** How high one sits on it; one walks over what is flat. */
  use?: number | 'flat',
];

const say = (pt: string, es: string, en: string): Required<Wording> => ({ pt, es, en });

/** What everybody furnishes with, in the order of the shelf. */
const packs: { id: string; name: Required<Wording>; pieces: Piece[] }[] = [
  {
    id: 'living',
    name: say('Sala de estar', 'Sala de estar', 'Living room'),
    pieces: [
      ['sofa-teal', 'Sofá verde', 'Sofá verde', 'Green sofa', [2.1, 0.9, 0.9], 0.45],
      ['sofa-clay', 'Sofá coral', 'Sofá coral', 'Coral sofa', [2.1, 0.9, 0.9], 0.45],
      ['armchair-sun', 'Poltrona', 'Sillón', 'Armchair', [1, 0.9, 0.9], 0.45],
      ['pouf-clay', 'Pufe coral', 'Puf coral', 'Coral pouf', [0.6, 0.6, 0.4], 0.4],
      ['pouf-teal', 'Pufe verde', 'Puf verde', 'Green pouf', [0.6, 0.6, 0.4], 0.4],
      ['coffee-table', 'Mesa de centro', 'Mesa de centro', 'Coffee table', [1, 1, 0.4]],
      ['rug-round', 'Tapete redondo', 'Alfombra redonda', 'Round rug', [2.4, 2.4, 0.02], 'flat'],
      ['rug-long', 'Tapete', 'Alfombra', 'Rug', [2.8, 1.8, 0.02], 'flat'],
      ['bookcase', 'Estante de livros', 'Librero', 'Bookcase', [1.1, 0.3, 1.9]],
      ['arc-lamp', 'Luminária de arco', 'Lámpara de arco', 'Arc lamp', [0.5, 0.5, 2.1]],
      ['picture-stand', 'Quadro no cavalete', 'Cuadro en caballete', 'Picture on an easel', [0.9, 0.6, 1.6]],
      ['plant-tall', 'Planta grande', 'Planta grande', 'Tall plant', [0.8, 0.8, 1.5]],
      ['plant-low', 'Vaso de planta', 'Maceta', 'Potted plant', [0.5, 0.5, 0.7]],
    ],
  },
  {
    id: 'home',
    name: say('Casa', 'Casa', 'Home'),
    pieces: [
      ['bed', 'Cama', 'Cama', 'Bed', [1.6, 2.1, 0.95], 0.55],
      ['dining-table', 'Mesa de jantar', 'Mesa de comedor', 'Dining table', [1.9, 0.95, 0.75]],
      ['chair-oak', 'Cadeira', 'Silla', 'Chair', [0.45, 0.45, 0.9], 0.46],
      ['desk', 'Escrivaninha', 'Escritorio', 'Desk', [1.4, 0.7, 0.75]],
      ['lantern', 'Lanterna de papel', 'Farol de papel', 'Paper lantern', [0.5, 0.5, 1.2]],
      ['screen', 'Biombo', 'Biombo', 'Folding screen', [1.6, 0.3, 1.7]],
      ['wall', 'Parede', 'Pared', 'Wall', [2, 0.15, 2.6]],
      ['wall-window', 'Parede com janela', 'Pared con ventana', 'Wall with a window', [2, 0.15, 2.6]],
    ],
  },
  {
    id: 'garden',
    name: say('Café e jardim', 'Café y jardín', 'Café and garden'),
    pieces: [
      ['bench', 'Banco de praça', 'Banco de plaza', 'Park bench', [1.8, 0.6, 0.85], 0.46],
      ['bistro-table', 'Mesa de café', 'Mesa de café', 'Café table', [0.75, 0.75, 0.75]],
      ['bistro-chair-clay', 'Cadeira coral', 'Silla coral', 'Coral chair', [0.45, 0.5, 0.85], 0.47],
      ['bistro-chair-teal', 'Cadeira verde', 'Silla verde', 'Green chair', [0.45, 0.5, 0.85], 0.47],
      ['parasol', 'Guarda-sol', 'Sombrilla', 'Parasol', [0.6, 0.6, 2.6]],
      ['flower-box', 'Floreira', 'Jardinera', 'Flower box', [1.1, 0.35, 0.75]],
      ['street-lamp', 'Poste de luz', 'Farola', 'Street lamp', [0.9, 0.4, 3.6]],
      ['bicycle', 'Bicicleta', 'Bicicleta', 'Bicycle', [1.7, 0.5, 1]],
    ],
  },
  {
    id: 'party',
    name: say('Palco e festa', 'Escenario y fiesta', 'Stage and party'),
    pieces: [
      ['podium', 'Palco', 'Tarima', 'Stage', [2.4, 1.6, 0.3]],
      ['speaker', 'Caixa de som', 'Altavoz', 'Speaker', [0.46, 0.42, 1.15]],
      ['microphone', 'Microfone', 'Micrófono', 'Microphone', [0.3, 0.3, 1.6]],
      ['high-table', 'Mesa alta', 'Mesa alta', 'High table', [0.7, 0.7, 1.06]],
      ['bar-stool', 'Banqueta', 'Taburete', 'Bar stool', [0.42, 0.42, 0.8], 0.79],
    ],
  },
];

export function writeFurniture(book: Book): void {
  packs.forEach(({ id, name, pieces }, place) => {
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
  const piece = packs.flatMap(({ pieces }) => pieces).find(([name]) => name === look);
  if (!piece) throw new Error(`The shelf has no ${look}.`);
  const [, pt, es, en] = piece;
  return { ...recipeFor(piece), wording: [say(pt, es, en)] };
}

function recipeFor([look, name, , , [x, y, z], use]: Piece): RecipeDocument {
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
