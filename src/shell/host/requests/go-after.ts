import { documents } from '../../../catalogue';
import { PRESENCE, type PositionDocument } from '../../../model/position';
import type { Contact } from '../../services/app-data.service';
import type { Page } from '../../services/page';
import { getsInto } from '../core/entry';

type Needs = Pick<Page, 'backend' | 'dialogs' | 'go' | 'state' | 'text'>;

/** Goes to the room in which somebody is now. Their record names the last one; they may have left it. */
export async function teleport({ uid, full_name = '' }: Contact, host: Needs): Promise<boolean> {
  const { backend, dialogs, go, text } = host;
  const { records, rooms } = backend;
  const user = await records.read(documents.users().at(uid)).catch(() => undefined);
  const id = user?.room;
  const place = id && (await records.read(documents.positions(id).at(uid)).catch(() => undefined));
  const room = place && isPresent(place) ? await rooms.load(id).catch(() => undefined) : undefined;
  if (!room) {
    await dialogs.ask({ title: text('PERSON_AWAY'), text: text('PERSON_AWAY_TEXT') });
    return false;
  }
  if (!(await getsInto(room, host))) return false;
  const { confirmed } = await dialogs.ask({
    title: text('CONTACT_SCREEN_COMPONENT_14'),
    text: `${full_name || user?.full_name}${text('PERSON_ELSEWHERE')}${room.roomName || room.name}`,
    confirm: text('ENTER'),
    cancel: text('CANCEL'),
    close: true,
  });
  if (confirmed) go.room(room.id);
  return confirmed;
}

/** Whoever left without a word is marked by those who miss them. */
const isPresent = ({ a }: Pick<PositionDocument, 'a'>) => a !== PRESENCE.probed;
