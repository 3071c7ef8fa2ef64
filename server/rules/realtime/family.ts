import { isDeepStrictEqual } from 'node:util';
import { idText } from '../../../src/model/ids';
import type { Caller, Json } from '../../contracts';
import { compareNames } from '../../realtime/names';
import { keysOf } from '../../realtime/push-keys';
import type { Request } from '../documents/types';

/** Somebody wants to see or change a place of the realtime store. */
export interface Access extends Request {
  /** The names below the family's own, such as `[room, key]`. */
  way: readonly string[];
  caller: Caller;
  /** What is stored there now. The door has to fetch it: ask last. */
  stored: Json;
}

export interface WriteAccess extends Access {
  /** What the caller wants there; null removes. */
  value: unknown;
}

/**
 * Who may read and write the paths that begin with one name. Only signed-in people and guests get here; what a
 * family does not allow is refused.
 */
export interface Family {
  read(access: Access): boolean;
  write(access: WriteAccess): boolean;
  /** The same for a store that can't look into the documents, as the hosted one. */
  alone?(access: WriteAccess): boolean;
  /** Most that one write may weigh, in characters of its JSON. */
  largest?: number;
  /** What ends with the connection that wrote it. */
  tied?: Tied;
  /** Counts apart from what else its writer has said. */
  apart?: true;
}

/** Values below the family's name, which become `end` when their connection ends. Names in braces are any. */
export interface Tied {
  place: readonly string[];
  end: false | null;
}

/** Whoever knows of what: nobody is shown the whole family, with all rooms and people in it. */
export const everyone = ({ way }: Access): boolean => way.length > 0;
export const nobody = () => false;

export type Record = { [field: string]: unknown };
export const isRecord = (value: unknown): value is Record => typeof value === 'object' && value !== null;

/** The text in a record at a path such as `user._id`. Ids come as text or numbers. */
export function textAt(value: unknown, path: string): string | undefined {
  const found = path
    .split('.')
    .reduce<unknown>((node, name) => (isRecord(node) ? node[name] : undefined), value);
  return typeof found === 'string' || typeof found === 'number' ? String(found) : undefined;
}

/** The id in a record at a path; empty where it names none. */
export const idAt = (value: unknown, path: string): string => idText(textAt(value, path));

/** Whether nothing is there yet. Whoever heard no answer sends the same again: that is done, and nothing else has changed. */
export const isNew = ({ stored, value }: WriteAccess): boolean =>
  stored === null || isDeepStrictEqual(plain(stored), plain(value));

/** Clocks differ. */
export const DAY = 86_400_000;

/** Pages hear the newest of a list, by their keys: nothing stands before what others will say tomorrow. */
export const isOfNow = ({ way }: Access): boolean => compareNames(way.at(-1)!, keysOf(Date.now() + DAY)) < 0;

/** A new record, so many names deep, that names the caller as its author. */
export function isOwnNew(access: WriteAccess, depth: number, author: string): boolean {
  const { way, caller, value } = access;
  return way.length === depth && textAt(value, author) === caller.uid && isOfNow(access) && isNew(access);
}

/** Nothing but the mark that somebody has read a record: set alone, or with the record stored again. */
export function onlyMarksRead({ way, stored, value }: WriteAccess, depth: number): boolean {
  if (way.length === depth + 1) return way[depth] === 'read' && value === true;
  if (way.length !== depth || !isRecord(stored) || !isRecord(value)) return false;
  const rest = (record: Record) => ({ ...record, read: undefined, key: undefined });
  return value.read === true && isDeepStrictEqual(plain(rest(value)), plain(rest(stored)));
}

const plain = (value: unknown): unknown => JSON.parse(JSON.stringify(value ?? null));
