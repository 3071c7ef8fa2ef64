import { Cars } from './cars';
import { maxSpeed, Player } from './player';
import type { Segment } from './segment';
import { applyOptions, defaultSettings, type Options } from './settings';
import { SPRITES, widthOf } from './sheets';
import { Track } from './track';
import { Util } from './util';

const accel = maxSpeed / 5;
const breaking = -maxSpeed;
const decel = -maxSpeed / 5;
const offRoadDecel = -maxSpeed / 2;
const offRoadLimit = maxSpeed / 4;
/** What is left after driving into something beside the road. */
const CRASH_SPEED = maxSpeed / 5;
/** How strongly a bend pushes the car to its outside. */
const centrifugal = 0.3;
/** A step goes back further than this only where the track begins again. */
const NEW_LAP = 10_000;
const MOST_ASIDE = 3;

const playerW = widthOf(SPRITES.PLAYER_STRAIGHT);

/** How fast each layer behind the road turns in bends. */
export const skySpeed = 0.001;
export const hillSpeed = 0.002;
export const treeSpeed = 0.003;

/** The race itself. It goes in steps of the same length, so the same driving gives the same race everywhere. */
export class Race {
  readonly settings = defaultSettings();
  readonly track = new Track(this.settings);
  readonly player = new Player();
  readonly traffic = new Cars(this.settings, this.track, this.player);
  skyOffset = 0;
  hillOffset = 0;
  treeOffset = 0;

  /** `waits` says in every step whether something stops the car where it is by now. */
  constructor(private readonly waits: (player: Player) => boolean = () => false) {}

  /** Applies settings. The track is built the first time, and when its segments become others. */
  reset(options: Partial<Record<keyof Options, unknown>> = {}): void {
    applyOptions(this.settings, options);
    if (this.track.segments.length && !options.segmentLength && !options.rumbleLength) return;
    this.track.resetRoad();
    this.traffic.resetCars();
  }

  update(dt: number): void {
    const { player, settings, track, traffic } = this;
    const playerSegment = track.findSegment(player.position + settings.playerZ);
    const startPosition = player.position;
    traffic.updateCars(dt, playerSegment, playerW);
    player.position = Util.increase(player.position, dt * player.speed, track.trackLength);
    if (player.position - startPosition < -NEW_LAP) player.myLap += 1;
    player.myPosition = traffic.carsAhead();
    this.steer(dt, playerSegment);
    this.changeSpeed(dt);
    // Nothing pushes a car back that has just been stopped: it would come upon the same spot again.
    if (!this.waits(player)) {
      if (Math.abs(player.playerX) > 1) this.leaveRoad(dt, playerSegment);
      this.meetCars(playerSegment);
    }
    player.playerX = Util.limit(player.playerX, -MOST_ASIDE, MOST_ASIDE);
    player.speed = Util.limit(player.speed, 0, maxSpeed);
    this.turnBackground(playerSegment.curve * (player.position - startPosition));
  }

  private steer(dt: number, { curve }: Segment): void {
    const { player } = this;
    const speedPercent = player.speed / maxSpeed;
    const dx = dt * 2 * speedPercent;
    if (player.keyLeft) player.playerX -= dx;
    else if (player.keyRight) player.playerX += dx;
    player.playerX -= dx * speedPercent * curve * centrifugal;
  }

  private changeSpeed(dt: number): void {
    const { player } = this;
    const change = player.keyFaster ? accel : player.keySlower ? breaking : decel;
    player.speed = Util.accelerate(player.speed, change, dt);
  }

  /** Grass slows the car down, and what stands there stops it. */
  private leaveRoad(dt: number, segment: Segment): void {
    const { player } = this;
    if (player.speed > offRoadLimit) player.speed = Util.accelerate(player.speed, offRoadDecel, dt);
    for (const { source, offset } of segment.sprites) {
      const spriteW = widthOf(source);
      const middle = offset + (offset > 0 ? spriteW / 2 : -spriteW / 2);
      if (!Util.overlap(player.playerX, playerW, middle, spriteW)) continue;
      player.speed = CRASH_SPEED;
      this.setBack(segment.p1.world.z);
      return;
    }
  }

  private meetCars({ cars }: Segment): void {
    const { player } = this;
    for (const car of cars) {
      if (player.speed <= car.speed) continue;
      if (!Util.overlap(player.playerX, playerW, car.offset, widthOf(car.sprite), 0.8)) continue;
      player.speed = (car.speed * car.speed) / player.speed;
      this.setBack(player.position);
      return;
    }
  }

  /** Puts the camera so far back that the car stands at `z`. Whoever is pushed over the start line has that lap to go again. */
  private setBack(z: number): void {
    const { player, settings, track } = this;
    const position = Util.increase(z, -settings.playerZ, track.trackLength);
    if (position - player.position > NEW_LAP) player.myLap -= 1;
    player.position = position;
  }

  private turnBackground(bend: number): void {
    const turn = bend / this.settings.segmentLength;
    this.skyOffset = Util.increase(this.skyOffset, skySpeed * turn, 1);
    this.hillOffset = Util.increase(this.hillOffset, hillSpeed * turn, 1);
    this.treeOffset = Util.increase(this.treeOffset, treeSpeed * turn, 1);
  }
}
