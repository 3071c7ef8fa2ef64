import {
  all,
  anything,
  fields,
  list,
  number,
  numbers,
  point,
  records,
  text,
  texts,
  type Fields,
  type Lost,
} from './forms';
import { asPicture } from '../room/pictures';
import type { RoomRecord } from '../room/record';
import { decoration, triggers } from './things';

type Scenery = Pick<RoomRecord, 'background3d' | 'backgroundPhoto'>;

const ways = list(fields(all(number, 'x', 'y', 'z', 'r', 'rx', 'ry', 'rz', 'sx', 'sy', 'sz', 'nextAngle')));
const linked = { transitions: ways, transitionsToRemove: ways, spa: list(anything), triggers };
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
  ...all(number, 'multiplayer', 'voiceStatus', 'roomLimit', 'tileSize', 'characterScale', 'zoom', 'start'),
  ...all(number, 'talkDistance'),
  ...all(texts, 'admin', 'microphone', 'mic', 'jitsiTalkers'),
  ...all(point, 'defaultPlace', 'fatherLocation', 'scale', 'shift'),
  ...all(walls, 'collisions', 'transparencies', 'localTalks'),
  border: numbers('x', 'y', 'w', 'h'),
  spaceSpec: numbers('columns', 'rows', 'x', 'y'),
  defaultPlaceVec: list(point),
  spaces: list(fields({ ...bounds, idx: number, spa: list(anything) })),
  backgroundPhoto: list(picture),
  background3d: list(scene),
  background2d: list(floor),
  background: list(olderBackground),
  roomObjects: list(decoration),
  triggers: records,
  writ: fields({ id: text, job: number }),
  writTest: fields({ group: text, id: number, job: number }),
  packs: fields({}, media),
  textures: media,
  ...all(fields({}), 'menuConfig', 'screenStatus', 'help', 'trello', 'model'),
});

export function roomOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = ROOM(stored, lost) as Fields;
  const scenery = sceneryOfOlderList(read);
  return read['id'] && !scenery ? read : { ...read, ...scenery, id: read['id'] || id };
}

export const mediaPackOfToday = (stored: Fields, id: string, lost: Lost): Fields => {
  const read = media(stored, lost) as Fields;
  return read['id'] ? read : { ...read, id };
};

/** One list of backgrounds named 360-degree pictures and models among its flat ones. */
function sceneryOfOlderList(room: Fields): Scenery | undefined {
  const { background: older, backgroundPhoto, background3d } = room as Partial<RoomRecord>;
  if (!older?.length || backgroundPhoto?.length || background3d?.length) return undefined;
  const models = older.filter(({ model }) => model);
  if (models.length) return { background3d: models.map(({ model }, id) => ({ id, modelM: model })) };
  const pictures = older.filter(({ photo }) => photo?.img || photo?.simg);
  return pictures.length ? { backgroundPhoto: pictures.map(asPicture) } : undefined;
}
