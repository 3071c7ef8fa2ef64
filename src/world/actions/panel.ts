import { Entity, placeOnScreen, Text, vector, type TextStyle, type Vector } from '../../engine/core';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { fixPanel } from './fixed-panel';

/** Texts are drawn in pixels: so many to a metre. */
const PIXELS = 160;
const FROM_AFAR = 1.8;
/** Metres from the eye. */
const COMFORTABLE = 5.5;
/** Nearer than that, in metres, it would hang in the camera: it shrinks away on the last few steps. */
const TOO_NEAR = 0.8;
const TINY = 0.001;
/** About how wide and high a letter with its line is, of its size. */
const LETTER = { width: 0.55, height: 1.25 } as const;
/** Pixels between a text and the upper edge of the view. */
const EDGE = 12;

/** All lengths in metres. */
export interface Words {
  text: string;
  /** Height of the letters. */
  size: number;
  padding: number;
  /** Where over the thing, counted from where it stands. */
  place: Readonly<Vector>;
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

/** A panel with words, ready to hang over a thing. */
export function makePanel(client: Client, target: Entity, words: Words): Entity {
  const { text, size, padding, place, width = 0, height = 0, standing, fixed, look } = words;
  const panel = new Entity();
  // On tiles a metre is one of them, and everything is seen from afar.
  const metre = client.flat?.tile ?? 1;
  const scale = ((client.flat ? FROM_AFAR : 1) * metre) / PIXELS;
  panel.translateTo(place.x * metre, place.y * metre, place.z * metre);
  panel.scaleTo(scale / target.scale.x, scale / target.scale.y, 1);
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
    const above = (height || heightOf(words)) * (standing ? 1 : 0.5) * PIXELS * scale;
    panel.addBehaviour(() => keepInSight(client, panel, target, { place: place.z * metre, above }));
  } else panel.addBehaviour(() => keepReadable(client, panel, target, scale));
  panel.paint = paint;
  return panel;
}

/** About how high it gets, in metres. */
function heightOf({ text, size, padding, width }: Words): number {
  const broken = (line: string) => Math.ceil((line.length * size * LETTER.width) / (width || Infinity)) || 1;
  const lines = text.split('\n').reduce((sum, line) => sum + broken(line), 0);
  return lines * size * LETTER.height + 2 * padding;
}

const spot = vector();

/** On tiles a high thing reaches out of the view: what is written over it comes down to where it can be read. */
function keepInSight(
  { flat }: Client,
  panel: Entity,
  target: Entity,
  { place, above }: { place: number; above: number },
): void {
  if (!flat) return;
  const { camera, height } = flat.view;
  const { x, y, z } = panel.translation;
  const stretch = target.scale.y || 1;
  const top = placeOnScreen(panel, spot).y - (place - z) * stretch - above;
  const edge = camera.translation.y - (height / 2 - EDGE) / camera.scale.x;
  // As far as the thing's foot: it doesn't come along when one walks away.
  panel.translateTo(x, y, Math.max(Math.min(0, place), place - Math.max(0, edge - top) / stretch));
}

/** From nearer it looks no larger than from there: a card is to be read, and not to hide the world. */
function keepReadable({ vp1 }: Client, panel: Entity, target: Entity, scale: number): void {
  const { x, y, z } = vp1.camera.translation;
  const { translation: at } = target;
  const far = Math.hypot(x - at.x, y - at.y, z - at.z - panel.translation.z * target.scale.z);
  // Nobody speaks before they are there.
  const shown = 'isOnItsWay' in target && target.isOnItsWay ? 0 : Math.min(1, far / TOO_NEAR - 1);
  const size = scale * Math.min(1, far / COMFORTABLE) * Math.max(TINY, shown);
  panel.scaleTo(size / target.scale.x, size / target.scale.y, 1);
}

/** Has what is written over a thing read aloud. Its own name alone is no news. */
export function readOut({ notices }: Client, { name }: { name?: string }, text: string): void {
  if (text !== name) notices.read(name ? `${name}: ${text}` : text);
}

/** The panels over each thing. The last one is shown: two would cover each other. */
const hanging = new WeakMap<Entity, Entity[]>();

/** Hangs a panel over a thing. What is said goes before what is written there. Returns the end of it. */
export function hang(panel: Entity, target: Entity, isSaid = false): End {
  const panels = hanging.get(target) ?? [];
  hanging.set(target, panels);
  const showLast = () => {
    for (const one of panels) {
      if (one === panels.at(-1)) one.show();
      else one.hide();
    }
  };
  if (isSaid) panels.push(panel);
  else panels.unshift(panel);
  panel.mount(target);
  showLast();
  return () => {
    const at = panels.indexOf(panel);
    if (at < 0) return;
    panels.splice(at, 1);
    panel.destroy();
    showLast();
  };
}
