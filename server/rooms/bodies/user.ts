import { STILL, type Pace } from '../../../src/engine/core/network/streamed';
import { compass, Path } from '../../../src/engine/core/path';
import type { Fighter, Skill } from '../../../src/game/combat';
import { released, TURNED_BACK, turnedBack, wayOf, type Control } from '../../../src/game/controls';
import { standing } from '../../../src/game/direction';
import type { Place } from '../../../src/game/records';
import { streamedClasses, type UserCreateData } from '../../../src/game/streamed-classes';
import { WALK_SPEED, Walker, type WalkOptions } from '../../../src/game/walker';
import type { Ground } from '../ground';
import { Status } from './status';
import { FULL_POINTS, points, StreamedBody } from './streamed-body';

/** Metres a second: a little more than anybody runs. */
const FASTEST = 6;

export interface Person {
  uid: string;
  name: string;
  avatar: string;
  skills: Skill[];
}

/** A user in a room: walks by the keys held or along a path, and never stands on blocked ground for long. */
export class UserBody extends StreamedBody implements Fighter {
  readonly status = new Status();
  hitPoints = FULL_POINTS;
  staminaPoints = FULL_POINTS;
  /** "-1": heard by distance, "0": by nobody, "1": by everybody. */
  volume = '-1';
  /** Has turned the own microphone up; whoever looks after the room may. */
  isLoud = false;
  /** The cell of the map the user is in, as "x-y"; empty where pages know the space by themselves. */
  cell = '';
  /** Where the hands are, from pages that know. */
  hands = '';
  /** Where a page says that its user stands in a 3D room, for pages that don't learn it by presence. */
  standing = '';

  private controls = released();
  private yaw: number | undefined;
  private turnedUntil = 0;
  private steered = false;
  private goal: (Place & WalkOptions) | undefined;
  private readonly path: Path;
  private readonly walker: Walker;
  private lastFree: Place;
  /** Where the page has walked to by itself. */
  private reported: Place | undefined;

  constructor(
    ground: Ground,
    readonly person: Person,
    private readonly home: Place,
  ) {
    super(ground, streamedClasses.user);
    this.path = this.addComponent(Path, ground, ground.finder);
    this.walker = new Walker(this.path, this);
    this.lastFree = home;
  }

  get skills(): Skill[] {
    return this.person.skills;
  }

  get walking(): boolean {
    return this.goal !== undefined || this.walker.walking;
  }

  /** A direction key went down or up; `yaw` is where the user looks, on pages that can turn. */
  steer(control: Control, held: boolean, yaw: number | undefined): void {
    this.turnTo(yaw);
    if (this.turnedUntil && !held) return;
    if (this.turnedUntil) this.halt('stop');
    this.controls[control] = held;
    if (held) this.goal = undefined;
  }

  turnTo(yaw: number | undefined): void {
    this.yaw = yaw ?? this.yaw;
  }

  /** Sets out with the next step that has time to find the way. */
  walkTo(place: Place, options: WalkOptions): void {
    this.controls = released();
    this.goal = { ...place, ...options };
  }

  /** In 3D rooms the page says where its user is. Here they get there no faster than one can run. */
  follow(place: Place): void {
    this.reported = place;
  }

  /** In the middle of a tile. */
  putOn({ x, y }: Place): void {
    this.putAt({ x: x + 0.5, y: y + 0.5 });
    this.lastFree = { x, y };
  }

  /** Anywhere on a tile, in the pose of its seat when there is one. */
  putAt({ x, y }: Place, seat = 'stop'): void {
    const { width, height } = this.ground.tile;
    this.halt(seat);
    this.reported = undefined;
    this.translateTo(x * width, y * height);
    if (seat === 'stop') this.lastFree = this.ground.tileOf(this.translation);
  }

  goHome(): void {
    this.putOn(this.ground.freeTileNear(this.home));
  }

  /** Beaten: starts again from the room's entry. */
  revive(): void {
    this.hitPoints = FULL_POINTS;
    this.staminaPoints = FULL_POINTS;
    this.goHome();
  }

