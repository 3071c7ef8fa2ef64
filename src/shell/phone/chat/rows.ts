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
export function rowsOf(messages: readonly Shown[], uid: string, language: Language, now: number): Row[] {
  return messages.map((message, at) => {
    const found = known.get(message);
    const before = messages[at - 1];
    const day = isSameDay(before, message) ? undefined : dayOf(message.createdAt, language, now);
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
    time: new Date(createdAt).toLocaleTimeString(language, { timeStyle: 'short' }),
    parts:
      kind !== 'text'
        ? []
        : link === true
          ? [{ text, isLink: true }]
          : text.split(ADDRESS).flatMap((part, at) => (part ? [{ text: part, isLink: at % 2 === 1 }] : [])),
  };
}

/** Messages that are laid out together, or not at all. */
export interface Block {
  id: number;
  rows: readonly Row[];
}

const IN_A_BLOCK = 30;

/** Counted from one message on, so that blocks stay as they are when older or newer ones are added. */
export function inBlocks(rows: readonly Row[], from: string): Block[] {
  const start = Math.max(
    0,
    rows.findIndex(({ message }) => message.key === from),
  );
  const blocks: { id: number; rows: Row[] }[] = [];
  rows.forEach((row, at) => {
    const id = Math.floor((at - start) / IN_A_BLOCK);
    if (blocks.at(-1)?.id === id) blocks.at(-1)!.rows.push(row);
    else blocks.push({ id, rows: [row] });
  });
  return blocks;
}
