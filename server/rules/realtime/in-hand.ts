import { BODY_PLACES } from '../../../src/model/in-hand';
import { everyone, isRecord, textAt, type Family, type WriteAccess } from './family';

const NUMBERS = ['x', 'y', 'z', 'rx', 'ry', 'rz'];
/** Times its own size. */
const LARGEST = 20;

/**
 * `[room, thing]`: of two who reach for a thing the first has it until they let go. What somebody held whose last page
 * has closed is free.
 */
export const inHand: Family = {
  read: everyone,
  largest: 1000,
  write: (access) => access.way.length === 2 && isFree(access) && isOwnHold(access),
};

function isFree({ way, caller, stored, read }: WriteAccess): boolean {
  const holder = textAt(stored, 'uid');
  if (holder === undefined || holder === caller.uid) return true;
  const pages = read(['attendance', way[0]!, holder]);
  return !isRecord(pages) || !Object.values(pages).includes(true);
}

function isOwnHold({ value, caller }: WriteAccess): boolean {
  if (value === null) return true;
  return (
    isRecord(value) &&
    value.uid === caller.uid &&
    NUMBERS.every((name) => Number.isFinite(value[name])) &&
    (value.size === undefined || (Number(value.size) > 0 && Number(value.size) <= LARGEST)) &&
    ['string', 'number'].includes(typeof value.space) &&
    (value.grip === undefined || isGrip(value.grip))
  );
}

const isGrip = (grip: unknown) =>
  isRecord(grip) &&
  BODY_PLACES.some((place) => place === grip.at) &&
  NUMBERS.every((name) => Number.isFinite(grip[name])) &&
  Number(grip.size) >= 0 &&
  Number(grip.size) <= LARGEST;
