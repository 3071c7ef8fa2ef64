import { compass } from '../../../engine/core';
import { standing } from '../../../game/direction';
import { sentAt, type PositionDocument } from '../../../model/position';
import { Trail, type Place } from '../../characters/trail';
import { tileOf } from '../ground';
import { seatPose } from './poses';
import type { FlatStage } from '../stage';

/** Tiles a second: who is slower stands. */
const STANDS = 0.25;
/** Tiles between two reports that tell which way somebody goes. */
const TURNS = 0.05;

/** Where somebody is whom no game server shows: between the places that presence reports, which are in tiles. */
export class Whereabouts {
  direction = 'stop';
  /** The yaw is the way on the ground, from east over south. */
  readonly place: Place = { x: 0, y: 0, z: 0, yaw: 0 };
  known = false;
  private readonly last: Place = { x: 0, y: 0, z: 0, yaw: 0 };
  private readonly trail = new Trail();
  private jumped = true;

  constructor(private readonly stage: FlatStage) {}

  reported(report: PositionDocument, now: number): void {
    const { x, y, f } = report;
    const { last } = this;
    const [dx, dy] = [Number(x) - last.x, Number(y) - last.y];
    if (this.known && Math.hypot(dx, dy) > TURNS) last.yaw = Math.atan2(dy, dx);
    last.x = Number(x);
    last.y = Number(y);
    if (this.trail.add(last, now, { sent: sentAt(report), last: f })) this.jumped = true;
    this.known = true;
  }

  follow(now: number, seconds: number): void {
    const { place } = this;
    const { x, y } = place;
    this.trail.read(now, place);
    const walks = !this.jumped && seconds > 0 && Math.hypot(place.x - x, place.y - y) / seconds > STANDS;
    this.jumped = false;
    this.direction = walks
      ? compass(Math.cos(place.yaw), Math.sin(place.yaw), this.stage.isometric)
      : this.rest();
  }

  /** Whoever stops on a seat sits. */
  private rest(): string {
    const { place, stage, direction } = this;
    const spot = stage.seatAt(tileOf(place));
    if (spot) return seatPose(spot.orientation);
    return direction.startsWith('sit') ? 'stop' : standing(direction);
  }
}
