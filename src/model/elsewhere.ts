import { actionKind, type ActionKind, type ActionParam, type ItemAction, type TriggerMap } from './actions';
import type { ItemDocument } from './item';
import { findMedia, mediaAddress } from './media-reference';
import { viewOf, type IconMedia, type MediaList, type ModelMedia, type RoomRecord } from './room';

/** The lists in which actions look for what they show, where a reference doesn't say it itself. */
const LISTS: Partial<Record<ActionKind, MediaList>> = {
  audioShow: 'audios',
  imageShow: 'images',
  videoShow: 'videos',
  particles: 'icons',
  walkAnimation: 'animation',
  avatarChange: 'models',
  spotLight: 'images',
  water: 'images',
};
/** The names under which actions keep references, older ones included. */
const NAMES = new Set(['url', 'audio', 'image', 'video', 'animation']);

/**
 * An action's parameters with addresses in the place of references to a room's media: so they mean the same in every
 * room. What the room doesn't have stays as it is.
 */
export function paramElsewhere(kind: string, param: ActionParam, room: RoomRecord): ActionParam {
  const list = LISTS[actionKind(kind) as ActionKind];
  const read = (value: unknown, name: string): unknown => {
    if (typeof value === 'string') return (NAMES.has(name) && mediaAddress(room, value, list!)) || value;
    if (Array.isArray(value)) return value.map((each) => read(each, name));
    if (typeof value !== 'object' || value === null) return value;
    return Object.fromEntries(Object.entries(value).map(([key, each]) => [key, read(each, key)]));
  };
  return list ? (read(param, '') as ActionParam) : param;
}

/** Whether an action names media that were chosen from another room. */
export const showsFromElsewhere = ({ kind, param }: ItemAction, here: Pick<RoomRecord, 'id'>): boolean =>
  Boolean(param?.room && LISTS[actionKind(kind) as ActionKind]) &&
  String(param.room) !== String(here.id) &&
  /"(?:pack|i3d|i2d|img|animation|video|texture)-/.test(JSON.stringify(param));

/** A thing that leaves the room whose media it shows and plays takes their addresses along. */
export function thingElsewhere(thing: ItemDocument, room: RoomRecord): ItemDocument {
  const { model, triggers, video } = thing;
  const body = findMedia(room, model, 'models') as ModelMedia | undefined;
  return {
    ...thing,
    ...(body && { model: mediaAddress(room, model, 'models') ?? model }),
    ...(video && { video: mediaAddress(room, video, 'videos') ?? video }),
    ...pictureElsewhere(thing, room, body?.img),
    ...(triggers && { triggers: triggersElsewhere(triggers, room) }),
  };
}

/** Some models have a picture of themselves, by which one knows them in a bag. */
function pictureElsewhere(
  { thumbnail, dimension }: ItemDocument,
  room: RoomRecord,
  own?: string,
): Partial<ItemDocument> {
  if (!thumbnail) return own ? { thumbnail: own } : {};
  const icon = findMedia(room, thumbnail, 'icons') as IconMedia | undefined;
  const address = icon?.i2d || (icon && mediaAddress(room, thumbnail, 'icons'));
  if (!address) return {};
  const { cols, rows, dimensions } = icon!;
  const size = !dimension?.x && dimensions && viewOf(room) === 'deep' && { ...dimension, ...dimensions };
  return { thumbnail: address, ...(cols && { cols, rows: rows ?? 1 }), ...(size && { dimension: size }) };
}

const triggersElsewhere = (triggers: TriggerMap, room: RoomRecord): TriggerMap =>
  Object.fromEntries(
    Object.entries(triggers).map(([trigger, list]) => [
      trigger,
      Array.isArray(list) ? list.map((action: ItemAction) => actionElsewhere(action, room)) : list,
    ]),
  );

function actionElsewhere(action: ItemAction, room: RoomRecord): ItemAction {
  const { kind, param, triggers } = action;
  // What was chosen from another room still is.
  const isOwn = param && !showsFromElsewhere(action, room);
  return {
    ...action,
    ...(isOwn && { param: paramElsewhere(kind, param, room) }),
    ...(triggers && { triggers: triggersElsewhere(triggers, room) }),
  };
}
