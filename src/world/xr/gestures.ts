import type { Vector3 } from 'three';
import type { Vector } from '../../engine/core';
import { writeHands, type Hands } from '../../game/hands';
import type { Client } from '../client/client';
import type { Hand } from './hand';

/** Milliseconds between two words to the others about where the hands are. */
const EVERY = 100;

/** The user's real hands as their figure has them, here and for everybody else in the room. */
export class Gestures {
  hands: Hands = {};
  private toldAt = -Infinity;
  private told = '';

  constructor(private readonly client: Client) {}

  step(hands: readonly Hand[], eyes: Readonly<Vector3>): void {
    const wristOf = (wanted: XRHandedness) => hands.find(({ side }) => side === wanted)?.wrist;
    const right = wristOf('right');
    const left = wristOf('left');
    // Without the right one both arms rest.
    this.hands = right ? { right: this.onFigure(right, eyes), left: left && this.onFigure(left, eyes) } : {};
    const { time } = this.client.engine;
    if (time - this.toldAt < EVERY) return;
    this.toldAt = time;
    this.tell(this.hands);
  }

  end(): void {
    this.tell({});
  }

  /** The figure stands upright under the head, however its user leans. */
  private onFigure({ x, y, z }: Readonly<Vector3>, eyes: Readonly<Vector3>): Vector {
    const { at, yaw } = this.client.pose;
    const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
    const [aside, back] = [x - eyes.x, y - eyes.y];
    return { x: aside * cos + back * sin, y: back * cos - aside * sin, z: z - at.z };
  }

  private tell(hands: Hands): void {
    const { game } = this.client;
    const written = writeHands(hands);
    // Whoever comes to the server, for the first time or again, has hands there only when told.
    if (!game?.connected) this.told = '';
    else if (written !== this.told) {
      game.send('updateUserStatus', { hands: written });
      this.told = written;
    }
  }
}
