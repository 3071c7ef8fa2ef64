import { BODY_PLACES } from '../../../src/model/in-hand';
import { runsRoomAt } from '../documents/roles';
import { attends, takesPart } from '../presence';
import { everyone, isRecord, textAt, type Family, type WriteAccess } from './family';

const NUMBERS = ['x', 'y', 'z', 'rx', 'ry', 'rz'];
/** Times its own size. */
const LARGEST = 20;

/**
 * `[room, thing]`: of two who reach for a thing the first has it until they let go. What somebody held whose last page
 * has closed is free, and whoever looks after the room takes it out of any hand.
 */
export const inHand: Family = {
  read: everyone,
  largest: 1000,
  tied: { place: ['{room}', '{thing}'], end: null },
  write: (access) => access.way.length === 2 && isFree(access) && isOwnHold(access),
};

function isFree(access: WriteAccess): boolean {
  const holder = textAt(access.stored, 'uid');
  const room = access.way[0]!;
  if (holder === undefined || holder === access.caller.uid) return true;
  return !attends(access, holder, room) || runsRoomAt(access, room);
}

function isOwnHold(access: WriteAccess): boolean {
  const { value, caller, way } = access;
  if (value === null) return true;
  return (
    takesPart(access, way[0]!) &&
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
