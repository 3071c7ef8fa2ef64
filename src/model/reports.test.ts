/*
 * Checks how a room's log becomes daily figures, how two reports are compared, and how the changes
 * are cut into portions for the store.
 */
import { expect, it } from 'vitest';
import { changedPresence, dailyPresence, daysBetween, inParts, roomReports } from './reports';

/**
 * Local time, as `dayLabel` reads it; month 0 is January. Day 32 rolls over to 1 February.
 */
const at = (day: number, hour: number, minute = 0) => new Date(2024, 0, day, hour, minute).getTime();
const log = {
  ana: {
    a: { logoff: at(5, 23, 59), duration: 10 },
    b: { logoff: at(6, 0, 1), duration: 20 },
    c: { logoff: at(6, 9), duration: 40 },
  },
  leo: { d: { logoff: at(6, 12), duration: 30 } },
};

// On the 6th, 20 + 40 + 30 minutes over 2 users average 45, more than the longest stay; 3 stays
// give (3 - 1) / 2 = 1 relog.
it('reports stays on the local day on which they ended', () => {
  expect(roomReports(log)).toEqual({
    '5-0-2024': { average: 10, minimum: 10, maximum: 10, relogs: 0, users: 1 },
    '6-0-2024': { average: 45, minimum: 20, maximum: 40, relogs: 1, users: 2 },
  });
  expect(dailyPresence(log).ana![at(6, 0)]).toMatchObject({ date: '6-0-2024', duration: 60, logAmount: 2 });
});

it('tells only the days that have changed since an earlier report', () => {
  const before = dailyPresence({ ...log, eva: log.leo });
  const later = { ...log.ana, e: { logoff: at(7, 8), duration: 5 } };
  const after = dailyPresence({ ...log, ana: later, bia: log.ana });
  // The clone shows that days are compared by value, not by identity.
  const changed = changedPresence(structuredClone(before), after);
  expect(changed).toEqual({
    [`ana/${at(7, 0)}`]: expect.objectContaining({ duration: 5, logAmount: 1 }),
    [`eva/${at(6, 0)}`]: null,
    bia: after['bia'],
  });
});

it('lists the days of an event', () => {
  expect(daysBetween(at(30, 20), at(32, 20))).toEqual(['30-0-2024', '31-0-2024']);
  expect(daysBetween(at(5, 0), at(5, 0))).toEqual([]);
});

it('has a well-visited room stored some days at a time, and each once', () => {
  // Two long texts exceed 200,000 characters together, so the first two stand alone. The third
  // shares its part with 499 short ones, and 198 are left at the end.
  const changed = Object.fromEntries(
    Array.from({ length: 1200 }, (_, n) => [`u${n}`, 'x'.repeat(n < 3 ? 150_000 : 1)]),
  );
  const parts = inParts(changed);
  expect(parts.map((part) => Object.keys(part).length)).toEqual([1, 1, 500, 500, 198]);
  expect(Object.assign({}, ...parts)).toEqual(changed);
});
