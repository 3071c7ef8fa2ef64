import type { CompanyWorker } from '../../../model/company';
import { dayLabel, type DailyPresence } from '../../../model/reports';

/** Somebody's hours on each day that is shown. */
export interface Series {
  uid: string;
  /** Nothing for visitors, who are all called the same. */
  name?: string;
  data: number[];
}

export interface Ranked {
  uid: string;
  full_name: string;
  profile_picture?: string;
  hours: number;
}

/** The days' midnights from one on until before another. Days are counted by the calendar: two in a year aren't 24 hours. */
export function daysFrom(start: number, end: number): number[] {
  const days: number[] = [];
  const day = new Date(new Date(start).setHours(0, 0, 0, 0));
  for (; day.getTime() < end; day.setDate(day.getDate() + 1)) days.push(day.getTime());
  return days;
}

/** The first thirty days of the month. */
export function daysOfMonth(now: number): number[] {
  const { year, month } = monthOf(now);
  return Array.from({ length: 30 }, (_, day) => new Date(year, month, day + 1).getTime());
}

/** What is shown until somebody chooses other days: thirty from the first of the month on. */
export function thisMonth(now: number): { start: number; end: number } {
  const { year, month } = monthOf(now);
  return { start: new Date(year, month, 1).getTime(), end: new Date(year, month, 31).getTime() };
}

function monthOf(now: number) {
  const date = new Date(now);
  return { year: date.getFullYear(), month: date.getMonth() };
}

type People = ReadonlyMap<string, CompanyWorker>;

/** The company's own people who have been there, and the sums of their hours, the most first. */
export function workersGraph(presence: DailyPresence, people: People, days: readonly number[]) {
  const series = seriesOf(presence, days, (uid) => people.has(uid)).map((one) => ({
    ...one,
    name: people.get(one.uid)?.full_name ?? '',
  }));
  const ranking = series.map(({ uid, name, data }): Ranked => {
    const picture = people.get(uid)?.profile_picture;
    const hours = data.reduce((sum, value) => sum + value, 0);
    return { uid, full_name: name, ...(picture && { profile_picture: picture }), hours };
  });
  return { series, ranking: ranking.sort((one, other) => other.hours - one.hours) };
}

/** Everybody else, without names. */
export const visitorsGraph = (presence: DailyPresence, people: People, days: readonly number[]): Series[] =>
  seriesOf(presence, days, (uid) => !people.has(uid));

/** Visitors were there on these days, and nobody of the company's own. */
export function onlyVisited(presence: DailyPresence, people: People, days: readonly number[]): boolean {
  const wasThere = ({ data }: Series) => data.some((hours) => hours > 0);
  return (
    visitorsGraph(presence, people, days).some(wasThere) &&
    !workersGraph(presence, people, days).series.some(wasThere)
  );
}

/** One day, with whoever visited on it and for how many hours. */
export interface VisitedDay {
  day: number;
  visitors: { uid: string; hours: number }[];
}

/** Who visited when: the latest day first, and on each those who stayed longest. */
export function visitedDays(presence: DailyPresence, people: People): VisitedDay[] {
  const days = new Map<number, VisitedDay['visitors']>();
  for (const [uid, stays] of Object.entries(presence)) {
    if (people.has(uid)) continue;
    for (const [time, { date = dayLabel(Number(time)), duration }] of Object.entries(stays)) {
      const [dayOfMonth, month, year] = date.split('-').map(Number);
      const day = new Date(year!, month!, dayOfMonth).getTime();
      const visitors = days.get(day) ?? [];
      days.set(day, visitors);
      visitors.push({ uid, hours: duration / 60 });
    }
  }
  return [...days]
    .sort(([one], [other]) => other - one)
    .map(([day, visitors]) => ({ day, visitors: visitors.sort((one, other) => other.hours - one.hours) }));
}

function seriesOf(
  presence: DailyPresence,
  days: readonly number[],
  isShown: (uid: string) => boolean,
): Series[] {
  const labels = days.map(dayLabel);
  return Object.entries(presence)
    .filter(([uid]) => isShown(uid))
    .map(([uid, stays]) => {
      // Whoever made the report may live where midnight is at another time: the days' names are the same everywhere.
      const minutes = new Map(
        Object.entries(stays).map(([time, { date = dayLabel(Number(time)), duration }]) => [date, duration]),
      );
      return { uid, data: labels.map((label) => (minutes.get(label) ?? 0) / 60) };
    });
}
