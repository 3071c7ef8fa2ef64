import { Entity, Text, type TextStyle, type Vector } from '../../engine/core';
import type { Client } from '../client/client';
import { fixPanel } from './fixed-panel';
import { keepInSight, keepReadable, overEdge, Sight } from './panel-in-sight';

/** Texts are drawn in pixels: so many to a metre. */
const PIXELS = 160;
const FROM_AFAR = 1.8;
/** Where a tile has more pixels than that on the screen, texts don't grow with it: they would leave the view. */
const LARGE = 50;
/** Bodies and names have less. */
const FOREMOST = 3;
/** About how wide and high a letter with its line is, of its size. */
export const LETTER = { width: 0.55, height: 1.25 } as const;

/** All lengths in metres. */
export interface Words {
  text: string;
  /** Height of the letters. */
  size: number;
  padding: number;
  /** Where over the thing, counted from where it stands. */
  place: Readonly<Vector>;
  /** On tiles: so much higher than that, in what grows and shrinks with the words. */
  over?: number;
  /** Breaks lines there; without it they are as long as they were written. */
  width?: number;
  /** Without it the panel is as high as its lines. */
  height?: number;
  /** The place is that of the lower edge, not of the middle. */
  standing?: boolean;
  /** Hangs as the thing is turned, instead of facing whoever looks. Rooms of tiles are seen from one side alone. */
  fixed?: boolean;
  look: Pick<TextStyle, 'align' | 'backgroundColour' | 'colour' | 'verticalAlign'>;
}

/** How large words on tiles are, as a part of what they would be if they grew with them. */
const lettersOn = ({ flat }: Pick<Client, 'flat'>): number =>
  flat ? Math.min(1, LARGE / (flat.tile * flat.view.camera.scale.x)) : 1;

/** A panel with words, ready to hang over a thing. */
export function makePanel(client: Client, target: Entity, words: Words): Entity {
  const { text, size, padding, place, over = 0, width = 0, height = 0, standing, fixed, look } = words;
  const panel = new Entity();
  // On tiles a metre is one of them, and everything is seen from afar.
  const metre = client.flat?.tile ?? 1;
  const scale = ((client.flat ? FROM_AFAR : 1) * metre) / PIXELS;
  panel.translateTo(place.x * metre, place.y * metre, place.z * metre);
  panel.scaleTo(scale / target.scale.x, scale / target.scale.y, 1);
  // Over whoever says it, not behind them.
  panel.depth = FOREMOST;
  const style = {
    ...look,
    font: `600 ${size * PIXELS}px 'Gabarito Variable', sans-serif`,
    padding: padding * PIXELS,
    // A name is a pill, like those over people's heads; what takes several lines is a card.
    radius: size * (width > 0 || text.includes('\n') ? 0.6 : 2) * PIXELS,
    wrap: width > 0,
  };
  const paint = new Text(text, style).size(width * PIXELS, height * PIXELS).origin(0.5, standing ? 1 : 0.5);
  if (fixed && !client.flat) return fixPanel(panel, target, paint, scale);
  if (client.flat) {
    const high = (height || heightOf(words)) * (standing ? 1 : 0.5) * PIXELS * scale;
    const half = (widthOf(words) / 2) * PIXELS * scale;
    panel.addBehaviour(() => {
      // The view comes nearer, and the window turns.
      const letters = lettersOn(client);
      const size = scale * letters;
      panel.scaleTo(size / target.scale.x, size / target.scale.y, 1);
      const foot = (place.z + over * letters) * metre;
      keepInSight(client, panel, target, { place: foot, above: high * letters });
      paint.origin(0.5 + overEdge(client, panel, half * letters) / (2 * half * letters), paint.originY);
    });
  } else {
    const tall = (height || heightOf(words)) * (standing ? 1 : 0.5);
    const sight = new Sight(client, widthOf(words) / 2, standing ? tall / 2 : 0);
    panel.addBehaviour(() => keepReadable(client, panel, target, { place, scale, sight, tall }));
  }
  panel.paint = paint;
  return panel;
}

/** About how high it gets, in metres. */
function heightOf({ text, size, padding, width }: Words): number {
  const broken = (line: string) => Math.ceil((line.length * size * LETTER.width) / (width || Infinity)) || 1;
  const lines = text.split('\n').reduce((sum, line) => sum + broken(line), 0);
  return lines * size * LETTER.height + 2 * padding;
}

/** About how wide its longest line is, in metres. */
function widthOf({ text, size, padding, width }: Words): number {
  const longest = Math.max(...text.split('\n').map(({ length }) => length));
  return Math.min(width || Infinity, longest * size * LETTER.width) + 2 * padding;
}
