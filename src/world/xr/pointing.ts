import type { Ray } from 'three';
import type { Entity, Vector } from '../../engine/core';
import { charactersOf, type Characters } from '../characters/characters';
import { personUnderPointer } from '../characters/clicks';
import type { Client } from '../client/client';
import { isForLooking } from '../control/look-around';
import { targetUnderPointer } from '../control/target';
import type { Reading } from './reading';

const FAR = 25;
/** A thing is hidden by a wall this much nearer than it. */
const THICKNESS = 0.6;
/** From the middle of a body to its front. */
const GIRTH = 0.3;

/** What a hand points at. */
export interface Aim {
  /** Metres away. */
  far: number;
  /** A click does something there. */
  isUseful: boolean;
  /** What it is called, if it doesn't say so itself. */
  name: string;
}

/** What hands do in the mouse's place. */
export class Pointing {
  private characters: Characters | undefined;

  constructor(
    private readonly client: Client,
    private readonly reading: Reading,
  ) {
    charactersOf(client).then(
      (characters) => (this.characters = characters),
      () => undefined,
    );
  }

  find(ray: Ray): Aim {
    const { client } = this;
    this.take(ray);
    const free = client.ground.clear(ray.origin, ray.direction, FAR);
    const { pick } = client.display.picker;
    const person = personUnderPointer(client, this.characters?.containers.values() ?? []);
    if (person) return { far: distance(ray, person.figure.head) - GIRTH, isUseful: true, name: '' };
    if (pick && pick.hit.distance < free + THICKNESS && isUseful(pick.entity))
      return { far: pick.hit.distance, isUseful: true, name: nameOf(pick.entity) };
    const place = isForLooking(client.room) ? undefined : targetUnderPointer(client)?.point;
    return { far: place ? distance(ray, place) : free, isUseful: place !== undefined, name: '' };
  }

  /** Uses what the hand points at, or walks there. */
  click(ray: Ray): void {
    const { client, reading } = this;
    this.take(ray);
    if (reading.putAway()) return;
    if (client.clickTaken() || isForLooking(client.room)) return;
    const target = targetUnderPointer(client);
    if (target) client.walk?.move(target.point, target.seat);
  }

  private take(ray: Ray): void {
    const { picker } = this.client.display;
    picker.hand = ray;
    picker.forget();
  }
}

const distance = ({ origin }: Ray, { x, y, z }: Vector) =>
  Math.hypot(x - origin.x, y - origin.y, z - origin.z);

/** Some things only stand there, and say so. */
const isUseful = (entity: Entity) => !('isUseful' in entity) || entity.isUseful === true;

const nameOf = (entity: Entity) => ('name' in entity && typeof entity.name === 'string' ? entity.name : '');
