import { maxSpeed, type Player } from './player';
import type { Segment } from './segment';
import type { Settings } from './settings';
import { SPRITES, widthOf, type Box } from './sheets';
import type { Track } from './track';
import { Util } from './util';

export interface Car {
  /** From the middle of the road, in halves of its width. */
  offset: number;
  /** How far along the track it is. */
  z: number;
  sprite: Box;
  speed: number;
  /** 0 is the first lap. */
  lap: number;
  /** How far through its segment it is. */
  percent: number;
}

export const totalCars = 20;
/** Segments that a driver looks ahead. */
const LOOKAHEAD = 20;
/** How far behind the camera a car goes that the player passes at once, and how far ahead one that passes the player. */
const PASSED = 30_000;
const PASSING = 1000;

/** The other cars. Each is listed in the segment on which it is. */
export class Cars {
  cars: Car[] = [];

  constructor(
    private readonly settings: Settings,
    private readonly track: Track,
    private readonly player: Player,
  ) {}

  resetCars(): void {
    const { segments } = this.track;
    this.cars = Array.from({ length: totalCars }, () => ({
      offset: Math.random() * Util.randomChoice([-0.8, 0.8]),
      z: Math.floor(Math.random() * segments.length) * this.settings.segmentLength,
      sprite: Util.randomChoice(SPRITES.CARS),
      speed: maxSpeed / 4 + (Math.random() * maxSpeed) / 2,
      lap: 0,
      percent: 0,
    }));
    for (const car of this.cars) this.track.findSegment(car.z).cars.push(car);
  }

  updateCars(dt: number, playerSegment: Segment, playerW: number): void {
    for (const car of this.cars) {
      car.offset += this.updateCarOffset(car, this.track.findSegment(car.z), playerSegment, playerW);
      const z = Util.increase(car.z, dt * car.speed, this.track.trackLength);
      if (z < car.z) car.lap += 1;
      this.put(car, z);
    }
  }

  /** How far the driver steers aside in this step: for the player, for slower traffic, or back onto the road. */
  updateCarOffset(car: Car, carSegment: Segment, playerSegment: Segment, playerW: number): number {
    if (carSegment.index - playerSegment.index > this.settings.drawDistance) return 0;
    const { segments } = this.track;
    const { playerX, speed } = this.player;
    const carW = widthOf(car.sprite);
    for (let i = 1; i < LOOKAHEAD; i++) {
      const segment = segments[(carSegment.index + i) % segments.length]!;
      if (
        segment === playerSegment &&
        car.speed > speed &&
        Util.overlap(playerX, playerW, car.offset, carW, 1.2)
      )
        return (asideOf(playerX, car) * (car.speed - speed)) / maxSpeed / i;
      for (const other of segment.cars)
        if (
          car.speed > other.speed &&
          Util.overlap(car.offset, carW, other.offset, widthOf(other.sprite), 1.2)
        )
          return (asideOf(other.offset, car) * (car.speed - other.speed)) / maxSpeed / i;
    }
    if (car.offset < -0.9) return 0.1;
    return car.offset > 0.9 ? -0.1 : 0;
  }

  carsAhead(): number {
    const { myLap, position } = this.player;
    let ahead = this.cars.length;
    for (const { lap, z } of this.cars) if (lap < myLap || (lap === myLap && z < position)) ahead -= 1;
    return ahead;
  }

  /** So many cars that are ahead fall behind the player. */
  gainPosition(points: number): void {
    const { myLap, position } = this.player;
    const ahead = this.cars.filter(({ lap, z }) => lap > myLap || (lap === myLap && z > position));
    for (const car of ahead.slice(0, Math.max(0, points))) {
      // Just after the start line, that is on the lap before.
      const z = position - PASSED;
      car.lap = z < 0 ? myLap - 1 : myLap;
      this.put(car, z < 0 ? z + this.track.trackLength : z);
    }
  }

  /** So many cars that are behind pass the player. */
  losePosition(points: number): void {
    const { myLap, position } = this.player;
    const behind = this.cars.filter(({ lap, z }) => lap < myLap || (lap === myLap && z < position));
    for (const car of behind.slice(0, Math.max(0, points))) {
      car.lap = myLap;
      // Past the end of the track it begins the next lap with its next step.
      this.put(car, position + PASSING);
    }
  }

  private put(car: Car, z: number): void {
    const before = this.track.findSegment(car.z);
    const after = this.track.findSegment(z);
    car.z = z;
    car.percent = Util.percentRemaining(z, this.settings.segmentLength);
    if (before === after) return;
    // Without a new list: this happens with nearly every step.
    const { cars } = before;
    cars.copyWithin(cars.indexOf(car), cars.indexOf(car) + 1);
    cars.length -= 1;
    after.cars.push(car);
  }
}

/** To which side a driver goes around something: away from the road's edge where it is near one. */
function asideOf(x: number, { offset }: Car): 1 | -1 {
  if (x > 0.5) return -1;
  if (x < -0.5) return 1;
  return offset > x ? 1 : -1;
}
