import {
  all,
  anything,
  changed,
  fields,
  list,
  number,
  numbers,
  point,
  records,
  text,
  texts,
  type Fields,
  type Form,
  type Lost,
} from './forms';
import { copyOf } from '../merge';
import { asPicture, unnamedSpace } from '../room/pictures';
import type { RoomRecord } from '../room/record';
import { decoration, triggers } from './things';
import { made, moved, namesMovedIn } from './traces';

type Scenery = Pick<RoomRecord, 'background' | 'background3d' | 'backgroundPhoto' | 'defaultSpace'>;

const WAY = fields(all(number, 'x', 'y', 'z', 'r', 'rx', 'ry', 'rz', 'sx', 'sy', 'sz', 'nextAngle'));
/** Some were no more than the space's number. */
const way: Form = (value, lost) => (typeof value === 'number' ? { idx: value } : WAY(value, lost));
/** A way that names no space would lead to the first one. */
const ways = list(way, () => ({ idx: -1 }));
/** Space 0 has no name, so nothing else says that none is named. */
const names = list(anything, () => null);
const linked = { transitions: ways, transitionsToRemove: ways, spa: names, triggers };
const walls = list(numbers('x', 'y', 'w', 'h', 'v', 'width', 'height'));

const picture = fields({
  ...linked,
  ...all(text, 'name', 'pbig', 'pmed', 'psma', 'video'),
  ...all(number, 'x', 'y', 'ra', 'r', 'rx'),
  rotate: point,
});
const scene = fields({ ...linked, ...all(text, 'modelM', 'splat', 'img'), ...all(number, 'x', 'y', 'z') });
const floor = fields({ ...linked, ...all(text, 'bg', 'fg'), ...all(number, 'x', 'y') });

const bounds = all(number, 'x', 'y', 'x0', 'y0', 'x1', 'y1');
const olderBackground = fields({
  ...linked,
  ...bounds,
  ...all(text, 'img', 'model'),
  photo: fields({ ...linked, ...all(text, 'img', 'simg'), ...all(number, 'ra', 'ry') }),
});

/** Of what people have uploaded. Pictures by name stand among the lists. */
const media = fields(
  all(records, 'icons', 'images', 'videos', 'audios', 'models', 'animation', 'files'),
  anything,
);

const pair = list(number, () => 0);
/** One number is meant for phones and computers alike. */
const zoom: Form = (value, lost) => {
  const both = number(value, lost);
  return both === undefined ? pair(value, lost) : [both, both];
};

const fixtures = list(decoration);
/** Each is known by its id: of two that have the same one, the second gets its own. */
const decorations: Form = (value, lost) => {
  const known = new Set<unknown>();
  const read = fixtures(value, lost) as Fields[] | undefined;
  return (
    read &&
    changed(read, (one, place) => {
      const { objectId } = one;
      const isNew = objectId === undefined || !known.has(objectId);
      known.add(objectId);
      return isNew ? one : moved({ ...one, objectId: `${String(objectId)}-${place}` }, namesMovedIn(one));
    })
  );
};

const ROOM = fields({
  ...all(
    text,
    'id',
    'roomName',
    'name',
    'event',
    'company',
    'user',
    'father',
    'key',
    'ios',
    'nft',
    'gamepath',
  ),
  ...all(text, 'photo', 'photoBackground', 'videoBackground', 'openingVideo', 'description', 'link', 'video'),
  ...all(text, 'tileMap', 'collisionMap', 'camera', 'jitsiServer', 'meetingName', 'meetingObjective'),
  ...all(number, 'multiplayer', 'voiceStatus', 'roomLimit', 'tileSize', 'characterScale', 'start'),
  ...all(text, 'keyWords', 'reception', 'symplaToken', 'symplaEvent'),
  ...all(number, 'talkDistance'),
  zoom,
  defaultSpace: anything,
  ...all(texts, 'admin', 'microphone', 'mic', 'jitsiTalkers'),
  ...all(point, 'defaultPlace', 'fatherLocation', 'scale', 'shift'),
  ...all(walls, 'collisions', 'transparencies', 'localTalks'),
  border: numbers('x', 'y', 'w', 'h'),
  spaceSpec: numbers('columns', 'rows', 'x', 'y'),
  defaultPlaceVec: list(point),
  spaces: list(fields({ ...bounds, idx: number, spa: names })),
  backgroundPhoto: list(picture),
  background3d: list(scene),
  background2d: list(floor),
  background: list(olderBackground),
  roomObjects: decorations,
  triggers: records,
  writ: fields({ id: text, job: number }),
  writTest: fields({ group: text, id: number, job: number }),
  packs: fields({}, media),
  textures: media,
  ...all(fields({}), 'menuConfig', 'screenStatus', 'help', 'trello', 'model'),
});

export function roomOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = ROOM(stored, lost) as Fields;
  const scenery = sceneryOfOlderList(read) ?? entranceOf(read);
  if (read['id'] && !scenery) return read;
  const room = { ...read, ...scenery, id: read['id'] || id };
  return scenery?.background ? moved(room, SCENERY) : room;
}

const SCENERY = ['background', 'background3d', 'backgroundPhoto', 'defaultSpace'];

/** Where all spaces have names, and none is said to be the entrance, people come into the first one. */
function entranceOf(room: Partial<RoomRecord>): Scenery | undefined {
  const first = room.defaultSpace === undefined && unnamedSpace(room);
  return first ? { defaultSpace: first } : undefined;
}

export const mediaPackOfToday = (stored: Fields, id: string, lost: Lost): Fields => {
  const read = media(stored, lost) as Fields;
  return read['id'] ? read : { ...read, id };
};

/**
 * One list of backgrounds named 360-degree pictures and models among its flat ones. Ways count all of them, and whoever
 * comes in begins where there is something to see.
 */
function sceneryOfOlderList(room: Fields): Scenery | undefined {
  const { background: older, backgroundPhoto, background3d, defaultSpace } = room as Partial<RoomRecord>;
  if (!older?.length || backgroundPhoto?.length || background3d?.length) return undefined;
  const hasModels = older.some(({ model }) => model);
  const first = older.findIndex(({ model, photo }) => (hasModels ? model : photo?.img || photo?.simg));
  if (first < 0) return undefined;
  return {
    ...(hasModels
      ? { background3d: made(older.map(({ model }, id) => ({ id, ...(model && { modelM: model }) }))) }
      : { backgroundPhoto: made(older.map((one) => copyOf(asPicture(one)))) }),
    ...(first && { defaultSpace: defaultSpace ?? first }),
    background: older.map(({ model: _, photo: __, ...flat }) => moved(flat, ['model', 'photo'])),
  };
}
