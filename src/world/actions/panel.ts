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
/** Milliseconds between two looks at what stands before it. */
const LOOKS = 200;
/** Metres that it keeps before a wall. */
const OFF_WALL = 0.1;
/** A part of its way to the eye that is always left. */
const NEAREST = 0.1;
const TINY = 0.001;
/** About how wide and high a letter with its line is, of its size. */
export const LETTER = { width: 0.55, height: 1.25 } as const;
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
  } else {
    const high = standing ? (height || heightOf(words)) / 2 : 0;
    const sight = new Sight(client, widthOf(words) / 2, high);
    panel.addBehaviour(() => keepReadable(client, panel, target, { place, scale, sight }));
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

/** Whether one sees a text from where one looks, or whether something stands before it. */
class Sight {
  /** How near it has to come, as a part of the way, to be seen whole; 0 where it isn't seen at all. */
  part = 1;
  private lookedAt = -Infinity;

  constructor(
    private readonly client: Client,
    /** Metres from the text's place to its ends, and up to its middle. */
    private readonly half: number,
    private readonly high: number,
  ) {}

  /** `way` leads from the text's place to the eye, `size` is how large it looks of what it is. */
  look(way: Readonly<Vector>, far: number, size: number): number {
    const { time } = this.client.engine;
    if (time - this.lookedAt < LOOKS) return this.part;
    this.lookedAt = time;
    const flat = Math.hypot(way.x, way.y) || 1;
    const aside = (this.half * size) / flat;
    const free = [-1, 0, 1].map((side) => this.free(way, side * aside, this.high * size));
    // What it hangs in or on doesn't hide it, nor does a post before it.
    const hidden = free.filter((part) => (1 - part) * far > this.half * size + OFF_WALL);
    const nearest = Math.min(...free);
    this.part = hidden.length > 1 ? 0 : nearest < 1 ? Math.max(NEAREST, nearest - OFF_WALL / far) : 1;
    return this.part;
  }

  /** How much of the way to a point of the text is free. */
  private free({ x, y, z }: Readonly<Vector>, aside: number, up: number): number {
    const { ground, vp1 } = this.client;
    const to = { x: -x + y * aside, y: -y - x * aside, z: up - z };
    const far = Math.hypot(to.x, to.y, to.z) || 1;
    return ground.clear(vp1.camera.translation, { x: to.x / far, y: to.y / far, z: to.z / far }, far) / far;
  }
}

/**
 * From nearer it looks no larger than from there: a card is to be read, and not to hide the world. Whoever sees
 * most of it sees all of it: it comes before what would cover the rest, and looks as it did.
 */
function keepReadable(
  { vp1 }: Client,
  panel: Entity,
  target: Entity,
  { place, scale, sight }: { place: Readonly<Vector>; scale: number; sight: Sight },
): void {
  const { translation: eye } = vp1.camera;
  const { translation: at, scale: stretch } = target;
  const way = {
    x: eye.x - at.x - place.x * stretch.x,
    y: eye.y - at.y - place.y * stretch.y,
    z: eye.z - at.z - place.z * stretch.z,
  };
  const far = Math.hypot(way.x, way.y, way.z);
  const looks = Math.min(1, far / COMFORTABLE);
  const part = sight.look(way, far, looks);
  const nearer = part && 1 - part;
  panel.translateTo(
    place.x + (way.x * nearer) / stretch.x,
    place.y + (way.y * nearer) / stretch.y,
    place.z + (way.z * nearer) / stretch.z,
  );
  // Nobody speaks before they are there.
  const shown = 'isOnItsWay' in target && target.isOnItsWay ? 0 : Math.min(1, far / TOO_NEAR - 1);
  const size = scale * looks * part * Math.max(TINY, shown);
  panel.scaleTo(Math.max(TINY * scale, size) / stretch.x, Math.max(TINY * scale, size) / stretch.y, 1);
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
