import { trackPoint, type Segment } from './segment';
import type { Settings } from './settings';
import { COLORS, SPRITES, type Box } from './sheets';
import { Util } from './util';

/** Lengths in segments, heights in lengths of a segment. */
export const ROAD = {
  LENGTH: { NONE: 0, SHORT: 25, MEDIUM: 50, LONG: 100 },
  HILL: { NONE: 0, LOW: 20, MEDIUM: 40, HIGH: 60 },
  CURVE: { NONE: 0, EASY: 2, MEDIUM: 4, HARD: 6 },
} as const;
const { LENGTH, HILL, CURVE } = ROAD;

/** Where the first things stand, and how many segments before the end the last ones may. */
const START_LINE = 20;
const FIRST_GROUP = 10;
const GROUP = 50;

/** One round of road: the same hills and bends every time, with other things beside them. */
export class Track {
  segments: Segment[] = [];
  trackLength = 0;

  constructor(private readonly settings: Settings) {}

  /** The segment at a distance; past the end of the track it is one of the next round. */
  findSegment(z: number): Segment {
    return this.segments[Math.floor(z / this.settings.segmentLength) % this.segments.length]!;
  }

  lastY(): number {
    return this.segments.at(-1)?.p2.world.y ?? 0;
  }

  addSegment(curve: number, y: number): void {
    const { segmentLength, rumbleLength } = this.settings;
    const index = this.segments.length;
    this.segments.push({
      index,
      p1: trackPoint(this.lastY(), index * segmentLength),
      p2: trackPoint(y, (index + 1) * segmentLength),
      curve,
      sprites: [],
      cars: [],
      color: Math.floor(index / rumbleLength) % 2 ? COLORS.DARK : COLORS.LIGHT,
      looped: false,
      fog: 1,
      clip: 0,
    });
  }

  /** A piece of road that eases into its bend, holds it and eases out, while it rises or falls all the way. */
  addRoad(enter: number, hold: number, leave: number, curve: number, y?: number): void {
    const startY = this.lastY();
    const endY = startY + Util.toInt(y) * this.settings.segmentLength;
    const total = enter + hold + leave;
    const heightAt = (n: number) => Util.easeInOut(startY, endY, n / total);
    for (let n = 0; n < enter; n++) this.addSegment(Util.easeIn(0, curve, n / enter), heightAt(n));
    for (let n = 0; n < hold; n++) this.addSegment(curve, heightAt(enter + n));
    for (let n = 0; n < leave; n++)
      this.addSegment(Util.easeInOut(curve, 0, n / leave), heightAt(enter + hold + n));
  }

  addStraight(num?: number): void {
    const length = num || LENGTH.MEDIUM;
    this.addRoad(length, length, length, 0, 0);
  }

  addHill(num?: number, height?: number): void {
    const length = num || LENGTH.MEDIUM;
    this.addRoad(length, length, length, 0, height || HILL.MEDIUM);
  }

  addCurve(num?: number, curve?: number, height?: number): void {
    const length = num || LENGTH.MEDIUM;
    this.addRoad(length, length, length, curve || CURVE.MEDIUM, height || HILL.NONE);
  }

  addLowRollingHills(num?: number, height?: number): void {
    const length = num || LENGTH.SHORT;
    const high = height || HILL.LOW;
    this.addPieces(length, [
      [0, high / 2],
      [0, -high],
      [CURVE.EASY, high],
      [0, 0],
      [-CURVE.EASY, high / 2],
      [0, 0],
    ]);
  }

  addSCurves(): void {
    this.addPieces(LENGTH.MEDIUM, [
      [-CURVE.EASY, HILL.NONE],
      [CURVE.MEDIUM, HILL.MEDIUM],
      [CURVE.EASY, -HILL.LOW],
      [-CURVE.EASY, HILL.MEDIUM],
      [-CURVE.MEDIUM, -HILL.MEDIUM],
    ]);
  }

  addBumps(): void {
    this.addPieces(
      10,
      [5, -2, -5, 8, 5, -7, 5, -2].map((y) => [0, y]),
    );
  }

  /** Comes down to where the track begins. */
  addDownhillToEnd(num?: number): void {
    const length = num || 200;
    this.addRoad(length, length, length, -CURVE.EASY, -this.lastY() / this.settings.segmentLength);
  }

  private addPieces(length: number, pieces: readonly (readonly [curve: number, y: number])[]): void {
    for (const [curve, y] of pieces) this.addRoad(length, length, length, curve, y);
  }

  resetRoad(): void {
    this.segments = [];
    this.addStraight(LENGTH.SHORT);
    this.addLowRollingHills();
    this.addSCurves();
    this.addCurve(LENGTH.MEDIUM, CURVE.MEDIUM, HILL.LOW);
    this.addBumps();
    this.addLowRollingHills();
    this.addCurve(LENGTH.LONG * 2, CURVE.MEDIUM, HILL.MEDIUM);
    this.addStraight();
    this.addHill(LENGTH.MEDIUM, HILL.HIGH);
    this.addSCurves();
    this.addCurve(LENGTH.LONG, -CURVE.MEDIUM, HILL.NONE);
    this.addHill(LENGTH.LONG, HILL.HIGH);
    this.addCurve(LENGTH.LONG, CURVE.MEDIUM, -HILL.LOW);
    this.addBumps();
    this.addHill(LENGTH.LONG, -HILL.MEDIUM);
    this.addStraight();
    this.addSCurves();
    this.addDownhillToEnd();

    this.resetSprites();
    const { playerZ, rumbleLength, segmentLength } = this.settings;
    this.findSegment(playerZ + START_LINE * segmentLength).color = COLORS.START;
    for (const last of this.segments.slice(-rumbleLength)) last.color = COLORS.FINISH;
    this.trackLength = this.segments.length * segmentLength;
  }

  addSprite(n: number, source: Box, offset: number): void {
    this.segments[n]!.sprites.push({ source, offset });
  }

  /** A billboard on one edge and five low things beyond the other, all along the road. */
  resetSprites(): void {
    this.addSprite(START_LINE, SPRITES.PODIUM, 1);
    this.addSprite(START_LINE, SPRITES.SIGNAL, -1);
    for (let n = FIRST_GROUP; n < this.segments.length - GROUP; n += GROUP) {
      const side = Util.randomChoice([1, -1]);
      const somewhere = () => n + Util.randomInt(0, GROUP);
      this.addSprite(somewhere(), Util.randomChoice(SPRITES.BILLBOARDS), -side);
      for (let i = 0; i < 5; i++)
        this.addSprite(somewhere(), Util.randomChoice(SPRITES.PLANTS), side * (1.5 + Math.random()));
    }
  }
}
