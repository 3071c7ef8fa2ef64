import { clock } from './clock';
import { cpSync, existsSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { DEFAULT_ROOM } from '../../src/model/platform';
import { Town, type Person } from '../hostile/town';
import { startPlatform, type RunningPlatform } from '../platform';
import { CLEARING } from '../rules/documents/remains';
import { createSeed } from '../seed';
import { readSettings } from '../settings';
import { furnish, newcomers, PASSWORD, strangers } from './founding';
import { Secrets } from './secrets';
import { idsIn } from './there';
import { Visitor } from './visitor';
import { witness } from './witness';

/** Milliseconds that a run has for itself: as long as everybody's session lasts. */
export const SPAN = 3_600_000;
/** News reach whoever waits for them within so many milliseconds. */
const SETTLES = 4;
/** The largest heap is gone after fewer waits. */
const MOST_CLEARED = 1000;

/** Nothing that lies there outlives the machine, and nobody waits for a disk. */
const memory = existsSync('/dev/shm') ? '/dev/shm' : tmpdir();

const start = (dataDir: string) =>
  startPlatform(
    readSettings({ PORT: '0', DOCUMENT_PORTS: '0', DATA_DIR: dataDir, DEMO_PASSWORD: PASSWORD }),
    createSeed,
  );

/** A town as it was founded, to be played in again and again. */
export class Founded {
  private readonly documents = new Map(witness.documents);
  private readonly values = new Map(witness.values);
  private readonly began = clock.now;
  private runs = 0;

  private constructor(
    private readonly home: string,
    private readonly people: ReadonlyMap<string, Person>,
    private readonly secrets: Secrets,
  ) {}

  static async now(): Promise<Founded> {
    const home = mkdtempSync(join(memory, 'laws-'));
    const running = await start(join(home, 'base'));
    const { people, secrets } = await furnish(running);
    await running.close();
    return new Founded(home, people, secrets);
  }

  /** Each run has an hour of its own: limits by the minute remember the one before. */
  async open(): Promise<Stage> {
    clock.now = this.began + ++this.runs * SPAN;
    const folder = join(this.home, String(this.runs));
    cpSync(join(this.home, 'base'), folder, { recursive: true });
    witness.begin(this.documents, this.values);
    return Stage.open(await start(folder), folder, this.people, this.secrets.again());
  }

  close(): void {
    rmSync(this.home, { recursive: true, force: true });
  }
}

/** Fields that say whose a record is. */
const OWNERS = ['uid', 'owner', 'promoter', 'senderUid'];

/** The whole platform in this process, with those who are there. */
export class Stage {
  readonly began = clock.now;

  private constructor(
    private readonly running: RunningPlatform,
    private readonly folder: string,
    readonly visitors: ReadonlyMap<string, Visitor>,
    readonly secrets: Secrets,
  ) {}

  static async open(
    running: RunningPlatform,
    folder: string,
    people: ReadonlyMap<string, Person>,
    secrets: Secrets,
  ): Promise<Stage> {
    const visitors = new Map<string, Visitor>();
    for (const [name, person] of people) {
      const town = await Town.at(`http://127.0.0.1:${running.port}`, `10.8.0.${visitors.size + 1}`);
      visitors.set(name, new Visitor(name, await town.renewed(person), town));
    }
    const stage = new Stage(running, folder, visitors, secrets);
    for (const name of ['amara', 'helena', 'vera']) await stage.visitor(name).isIn(DEFAULT_ROOM);
    // Whoever looks about sees that things can be held.
    const [thing] = idsIn(`roomObjects/${DEFAULT_ROOM}/itens`);
    const held = { uid: 'vera', x: 0, y: 0, z: 0, rx: 0, ry: 0, rz: 0, space: 0 };
    await stage.visitor('vera').tell('p', { p: `inHand/${DEFAULT_ROOM}/${thing}`, d: held });
    witness.news();
    return stage;
  }

  visitor(name: string): Visitor {
    return this.visitors.get(name)!;
  }

  get strangers(): Visitor[] {
    return strangers.map((name) => this.visitor(name));
  }

  /** Somebody has written something down. */
  async hide(path: string, held: unknown): Promise<void> {
    await this.secrets.learn(
      path,
      JSON.stringify(held) ?? '',
      newcomers.map((name) => this.visitor(name)),
    );
  }

  isStranger(name: string): boolean {
    return strangers.some((one) => one === name);
  }

  /** Whether a record is a stranger's own: by its place, or by whom it names. */
  isOfStrangers(path: string, record: unknown): boolean {
    const own = new Set(this.strangers.flatMap(({ name, uid }) => [uid, `${name}room`, `${name}roomsafe`]));
    const { user, ...named } = (typeof record === 'object' ? record : {}) as { [field: string]: unknown };
    const people = [user, ...OWNERS.map((name) => named[name])].flatMap((one) =>
      typeof one === 'object' && one ? [(one as Person).uid, (one as { _id?: unknown })._id] : one,
    );
    return [...path.split('/'), ...people].some((id) => own.has(String(id)));
  }

  /** Until all have heard of what has just happened, and what was deleted is cleared away: nobody else does that. */
  async settle(): Promise<void> {
    for (let waits = MOST_CLEARED; waits; waits--) {
      await pause(SETTLES);
      if (!idsIn(CLEARING).length) return;
    }
  }

  /** Time goes by, as far as the hour reaches. */
  wait(milliseconds: number): void {
    clock.now = Math.min(clock.now + milliseconds, this.began + 0.9 * SPAN);
  }

  async close(): Promise<void> {
    for (const visitor of this.visitors.values()) await visitor.leave();
    await this.running.close();
    rmSync(this.folder, { recursive: true, force: true });
  }
}
