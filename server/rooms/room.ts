import { Engine } from '../../src/engine/core/engine';
import { encodeCommand } from '../../src/engine/core/network/messages';
import { StreamSource } from '../../src/engine/core/network/stream-source';
import type { Value } from '../../src/engine/core/network/values';
import { atEntry, skillsOf } from '../../src/game/combat';
import { NPC_DEFAULTS } from '../../src/game/npc';
import { findBall, findNpc } from '../../src/game/room-objects';
import type { Place, TileArea } from '../../src/game/records';
import { GROUND_REACH, onGround, withinGround, type RoomObject } from '../../src/game/ground';
import { commandNames, type ServerCommands } from '../../src/game/commands';
import { pointOf } from '../../src/model/spacial';
import { BallBody } from './bodies/ball';
import { NpcBody, type NpcTraits } from './bodies/npc';
import type { StreamedBody } from './bodies/streamed-body';
import { UserBody, type Person } from './bodies/user';
import { Ground } from './ground';
import { frameOf, type Frame } from './line';
import { type Listener, News } from './news';
import { shown } from './payload';
import type { StoredRoom } from './stored-room';

/** Positions are told in steps of this part of a tile: finer than a pixel on the screen. */
const STEPS_PER_TILE = 256;
/** Within so many tiles one hears at once of what others do. */
const NEAR = 3;
/** A longer pause, in milliseconds, was none of a busy server: everybody goes on from where they were. */
const LONGEST_DELAY = 1000;

/** A page that looks at the room. */
export interface Watcher extends Listener {
  readonly uid: string;
  /** True while it waits for the whole picture instead of the next change. */
  readonly behind: boolean;
  showAll(picture: Frame): void;
  show(changes: Frame): void;
  /** Ends the connection. */
  dismiss(): void;
  /** Takes a command, which is packed once for everybody. */
  hear(command: Frame): void;
}

/** Somebody who takes part in the room's conversations. */
export interface Talker {
  readonly uid: string;
  /** Ends that. */
  dismiss(): void;
}

/** One room at work: its people, NPCs and balls, and the pages that see them. */
export class Room {
  readonly users = new Map<string, UserBody>();
  readonly npcs = new Map<string, NpcBody>();
  readonly balls = new Map<string, BallBody>();
  readonly watchers = new Set<Watcher>();
  readonly talkers = new Set<Talker>();
  /** Who has taken part in its conversations while its door stood open. */
  readonly callers = new Set<string>();
  readonly ground: Ground;
  private readonly engine = new Engine();
  private readonly stream: StreamSource;
  private readonly news: News;

  constructor(
    public stored: StoredRoom,
    private readonly now: () => number,
  ) {
    this.ground = new Ground(stored.record, now);
    this.ground.replace(stored.blocked);
    this.ground.mount(this.engine);
    this.stream = new StreamSource(this.ground.tile.width / STEPS_PER_TILE);
    this.news = new News(NEAR * this.ground.tile.width);
  }

  get id(): string {
    return this.stored.record.id;
  }

  /** Moves everybody on and shows it to the pages. */
  tick(): void {
    const now = this.now();
    this.ground.beginTick();
    this.walkOn(now);
    const { news, watchers } = this;
    const changed = this.stream.changes(now);
    news.add(changed && frameOf(changed), this.stream.scenes);
    let picture: Frame | undefined;
    let place = 0;
    for (const watcher of watchers) {
      place += 1;
      try {
        if (watcher.behind) {
          watcher.toldAt = news.step;
          watcher.showAll((picture ??= frameOf(this.stream.all())));
          continue;
        }
        const changes = news.take(watcher, place, watchers.size);
        if (changes) watcher.show(changes);
      } catch (error) {
        console.error('A page was let go, it could not be shown its room:', error);
        watcher.dismiss();
      }
    }
  }

  /** Pages have walked everybody on meanwhile, so a late step goes all the way, but never past a wall in one leap. */
  private walkOn(now: number): void {
    const { engine } = this;
    const isLate = now - engine.time > engine.longestStep;
    if (now - engine.time <= LONGEST_DELAY)
      while (now - engine.time > engine.longestStep) engine.step(engine.time + engine.longestStep);
    // The last of several steps is the one that is told, so nobody is passed over in it.
    if (isLate) for (const user of this.users.values()) user.wake();
    engine.step(now);
  }

  /** The store has news of the room. */
  refresh(stored: StoredRoom): void {
    const { objects: before, record } = this.stored;
    this.stored = stored;
    // Who has the key isn't known here: what it opens keeps out those who come, and sends nobody away.
    for (const one of [...this.watchers, ...this.talkers]) if (!stored.mayCome(one.uid, true)) one.dismiss();
    this.dropChanged(this.npcs, (nid) => [findNpc(before, nid), findNpc(stored.objects, nid)]);
    this.dropChanged(this.balls, (bid) => [findBall(before, bid), findBall(stored.objects, bid)]);
    this.replaceGround(stored.blocked);
    const isArranged = voicesIn(record) !== voicesIn(stored.record);
    for (const user of this.users.values()) this.turn(user, user.isLoud && !isArranged);
  }

  /** Has somebody heard in the whole room, or as the room has it. */
  turn(user: UserBody, isLoud: boolean): void {
    user.wake();
    user.isLoud = isLoud;
    user.volume = isLoud ? '1' : this.volumeOf(user.person.uid);
  }

