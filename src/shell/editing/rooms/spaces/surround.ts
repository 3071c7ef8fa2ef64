import { documents } from '../../../../catalogue';
import { viewOf, type RoomRecord } from '../../../../model/room';
import { FileRefused } from '../../../kit/files/file-drop.component';
import { agrees } from '../../../services/agree';
import type { RoomDesk } from '../room-desk';
import './spaces.texts';

/** The first 360-degree picture makes another kind of room: whoever has furnished this one is asked, and may refuse. */
export async function askToSurround({ room, host }: RoomDesk): Promise<void> {
  const becomes = viewOf({ ...room, backgroundPhoto: [{}] } as RoomRecord);
  const things = host.backend.items.present(documents.roomItems(room.id));
  if (becomes === viewOf(room) || !(things?.length || room.background2d?.length)) return;
  const question = { title: host.text('PICTURES_CHANGE'), text: host.text('PICTURES_CHANGE_TEXT') };
  if (!(await agrees(host, question))) throw new FileRefused(host.text('PICTURES_KEPT'));
}
