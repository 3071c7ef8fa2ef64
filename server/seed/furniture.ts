import type { Wording } from '../../src/model/npc-dialog/wording';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { RecipeDocument } from '../../src/model/recipe';
import type { MediaPack } from '../../src/model/room';
import type { Book } from './book';

interface Piece {
  /** Names its model and its picture. */
  look: string;
  name: Required<Wording>;
  /** In metres, and what it takes up on the floor. */
  size: [width: number, depth: number, height: number];
  /** How high one sits on it. */
  seat?: number;
  /** One walks over it. */
  flat?: boolean;
}

const say = (pt: string, es: string, en: string): Required<Wording> => ({ pt, es, en });

/** What everybody furnishes with, in the order of the shelf. */
const packs: { id: string; name: Required<Wording>; pieces: Piece[] }[] = [
  {
    id: 'living',
    name: say('Sala de estar', 'Sala de estar', 'Living room'),
    pieces: [
      {
        look: 'sofa-teal',
        name: say('Sofá verde', 'Sofá verde', 'Green sofa'),
        size: [2.1, 0.9, 0.9],
        seat: 0.45,
      },
      {
        look: 'sofa-clay',
        name: say('Sofá coral', 'Sofá coral', 'Coral sofa'),
        size: [2.1, 0.9, 0.9],
        seat: 0.45,
      },
      { look: 'armchair-sun', name: say('Poltrona', 'Sillón', 'Armchair'), size: [1, 0.9, 0.9], seat: 0.45 },
      {
        look: 'pouf-clay',
        name: say('Pufe coral', 'Puf coral', 'Coral pouf'),
        size: [0.6, 0.6, 0.4],
        seat: 0.4,
      },
      {
        look: 'pouf-teal',
        name: say('Pufe verde', 'Puf verde', 'Green pouf'),
        size: [0.6, 0.6, 0.4],
        seat: 0.4,
      },
      {
        look: 'coffee-table',
        name: say('Mesa de centro', 'Mesa de centro', 'Coffee table'),
        size: [1, 1, 0.4],
      },
      {
        look: 'rug-round',
        name: say('Tapete redondo', 'Alfombra redonda', 'Round rug'),
        size: [2.4, 2.4, 0.02],
        flat: true,
      },
      { look: 'rug-long', name: say('Tapete', 'Alfombra', 'Rug'), size: [2.8, 1.8, 0.02], flat: true },
      { look: 'bookcase', name: say('Estante de livros', 'Librero', 'Bookcase'), size: [1.1, 0.3, 1.9] },
      {
        look: 'arc-lamp',
        name: say('Luminária de arco', 'Lámpara de arco', 'Arc lamp'),
        size: [0.5, 0.5, 2.1],
      },
      {
        look: 'picture-stand',
        name: say('Quadro no cavalete', 'Cuadro en caballete', 'Picture on an easel'),
        size: [0.9, 0.6, 1.6],
      },
      {
        look: 'plant-tall',
        name: say('Planta grande', 'Planta grande', 'Tall plant'),
        size: [0.8, 0.8, 1.5],
      },
      { look: 'plant-low', name: say('Vaso de planta', 'Maceta', 'Potted plant'), size: [0.5, 0.5, 0.7] },
    ],
  },
  {
    id: 'home',
    name: say('Casa', 'Casa', 'Home'),
    pieces: [
      { look: 'bed', name: say('Cama', 'Cama', 'Bed'), size: [1.6, 2.1, 0.95], seat: 0.55 },
      {
        look: 'dining-table',
        name: say('Mesa de jantar', 'Mesa de comedor', 'Dining table'),
        size: [1.9, 0.95, 0.75],
      },
      { look: 'chair-oak', name: say('Cadeira', 'Silla', 'Chair'), size: [0.45, 0.45, 0.9], seat: 0.46 },
      { look: 'desk', name: say('Escrivaninha', 'Escritorio', 'Desk'), size: [1.4, 0.7, 0.75] },
      {
        look: 'lantern',
        name: say('Lanterna de papel', 'Farol de papel', 'Paper lantern'),
        size: [0.5, 0.5, 1.2],
      },
      { look: 'screen', name: say('Biombo', 'Biombo', 'Folding screen'), size: [1.6, 0.3, 1.7] },
      { look: 'wall', name: say('Parede', 'Pared', 'Wall'), size: [2, 0.15, 2.6] },
      {
        look: 'wall-window',
        name: say('Parede com janela', 'Pared con ventana', 'Wall with a window'),
        size: [2, 0.15, 2.6],
      },
    ],
  },
  {
    id: 'garden',
    name: say('Café e jardim', 'Café y jardín', 'Café and garden'),
    pieces: [
      {
        look: 'bench',
        name: say('Banco de praça', 'Banco de plaza', 'Park bench'),
        size: [1.8, 0.6, 0.85],
        seat: 0.46,
      },
      {
        look: 'bistro-table',
        name: say('Mesa de café', 'Mesa de café', 'Café table'),
        size: [0.75, 0.75, 0.75],
      },
      {
        look: 'bistro-chair-clay',
        name: say('Cadeira coral', 'Silla coral', 'Coral chair'),
        size: [0.45, 0.5, 0.85],
        seat: 0.47,
      },
      {
        look: 'bistro-chair-teal',
        name: say('Cadeira verde', 'Silla verde', 'Green chair'),
        size: [0.45, 0.5, 0.85],
        seat: 0.47,
      },
      { look: 'parasol', name: say('Guarda-sol', 'Sombrilla', 'Parasol'), size: [0.6, 0.6, 2.6] },
      { look: 'flower-box', name: say('Floreira', 'Jardinera', 'Flower box'), size: [1.1, 0.35, 0.75] },
      { look: 'street-lamp', name: say('Poste de luz', 'Farola', 'Street lamp'), size: [0.9, 0.4, 3.6] },
      { look: 'bicycle', name: say('Bicicleta', 'Bicicleta', 'Bicycle'), size: [1.7, 0.5, 1] },
    ],
  },
  {
    id: 'party',
    name: say('Palco e festa', 'Escenario y fiesta', 'Stage and party'),
    pieces: [
      { look: 'podium', name: say('Palco', 'Tarima', 'Stage'), size: [2.4, 1.6, 0.3] },
      { look: 'speaker', name: say('Caixa de som', 'Altavoz', 'Speaker'), size: [0.46, 0.42, 1.15] },
      { look: 'microphone', name: say('Microfone', 'Micrófono', 'Microphone'), size: [0.3, 0.3, 1.6] },
      { look: 'high-table', name: say('Mesa alta', 'Mesa alta', 'High table'), size: [0.7, 0.7, 1.06] },
      {
        look: 'bar-stool',
        name: say('Banqueta', 'Taburete', 'Bar stool'),
        size: [0.42, 0.42, 0.8],
        seat: 0.79,
      },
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
      wording: [name, ...pieces.map((piece) => piece.name)],
    };
    book.document(`user-packs/${pack.id}`, pack);
  });
}

function recipeFor({ look, name, size: [x, y, z], seat, flat }: Piece): RecipeDocument {
  return {
    id: look,
    name: name.pt,
    thumbnail: `/assets/furniture/${look}.webp`,
    model: `/assets/furniture/${look}.glb`,
    dimension: { x, y, z },
    collision: !flat,
    ...(seat !== undefined && { action: 'sittable', param: { dx: 0, dy: 0, dz: seat } }),
  };
}
