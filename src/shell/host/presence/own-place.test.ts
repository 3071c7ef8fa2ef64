/*
 * Gives two OwnPlace objects of one user a shared store in memory and covers their pages one after
 * the other. Each write is told to both, so a page still in view can correct what the covered one
 * wrote.
 */
import { expect, test } from 'vitest';
import type { RecordStore } from '../../../backend/stores';
import { documents } from '../../../catalogue';
import { PRESENCE, type PositionDocument } from '../../../model/position';
import { OwnPlace } from './own-place';

/** A place that every page of somebody watches. */
function newStore() {
  let stored: PositionDocument | undefined;
  const watchers = new Set<(place: PositionDocument | undefined) => void>();
  const write = async (place: PositionDocument) => {
    stored = place;
    // The watchers hear of a write before its promise settles, so a page that answers its own
    // write queues the answer behind it.
    await Promise.resolve();
    for (const tell of watchers) tell(stored);
  };
  const records = {
    put: (_place: unknown, place: PositionDocument) => write(place),
    patch: (_place: unknown, fields: Partial<PositionDocument>) => write({ ...stored!, ...fields }),
    watchStored: (_place: unknown, tell: (place: PositionDocument | undefined) => void) => {
      watchers.add(tell);
      return () => watchers.delete(tell);
    },
  } as unknown as RecordStore;
  return { records, mood: () => stored?.a };
}

test('whoever covers or closes one of two pages is still there on the other', async () => {
  const { records, mood } = newStore();
  const seen = [true, true];
  const pages = seen.map((_, page) => {
    const place = new OwnPlace(records, documents.positions('1').at('ana'), () =>
      seen[page] ? PRESENCE.present : PRESENCE.away,
    );
    place.guard();
    place.replace({ uid: 'ana', x: 1, y: 1, a: PRESENCE.present });
    return place;
  });
  const cover = async (page: number) => {
    seen[page] = false;
    pages[page]!.patch({ a: PRESENCE.away });
    // A timer fires after the pending promise callbacks, by which time the other page has had its
    // say.
    await new Promise((done) => setTimeout(done));
    return mood();
  };
  // Covering page 0 stores away, and page 1, still seen, puts present back. After page 1 is
  // covered too, neither objects and away stays.
  expect([await cover(0), await cover(1)]).toEqual([PRESENCE.present, PRESENCE.away]);
});
