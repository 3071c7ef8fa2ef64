import { all, fields, number, text, type Fields, type Form, type Lost } from './forms';

/*
 * Entries of the realtime store's lists, which stand under keys: what nobody can read is left out, and nothing moves.
 */

const WRITER = fields(all(text, '_id', 'avatar', 'name', 'token'));
const MESSAGE = fields({
  ...all(number, '_id', 'createdAt'),
  ...all(text, 'text', 'type', 'name'),
  user: WRITER,
});

/** A line of any chat. One that names nobody was written by nobody, and one without text says nothing. */
export function messageOfToday(stored: Fields, _key: string, lost: Lost): Fields | undefined {
  const read = MESSAGE(stored, lost) as Fields;
  if (!read['text']) return undefined;
  const { _id = 0, createdAt = _id, user } = read;
  const writer = (user ?? {}) as Fields;
  const isWhole = ['_id', 'avatar', 'name'].every((name) => writer[name] !== undefined);
  if (isWhole && read['_id'] !== undefined && read['createdAt'] !== undefined) return read;
  const nobody = { _id: '', avatar: '', name: '' };
  return { ...read, _id, createdAt, user: { ...nobody, ...writer } };
}

const WORDS = ['subject', 'message', 'kind', 'senderUid', 'senderName', 'senderThumbnail'];
const NOTICE = fields({
  ...all(text, ...WORDS, 'event', 'action', 'image', 'video'),
  ...all(number, 'time', 'date'),
});

/** What somebody is told. */
export function noticeOfToday(stored: Fields, _key: string, lost: Lost): Fields {
  const read = NOTICE(stored, lost) as Fields;
  const missing = WORDS.filter((name) => read[name] === undefined);
  if (!missing.length && read['time'] !== undefined) return read;
  return { ...Object.fromEntries(missing.map((name) => [name, ''])), time: read['date'] ?? 0, ...read };
}

const entry =
  (form: Form) =>
  (stored: Fields, _key: string, lost: Lost): Fields =>
    form(stored, lost) as Fields;

/** To everybody in a room: what is absent there says something. */
export const broadcastOfToday = entry(NOTICE);
/** Marked as read by being stored again, as it was. */
export const eventNoticeOfToday = entry(fields({}));
export const photoOfToday = entry(fields({ url: text, date: number }));
export const emojiOfToday = entry(fields({ thumbnail: text, timestamp: number }));
export const wallImageOfToday = entry(fields({ uid: text, url: text }));

/** Somebody's stays in a room, under keys of their own. Without its end and length none can be counted. */
export function stayOfToday(stored: Fields, _key: string, lost: Lost): Fields | undefined {
  const read = entry(fields(all(number, 'logoff', 'duration')))(stored, _key, lost);
  return read['logoff'] === undefined || read['duration'] === undefined ? undefined : read;
}
