import { textAt, type Family, type WriteAccess } from './family';

/**
 * `[room, uid, thing]`: what somebody had out of their own bag when their line was cut. It waits for them
 * (`attendance/left-in-hand.ts`).
 */
export const leftInHand: Family = {
  read: ({ way, caller }) => way[1] === caller.uid,
  write: ({ way, caller, value }) =>
    way.length === 3 && way[1] === caller.uid && (value === null || value === false),
};

/** Whether a thing that the caller reaches for, `[room, thing]`, waits for its owner. */
export function waits({ way: [room, thing], caller, value, lookUp, read }: WriteAccess): boolean {
  if (value === null) return false;
  const owner = textAt(lookUp(`roomObjects/${room}/itens/${thing}`), 'owner');
  return Boolean(owner) && owner !== caller.uid && read(['leftInHand', room!, owner!, thing!]) === false;
}
