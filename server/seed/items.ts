import type { ActionParam, ItemAction } from '../../src/model/actions';
import { PARTICLE_PRESETS } from '../../src/model/actions/kinds/particle-presets';
import { itemOf, type ItemDocument } from '../../src/model/item';
import type { Wording } from '../../src/model/texts/wording';
import type { Spot } from '../../src/model/place-file';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Book } from './book';
import { soundOf } from './things';

export function action(kind: string, param: ActionParam = {}): ItemAction {
  return { kind, param };
}

/** A complete item document. */
export function item(book: Book, fields: ItemDocument): ItemDocument {
  const objectId = fields.objectId ?? book.nextId();
  return itemOf({ tokenId: objectId, quantity: 1, event: DEFAULT_WORLD, ...fields, objectId }).storedForm();
}

/** Stands in a 3D room and looks where the spot looks. */
export function standing({ x, y, z, yaw }: Spot, width: number, depth = width, height = width): ItemDocument {
  return {
    location: 'ground',
    position: { x, y, z },
    rotation: { x: 0, y: 0, z: -yaw },
    scale: { x: 1, y: 1, z: 1 },
    dimension: { x: width, y: depth, z: height },
    space: 0,
  };
}

/** Lies where somebody has left it, and is like all others of its kind. */
export function lying(spot: Spot): ItemDocument {
  const { location, position, rotation, space } = standing(spot, 1);
  return { location, position, rotation, space, static: false };
}

/** A picture on a wall or frame, the spot in its middle. */
export function hanging(spot: Spot, width: number, height: number): ItemDocument {
  const item = standing(spot, width, height, 0.02);
  return { ...item, rotation: { x: Math.PI / 2, y: spot.yaw, z: 0 } };
}

export type Put = (fields: ItemDocument) => string;

/** Puts things into a room, where they stay unless `common` says otherwise. Returns their ids. */
export function putInto(book: Book, room: string, common: ItemDocument = { static: true }): Put {
  return (fields) => {
    const document = item(book, { room, location: 'ground', ...common, ...fields });
    book.document(`roomObjects/${room}/itens/${document.objectId}`, document);
    return document.objectId!;
  };
}

/** The same in each reader's language; the first is that of whoever wrote it. */
export type Words = Required<Wording>;

/** So many metres before a thing that looks that way: where a sign hangs on the front of a house. */
export const before = (yaw: number, metres: number) => ({
  x: Math.sin(yaw) * metres,
  y: -Math.cos(yaw) * metres,
});

/** Where a way leads, in the look of people's names. */
export const nameSign = (text: string, near: number, height: number, aside = { x: 0, y: 0 }): ItemAction =>
  action('text', {
    text,
    dx: near,
    dy: near,
    width: 1.8,
    backgroundColor: '#0b132e',
    backgroundOpacity: 0.78,
    offset: { ...aside, z: height },
  });

/** What is to be read on a thing, on the same paper as what things say. */
export const written = (text: string, more: ActionParam = {}): ItemAction =>
  action('text', { text, color: '#1b2036', backgroundColor: '#fff8e7', ...more });

/** Words over a thing for those who are so near, in metres; `height` is that of the words. */
export function saying(words: Words, height: number, near: number): ItemAction {
  const [text] = Object.values(words);
  return action('text', {
    text,
    translations: words,
    dx: near,
    dy: near,
    width: 1.6,
    fontSize: 0.12,
    color: '#1b2036',
    backgroundColor: '#fff8e7',
    offset: { x: 0, y: 0, z: height },
  });
}

/** One of the platform's sounds, for whoever comes so near. */
export const heard = (sound: string, near: number): ItemAction =>
  action('audioShow', { url: soundOf(sound), dx: near, dy: near });

/** The same, and again at a click. */
export const soundsAt = (sound: string, near: number): ItemDocument => ({
  triggers: { onClick: [action('audioShow', { url: soundOf(sound) })], onClose: [heard(sound, near)] },
});

/** Nothing but particles, seen in the whole room: one of the presets, and what is different about them. */
export function particles(name: string, spot: Spot, preset: string, own: ActionParam = {}): ItemDocument {
  const usual = PARTICLE_PRESETS.find(({ id }) => id === preset)!.param();
  return {
    ...standing(spot, 0.2),
    name,
    kind: 'particle',
    param: { url: [] },
    triggers: { onClose: [action('particles', { ...usual, ...own, dx: 15, dy: 15 })] },
  };
}
