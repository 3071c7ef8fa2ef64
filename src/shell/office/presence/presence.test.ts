/*
 * Checks how logged stays turn into hours per day, for workers and for visitors, above all where
 * clocks change or time zones differ. Logs go through dailyPresence first, and its report is what
 * the graph functions get. The time zone is a setting of the whole process, so it is pinned to
 * Lisbon before each test and put back afterwards.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { dailyPresence, type DailyPresence, type RoomLog } from '../../../model/reports';
import { readDay } from '../../services/date-text';
import {
  daysFrom,
  daysOfMonth,
  onlyVisited,
  thisMonth,
  visitedDays,
  visitorsGraph,
  workersGraph,
} from './presence';

const zone = process.env['TZ'];
beforeEach(() => void (process.env['TZ'] = 'Europe/Lisbon'));
// Assigning undefined to an environment variable would store the word "undefined", so a zone that
// wasn't set is deleted instead.
afterEach(() => void (zone ? (process.env['TZ'] = zone) : delete process.env['TZ']));

const people = new Map(
  [
    { uid: 'ana', full_name: 'Ana' },
    { uid: 'rui', full_name: 'Rui' },
    { uid: 'eva', full_name: 'Eva' },
  ].map((worker) => [worker.uid, worker]),
);

/** So many minutes at noon of each day of March 2026, in which Lisbon's clocks change. */
const march = (minutes: number) => {
  // Months count from 0, so 2 is March. Noon is taken in the zone in force at the call, and it
  // falls on the same date in both zones used here.
  const noon = (day: number) => ({ logoff: new Date(2026, 2, day, 12).getTime(), duration: minutes });
  return Object.fromEntries(Array.from({ length: 31 }, (_, day) => [`k${day}`, noon(day + 1)]));
};

test('the last day of a range is left out, and every day counts when the clocks change', () => {
  // From the 1st up to but without the 30th leaves 29 days.
  expect(daysFrom(readDay('01/04/2022'), readDay('30/04/2022'))).toHaveLength(29);
  const log: RoomLog = { ana: march(90), rui: march(60), eva: {}, guest: march(30) };
  // A stay long before the range: Eva still gets a line and a rank, with zero hours.
  log['eva'] = { old: { logoff: new Date(2025, 0, 1).getTime(), duration: 600 } };
  const days = daysFrom(readDay('1/03/2026'), readDay('1/04/2026'));
  const { series, ranking } = workersGraph(dailyPresence(log), people, days);
  // A set of one value shows that all days are alike; a day lost to the clock change would add a
  // 0.
  expect(series.map(({ name, data }) => [name, new Set(data)])).toEqual([
    ['Ana', new Set([1.5])],
    ['Rui', new Set([1])],
    ['Eva', new Set([0])],
  ]);
  // Sums over 31 days: 31 times 1.5 is 46.5 for Ana, and 31 times 1 is 31 for Rui.
  expect(ranking.map(({ full_name, hours }) => [full_name, hours])).toEqual([
    ['Ana', 46.5],
    ['Rui', 31],
    ['Eva', 0],
  ]);
});

test('a report that somebody made in another time zone shows the same days', () => {
  // The report is made in one zone and read in another; days taken from shifted timestamps would
  // move hours to a neighbouring day.
  process.env['TZ'] = 'America/Sao_Paulo';
  const report: DailyPresence = dailyPresence({ ana: march(60) });
  process.env['TZ'] = 'Europe/Lisbon';
  const { series } = workersGraph(report, people, daysFrom(readDay('1/03/2026'), readDay('1/04/2026')));
  expect(new Set(series[0]!.data)).toEqual(new Set([1]));
});

test.each([
  ['a month in which the clocks go back', '2026-10-15'],
  ['a short month', '2026-02-10'],
])('thirty days are shown from the first of %s', (_what, now) => {
  const { start, end } = thisMonth(Date.parse(now));
  const days = daysFrom(start, end);
  // Thirty days whatever the month: from 1 February 2026 they run into March, and from 1 October
  // they stop before the 31st.
  expect(days).toHaveLength(30);
  expect(daysOfMonth(Date.parse(now))).toEqual(days);
});

test('visitors are those who don’t work for the company', () => {
  const report = dailyPresence({ ana: march(60), guest: march(30), other: march(15) });
  const shown = visitorsGraph(report, people, daysOfMonth(Date.parse('2026-03-20')));
  // Thirty of March's 31 days count: 30 times half an hour is 15, and 30 times a quarter is 7.5.
  expect(shown.map(({ data }) => data.reduce((sum, hours) => sum + hours))).toEqual([15, 7.5]);
  const before = { old: { logoff: new Date(2025, 0, 1).getTime(), duration: 600 } };
  const logs: RoomLog[] = [
    { ana: march(60), guest: march(30) },
    { ana: before, guest: march(30) },
    { ana: before },
  ];
  const days = daysOfMonth(Date.parse('2026-03-20'));
  // A worker's stay within the days gives false, an old one beside a visitor gives true, and no
  // visitor at all gives false.
  expect(logs.map((log) => onlyVisited(dailyPresence(log), people, days))).toEqual([false, true, false]);
});

test('each day names its visitors, also when the report comes from another time zone', () => {
  const at = (day: number, duration: number) => ({ logoff: new Date(2026, 2, day, 12).getTime(), duration });
  process.env['TZ'] = 'America/Sao_Paulo';
  const report = dailyPresence({
    ana: { k: at(8, 300) },
    '-77': { k: at(7, 6), l: at(8, 30) },
    guest: { k: at(8, 60), l: at(8, 30) },
  });
  process.env['TZ'] = 'Europe/Lisbon';
  // The latest day comes first, and within it the longest stay, although -77 is logged before
  // guest. The guest's 60 and 30 minutes add up to 1.5 hours, 6 minutes make 0.1, and Ana is left
  // out as a worker.
  expect(visitedDays(report, people)).toEqual([
    {
      day: new Date(2026, 2, 8).getTime(),
      visitors: [
        { uid: 'guest', hours: 1.5 },
        { uid: '-77', hours: 0.5 },
      ],
    },
    { day: new Date(2026, 2, 7).getTime(), visitors: [{ uid: '-77', hours: 0.1 }] },
  ]);
});
