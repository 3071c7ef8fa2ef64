import { fileURLToPath } from 'node:url';
import { publicFile, save } from '../kit/files';

/** What is printed inside the black frame. Each looks different from each side. */
const MARKERS = {
  pato: ['..###...', '.####...', '.######.', '..###...', '.######.', '#######.', '.#####..', '...##...'],
  cafe: ['.#..#...', '..#..#..', '.#..#...', '########', '#####..#', '######.#', '########', '.####...'],
};
/** Dots a side of what cameras compare. */
const DOTS = 16;

type Picture = readonly string[];
const isInk = (picture: Picture, right: number, down: number) =>
  picture[Math.floor(down * picture.length)]?.[Math.floor(right * picture.length)] === '#';

/** The picture from its four sides, each in three colours. */
function pattern(picture: Picture): string {
  const sides = [
    (x: number, y: number) => isInk(picture, x, y),
    (x: number, y: number) => isInk(picture, 1 - y, x),
    (x: number, y: number) => isInk(picture, 1 - x, 1 - y),
    (x: number, y: number) => isInk(picture, y, 1 - x),
  ];
  const places = Array.from({ length: DOTS }, (_, dot) => (dot + 0.5) / DOTS);
  return sides
    .map((side) => {
      const colour = places.map((y) => places.map((x) => (side(x, y) ? 0 : 255)).join(' ')).join('\n');
      return [colour, colour, colour].join('\n');
    })
    .join('\n\n');
}

/** To print: the picture fills the middle half of a black square, with white around it. */
function sheet(picture: Picture): string {
  const dot = 100 / picture.length;
  const ink = picture.flatMap((row, y) =>
    [...row].flatMap((sign, x) =>
      sign === '#'
        ? `<rect x="${75 + x * dot}" y="${75 + y * dot}" width="${dot + 0.1}" height="${dot + 0.1}"/>`
        : [],
    ),
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 250 250"><rect width="250" height="250" fill="#fff"/><rect x="25" y="25" width="200" height="200"/><rect x="75" y="75" width="100" height="100" fill="#fff"/>${ink.join('')}</svg>\n`;
}

/** Printed markers on which things of a room stand. */
export async function buildMarkers(): Promise<void> {
  for (const [name, picture] of Object.entries(MARKERS)) {
    await save(publicFile(`markers/${name}.patt`), `${pattern(picture)}\n`);
    await save(publicFile(`markers/${name}.svg`), sheet(picture));
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildMarkers();