  replaceGround(blocked: readonly TileArea[]): void {
    const isStuck = (user: UserBody) => {
      const { x, y } = this.ground.tileOf(user.wake().translation);
      return this.ground.blocked(x, y);
    };
    // Whoever was on a blocked tile before sits there on a bench.
    const onFloor = [...this.users.values()].filter((user) => !isStuck(user));
    this.ground.replace(blocked);
    for (const user of onFloor)
      if (isStuck(user)) user.putOn(this.ground.freeTileNear(this.ground.tileOf(user.translation)));
  }

  /** Puts a user into the room. One who is here already, on another page, goes on from this one. */
  enter(person: Person, wished: Place): UserBody {
    this.leave(person.uid);
    const user = new UserBody(this.ground, person, this.entryFor(wished));
    user.volume = this.volumeOf(person.uid);
    this.users.set(person.uid, this.add(user));
    user.goHome();
    return user;
  }

  leave(uid: string): void {
    const user = this.users.get(uid);
    if (!user) return;
    this.users.delete(uid);
    this.stream.remove(user);
    user.destroy();
  }

  /** The NPC of that name, made from the stored room when nobody asked for it before. */
  npc(nid: string): NpcBody | undefined {
    const object = this.npcs.has(nid) ? undefined : findNpc(this.stored.objects, nid);
    if (object) {
      const npc = new NpcBody(this.ground, nid, traitsOf(object), this, this.now());
      this.npcs.set(nid, this.put(npc, object));
    }
    return this.npcs.get(nid);
  }

  /** Somebody to be changed, or asked about closely. */
  user(uid: string): UserBody | undefined {
    return this.users.get(uid)?.wake();
  }

  whereIs(uid: string): Place | undefined {
    return this.users.get(uid)?.place;
  }

  isSafe(uid: string): boolean {
    const place = this.whereIs(uid);
    return place !== undefined && atEntry(place, pointOf(this.stored.record.defaultPlace));
  }

  nearest({ x, y }: Place, within: number, fights: (place: Place) => boolean): string | undefined {
    if (!this.stored.record.combat) return undefined;
    const far = ({ place }: UserBody) => Math.hypot(place.x - x, place.y - y);
    const near = [...this.users.values()].filter(
      (user) => far(user) <= within && fights(user.place) && !this.isSafe(user.person.uid),
    );
    return near.sort((a, b) => far(a) - far(b))[0]?.person.uid;
  }

  ball(bid: string): BallBody | undefined {
    const object = this.balls.has(bid) ? undefined : findBall(this.stored.objects, bid);
    if (object) this.balls.set(bid, this.put(new BallBody(this.ground, bid, shown(object.texture)), object));
    return this.balls.get(bid);
  }

  tell<K extends keyof ServerCommands & string>(name: K, payload: ServerCommands[K]): void {
    const command = frameOf(encodeCommand(commandNames.indexOf(name), payload as Value));
    for (const watcher of this.watchers) watcher.hear(command);
  }

  /** Whoever was taken out of the room goes, and whoever was changed: pages ask for the new one. */
  private dropChanged(
    bodies: Map<string, StreamedBody>,
    objects: (id: string) => [before?: RoomObject, now?: RoomObject],
  ): void {
    for (const [id, body] of bodies) {
      const [before, now] = objects(id);
      if (JSON.stringify(before) === JSON.stringify(now)) continue;
      bodies.delete(id);
      this.stream.remove(body);
      body.destroy();
    }
  }

  private put<T extends StreamedBody>(body: T, { position }: RoomObject): T {
    const { x, y } = pointOf(position);
    if (!this.ground.deep) return this.add(body).translateToTile(onGround(x), onGround(y));
    const { width, height } = this.ground.tile;
    return this.add(body).translateTo(withinGround(x) * width, withinGround(y) * height);
  }

  private add<T extends StreamedBody>(body: T): T {
    body.mount(this.ground);
    this.stream.add(body);
    return body;
  }

  /** Pages choose among the room's entry places and cannot name another. */
  private entryFor(wished: Place): Place {
    const { defaultPlace, defaultPlaceVec = [] } = this.stored.record;
    const entrances = defaultPlaceVec.map(pointOf);
    const chosen = entrances.find(({ x, y }) => x === wished.x && y === wished.y) ?? pointOf(defaultPlace);
    return { x: onGround(chosen.x), y: onGround(chosen.y) };
  }

  private volumeOf(uid: string): string {
    const { microphone, voiceStatus } = this.stored.record;
    if (microphone?.includes(uid) || voiceStatus === 1) return '1';
    return voiceStatus === -1 ? '0' : '-1';
  }
}

/** Who is heard: when somebody changes that for all, what people had turned up for themselves ends. */
const voicesIn = ({ voiceStatus = 0, microphone = [] }: StoredRoom['record']): string =>
  JSON.stringify([voiceStatus, microphone]);

/** The NPC's picture and fighting strength stand in its object's `param`, where only numbers count as numbers. */
function traitsOf({ name, thumbnail, param }: RoomObject): NpcTraits {
  const stored = (param ?? {}) as Record<string, unknown>;
  const number = (value: unknown) => (Number.isFinite(value) ? (value as number) : undefined);
  return {
    name: shown(name) || shown(stored.name),
    avatar: shown(stored.avatar) || shown(thumbnail),
    profile_picture: shown(stored.profile_picture),
    hitPoints: number(stored.hitPoints),
    staminaPoints: number(stored.staminaPoints),
    radius: Math.min(GROUND_REACH, Math.max(0, number(stored.radius) ?? NPC_DEFAULTS.radius)),
    hostile: stored.hostile === true,
    skills: stored.skills ? skillsOf(stored.skills) : undefined,
  };
}
