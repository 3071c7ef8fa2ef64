import type { Ray } from 'three';
import type { Client } from '../client/client';
import type { Gesture, Pull } from '../client/pointer';
import type { Reading } from './reading';

const FAR = 25;

/** What a hand points at. */
export interface Aim {
  /** Metres away. */
  far: number;
  /** A click does something there. */
  isUseful: boolean;
  /** What it is called, if it doesn't say so itself. */
  name: string;
}

/** What hands do in the mouse's place: their rays are the page's pointer while they point. */
export class Aiming {
  constructor(
    private readonly client: Client,
    private readonly reading: Reading,
  ) {}

  find(hand: number, ray: Ray): Aim {
    const { pointer, ground } = this.client;
    const found = pointer.find(this.take(hand, ray));
    const free = () => ground.clear(ray.origin, ray.direction, FAR);
    if (!found) return { far: free(), isUseful: false, name: '' };
    const { of, one } = found;
    return { far: of.far?.(one) ?? free(), isUseful: true, name: of.name?.(one) ?? '' };
  }

  press(hand: number, ray: Ray): void {
    this.client.pointer.press(this.take(hand, ray));
  }

  /** Whatever the hand holds goes with it. */
  move(hand: number, ray: Ray, pull: Pull): void {
    this.client.pointer.move({ ...this.take(hand, ray), pull });
  }

  click(hand: number, ray: Ray): void {
    if (!this.reading.putAway()) this.client.pointer.click(this.take(hand, ray));
  }

  release(hand: number, ray: Ray): void {
    this.client.pointer.release(this.take(hand, ray));
  }

  private take(hand: number, ray: Ray): Gesture {
    const { picker } = this.client.display;
    picker.hand = ray;
    picker.forget();
    // Fingers and the mouse have numbers from 0 on.
    return { id: -1 - hand, by: 'hand', x: 0, y: 0, shiftKey: false, altKey: false, ctrlKey: false };
  }
}
