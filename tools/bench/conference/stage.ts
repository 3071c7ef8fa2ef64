/*
 * Loads a measured server with followers of one stage and checks that its processor use, the film
 * it delivers and a late-comer's wait stay within limits. Each follower holds a listening
 * connection open and fetches new pieces of film on a timer, counting them in `pieces`. After a
 * warm-up, usage and piece counts are read twice, and the differences are what gets judged. The
 * late-comers open real browser pages afterwards, while the followers are still there, so their
 * waits are taken under load. Figures go through `tell`, which marks the run as failed when a
 * limit is missed.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { Agent } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { Platform } from '../../bots/session';
import { Flow } from '../backend/flow';
import { MeasuredPlatform } from '../backend/platform';
import { openBrowser } from '../browser';
import { tell } from './tell';

const PORT = 28_480;
const FOLLOWERS = Number(process.env['BENCH_FOLLOWERS'] ?? 200);
const SECONDS = 20;
/** Players ask so often for what is new. */
const BEAT = 2000;
const LATECOMERS = 3;
const MOST = { cores: 1, seconds: 2 } as const;
const TALK = 'dia-aberto-1';
const HALL = '1644803653195';

/** Two hundred people look at one stage and its programme, and others come late. */
export async function measureStage(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'bench-stage-'));
  const server = await MeasuredPlatform.start(folder, PORT);
  const agent = new Agent({ keepAlive: true });
  const followers: Follower[] = [];
  try {
    const platform = await Platform.at(server.web);
    for (let at = 0; at < FOLLOWERS; at += 1) followers.push(await Follower.come(platform, agent, at));
    // A follower's timer starts after less than one beat and first fires one beat later, so within
    // two beats everybody has begun to look.
    await pause(BEAT * 2);
    const [before, since] = [server.usage(), performance.now()];
    // Pieces from the warm-up are subtracted below by position, so the list of followers must not
    // change in between.
    const seen = followers.map(({ pieces }) => pieces);
    await pause(SECONDS * 1000);
    const [after, seconds] = [server.usage(), (performance.now() - since) / 1000];
    const least = Math.min(...followers.map(({ pieces }, at) => pieces - seen[at]!));
    console.log(`${FOLLOWERS} people follow one stage`);
    tell('The server’s processor', (after.cpu - before.cpu) / seconds, 'cores', MOST.cores);
    tell('The server’s memory', after.memory, 'MB');
    // Whoever misses a piece sees the picture stand still.
    tell(
      'Seconds of film that somebody missed, at worst',
      Math.max(0, seconds - BEAT / 500 - least * 2),
      's',
      0,
    );
    const waits = await comeLate(server.web);
    // Sorted numerically, index 3 >> 1 = 1 is the median, so one odd wait does not decide.
    tell(
      'A late-comer sees the picture after',
      waits.sort((a, b) => a - b)[LATECOMERS >> 1]!,
      's',
      MOST.seconds,
    );
  } finally {
    for (const follower of followers) follower.leave();
    agent.destroy();
    await server.stop();
    rmSync(folder, { recursive: true });
  }
}

/** Somebody whose page plays the stage’s film and hears what becomes of the talk and its room. */
class Follower {
  pieces = 0;
  private last = '';
  private timer?: ReturnType<typeof setInterval>;
  private flow?: Flow;

  static async come(platform: Platform, agent: Agent, at: number): Promise<Follower> {
    const follower = new Follower();
    const { idToken } = await platform.guest();
    const { config, web } = platform;
    const ports = config.local!.documentPorts;
    const database = `projects/${config.main.projectId}/databases/(default)`;
    const documents = [`eventOnApp/${TALK}`, `rooms/${HALL}`].map((path) => `${database}/documents/${path}`);
    // Followers take the document ports in turn: with three ports, number 4 gets index 1.
    follower.flow = await Flow.open(
      agent,
      `http://127.0.0.1:${ports[at % ports.length]}/google.firestore.v1.Firestore/Listen/channel`,
      idToken,
      { database, addTarget: { targetId: 2, documents: { documents } } },
      () => undefined,
    );
    const { video } = await platform.room<{ video: string }>(HALL);
    const list = new URL(video, web);
    // People don’t all come in the same moment.
    setTimeout(() => {
      // A failed look is swallowed here and shows up only as fewer pieces; the next beat tries
      // again.
      follower.timer = setInterval(() => void follower.look(list).catch(() => undefined), BEAT);
    }, Math.random() * BEAT);
    return follower;
  }

  leave(): void {
    clearInterval(this.timer);
    this.flow?.close();
  }

  private async look(list: URL): Promise<void> {
    const files = (await (await fetch(list)).text()).split('\n').filter((line) => line.endsWith('.m4s'));
    // The first look takes just the newest piece, as one joins a live film at its end. Later, with
    // b last in a, b, c, d, it takes c and d. If the last piece has left the list, `indexOf` gives
    // -1 and the whole list is fresh.
    const fresh = this.last ? files.slice(files.indexOf(this.last) + 1) : files.slice(-1);
    for (const file of fresh) {
      const answer = await fetch(new URL(file, list));
      if (answer.ok && (await answer.arrayBuffer()).byteLength) this.pieces += 1;
      // Moves on even after a refused or empty answer, so such a piece stays missed. A fetch that
      // throws leaves it unchanged.
      this.last = file;
    }
  }
}

/** From the moment in which the page has a player to its first moving picture, in seconds. */
async function comeLate(web: string): Promise<number[]> {
  const browser = await openBrowser();
  try {
    const waits: number[] = [];
    for (let at = 0; at < LATECOMERS; at += 1) {
      const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
      await page.goto(`${web}/eventdashboard/${DEFAULT_WORLD}?evt=dia-aberto`);
      await page
        .getByRole('button', { name: /Assistir|Watch/ })
        .first()
        .click({ timeout: 90_000 });
      waits.push(
        await page.waitForFunction(PICTURE, undefined, { timeout: 90_000 }).then((wait) => wait.jsonValue()),
      );
      await page.close();
    }
    return waits;
  } finally {
    await browser.close();
  }
}

/** Runs in the page. */
const PICTURE = () => {
  const present = window as { since?: number };
  const player = document.querySelector('video');
  if (!player) return 0;
  present.since ??= performance.now();
  return player.currentTime > 0 && player.videoWidth > 0 ? (performance.now() - present.since) / 1000 : 0;
};
