import { Ray, Raycaster, Vector3 } from 'three';
import type { Client } from '../client/client';
import type { CharacterContainer3D } from './container-3d';

/** Around the upright line through a body. */
const GIRTH = 0.3;

const caster = new Raycaster();
const feet = new Vector3();
const head = new Vector3();
const near = new Vector3();

/**
 * The nearest person under the pointer that nothing hides. The own figure stands in the way of what its user looks
 * at, so it is meant only where nobody and nothing else is.
 */
export function personUnderPointer(
  { display, ground }: Client,
  people: Iterable<CharacterContainer3D>,
): CharacterContainer3D | undefined {
  display.picker.aim(caster);
  const { ray } = caster;
  let self: CharacterContainer3D | undefined;
  let found: CharacterContainer3D | undefined;
  let distance = Infinity;
  for (const person of people) {
    // Hands begin beside the own body, and point past it.
    if (person.isSelf && display.picker.hand) continue;
    const far = person.figure.isDrawn ? reach(ray, person) : Infinity;
    if (far >= distance) continue;
    if (person.isSelf) self = person;
    else {
      distance = far;
      found = person;
    }
  }
  const thing = display.picker.pick?.hit.distance ?? Infinity;
  if (!found) return thing === Infinity ? self : undefined;
  const front = distance - GIRTH;
  return thing > front && ground.clear(ray.origin, ray.direction, distance) >= front ? found : undefined;
}

function reach(ray: Ray, { figure }: CharacterContainer3D): number {
  const { x, y, z } = figure.stance;
  feet.set(x, y, z + GIRTH);
  head.set(figure.head.x, figure.head.y, figure.head.z);
  return ray.distanceSqToSegment(feet, head, near) < GIRTH ** 2 ? near.distanceTo(ray.origin) : Infinity;
}

/** A click on somebody asks them to talk. */
export function clickOn(
  client: Client,
  { person, translation }: Pick<CharacterContainer3D, 'person' | 'translation'>,
): void {
  const { uid, record } = person;
  if (uid === client.uid) client.postMessage('clickedMe');
  else if (client.uid === '1') client.postMessage('needLogin');
  else
    client.postMessage('askToTalk', {
      type: 'requestStart',
      uid,
      full_name: record.full_name ?? '',
      profile_picture: record.profile_picture ?? '',
      // Older hosts count in tiles of 40 units from 1.
      x: translation.x / 40 + 1,
      y: translation.y / 40 + 1,
    });
}
