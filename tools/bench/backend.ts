/**
 * How the local backend bears full rooms: 65 people, then 250, who each report their place ten times a second and
 * watch all others. Most of them speak the protocol in processes of their own; 5 are pages with the real client,
 * and they do the measuring. Before that, 200 people trade. `-- market` and `-- people` measure one of both.
 */
import { fork, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { copyApart } from '../../server/store/testing/copy-apart';
import { tradeAndKill } from '../../server/wealth/testing/kill';
import { Platform } from '../bots/session';
import { MeasuringBrowser } from './backend/browser';
import type { Crowd } from './backend/crowd';
import { Person, type Place } from './backend/person';
import { MeasuredPlatform } from './backend/platform';
import { auditMarket, openMarket, trade } from './backend/market';
import { fillWithItems } from './backend/stock';

/**
 * The market's server listens 100 higher.
 */
const PORT = 21_320;
const PROCESSES = 4;
const PAGES = 5;
const SECONDS = 20;
const TRADERS = 200;
const TRADING = 60;
const KILLS = 50;

interface Room {
  room: string;
  people: number;
  seen: number;
}

/**
 * Set by `tell` and never cleared, so one missed limit makes the exit code 1. It has to stand
 * above the first measurement, because `tell` cannot touch a `let` that has not been initialised
 * yet.
 */
let failed = false;
// The market runs before `server`, `platform` and `browser` below exist, so `measureMarket` starts
// a server of its own and must not use them.
if (!process.argv.includes('people')) await measureMarket();
if (process.argv.includes('market')) process.exit(failed ? 1 : 0);

const folder = await mkdtemp(join(tmpdir(), 'bench-backend-'));
/**
 * The documents are put in before the server starts on the folder.
 */
const stocked = await fillWithItems(folder);
const server = await MeasuredPlatform.start(folder, PORT);
const platform = await Platform.at(server.web);
const browser = await MeasuringBrowser.start(server.web);
/**
 * Crowds still running. It lives out here so that the `finally` below can kill them when a room's
 * measurement throws halfway.
 */
let crowds: ChildProcess[] = [];

try {
  await measureOpening();
  await measureTabs();
  await measureRoom({ room: 'bench', people: 65, seen: 150 });
  await measureRoom({ room: 'crowd', people: 250, seen: 100 });
} finally {
  for (const crowd of crowds) crowd.kill();
  await browser.close();
  // The server stops before its folder is removed.
  await server.stop();
  await rm(folder, { recursive: true });
}
process.exit(failed ? 1 : 0);

/**
 * Prints one line and, if there is a limit, checks the value against it. A value equal to the
 * limit passes, and a limit of 0 counts as a limit.
 */
function tell(what: string, value: number, unit: string, limit?: number): void {
  // Written as a negation so that NaN, which `share` gives for an empty list, counts as missed;
  // `value > limit` would let it pass.
  const bad = limit !== undefined && !(value <= limit);
  failed ||= bad;
  const wanted = limit === undefined ? '' : `   (at most ${limit}${bad ? ', MISSED' : ''})`;
  console.log(
    `${what.padEnd(56)}${value.toFixed(unit === 'ms' || unit === 'MB' ? 0 : 2).padStart(8)} ${unit}${wanted}`,
  );
}

/**
 * Needs an ascending list. Of 20 values, 0.5 picks index 10 and 0.95 picks index 19, the largest.
 * An empty list gives index -1 and so NaN.
 */
function share(sorted: readonly number[], part: number): number {
  return sorted[Math.min(sorted.length - 1, Math.floor(sorted.length * part))] ?? NaN;
}

async function measureMarket(): Promise<void> {
  const folder = await mkdtemp(join(tmpdir(), 'bench-market-'));
  const market = await openMarket(folder, TRADERS);
  const server = await MeasuredPlatform.start(folder, PORT + 100);
  const begin = server.usage();
  // Not awaited yet: the trading has to go on while the copy is made.
  const lives = market.traders.map((trader) => trade(server.web, trader, TRADING * 1000, market));
  // Thirty seconds in, so the copy is taken from a folder that the server is busy writing to.
  await pause((TRADING / 2) * 1000);
  const copying = performance.now();
  const copy = `${folder}-copy`;
  const complaint = await copyApart(folder, copy);
  if (complaint) throw new Error(complaint);
  const copied = performance.now() - copying;
  // One refused purchase or gift rejects here and ends the benchmark.
  const times = (await Promise.all(lives)).flat().sort(byValue);
  const end = server.usage();
  // The audit opens the same folder itself, so the server has to be stopped first.
  await server.stop();
  console.log(`${TRADERS} people trade for ${TRADING} s, a deed a second each: ${times.length} purchases`);
  tell('A purchase (median)', share(times, 0.5), 'ms');
  tell('A purchase (p95)', share(times, 0.95), 'ms', 100);
  tell('The server’s processor', (end.cpu - begin.cpu) / TRADING, 'cores');
  tell('Sums that disagree', report(await auditMarket(folder, market)), '', 0);
  tell('A copy made meanwhile', copied, 'ms');
  // The copy is audited on its own: its sums must agree although trading went on around it.
  tell('Its sums that disagree', report(await auditMarket(copy, market)), '', 0);
  for (const place of [folder, copy]) await rm(place, { recursive: true });

  const killed = await mkdtemp(join(tmpdir(), 'bench-killed-'));
  let faults = 0;
  // All runs use the same folder, so what one leaves behind meets the next. The second argument
  // grows from 12 in the first run to 355 in the fiftieth.
  for (let run = 1; run <= KILLS; run++) faults += report(await tradeAndKill(killed, 5 + run * 7, run));
  tell(`Killed ${KILLS} times in the middle of trading: wrong sums`, faults, '', 0);
  await rm(killed, { recursive: true });
}

/**
 * Prints ten faults at most but returns the full count, which is what `tell` compares with 0.
 */
function report(faults: readonly string[]): number {
  for (const fault of faults.slice(0, 10)) console.log(`  ${fault}`);
  return faults.length;
}

/** A live query on one room's items, among a hundred thousand. */
async function measureOpening(): Promise<void> {
  const page = await browser.tab(await browser.person());
  // Opened once without keeping the time, so that the first measured query does not also pay for
  // what a fresh page sets up.
  await page.evaluate((path) => bench.open(path), 'roomObjects/bench-1/itens');
  const times: number[] = [];
  for (let room = 0; room < 20; room++) {
    // Only the first run of digits is replaced, by 100 to 119, so that no path is asked for twice.
    // With 20 times, the p95 below is simply the slowest.
    times.push(await page.evaluate((path) => bench.open(path), stocked.replace(/\d+/, String(100 + room))));
  }
  await page.context().close();
  times.sort(byValue);
  tell('100,000 documents: a room’s live query opens (median)', share(times, 0.5), 'ms', 50);
  tell('100,000 documents: a room’s live query opens (p95)', share(times, 0.95), 'ms');
}

/** Eight tabs of one browser, which share the few connections that it opens. */
async function measureTabs(): Promise<void> {
  const person = await browser.person();
  const first = await browser.tab(person);
  const list = `userRoomList/${await first.evaluate(() => bench.signIn())}/rooms`;
  const tabs = [first, ...(await Promise.all(Array.from({ length: 7 }, () => browser.tab(person))))];
  // The clock starts before the queries open, so the figure covers opening, writing and seeing.
  const start = performance.now();
  await Promise.all(tabs.map((tab) => tab.evaluate((path) => bench.open(path), list)));
  // Each tab writes a document of its own, 0 to 7; a tab is done when it sees all eight.
  await Promise.all(tabs.map((tab, i) => tab.evaluate((path) => bench.note(path), `${list}/${i}`)));
  await Promise.all(tabs.map((tab) => tab.waitForFunction(() => bench.sees(8), undefined, { polling: 10 })));
  tell('Eight tabs of one browser see each other’s writes after', performance.now() - start, 'ms', 2000);
  await person.close();
}

/** `seen` is the time from writing to seeing that 95 of 100 changes may take, in milliseconds. */
async function measureRoom({ room, people, seen }: Room): Promise<void> {
  // The pages count among the people: 65 means 60 light ones and 5 pages. One more guest is made
  // for the late visitor at the end.
  const lightPeople = people - PAGES;
  const guests = await Promise.all(Array.from({ length: lightPeople + 1 }, () => platform.guest()));
  const ports = platform.config.local!.documentPorts;
  const places = ports.map((port): Place => ({
    origin: `http://127.0.0.1:${port}`,
    project: platform.config.main.projectId,
    room,
  }));
  // Taken out before the guests are divided, so that this one does not walk about with the crowd.
  const sleeper = guests.pop()!;
  // Deals the guests out in turn: 245 of them make groups of 62, 61, 61 and 61.
  const groups = Array.from({ length: PROCESSES }, (_, i) => guests.filter((_, at) => at % PROCESSES === i));
  // Resolves once each process has reported that its people have entered and are walking.
  await Promise.all(groups.map((people) => walkAbout({ places, people })));

  const pages = await Promise.all(
    Array.from({ length: PAGES }, async () => browser.tab(await browser.person())),
  );
  await Promise.all(pages.map((page) => page.evaluate((name) => bench.watch(name), room)));
  await Promise.all(pages.map((page) => page.evaluate((name) => bench.walk(name), room)));
  await pause(3000);
  // The result is dropped, which keeps the start out of the figures. Dividing by `SECONDS` below
  // relies on each call handing out only the delays since the previous one.
  await takeDelays(pages);

  const before = server.usage();
  // This call also sets the length of the measurement: it returns after `SECONDS`, and the
  // processor time and delays are taken around it.
  const requests = await timeRequests();
  const after = server.usage();
  const delays = await takeDelays(pages);
  console.log(
    `${people} people, ten reports a second each; a page sees ${Math.round(delays.length / SECONDS / PAGES)} changes a second`,
  );
  tell('From writing to seeing (median)', share(delays, 0.5), 'ms');
  tell('From writing to seeing (p95)', share(delays, 0.95), 'ms', seen);
  tell('A page’s own request meanwhile (p95)', share(requests, 0.95), 'ms', 100);
  tell('The server’s processor', (after.cpu - before.cpu) / SECONDS, 'cores', 1);
  tell('The server’s memory', after.memory, 'MB', 500);

  // Enters while the crowd is still walking, so that changes pile up during the stall.
  const late = new Person(places[0]!, sleeper.uid, sleeper.idToken);
  await late.enter();
  const answer = await late.stall(10_000);
  late.leave();
  tell('After ten seconds without reading: sees the present in', answer.milliseconds, 'ms', 150);
  tell('  changes until then', answer.changes, 'documents');
  for (const page of pages) await page.context().close();
  for (const crowd of crowds) crowd.kill();
  // Emptied so that the next room is measured without this crowd and the final clean-up does not
  // kill it again.
  crowds = [];
}

/** Asks for a small file again and again, as long as the measuring lasts. */
async function timeRequests(): Promise<number[]> {
  const times: number[] = [];
  for (const end = Date.now() + SECONDS * 1000; Date.now() < end; await pause(50)) {
    const start = performance.now();
    // The body is read to its end, so the time covers the whole answer.
    await (await fetch(`${server.web}/config.json`)).text();
    times.push(performance.now() - start);
  }
  return times.sort(byValue);
}

async function walkAbout(crowd: Crowd): Promise<void> {
  const child = fork(fileURLToPath(new URL('backend/crowd.ts', import.meta.url)), {
    execArgv: ['--import', 'tsx'],
  });
  // Noted before waiting, so that the clean-up reaches the process even if it never gets as far as
  // walking.
  crowds.push(child);
  child.send(crowd);
  // The child sends a single message, after its people have entered.
  await once(child, 'message');
}

async function takeDelays(pages: readonly Page[]): Promise<number[]> {
  const lists = await Promise.all(pages.map((page) => page.evaluate(() => bench.takeDelays())));
  return lists.flat().sort(byValue);
}

/**
 * Without it `sort` compares numbers as text and puts 100 before 20.
 */
function byValue(a: number, b: number): number {
  return a - b;
}
