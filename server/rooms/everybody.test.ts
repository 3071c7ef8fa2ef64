/*
 * Plays random but repeatable stories against a real game server and platform, and checks after
 * each step that the remaining pages agree on who is there and who talks. Each `Tab` holds two
 * connections, one for the room and one for signalling, and builds its view purely from what it
 * hears. The test works out the truth from its own list of tabs and waits until those views match
 * it. The server and its two rooms are shared by all runs, so each run has to clean up after
 * itself.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { once } from 'node:events';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startGameServer, type GameServer } from '.';
import { SIGNALLING_PATH, type SignalEvent } from '../../src/game/signalling';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Fields } from '../contracts';
import { startPlatform, type RunningPlatform } from '../platform';
import { backendOf } from './backend';
import { HERE, fakeBackend } from './testing/backend';
import { Page } from './testing/page';

const dataDir = mkdtempSync(join(tmpdir(), 'everybody-'));
/**
 * Port 0 lets the system choose a free port; the tabs read the real one from `server.port`.
 */
const settings = { host: '127.0.0.1', port: 0, documentPorts: 0, dataDir, demoPassword: 'segredos' };
const PEOPLE = ['ana', 'ben', 'caio', 'duda', 'eva'];
const ROOMS = ['class', 'yard'];
const PATIENCE = { interval: 20 };
const WORLD = `events/${DEFAULT_WORLD}`;
const seed = () => ({
  accounts: [],
  documents: new Map<string, Fields>([
    [WORLD, { banned: [] }],
    ...ROOMS.map((id): [string, Fields] => [`rooms/${id}`, { tileSize: 40, defaultPlace: { x: 5, y: 5 } }]),
  ]),
  realtime: new Map(),
});

let running: RunningPlatform;
let server: GameServer;
beforeAll(async () => {
  running = await startPlatform(settings, seed);
  // Callers come from the fake backend, everything else from the running platform, so bans and
  // rooms pass through real documents.
  const { callerOf } = fakeBackend({});
  server = await startGameServer({ ...backendOf(running.platform, ''), callerOf }, HERE);
});
// The server goes first, because it still uses the platform; the directory goes when nothing runs
// on it any more.
afterAll(async () => {
  await server.close();
  await running.close();
  rmSync(dataDir, { recursive: true });
});

/** One open page: what it knows of those who are there, and of those who talk with it. */
class Tab {
  readonly page = new Page();
  conference = '';
  private id = '';
  /**
   * Keyed by the member's id, not by uid, so one person talking from two tabs counts twice.
   */
  private readonly members = new Map<string, string>();
  private line!: WebSocket;

  constructor(
    readonly uid: string,
    readonly room: string,
  ) {}

  async open(): Promise<this> {
    const address = `ws://127.0.0.1:${server.port}`;
    this.line = new WebSocket(address + SIGNALLING_PATH, { headers: { cookie: `session=${this.uid}` } });
    this.line.on('message', (data) => this.hear(JSON.parse(String(data)) as SignalEvent));
    await Promise.all([once(this.line, 'open'), this.page.enter(address, this.uid, this.room)]);
    this.talk(`${this.room}-0@common`);
    return this;
  }

  talk(conference: string): void {
    this.conference = conference;
    this.line.send(JSON.stringify({ kind: 'join', conference }));
  }

  /**
   * `terminate` drops the socket without a closing handshake, like a lost connection; `close` says
   * goodbye properly.
   */
  close(isLost: boolean): void {
    this.page.network.stop();
    if (isLost) this.line.terminate();
    else this.line.close();
  }

  /**
   * What has arrived is worked in first, so each look sees the newest state. The third item of
   * `createData` is compared with uids.
   */
  get people(): string[] {
    this.page.network.update();
    return [...this.page.seen.values()].map(({ announced }) => (announced.createData as string[])[2]!).sort();
  }

  get talkers(): string[] {
    return [...this.members.values(), ...(this.id ? [this.uid] : [])].sort();
  }

