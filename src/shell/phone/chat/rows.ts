import { safeUrl } from '../../../model/safe-url';
import type { Language } from '../../../model/user';
import { isPicture } from '../talks/in-short';
import { dayOf } from '../when';
import type { Shown } from './messages';

/** A message as it stands in the list. */
export interface Row {
  message: Shown;
  kind: 'text' | 'picture' | 'file' | 'voice';
  isOwn: boolean;
  /** Address of the file; undefined for one that no page may show. */
  address?: string;
  /** Stands above the first message of a day. */
  day?: string;
  time: string;
  /** Follows at once on another by the same person. */
  isNext: boolean;
  parts: { text: string; isLink: boolean }[];
}

const ADDRESS = /(https?:\/\/[^\s<>"]+[^\s<>".,;:!?)])/i;
const TOGETHER = 5 * 60_000;

function kindOf({ type, text, preview }: Shown): Row['kind'] {
  if (type === 'wav') return 'voice';
  if (type === 'file') return preview || isPicture(text) ? 'picture' : 'file';
  return 'text';
}

const known = new WeakMap<Shown, Row>();

/** The same messages give the same rows, so that only what is new is drawn. */
export function rowsOf(messages: readonly Shown[], uid: string, language: Language): Row[] {
  return messages.map((message, at) => {
    const found = known.get(message);
    const before = messages[at - 1];
    const day = isSameDay(before, message) ? undefined : dayOf(message.createdAt, language);
    const isNext =
      !day && before?.user._id === message.user._id && message.createdAt - before.createdAt < TOGETHER;
    if (found && found.day === day && found.isNext === isNext) return found;
    const row = { ...rowOf(message, uid, language), day, isNext };
    known.set(message, row);
    return row;
  });
}

const isSameDay = (before: Shown | undefined, { createdAt }: Shown) =>
  before !== undefined && new Date(before.createdAt).toDateString() === new Date(createdAt).toDateString();

function rowOf(message: Shown, uid: string, language: Language): Omit<Row, 'day' | 'isNext'> {
  const { text, link, user, preview, createdAt } = message;
  const kind = kindOf(message);
  return {
    message,
    kind,
    isOwn: user._id === uid,
    address: preview ?? safeUrl(text),
    time: new Date(createdAt).toLocaleTimeString(language, { hour: '2-digit', minute: '2-digit' }),
    parts:
      kind !== 'text'
        ? []
        : link === true
          ? [{ text, isLink: true }]
          : text.split(ADDRESS).flatMap((part, at) => (part ? [{ text: part, isLink: at % 2 === 1 }] : [])),
  };
}