  protected override get idle(): Pace | undefined {
    const { path, status } = this;
    if (this.goal || this.reported || this.steered || this.turnedUntil || status.passes) return undefined;
    // From the first point on a walk may show another pose.
    const setsOut = path.active && path.next === 0;
    return setsOut ? { ...path.pace, lasts: path.untilPoint } : path.pace;
  }

  override update(delta: number, time: number): void {
    this.status.update(time);
    if (this.reported) return this.catchUp(this.reported, delta);
    if (this.goal && this.ground.maySearch) {
      this.walker.walkTo(this.goal.x, this.goal.y, this.goal);
      this.goal = undefined;
    }
    if (this.turnedUntil && time >= this.turnedUntil) this.halt('stop');
    const way = wayOf(this.controls, this.yaw);
    if (way) this.stride(way, delta, time);
    else if (this.steered) this.halt(standing(this.direction));
  }

  private catchUp({ x, y }: Place, delta: number): void {
    const { place, ground } = this;
    const far = Math.hypot(x - place.x, y - place.y);
    const part = Math.min(1, (FASTEST * delta) / 1000 / (far || 1));
    const step = part * ground.tile.width;
    this.translateBy((x - place.x) * step, (y - place.y) * step);
  }

  private stride(way: { x: number; y: number }, delta: number, time: number): void {
    const { width, height } = this.ground.tile;
    const tiles = (WALK_SPEED * delta) / 1000;
    const from = this.ground.tileOf(this.translation);
    this.path.clear();
    this.steered = true;
    this.translateBy(way.x * tiles * width, way.y * tiles * height);
    const { x, y } = this.ground.tileOf(this.translation);
    // Whoever sits on a bench may get up from it.
    const stays = x === from.x && y === from.y;
    if (stays || !this.ground.blocked(x, y)) {
      if (!stays) this.lastFree = { x, y };
      if (!this.turnedUntil) this.direction = compass(way.x, way.y, this.ground.isometricMounts);
    } else if (this.cell) this.putOn(this.freeCell() ?? this.lastFree);
    else if (!this.turnedUntil) this.turnBack(time);
  }

  /** Walks the other way for a moment, whatever keys are held. */
  private turnBack(time: number): void {
    this.controls = turnedBack(this.controls);
    this.turnedUntil = time + TURNED_BACK;
    this.direction = 'stop';
  }

  private halt(direction: string): void {
    this.path.clear();
    this.controls = released();
    this.turnedUntil = 0;
    this.steered = false;
    this.goal = undefined;
    this.direction = direction;
  }

  private freeCell(): Place | undefined {
    const parts = /^(-?\d+)-(-?\d+)$/.exec(this.cell);
    if (!parts) return undefined;
    const place = { x: Number(parts[1]), y: Number(parts[2]) };
    return this.ground.blocked(place.x, place.y) ? undefined : place;
  }

  get pace(): Pace {
    if (!this.steered) return this.path.pace;
    const way = wayOf(this.controls, this.yaw);
    if (!way) return STILL;
    const { width, height } = this.ground.tile;
    return {
      x: way.x * WALK_SPEED * width,
      y: way.y * WALK_SPEED * height,
      lasts: (this.ground.freeWay(this.place, way) / WALK_SPEED) * 1000,
    };
  }

  streamCreateData(): UserCreateData {
    return [this.id, this.person.name, this.person.uid];
  }

  streamSectionData(section: string): string {
    switch (section) {
      case 'direction':
        return this.direction;
      case 'action':
        return this.status.action;
      case 'speech':
        return this.status.speech;
      case 'volume':
        return this.volume;
      case 'Om':
        return this.yaw === undefined ? '' : String(Math.round(this.yaw * 1000) / 1000);
      case 'sp':
        return this.cell;
      case 'hitPoints':
        return points(this.hitPoints);
      case 'staminaPoints':
        return points(this.staminaPoints);
      case 'username':
        return this.person.name;
      case 'hands':
        return this.hands;
      case 'standing':
        return this.standing;
      default:
        return '';
    }
  }
}