  /**
   * A 'joined' brings the full list of members, so those of the conference before are cleared.
   */
  private hear(event: SignalEvent): void {
    if (event.kind === 'joined') {
      this.members.clear();
      this.id = event.id;
      for (const { id, uid } of event.members) this.members.set(id, uid);
    } else if (event.kind === 'came') this.members.set(event.member.id, event.member.uid);
    else if (event.kind === 'left') this.members.delete(event.member.id);
  }
}

/** Until both rooms know it. */
async function setBanned(banned: string[]): Promise<void> {
  // Each room learns of the changed document in its own time. Without the wait, the next step
  // could still meet the old bans.
  await running.platform.documents.update(WORLD, { banned });
  for (const id of ROOMS) {
    const room = (await server.rooms.open(id))!;
    await vi.waitFor(
      () => expect(PEOPLE.filter((uid) => !room.stored.mayCome(uid)).sort()).toEqual(banned.sort()),
      PATIENCE,
    );
  }
}

/**
 * The same seed gives the same story. From 7,919,113 the first state is 11,414,457, about 0.005 of
 * the range, which picks 'come' out of seven; the next, about 0.57, picks 'caio' out of five.
 */
function dice(seed: number) {
  let state = seed;
  return <T>(things: readonly T[]): T => {
    state = (state * 48_271) % 2_147_483_647;
    return things[Math.floor((state / 2_147_483_647) * things.length)]!;
  };
}

test.each([1, 2, 3, 4].map((n) => n * 7_919_113))(
  'however five people come, go, get lost, talk apart and are sent away, all who are left know the same (%i)',
  async (start) => {
    const pick = dice(start);
    const done: string[] = [];
    let tabs: Tab[] = [];
    const banned = new Set<string>();
    const leave = (gone: Tab[], isLost: boolean) => {
      for (const tab of gone) tab.close(isLost);
      tabs = tabs.filter((tab) => !gone.includes(tab));
    };
    // Runs after a failure too, so that the next seed starts with empty rooms and nobody banned.
    onTestFinished(() => {
      leave(tabs, false);
      return setBanned([]);
    });
    const steps = {
      // Somebody banned doesn't try to come; anybody else may open a further tab beside those they
      // have.
      come: async (uid: string) => banned.has(uid) || void tabs.push(await new Tab(uid, pick(ROOMS)).open()),
      // Closes the oldest tab of that person, if there is one.
      go: async (uid: string) =>
        leave(tabs.filter((tab) => tab.uid === uid).slice(0, 1), pick([true, false])),
      apart: async (uid: string) => {
        for (const tab of tabs) if (tab.uid === uid) tab.talk(`${tab.room}-${pick(['4', '5', '0@common'])}`);
      },
      ban: async (uid: string) => {
        // Banning somebody who is already banned lifts the ban.
        if (!banned.delete(uid)) banned.add(uid);
        await setBanned([...banned]);
      },
    };
    for (let step = 0; step < 25; step++) {
      const what = pick(['come', 'come', 'come', 'go', 'apart', 'apart', 'ban'] as const);
      const uid = pick(PEOPLE);
      done.push(`${uid}: ${what}`);
      await steps[what](uid);
      const here = tabs.filter((tab) => !banned.has(tab.uid));
      const among = (is: (one: Tab) => boolean) => here.filter(is).map(({ uid }) => uid);
      // A person with two tabs in a room is seen there once, but is a talker once per tab: with
      // both in the same conference, people holds 'ana' and talkers holds 'ana', 'ana'.
      const truth = here.map(({ room, conference }) => [
        [...new Set(among((one) => one.room === room))].sort(),
        among((one) => one.conference === conference).sort(),
      ]);
      // A function, so that each try of `waitFor` reads the tabs afresh. The steps so far are the
      // message of a failure.
      const known = () => here.map((tab) => [tab.people, tab.talkers]);
      await vi.waitFor(() => expect(known(), done.join(', ')).toEqual(truth), PATIENCE);
      // Those who were sent away close their pages by themselves.
      leave(
        [...tabs].filter(({ uid }) => banned.has(uid)),
        false,
      );
    }
  },
  60_000,
);
