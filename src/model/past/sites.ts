import { all, entries, fields, number, text, type Fields, type Lost } from './forms';

const pieces = entries(fields(all(text, 'title', 'text', 'name', 'image', 'url', 'video')));
const words = all(text, 'id', 'title', 'description', 'image', 'kindName', 'homeOverlay');

const SITE = fields({
  ...all(text, 'room', 'border', 'name', 'description', 'logo'),
  sections: entries(fields({ ...words, videos: pieces, sections: pieces })),
  ...all(pieces, 'gallery', 'questions', 'voices'),
});

/** A company's landing site or its training portal. */
export const siteOfToday = (stored: Fields, _id: string, lost: Lost) => SITE(stored, lost) as Fields;

const COMMENT = fields({
  ...all(text, 'comment', 'uid'),
  time: number,
  user: fields(all(text, 'uid', 'name', 'profile_picture')),
});

/** What somebody said of a place. One that names nobody was said by nobody. */
export function commentOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = COMMENT(stored, lost) as Fields;
  if (['comment', 'time', 'user'].every((name) => read[name] !== undefined)) return read;
  return { comment: '', time: Number(id) || 0, user: { uid: '', name: '', profile_picture: '' }, ...read };
}

const VIEW = fields({ views: number, comments: entries(COMMENT) });

/** How often somebody has looked at a place, and what they said there. */
export const viewOfToday = (stored: Fields, _id: string, lost: Lost) => VIEW(stored, lost) as Fields;

const WHEEL = fields({
  options: entries(fields(all(text, 'color', 'text', 'ikon', 'result', 'type', 'id'))),
});

export const wheelOfToday = (stored: Fields, _id: string, lost: Lost) => WHEEL(stored, lost) as Fields;

const PLAYER = fields({ ...all(text, 'uid', 'name'), data: number });

/** Somebody at the wheel. Without an hour they were there first. */
export function playerOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = PLAYER(stored, lost) as Fields;
  const isWhole = ['uid', 'name', 'data'].every((name) => read[name] !== undefined);
  return isWhole ? read : { uid: id, name: '', data: 0, ...read };
}
