/*
 * Holds a fixed catalogue of pictures, models, sounds and a film, and searches it by words in
 * Portuguese, Spanish or English. Short tables of ids and names are turned once, on loading, into
 * lists of wares with the addresses of their files. A caller hands one of these lists to find and
 * gets a page of it, while onShelf checks an address against all lists together. Nothing here
 * changes after loading.
 */
import { plain } from '../../../src/model/texts/letters';

/** One thing on the shelf: its name in the three languages, and its files. */
export interface Ware {
  /**
   * Unique within one list only: 'cafe' is both a picture and a sound, and 'door' both a thing and
   * a sound.
   */
  id: string;
  /**
   * The order counts, because the tables below are written by position: Portuguese, Spanish,
   * English. The search itself looks at all three alike.
   */
  names: readonly [pt: string, es: string, en: string];
  /** What else people call it. */
  also?: string;
  /**
   * Which of these four are set depends on the list: things and pictures have only a picture,
   * models have a picture and a model, sounds only a sound, and films only a film. Code that takes
   * any ware has to expect the others to be undefined.
   */
  picture?: string;
  model?: string;
  sound?: string;
  film?: string;
}

/** Small pictures with an id each; some of them exist as models too. */
const THINGS: [id: string, names: Ware['names'], also?: string][] = [
  ['ball', ['Bola', 'Pelota', 'Ball'], 'futebol fútbol football'],
  ['basket', ['Cesta', 'Cesta', 'Basket']],
  ['beans', ['Feijão', 'Frijoles', 'Beans'], 'comida food'],
  ['bell', ['Sino', 'Campana', 'Bell']],
  ['books', ['Livros', 'Libros', 'Books'], 'ler leer read'],
  ['cake', ['Bolo', 'Pastel', 'Cake'], 'comida food festa fiesta party'],
  ['camera', ['Câmera', 'Cámara', 'Camera'], 'foto photo'],
  ['chair', ['Cadeira', 'Silla', 'Chair'], 'sentar sit'],
  ['coffee', ['Café', 'Café', 'Coffee'], 'beber drink'],
  ['coin', ['Moeda', 'Moneda', 'Coin'], 'dinheiro dinero money'],
  ['croissant', ['Croissant', 'Cruasán', 'Croissant'], 'comida food'],
  ['cube', ['Cubo', 'Cubo', 'Cube']],
  ['dice', ['Dado', 'Dado', 'Dice'], 'jogo juego game'],
  ['document', ['Documento', 'Documento', 'Document'], 'papel paper'],
  ['door', ['Porta', 'Puerta', 'Door']],
  ['gift', ['Presente', 'Regalo', 'Gift'], 'festa fiesta party'],
  ['guitar', ['Violão', 'Guitarra', 'Guitar'], 'música music'],
  ['hammer', ['Martelo', 'Martillo', 'Hammer'], 'ferramenta herramienta tool'],
  ['hat', ['Chapéu', 'Sombrero', 'Hat'], 'roupa ropa clothes'],
  ['headphones', ['Fones de ouvido', 'Auriculares', 'Headphones'], 'música music'],
  ['herb', ['Erva', 'Hierba', 'Herb'], 'planta plant'],
  ['house', ['Casa', 'Casa', 'House']],
  ['key', ['Chave', 'Llave', 'Key']],
  ['lamp', ['Luminária', 'Lámpara', 'Lamp'], 'luz light lâmpada abajur'],
  ['map', ['Mapa', 'Mapa', 'Map']],
  ['medal', ['Medalha', 'Medalla', 'Medal'], 'prêmio premio prize'],
  ['mirrorball', ['Globo espelhado', 'Bola de espejos', 'Mirror ball'], 'festa fiesta party luz light'],
  ['note', ['Bilhete', 'Nota', 'Note'], 'papel paper'],
  ['palette', ['Paleta', 'Paleta', 'Palette'], 'pintar paint arte art'],
  ['picture', ['Quadro', 'Cuadro', 'Picture'], 'arte art'],
  ['plant', ['Planta', 'Planta', 'Plant'], 'verde green'],
  ['postcard', ['Cartão-postal', 'Postal', 'Postcard']],
  ['seeds', ['Sementes', 'Semillas', 'Seeds'], 'planta plant'],
  ['sunflower', ['Girassol', 'Girasol', 'Sunflower'], 'flor flower planta plant'],
  ['ticket', ['Ingresso', 'Entrada', 'Ticket']],
  ['tomato', ['Tomate', 'Tomate', 'Tomato'], 'comida food'],
  ['umbrella', ['Guarda-sol', 'Sombrilla', 'Umbrella']],
  ['wood', ['Madeira', 'Madera', 'Wood']],
];

/**
 * Each id names two files, the model itself and a picture of it, so a new row needs both. Ids may
 * repeat those of the things above, as 'guitar' and 'umbrella' do, since they get a prefix later.
 */
