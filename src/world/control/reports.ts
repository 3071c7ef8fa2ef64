import type { PositionReport } from '../../bridge/from-world';
import type { Vector } from '../../engine/core';
import type { Client } from '../client/client';
import { isForLooking } from './look-around';

/** As often as the host takes them. */
const EVERY = 110;
/** A standing user says now and then that they are still here. */
const IDLE = 20_000;

/** Tells the host where the own user is: often while walking, and surely when the walk is over. */
export class Reports {
  private sentAt = 0;
  private sent = '';

  constructor(private readonly client: Client) {
    client.pose.on('stopped', () => this.send(true));
    client.pose.on('jumped', () => this.send(true));
    // Nobody has heard of the steps that were taken ahead of the shell.
    client.on('arrived', () => this.send(true));
    client.visit.on('space', () => this.send(true));
    client.inbox.take('getPosition', () => this.send(true, { ahead: groundAhead(client) }));
  }

  step(time: number): void {
    const { pose } = this.client;
    const since = time - this.sentAt;
    const { x, y, z } = pose.at;
    // Whoever climbs stays above the same point.
    const key = `${[x, y, z].map((each) => each.toFixed(2)).join(' ')} ${pose.yaw.toFixed(1)}`;
    if (since < EVERY || (key === this.sent && since < IDLE)) return;
    this.sent = key;
    this.send(false);
  }

  private send(force: boolean, more: Pick<PositionReport, 'ahead'> = {}): void {
    const { client } = this;
    const { at, yaw } = client.pose;
    if (!client.uid || !client.people.self || !client.visit.placed) return;
    this.sentAt = client.engine.time;
    client.postMessage('position', {
      uid: client.uid,
      x: round(at.x),
      y: round(at.y),
      z: round(at.z),
      orientation: round(yaw),
      space: client.visit.mySpace,
      ...(force && { force }),
      ...more,
    });
  }
}

/** An arm and a step, in metres. */
const AHEAD = 0.9;
/** Whoever has no figure sees the floor only from there on. */
const IN_SIGHT = 3;
/** So near to a wall nothing is put down before it. */
const ROOM = 0.4;

/** What is put down one after the other lies beside each other, so far apart, as an arm reaches: in radians. */
const APART = 0.4;
const SIDES = [0, 0.5, -0.5, 1, -1, 1.5, -1.5] as const;

type Around = Pick<Client, 'ground' | 'pose' | 'room' | 'things'>;

/** Where something lies that the user puts down: on tiles the next free one, else before their feet. */
export function groundAhead(client: Around): Vector {
  const { ground, pose, things } = client;
  const aside = ground.beside?.(pose.at, [pose.at], false);
  if (aside) return aside;
  const places = [...things.all].map(({ place }) => place);
  const isFree = (spot: Vector) =>
    places.every(({ x, y, z }) => Math.hypot(x - spot.x, y - spot.y, z - spot.z) >= APART);
  const spots = SIDES.map((side) => groundTowards(client, pose.yaw + side));
  return spots.find(isFree) ?? spots[0]!;
}

function groundTowards({ ground, pose: { at }, room }: Around, yaw: number): Vector {
  const way = { x: Math.sin(yaw), y: -Math.cos(yaw), z: 0 };
  const far = isForLooking(room) ? IN_SIGHT : AHEAD;
  const free = ground.clear({ x: at.x, y: at.y, z: at.z + ROOM }, way, far + ROOM) - ROOM;
  const step = Math.max(0, Math.min(far, free));
  const [x, y] = [at.x + way.x * step, at.y + way.y * step];
  return { x, y, z: ground.under(x, y, at.z)?.z ?? at.z };
}

const round = (value: number) => Math.round(value * 1000) / 1000;
