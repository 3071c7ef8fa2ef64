import { Path } from '../../../engine/core';
import { KICK_PAUSE, KICK_SPEED, kickTarget } from '../../../game/ball';
import type { ItemDocument } from '../../../model/item';
import type { Client } from '../../client/client';
import type { FlatStage } from '../stage';
import { Item2D } from './item-2d';
import { Lead, StreamedBall } from './streamed';

/** It hops so often a second while it rolls, so high in tiles. */
const HOPS = 3;
const HOP = 0.18;
/** Tiles from its middle within which one stands on it. */
const MIDDLE = 0.3;
/** Milliseconds without a move. */
const STILL_AFTER = 100;

/** A ball. Whoever walks into it kicks it. The game server, where there is one, rolls it for everybody. */
export class Ball extends Item2D {
  static override readonly classId: string = 'Ball';
  private readonly lead: Lead;
  private readonly path: Path;
  private readonly last = { x: 0, y: 0 };
  private readonly cameFrom = { x: -0.7, y: 0 };
  private kickedAt = -Infinity;
  private rolledAt = -Infinity;

  constructor(client: Client, stage: FlatStage, record: ItemDocument) {
    super(client, stage, record);
    this.path = this.addComponent(Path, stage.foreground);
    this.path.speed = KICK_SPEED;
    this.lead = new Lead(stage, StreamedBall, () => {
      const { x = 0, y = 0 } = this.record.position ?? {};
      const { objectId: bid, record } = this;
      client.game?.send('ballEntity', {
        bid,
        texture: record.texture ?? '',
        initPos: { x, y, z: 0 },
        room: client.room.id,
      });
    });
  }

  /** One plays with it, and leaves it there. */
  override get isUseful(): boolean {
    return false;
  }

  override update(_delta: number, time: number): void {
    const { client, translation: at, stage, last } = this;
    const isServed = Boolean(client.game?.connected);
    const lead = this.lead.get(this.objectId, isServed, time);
    if (isServed && !lead) return;
    const { x, y } = lead?.translation ?? at;
    if (x !== last.x || y !== last.y) this.rolledAt = time;
    last.x = x;
    last.y = y;
    const rolls = time - this.rolledAt < STILL_AFTER;
    const hop = rolls ? Math.abs(Math.sin((time / 1000) * HOPS * Math.PI)) * HOP * stage.tile : 0;
    if (rolls || at.z) this.translateTo(x, y, hop);
    if (time - this.kickedAt > KICK_PAUSE) this.kick(time);
  }

  /** The side from which the user touches it. Whoever has come to stand right on it kicks it on the way they came. */
  private side({ x, y }: { x: number; y: number }): { x: number; y: number } {
    const { place, cameFrom } = this;
    const [dx, dy] = [x - place.x, y - place.y];
    const far = Math.hypot(dx, dy);
    if (far > MIDDLE) {
      cameFrom.x = (dx / far) * 0.7;
      cameFrom.y = (dy / far) * 0.7;
      return { x, y };
    }
    return { x: place.x + cameFrom.x, y: place.y + cameFrom.y };
  }

  private kick(time: number): void {
    const { client, path, place, objectId: bid } = this;
    const to = client.people.self && kickTarget(place, this.side(client.pose.at));
    if (!to) return;
    this.kickedAt = time;
    if (client.game?.connected) client.game.send('touchMe', { bid, x: to.x, y: to.y, spd: KICK_SPEED });
    else {
      path.clear().add(Math.trunc(to.x), Math.trunc(to.y));
      path.start();
    }
  }
}
