import { drawn, INK, palettePng } from '../kit/draw';
import { publicFile, save } from '../kit/files';
import { place } from './film';

const [WIDTH, HEIGHT] = [360, 720];
/** A photo of one's face, the clothes, and done. */
const STEPS = ['1f933', '1f455', '2705'];
const middle = (step: number) => 124 + step * 236;

/** How one makes a figure of oneself in an outside editor: it stands beside that editor, so it needs no words. */
export async function drawGuide(): Promise<void> {
  const cards = STEPS.map(
    (_, i) => `<circle cx="180" cy="${middle(i)}" r="84" fill="#fff" fill-opacity="0.1"/>
      <circle cx="116" cy="${middle(i) - 62}" r="20" fill="${INK.manga}"/>
      ${Array.from({ length: i + 1 }, (__, dot) => `<circle cx="${116 + (dot - i / 2) * 9}" cy="${middle(i) - 62}" r="3.5" fill="${INK.noite}"/>`).join('')}`,
  );
  const arrows = [0, 1].map(
    (i) =>
      `<path d="m168 ${middle(i) + 112} 12 12 12-12" fill="none" stroke="${INK.manga}" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>`,
  );
  const ground = `<rect width="${WIDTH}" height="${HEIGHT}" fill="${INK.noite}"/>${cards.join('')}${arrows.join('')}`;
  const things = await Promise.all(STEPS.map((letters, i) => place(letters, 112, 180, middle(i))));
  const picture = drawn(WIDTH, HEIGHT, ground).composite(things);
  await save(publicFile('images/avatar-tutorials/avatarum-vertical.png'), await palettePng(picture));
}
