import type { Client } from '../client/client';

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
    client.visit.on('space', () => this.send(true));
    client.inbox.take('getPosition', () => this.send(true));
  }

  step(time: number): void {
    const { pose } = this.client;
    const since = time - this.sentAt;
    const key = `${pose.at.x.toFixed(2)} ${pose.at.y.toFixed(2)} ${pose.yaw.toFixed(1)}`;
    if (since < EVERY || (key === this.sent && since < IDLE)) return;
    this.sent = key;
    this.send(false);
  }

  private send(force: boolean): void {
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
    });
  }
}

const round = (value: number) => Math.round(value * 1000) / 1000;
