import type { PositionReport } from '../../../bridge/from-world';
import { viewOf, type RoomRecord } from '../../../model/room';
import { handle } from '../core/dispatcher';
import type { Host } from '../core/host';
import { rememberPlace } from '../core/places';

handle('position', takePosition);
handle('registerClick', ({ id }, { presence }) => {
  if (id) presence?.clickMark(id);
});
/** Presence starts with the visit; a page that asks for the people in it is told anew. */
handle('getUsers', (_message, { presence }) => presence?.people.introduce());

/** On tiles the orientation counts corners. */
function placeOf(
  { x, y, z = 0, orientation, ahead }: PositionReport,
  room: RoomRecord,
  space: string | number = 0,
) {
  const isAngle = typeof orientation === 'number' && viewOf(room) !== 'flat';
  return { position: { x, y, z }, space, ...(isAngle && { facing: orientation }), ...(ahead && { ahead }) };
}

/** The world page says where the own figure stands. */
export function takePosition(
  report: PositionReport,
  { presence, state, accounts }: Pick<Host, 'presence' | 'state' | 'accounts'>,
): void {
  state.spaceToEdit = null;
  const user = state.instagramUser;
  const placed = Number.isFinite(report.x) && Number.isFinite(report.y);
  if (!user || !placed || report.uid !== user.uid || !presence?.report(report)) return;
  const { x, y, z = 0 } = report;
  user.position = { x, y, z, room: state.room?.id };
  user.space = presence.space;
  if (state.room) rememberPlace(String(state.room.id), placeOf(report, state.room, presence.space));
  if (!user.positionDoor) return;
  // The door has done its work: the next visit begins where this one ends.
  user.positionDoor = null;
  accounts
    .change({ position: user.position, positionDoor: null })
    .catch((error: unknown) => console.warn(error));
}
