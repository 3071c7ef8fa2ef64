/*
 * Turns what a page sends about walking into calls on its user's body: held controls become
 * `steer`, a tile to go to becomes `walkTo`. Without a user these handlers do nothing. `seatOf`
 * reads seats here and for status changes alike.
 */
import { commandNames, type PageCommands } from '../../../src/game/commands';
import { controlChange } from '../../../src/game/controls';
import { GROUND_REACH } from '../../../src/game/ground';
import { RUN_SPEED, WALK_SPEED } from '../../../src/game/walker';
import { Payload } from '../payload';
import { onCommand } from './registry';

const SEAT = /^sit(SE|SW|NW|NE)$/;

for (const name of commandNames) {
  const change = controlChange(name);
  if (!change) continue;
  // A yaw that isn't a finite number reaches `steer` as undefined, so a broken payload can't bring
  // NaN into the movement.
  onCommand(name as keyof PageCommands, ({ user }, yaw) => {
    user?.steer(change.control, change.held, Number.isFinite(yaw) ? (yaw as number) : undefined);
  });
}

onCommand('playerControlToTile', ({ user }, payload) => {
  const way = new Payload(payload);
  const place = { x: way.number('x', GROUND_REACH), y: way.number('y', GROUND_REACH) };
  user?.walkTo(place, { speed: way.flag('r') ? RUN_SPEED : WALK_SPEED, seat: seatOf(way, 'sit') });
});

/** The pose on a seat, when the page names one that there is. */
export function seatOf(payload: Payload, field: string): string | undefined {
  const pose = payload.has(field) ? payload.text(field, 10) : '';
  return SEAT.test(pose) ? pose : undefined;
}
