import { vector, type Vector } from '../../engine/core';
import type { Client } from '../client/client';
import { SEAT_HEIGHT, type Seat } from '../client/ground';
import type { End } from '../client/part';
import { wayToSeat } from './seats';
import { forward, turn, yawTo } from './yaw';

/** Metres a second: a stroll, and a run. */
const WALK = 1.6;
const RUN = 4.2;
/** How fast the figure turns into its way, in radians a second. */
const TURN = 9;
/** Whoever is so near to a seat sits on it. */
const SEATED = 0.25;

/** Moves the own user over the room's ground: by keys and joystick, or along a way to a point. */
export class Walk {
  /** Held intents. Keys set them, the on-screen joystick as well. */
  readonly controls = { left: false, right: false, up: false, down: false };
  running = false;
  private way: Vector[] = [];
  private goalSeat: Seat | undefined;
  /** Where the user sits. */
  private seat: Seat | undefined;
  private guides = 0;
  private readonly lastSafe = vector();
  private readonly ahead = vector();

  constructor(private readonly client: Client) {
    client.pose.on('jumped', () => {
      this.forgetWay();
      this.seat = undefined;
      Object.assign(this.lastSafe, client.pose.at);
    });
  }

  /** Walks to a point, and sits down if it is a seat. Beyond the ground nothing happens. */
  move(target: Vector, seat?: Seat): void {
    const { pose, ground } = this.client;
    if (this.guides > 0) return;
    // Whoever sits there already stays as they are.
    if (seat && (isSame(seat, this.seat) || this.isTaken(seat))) return;
    this.standUp();
    const way = seat ? wayToSeat(ground, pose.at, seat) : ground.way(pose.at, target);
    if (!way.length) return;
    pose.emit('setsOut');
    this.way = way;
    this.goalSeat = seat;
  }

  act(name: string): void {
    this.client.pose.clip = name;
  }

  guide(): End {
    this.standUp();
    this.forgetWay();
    this.client.pose.walking = false;
    this.guides += 1;
    return () => (this.guides -= 1);
  }

  /** One step of the own user. True while walking. */
  step(seconds: number): boolean {
    const { controls } = this;
    if (this.guides > 0) return false;
    const push = Number(controls.up) - Number(controls.down);
    if (push !== 0) {
      this.standUp();
      if (this.way.length || !this.client.pose.walking) this.client.pose.emit('setsOut');
      this.way = [];
      this.goalSeat = undefined;
      this.push(push, seconds);
    } else if (this.way.length > 0) this.follow(seconds);
    else this.halt();
    return this.client.pose.walking;
  }

  /** Ends a walk: on a seat if there was one at its end, else standing. */
  stopPlayer(): void {
    const { pose } = this.client;
    const seat = this.goalSeat;
    this.forgetWay();
    pose.walking = false;
    if (seat && !this.isTaken(seat)) this.sit(seat);
    else {
      // Not within a chair on which somebody else sat down meanwhile.
      if (seat) Object.assign(pose.at, this.lastSafe);
      pose.clip = 'stop';
    }
    pose.emit('stopped');
  }

  private push(direction: number, seconds: number): void {
    const { pose, view } = this.client;
    forward(view.cameraAngleX, this.ahead);
    const length = direction * this.speed * seconds;
    const went = this.stepBy(this.ahead.x * length, this.ahead.y * length);
    const facing = direction > 0 ? view.cameraAngleX : view.cameraAngleX + Math.PI;
    this.turnTo(facing, seconds);
    pose.walking = went;
    pose.clip = went ? this.clip : 'stop';
  }

  private follow(seconds: number): void {
    const { pose } = this.client;
    let left = this.speed * seconds;
    while (left > 0 && this.way.length > 0) {
      const [next] = this.way as [Vector, ...Vector[]];
      const distance = Math.hypot(next.x - pose.at.x, next.y - pose.at.y);
      if (distance > 0.01) this.turnTo(yawTo(pose.at, next), seconds);
      const part = distance <= left ? 1 : left / distance;
      pose.at.x += (next.x - pose.at.x) * part;
      pose.at.y += (next.y - pose.at.y) * part;
      left -= distance;
      if (part === 1) this.way.shift();
    }
    this.settle();
    pose.walking = true;
    pose.clip = this.clip;
    if (this.way.length === 0) this.stopPlayer();
  }

  private halt(): void {
    const { pose } = this.client;
    const isOnAir = this.seat !== undefined && !this.isThere(this.seat);
    if (isOnAir) this.standUp();
    if (pose.walking || isOnAir) this.stopPlayer();
  }

  /** Somebody may have taken the chair away. */
  private isThere(seat: Seat): boolean {
    return this.client.ground.seats.some((one) => isSame(one, seat));
  }

  /** Goes as far as there is ground; along a wall one slides. */
  stepBy(x: number, y: number): boolean {
    return this.tryStep(x, y) || this.tryStep(x, 0) || this.tryStep(0, y);
  }

  private tryStep(x: number, y: number): boolean {
    if (Math.abs(x) + Math.abs(y) < 1e-4) return false;
    const { pose, ground } = this.client;
    const { at } = pose;
    // Whoever was put where there is no floor may walk back to it.
    if (!ground.under(at.x + x, at.y + y, at.z) && ground.under(at.x, at.y, at.z)) return false;
    at.x += x;
    at.y += y;
    this.settle();
    return true;
  }

  /** Puts the feet on the floor, and the user into the space whose floor it is. */
  private settle(): void {
    const { pose, ground, visit } = this.client;
    const footing = ground.under(pose.at.x, pose.at.y, pose.at.z);
    if (!footing) return;
    pose.at.z = footing.z;
    visit.mySpace = footing.space ?? visit.mySpace;
    Object.assign(this.lastSafe, pose.at);
  }

  private sit(seat: Seat): void {
    const { pose } = this.client;
    // As it is now: when the thing moves on, nobody sits there any more.
    this.seat = { ...seat };
    pose.at.x = seat.x;
    pose.at.y = seat.y;
    pose.at.z = seat.z - SEAT_HEIGHT;
    pose.yaw = seat.yaw;
    pose.clip = 'sit';
  }

  private isTaken(seat: Seat): boolean {
    const { people, uid } = this.client;
    return [...people.all].some(
      ({ position, uid: other }) =>
        other !== uid && !!position && Math.hypot(position.x - seat.x, position.y - seat.y) < SEATED,
    );
  }

  private standUp(): void {
    if (!this.seat) return;
    this.seat = undefined;
    Object.assign(this.client.pose.at, this.lastSafe);
  }

  private turnTo(yaw: number, seconds: number): void {
    const { pose } = this.client;
    const way = turn(pose.yaw, yaw);
    pose.yaw += Math.sign(way) * Math.min(Math.abs(way), TURN * seconds);
  }

  private forgetWay(): void {
    this.way = [];
    this.goalSeat = undefined;
  }

  private get isFast(): boolean {
    return this.running || this.client.pose.hurries;
  }

  private get speed(): number {
    return this.isFast ? RUN : WALK;
  }

  private get clip(): string {
    return this.isFast ? 'run' : 'walk';
  }
}

const isSame = (one: Seat, other: Seat | undefined) =>
  one.x === other?.x && one.y === other.y && one.z === other.z;
