import type { Decoration, RoomEdit } from '../../../model/room';
import { linkFrom } from '../../services/link-from';
import type { Page } from '../../services/page';
import { noteRoomEdit } from '../core/steps';
import { postedToWorld } from '../core/world-port';

type Needs = Pick<Page, 'backend' | 'dialogs' | 'state' | 'text'>;

/**
 * Asks to which page a decoration of the present room leads, and has it lead there for everybody. Answers with the new
 * address, which is empty where it shows no page any more; undefined when it is as it was.
 */
export async function askLink(
  decoration: { id: string; link?: string | undefined },
  page: Needs,
): Promise<string | undefined> {
  const { dialogs, text } = page;
  let saved: string | undefined;
  await dialogs.ask({
    title: text('SUB_ROOM_LINK'),
    inputs: [{ name: 'link', label: text('LINK_ADDRESS'), value: decoration.link }],
    confirm: text('SAVE'),
    cancel: text('CANCEL'),
    work: async ({ link: typed }) => {
      const link = linkFrom(String(typed ?? ''));
      if (link === undefined) return text('LINK_WRONG');
      await saveLink(decoration.id, link, page);
      saved = link;
      return undefined;
    },
  });
  return saved;
}

async function saveLink(id: string, link: string, { backend, state }: Needs): Promise<void> {
  const room = state.room!;
  const storing = backend.rooms.edit(room, ({ roomObjects = [] }) => ({
    roomObjects: roomObjects.map((one) => (one.objectId === id ? leadingTo(link, one) : one)),
  }));
  const show = (_: unknown, { after }: RoomEdit) => {
    const param = after.roomObjects?.find(({ objectId }) => objectId === id)?.param;
    if (param) postedToWorld.send('updateObjectParams', { param: { objectId: id, param } });
  };
  noteRoomEdit(room.id, storing, show);
  const edit = await storing;
  if (!edit) throw new Error(`Room ${room.id} has been removed.`);
  show(undefined, edit);
}

/** What a click does reads the link beside its own action. */
function leadingTo(link: string, decoration: Decoration): Decoration {
  const [click, ...more] = decoration.triggers?.onClick ?? [];
  const param = { ...click?.param, ...decoration.param, link };
  const onClick = click && [{ ...click, param }, ...more];
  return { ...decoration, param, ...(onClick && { triggers: { ...decoration.triggers, onClick } }) };
}