const MODELS: [id: string, names: Ware['names'], also?: string][] = [
  ['lantern', ['Lanterna', 'Farol', 'Lantern'], 'luz light lâmpada luminária lámpara lamp'],
  ['brazier', ['Braseiro', 'Brasero', 'Brazier'], 'fogo fuego fire luz light'],
  ['stool', ['Banco', 'Taburete', 'Stool'], 'cadeira silla chair sentar sit'],
  ['side-table', ['Mesinha', 'Mesita', 'Side table'], 'mesa table'],
  ['crate', ['Caixote', 'Caja', 'Crate'], 'caixa box'],
  ['board', ['Painel', 'Tablero', 'Board'], 'quadro cuadro tela screen picture'],
  ['door-blue', ['Casinha azul', 'Casita azul', 'Blue hut'], 'porta puerta door'],
  ['door-green', ['Casinha verde', 'Casita verde', 'Green hut'], 'porta puerta door'],
  ['door-yellow', ['Casinha amarela', 'Casita amarilla', 'Yellow hut'], 'porta puerta door'],
  ['guitar', ['Violão', 'Guitarra', 'Guitar'], 'música music'],
  ['radio', ['Rádio', 'Radio', 'Radio'], 'música music'],
  ['cup', ['Xícara', 'Taza', 'Cup'], 'café coffee'],
  ['duck', ['Pato de borracha', 'Pato de goma', 'Rubber duck']],
  ['umbrella', ['Guarda-sol', 'Sombrilla', 'Umbrella']],
  ['basin', ['Bacia', 'Palangana', 'Basin'], 'água agua water'],
  ['ladder', ['Escada', 'Escalera', 'Ladder']],
  ['mat', ['Tapete', 'Alfombra', 'Mat']],
];

/** What plots look like: floor, walls and garden in one picture. */
const GROUNDS: [id: string, names: Ware['names'], also?: string][] = [
  ['0', ['Casa lilás com lavanda', 'Casa lila con lavanda', 'Lilac house with lavender']],
  ['1', ['Casa de tijolo com pitangas', 'Casa de ladrillo con pitangas', 'Brick house with red berries']],
  ['2', ['Casa amarela com mangueira', 'Casa amarilla con mango', 'Yellow house with a mango tree']],
  ['3', ['Estúdio na cidade', 'Estudio en la ciudad', 'City studio'], 'loft'],
  ['4', ['Casa verde com laranjeiras', 'Casa verde con naranjos', 'Green house with orange trees']],
  ['5', ['Casa azul com terraço', 'Casa azul con terraza', 'Blue house with a terrace']],
  ['6', ['Casa de madeira com horta', 'Casa de madera con huerta', 'Wooden house with flower beds']],
  ['7', ['Casa com lago', 'Casa con laguna', 'House by a pond'], 'água agua water'],
  ['8', ['Casa rosa com roseiras', 'Casa rosa con rosales', 'Pink house with roses']],
  ['9', ['Casa de papel e pedra', 'Casa de papel y piedra', 'House of paper and stone'], 'japão japón japan'],
  ['open-lawn', ['Gramado com cerca viva', 'Césped con seto', 'Lawn with a hedge'], 'grama pasto grass'],
  ['open-square', ['Chão de mosaico', 'Suelo de mosaico', 'Mosaic floor'], 'praça plaza square calçada'],
  ['open-deck', ['Chão de madeira', 'Suelo de madera', 'Wooden floor'], 'deck tábuas tablas boards'],
];
/**
 * Words that fit any ground, in the three languages. They are added to what each ground is also
 * called, so that a search for 'wall' or 'jardim' brings up the grounds although their names don't
 * say so.
 */
const OF_GROUNDS =
  'fundo fondo background chão suelo floor ground terreno parede pared wall jardim jardín garden';

/**
 * Unlike things and models, these name their file, because they lie in different folders with
 * different endings. Grounds come first and so fill the beginning of an unfiltered page. Ground
 * '7' becomes 'ground-7' with the file plots/grounds/7.webp, and is found by the common words as
 * well as by 'water'.
 */
const PICTURES: [id: string, file: string, names: Ware['names'], also?: string][] = [
  ...GROUNDS.map(([id, names, also = '']): (typeof PICTURES)[number] => [
    `ground-${id}`,
    `plots/grounds/${id}.webp`,
    names,
    `${OF_GROUNDS} ${also}`,
  ]),
  ['fountain', 'rooms/plaza/fountain-1024.jpg', ['Fonte na praça', 'Fuente en la plaza', 'Fountain']],
  ['terrace', 'rooms/plaza/terrace-1024.jpg', ['Terraço', 'Terraza', 'Terrace'], 'céu cielo sky'],
  ['cafe', 'rooms/plaza/cafe-1024.jpg', ['Café', 'Café', 'Café']],
  ['plaza', 'site/plaza.webp', ['Praça', 'Plaza', 'Plaza']],
  ['lounge', 'site/door-lounge.webp', ['Salão', 'Salón', 'Lounge'], 'festa fiesta party'],
  ['stage', 'rooms/lounge/stage-1024.jpg', ['Palco', 'Escenario', 'Stage'], 'música music'],
  ['workshop', 'site/door-workshop.webp', ['Oficina', 'Taller', 'Workshop']],
  ['benches', 'rooms/workshop/benches-1024.jpg', ['Bancadas', 'Bancos de trabajo', 'Benches']],
];

