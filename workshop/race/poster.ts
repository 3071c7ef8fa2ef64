/*
 * Composes a still picture of the race and saves it as a JPEG. It reuses the background's layers
 * and the cars, paints the road over the foot of the layers, and puts the cars on top.
 */
import { drawn } from '../kit/draw';
import { publicFile, save } from '../kit/files';
import { layers, LAYER } from './background';
import { car, paints } from './car';

const [WIDTH, HEIGHT] = [1280, 720];
/**
 * The layers start at 70, so the trees' flat ground begins at 326, just above this line, and the
 * road's first band leaves no gap.
 */
const HORIZON = 330;

/** Bands of grass and road that grow towards whoever looks. */
function road(): string {
  // Half the road's width: 26 at the horizon and 708.5 at the foot, where it runs past both sides
  // of the picture.
  const edge = (y: number) => 26 + (y - HORIZON) * 1.75;
  let [bands, y, size] = ['', HORIZON, 5];
  for (let i = 0; y < HEIGHT; i++) {
    const next = y + size;
    const strip = (reach: number, colour: string) => {
      const [far, near] = [edge(y) * reach, edge(next) * reach];
      return `<path d="M${640 - far} ${y}H${640 + far}L${640 + near} ${next}H${640 - near}z" fill="${colour}"/>`;
    };
    // One unit taller than the band, so that no seam shows between fractional edges; the next band
    // covers the rest.
    bands += `<rect y="${y}" width="${WIDTH}" height="${size + 1}" fill="${i % 2 ? '#009a00' : '#10aa10'}"/>`;
    // The wider strip goes first, and the grey road leaves 16 percent of it showing as a kerb.
    bands += strip(1.16, i % 2 ? '#f4f4f4' : '#d8432f') + strip(1, '#6b6b6b');
    [y, size] = [next, size * 1.42];
  }
  return bands;
}

/**
 * `y` is where a car of height 36 stands, as 36 / 80 = 0.45. The one of 41 stands 5 units lower:
 * at 420 wide that is 26.25, so its wheels end at 716.25.
 */
const at = (x: number, y: number, wide: number, drawing: string) =>
  `<g transform="translate(${x - wide / 2} ${y - wide * 0.45}) scale(${wide / 80})">${drawing}</g>`;

/** What one sees of the race before it begins. */
export async function drawRacePoster(): Promise<void> {
  const [wide, high] = LAYER;
  const behind = [layers.sky(), layers.hills(), layers.trees()]
    .map((layer) => `<svg y="70" width="${wide}" height="${high}">${layer}</svg>`)
    .join('');
  const sky = `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#3f9be8"/><stop offset="0.55" stop-color="#cdeafb"/></linearGradient>`;
  // From far to near, so that nearer cars cover those behind.
  const cars = [
    at(600, 392, 70, car(36, paints.uva)),
    at(760, 452, 128, car(36, paints.menta)),
    at(470, 540, 220, car(36, paints.caju)),
    at(735, 690, 420, car(41, paints.manga, 1)),
  ].join('');
  const body = `<defs>${sky}</defs><rect width="${WIDTH}" height="80" fill="#3f9be8"/>${behind}${road()}${cars}`;
  await save(
    publicFile('race/poster.jpg'),
    await drawn(WIDTH, HEIGHT, body).jpeg({ quality: 82 }).toBuffer(),
  );
}
