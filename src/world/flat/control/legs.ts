import type { Tile, Vector } from '../../../engine/core';
import { wayOf, type Controls } from '../../../game/controls';
import type { Client } from '../../client/client';
import type { Legs } from '../../client/legs';
import { tileOf } from '../ground';
import { seatPose } from '../people/poses';
import type { FlatStage } from '../stage';
import { OwnSteps } from './own-steps';
import { ServerSteps } from './server-steps';
import type { Steps } from './steps';

/** The server has so long, in milliseconds, to put the user where the page has them. */
const PUT_WITHIN = 1500;

const isWalking = (direction: string) => /^r?[NESW]/.test(direction);

/** The own user's legs in a room of tiles. Writes the pose that the figure, the camera and the reports follow. */
export class FlatLegs implements Legs {
  runs = false;
  private steps: Steps;
  /** The pose is ahead of the server until then. */
  private awaited = 0;
  /** Something done while standing, such as a dance. */
  private acting = '';
  /** On a seat that stands there. */
  private sat = false;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
  ) {
    this.steps = new OwnSteps(stage.foreground);
    const jumped = client.pose.on('jumped', () => this.land());
    stage.keep(() => {
      client.pose.off(jumped);
      this.steps.end?.();
    });
    this.land();
  }

  /** Walks to the tile of a place, and sits down if that is a seat. */
  move(target: Pick<Vector, 'x' | 'y'>): void {
    const tile = tileOf(target);
    const spot = this.stage.seatAt(tile);
    if (spot && this.isTaken(tile)) return;
    const runs = this.runs || this.client.pose.hurries;
    this.client.pose.emit('setsOut');
    this.steps.walkTo(tile, { seat: spot && seatPose(spot.orientation), runs });
    this.stage.emit('heads', tile);
  }

  act(name: string): void {
    this.acting = name === 'stop' ? '' : name;
  }

  steer(controls: Controls): void {
    if (wayOf(controls)) this.client.pose.emit('setsOut');
    this.steps.steer(controls, this.runs || this.client.pose.hurries);
  }

  step(): void {
    this.followLine();
    const { client, steps, stage } = this;
    const { pose, ground, visit } = client;
    const [x, y] = [steps.place.x / stage.tile, steps.place.y / stage.tile];
    if (this.awaited) {
      const isThere = Math.max(Math.abs(x - pose.at.x), Math.abs(y - pose.at.y)) < 1.5;
      if (!isThere && client.engine.time < this.awaited) return;
      this.awaited = 0;
    }
    const walked = pose.walking;
    pose.at.x = x;
    pose.at.y = y;
    this.keepSeat();
    pose.walking = isWalking(steps.direction);
    if (pose.walking) {
      this.acting = '';
      visit.mySpace = ground.under(x, y, 0)?.space ?? visit.mySpace;
    }
    pose.clip = this.acting || steps.direction;
    if (walked && !pose.walking) pose.emit('stopped');
  }

  /** Somebody may take the seat away: then the user stands up. */
  private keepSeat(): void {
    const { steps, stage, client } = this;
    const sits = steps.direction.startsWith('sit');
    const hasSeat = sits && stage.seatAt(tileOf(client.pose.at)) !== undefined;
    if (this.sat && sits && !hasSeat) steps.putAt(client.pose.at);
    this.sat = hasSeat;
  }

  /** The server moves the user as soon as it shows them, and the page while the line is gone. */
  private followLine(): void {
    const { people, uid, game } = this.client;
    const body = people.streamed.get(uid);
    const { steps } = this;
    if (body && game) {
      if (steps instanceof ServerSteps && steps.body === body) return;
      this.change(new ServerSteps(game, body, this.stage.foreground));
    } else if (steps instanceof ServerSteps) this.change(new OwnSteps(this.stage.foreground, steps));
  }

  private change(steps: Steps): void {
    this.steps.end?.();
    this.steps = steps;
    this.put();
  }

  /** Who comes from elsewhere stands in the middle of a tile. */
  private land(): void {
    const { at } = this.client.pose;
    const { x, y } = tileOf(at);
    at.x = x + 0.5;
    at.y = y + 0.5;
    this.put();
  }

  /** Has the user be where the pose says. */
  private put(): void {
    const { pose, engine } = this.client;
    const { steps, stage } = this;
    const tile = tileOf(pose.at);
    const { x, y } = tileOf({ x: steps.place.x / stage.tile, y: steps.place.y / stage.tile });
    this.acting = '';
    if (x === tile.x && y === tile.y) return;
    // A server that was away knows nothing of seats taken before.
    const sits = pose.clip.startsWith('sit') && stage.seatAt(tile);
    steps.putAt(pose.at, sits ? pose.clip : undefined);
    this.awaited = engine.time + PUT_WITHIN;
  }

  private isTaken({ x, y }: Tile): boolean {
    const { people, uid } = this.client;
    const { tile } = this.stage;
    return [...people.all].some((person) => {
      if (person.uid === uid) return false;
      const streamed = people.streamed.get(person.uid)?.translation;
      const place = streamed ? { x: streamed.x / tile, y: streamed.y / tile } : person.position;
      return !!place && Math.floor(place.x) === x && Math.floor(place.y) === y;
    });
  }
}
