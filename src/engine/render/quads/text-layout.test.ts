import { describe, expect, it } from 'vitest';
import { layoutText } from './text-layout';

/** Ten units a letter, however many bytes it takes. */
const measure = (text: string) => [...new Intl.Segmenter().segment(text)].length * 10;
const lay = (text: string, width: number, style = {}) =>
  layoutText(text, { font: '16px x', wrap: true, ...style }, { width, height: 0 }, measure);

describe('text in a box', () => {
  it.each([
    { text: 'one two three', width: 80, lines: ['one two', 'three'] },
    { text: 'extraordinary', width: 60, lines: ['extrao', 'rdinar', 'y'] },
    { text: 'a extraordinary', width: 60, lines: ['a', 'extrao', 'rdinar', 'y'] },
    { text: '你好世界', width: 20, lines: ['你好', '世界'] },
    { text: '👩‍👩‍👧🎉', width: 10, lines: ['👩‍👩‍👧', '🎉'] },
    { text: 'one\n\ntwo', width: 80, lines: ['one', '', 'two'] },
  ])('breaks "$text" where it is full', ({ text, width, lines }) => {
    expect(lay(text, width).lines.map((line) => line.text)).toEqual(lines);
  });

  it('is as large as its text when nobody says more, and aligned when somebody does', () => {
    expect(lay('four', 0, { padding: 5 })).toMatchObject({ width: 50, height: 30 });
    const [line] = lay('four', 100, { align: 'right', padding: 5 }).lines;
    expect(line).toMatchObject({ x: 55, y: 15 });
    // Without a font the default of 20px counts: three lines of 25 leave 50 of the 125, hence two
    // gaps of 25.
    const spread = layoutText('a\nb\nc', { verticalAlign: 'spread' }, { width: 50, height: 125 }, measure);
    expect(spread.lines.map(({ y }) => y)).toEqual([12.5, 62.5, 112.5]);
  });
});