/**
 * The file is given apart from the id, as the two often differ: 'steps' plays
 * sounds/officewalk.mp3, and 'race' comes from another folder.
 */
const SOUNDS: [id: string, file: string, names: Ware['names'], also?: string][] = [
  ['cafe', 'sounds/cafe.mp3', ['Café movimentado', 'Café concurrido', 'Busy café'], 'vozes voces voices'],
  ['door', 'sounds/door.mp3', ['Porta abrindo', 'Puerta abriéndose', 'Door opening']],
  ['steps', 'sounds/officewalk.mp3', ['Passos', 'Pasos', 'Footsteps'], 'andar walk'],
  ['race', 'race/music.mp3', ['Música de corrida', 'Música de carrera', 'Racing music'], 'jogo juego game'],
  ['off', 'sounds/disconnected.mp3', ['Aviso', 'Aviso', 'Notice'], 'alerta alert'],
];

/**
 * Files are named relative to the assets folder. onShelf compares whole strings, so an address
 * with a host or a query in it doesn't match.
 */
const address = (file: string) => `/assets/${file}`;

/**
 * The id gives the file: 'ball' becomes /assets/items/ball.webp. Renaming an id therefore means
 * renaming its picture.
 */
export const things: readonly Ware[] = THINGS.map(([id, names, also]) => ({
  id,
  names,
  also,
  picture: address(`items/${id}.webp`),
}));
/**
 * The prefix keeps 'model-guitar' apart from the thing 'guitar'. The files go by the bare id:
 * /assets/items/models/guitar.webp shows what /assets/items/guitar.glb contains.
 */
export const models: readonly Ware[] = MODELS.map(([id, names, also]) => ({
  id: `model-${id}`,
  names,
  also,
  picture: address(`items/models/${id}.webp`),
  model: address(`items/${id}.glb`),
}));
/**
 * The file is taken from the row, so here an id can change without moving anything on disk.
 */
export const pictures: readonly Ware[] = PICTURES.map(([id, file, names, also]) => ({
  id,
  names,
  also,
  picture: address(file),
}));
/**
 * Sounds carry no picture, so whoever shows them has only the names to go by.
 */
export const sounds: readonly Ware[] = SOUNDS.map(([id, file, names, also]) => ({
  id,
  names,
  also,
  sound: address(file),
}));
/**
 * Written out in full, with the same fields that the tables above produce, since there is only
 * one.
 */
export const films: readonly Ware[] = [
  {
    id: 'places',
    names: ['Um passeio', 'Un paseo', 'A walk around'],
    also: 'praça plaza sala room filme film película movie video vídeo',
    film: address('films/places.webm'),
  },
];

/**
 * A new list has to be added here too, or onShelf won't recognise its files.
 */
const all = [things, models, pictures, sounds, films].flat();

/** Whether an address is that of a file on the shelf. */
export const onShelf = (address: string): boolean =>
  all.some((ware) => [ware.picture, ware.model, ware.sound, ware.film].includes(address));

/**
 * With 38 things, the first page holds 24, the second 14 and the third none.
 */
const PAGE = 24;

/** One page of what fits all words, whatever language they are in. Without words that is everything. */
export function find(wares: readonly Ware[], term: string, page: number): Ware[] {
  // Term and names pass through the same function, so that they are compared in the same form.
  // Dropping empty parts makes a blank term yield no words, and then the test below holds for any
  // ware.
  const words = plain(term).split(/\s+/).filter(Boolean);
  const found = wares.filter(({ names, also = '' }) => {
    // Names and other words go into one heap, so a search may mix languages. A ware without other
    // words leaves an empty entry at the end, which does no harm because no search word is empty.
    const known = plain([...names, also].join(' ')).split(' ');
    // Each word must begin some known word, and they needn't be neighbours: 'flor plan' finds the
    // sunflower through 'flor' and 'planta'. Letters from the middle of a word find nothing.
    return words.every((word) => known.some((one) => one.startsWith(word)));
  });
  // Pages count from 1. Page 2 takes the indices 24 to 47, and a page past the end is empty rather
  // than an error.
  return found.slice((page - 1) * PAGE, page * PAGE);
}
