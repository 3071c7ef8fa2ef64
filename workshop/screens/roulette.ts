/*
 * Draws the wheel's fields as a printed table, two columns of cards with a coloured sign and the
 * dare beside it. Texts and colours come from the model's Portuguese defaults, so the card follows
 * the wheel when those change.
 */
import { defaultOptions } from '../../src/model/roulette';
import { roboto, written } from '../fonts/roboto';
import { drawn, INK, palettePng } from '../kit/draw';
import { save, storedFile } from '../kit/files';

/** What each field of the party's wheel asks for, in the order of the wheel. */
const FIELDS = defaultOptions('pt').map(({ text, color, result }) => [text, color, result.trim()] as const);

/**
 * Six rows of 62 end at y 380 and two columns end at x 786, so the card has room for twelve
 * fields.
 */
const [WIDTH, HEIGHT, ROW] = [800, 400, 62];

/** The wheel's fields and their dares on one card. Letters are drawn as outlines: machines differ in their fonts. */
export async function drawRouletteTable(): Promise<void> {
  const [plain, bold] = [await roboto(400), await roboto(900)];
  const rows = FIELDS.map(([label, colour, dare], i) => {
    // Fills the left column first: field 7 lands at x 410, y 78.
    const [x, y] = [14 + Math.floor(i / 6) * 396, 16 + (i % 6) * ROW];
    const size = label.length > 2 ? 16 : 24;
    const sign = written(bold, label, size);
    const dark = ['#efe61f', '#f7a416'].includes(colour);
    // A long dare breaks at the last space up to position 24. With spaces at 20 and 26, a dare of
    // 30 characters becomes lines of 20 and 9.
    const lines =
      dare.length > 27
        ? [dare.slice(0, dare.lastIndexOf(' ', 24)), dare.slice(dare.lastIndexOf(' ', 24) + 1)]
        : [dare];
    const words = lines.map((line, k) => {
      // Keeps the text centred on the card: one line sits at y + 35, two at y + 23 and y + 47.
      const middle = y + 35 + (k - (lines.length - 1) / 2) * 24;
      return `<path transform="translate(${x + 88} ${middle})" d="${written(plain, line, 22).path}" fill="${INK.noite}"/>`;
    });
    return `<rect x="${x}" y="${y}" width="376" height="${ROW - 8}" rx="12" fill="#fff"/>
      <rect x="${x}" y="${y}" width="72" height="${ROW - 8}" rx="12" fill="${colour}"/>
      <path transform="translate(${x + 36 - sign.width / 2} ${y + 27 + size * 0.36})" d="${sign.path}" fill="${dark ? INK.noite : '#fff'}"/>${words.join('')}`;
  });
  const card = drawn(
    WIDTH,
    HEIGHT,
    `<rect width="${WIDTH}" height="${HEIGHT}" fill="#e9edf9"/>${rows.join('')}`,
  );
  await save(storedFile('jogo/roleta/resultados.png'), await palettePng(card));
}
