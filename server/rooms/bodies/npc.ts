import type { Pace } from '../../../src/engine/core/network/streamed';
import { compass, Path } from '../../../src/engine/core/path';
import type { Fighter, Skill } from '../../../src/game/combat';
import { standing } from '../../../src/game/direction';
import {
  NPC_DEFAULTS,
  NPC_NOTICES,
  NPC_PACE,
  NPC_PAUSE,
  NPC_SIDES,
  NPC_SPEED,
  nextNpcPlace,
  onItsGround,
} from '../../../src/game/npc';
import type { Place } from '../../../src/game/records';
import { streamedClasses, type NpcCreateData } from '../../../src/game/streamed-classes';
import { Walker } from '../../../src/game/walker';
import type { Ground } from '../ground';
import { points, StreamedBody } from './streamed-body';

/** What the room's stored object says of its NPC. */
export interface NpcTraits {
  name?: string;
  avatar?: string;
  profile_picture?: string;
  hitPoints?: number;
  staminaPoints?: number;
  radius?: number;
  hostile?: boolean;
  skills?: Skill[];
}

/** In tiles: near enough to its place beside the enemy to stay and face them. */
const AT_HAND = 0.9;
let made = 0;

/** What an NPC knows of the room's users. Places are in tiles. */
export interface Prey {
  /** Nothing when they aren't here. */
  whereIs(uid: string): Place | undefined;
  /** They stand where nobody is attacked. */
  isSafe(uid: string): boolean;
  /** The nearest one within so many tiles who may be attacked. */
  nearest(place: Place, within: number, fights: (place: Place) => boolean): string | undefined;
}

/** An enemy who left may come back for so long; then the NPC turns to the next one. */
const PATIENCE = 10_000;

/** Wanders round its place, or chases who fights with it. */
export class NpcBody extends StreamedBody implements Fighter {
  hitPoints: number;
  staminaPoints: number;
  readonly skills: Skill[];
  readonly hostile: boolean;
  /** Uids of those it fights; the first is chased. */
  private readonly targets: string[] = [];

  private readonly path: Path;
  private readonly walker: Walker;
  private center: Place | undefined;
  private readonly radius: number;
  private movedAt: number;
  private missingSince = 0;
  private lookedAt = 0;
  private readonly side = NPC_SIDES[(made += 1) % NPC_SIDES.length];

  constructor(
    ground: Ground,
    readonly nid: string,
    private readonly traits: NpcTraits,
    private readonly prey: Prey,
    now: number,
  ) {
    super(ground, streamedClasses.npc);
    this.hitPoints = traits.hitPoints ?? NPC_DEFAULTS.hitPoints;
    this.staminaPoints = traits.staminaPoints ?? NPC_DEFAULTS.staminaPoints;
    this.skills = traits.skills ?? NPC_DEFAULTS.skills;
    this.hostile = traits.hostile ?? NPC_DEFAULTS.hostile;
    this.radius = traits.radius ?? NPC_DEFAULTS.radius;
    this.path = this.addComponent(Path, ground, ground.finder);
    this.walker = new Walker(this.path, this);
    this.movedAt = now;
  }

  fight(uid: string): void {
    if (!this.targets.includes(uid)) this.targets.push(uid);
  }

  forgive(uid: string): void {
    const at = this.targets.indexOf(uid);
    if (at >= 0) this.targets.splice(at, 1);
  }

  /** In 3D rooms it keeps to its ground; on tiles it follows people anywhere. */
  fightsAt(place: Place): boolean {
    return !this.ground.deep || onItsGround(this.center ?? this.place, this.radius, place);
  }

  /** Beaten: goes home, as new and at peace. */
  revive(): void {
    this.hitPoints = this.traits.hitPoints ?? NPC_DEFAULTS.hitPoints;
    this.staminaPoints = this.traits.staminaPoints ?? NPC_DEFAULTS.staminaPoints;
    this.targets.length = 0;
    this.movedAt = -Infinity;
  }

  override update(_delta: number, time: number): void {
    if (this.hostile && time - this.lookedAt > NPC_PAUSE.chasing) this.lookAround(time);
    const [enemy] = this.targets;
    const pause = enemy === undefined ? NPC_PAUSE.wandering : NPC_PAUSE.chasing;
    if (time - this.movedAt <= pause || !this.ground.maySearch) return;
    const chased = enemy === undefined ? undefined : this.prey.whereIs(enemy);
    if (enemy !== undefined && !chased) return this.waitFor(enemy, time);
    this.missingSince = 0;
    this.movedAt = time;
    this.center ??= this.place;
    const next = nextNpcPlace(this.center, this.radius, chased, Math.random, this.side);
    if (chased && Math.hypot(next.x - this.place.x, next.y - this.place.y) < AT_HAND) {
      const [x, y] = [chased.x - this.place.x, chased.y - this.place.y];
      this.direction = standing(compass(x, y, this.ground.isometricMounts));
      return;
    }
    this.walker.walkTo(next.x, next.y, { speed: this.speedOf(chased) });
  }

  /** Goes for whoever comes near, and lets go of whoever has reached safety. */
  private lookAround(time: number): void {
    this.lookedAt = time;
    const [enemy] = this.targets;
    const at = enemy === undefined ? undefined : this.prey.whereIs(enemy);
    if (enemy !== undefined && (this.prey.isSafe(enemy) || (at && !this.fightsAt(at)))) {
      this.forgive(enemy);
      this.movedAt = -Infinity;
    }
    if (this.targets.length) return;
    const near = this.prey.nearest(this.place, NPC_NOTICES, (place) => this.fightsAt(place));
    if (near !== undefined) this.fight(near);
  }

  private speedOf(chased: Place | undefined): number {
    if (!this.ground.deep) return NPC_SPEED;
    return chased ? NPC_PACE.chasing : NPC_PACE.wandering;
  }

  private waitFor(enemy: string, time: number): void {
    if (!this.missingSince) {
      this.missingSince = time;
      console.log('nouser', enemy);
    } else if (time - this.missingSince > PATIENCE) {
      this.targets.shift();
      this.missingSince = 0;
    }
  }

  get pace(): Pace {
    return this.path.pace;
  }

  get avatar(): string {
    return this.traits.avatar ?? '';
  }

  streamCreateData(): NpcCreateData {
    const { name = '', profile_picture = '' } = this.traits;
    return [this.id, name, this.avatar, this.nid, profile_picture, this.skills, [], this.hostile];
  }

  streamSectionData(section: string): string {
    if (section === 'direction') return this.direction;
    if (section === 'hitPoints') return points(this.hitPoints);
    return section === 'staminaPoints' ? points(this.staminaPoints) : '';
  }
}
