/*
 * Furnishes the meeting room through a single `put` bound to it: the way back to the plaza, Dora
 * with her words, the screens listed in the place file, a bell and some steam. Positions come
 * partly from the place file and partly from numbers written here.
 */
import type { Book } from './book';
import { action, particles, putInto, standing } from './items';
import { characterSpot, placeFiles } from './places';
import { mat, npcItem, screenItem, wayTo } from './room-items';
import { rooms } from './rooms';
import { modelOf, pictureOf, soundOf } from './things';

/** Where the neighbours decide. Whoever waits may look at what there is to choose from, and tell Dora. */
export function writeMeetingRoom(book: Book): void {
  const put = putInto(book, rooms.meeting);
  put({ ...mat({ x: 0, y: 6.9, z: 0, yaw: 0 }), ...wayTo('Praça da Fonte', rooms.plaza, 'plaza', 2.5, 2.6) });
  put(
    npcItem('dora', characterSpot('meeting', 'minutes'), {
      pt: 'A, B, C ou D?\nVote antes que\no café acabe.',
      es: '¿A, B, C o D?\nVota antes del\núltimo café.',
      en: 'A, B, C or D?\nVote before\nthe coffee’s gone.',
    }),
  );
  // The place file must have at least one space, otherwise this throws.
  for (const screen of placeFiles('meeting').spaces[0]!.screens) put(screenItem(screen, rooms.meeting));
  // `standing` sets a scale of 1, so the smaller scale has to come after the spread.
  put({
    ...standing({ x: -0.45, y: 0.7, z: 0.75, yaw: Math.PI }, 0.3),
    name: 'Sino de pedir a palavra',
    model: modelOf('bell-green'),
    scale: { x: 0.6, y: 0.6, z: 0.6 },
    thumbnail: pictureOf('bell'),
    triggers: { onClick: [action('audioShow', { url: soundOf('bell-green') })], onOver: [action('tooltip')] },
  });
  // These settings replace those of the `smoke` preset one by one at the top level only: `shape`
  // or `noise` given here displaces the preset's whole object.
  put(
    particles('Vapor', { x: -4.7, y: 1.3, z: 1.32, yaw: 0 }, 'smoke', {
      maxParticles: 30,
      emission: { rateOverTime: 8 },
      startLifetime: { min: 1.5, max: 2.5 },
      startSize: { min: 0.25, max: 0.5 },
      startColor: { min: { r: 1, g: 1, b: 1 }, max: { r: 1, g: 1, b: 1 } },
      gravity: 0,
      shape: { shape: 'CONE', cone: { angle: 0.2, radius: 0.03 } },
      noise: { isActive: false },
    }),
  );
}
