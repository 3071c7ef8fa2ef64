/*
 * Checks the choice between rooms that are full, free, without a noted limit, or not answering.
 * The helper look turns room names into records and supplies fixed counts and limits, so each case
 * is just a list of names.
 */
import { expect, it } from 'vitest';
import { roomWithPlace } from './free-room';

/**
 * With a limit of 2, full has 2 of 2 and free has 1 of 2.
 */
const people: Record<string, number> = { full: 2, free: 1, empty: 0 };
const count = async (room: string) => {
  // Inside an async function this becomes a rejected promise, as a failed count would be.
  if (room === 'silent') throw new Error('No answer.');
  return people[room]!;
};
/**
 * The room empty has no noted limit, so the fallback is asked and answers 1; 0 people are below
 * that, and it has a place.
 */
const look = (...rooms: string[]) =>
  roomWithPlace(
    rooms.map((id) => ({ id, roomLimit: id === 'empty' ? undefined : 2 })),
    count,
    () => Promise.resolve(1),
  );

// No row holds two rooms with a place, so the result doesn't hang on which lookup finishes first.
// In the second row one failed count does no harm, because another room is free.
it.each([
  [['full', 'free'], 'free'],
  [['silent', 'free'], 'free'],
  [['full', 'empty'], 'empty'],
  [['full', 'full'], undefined],
])('of %j it chooses %s', async (rooms, chosen) => {
  expect(await look(...rooms)).toBe(chosen);
});

it('calls no room full that has not answered', async () => {
  // One room is known to be full and the other unknown, so the answer must be the fault and not
  // undefined, which would tell the caller that all are full.
  await expect(look('full', 'silent')).rejects.toThrow('No answer.');
});
