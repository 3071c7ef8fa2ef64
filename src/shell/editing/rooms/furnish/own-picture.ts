import type { ItemDocument } from '../../../../model/item';
import { writeMediaReference, type MediaKind } from '../../../../model/media-reference';
import { viewOf, type MediaList } from '../../../../model/room';
import type { Host } from '../../../host/core/host';
import { idOf } from '../../media/lists';
import '../../media/media.texts';
import '../../things/item-dialog.texts';
import { placingIn } from './placing';

/** What of the library something can look like, and how its record says so. */
const LOOKS: Partial<Record<MediaList, { kind: MediaKind; field: 'thumbnail' | 'model' }>> = {
  images: { kind: 'img', field: 'thumbnail' },
  icons: { kind: 'i3d', field: 'thumbnail' },
  models: { kind: 'model', field: 'model' },
};

/** Somebody brings a picture or chooses one, and points to where a thing that looks like it is to stand. */
export async function chooseOwnPicture(host: Host): Promise<void> {
  const { open, state, text, toasts } = host;
  const room = state.room!;
  const chosen = await open.ask('editCardMediaModal', { tabToEdit: 'images' });
  if (!chosen || state.room?.id !== room.id) return;
  const { entry, list, pack } = chosen;
  const look = LOOKS[list];
  // Flat rooms show no models.
  if (!look || (look.field === 'model' && viewOf(room) === 'flat'))
    return void toasts.show(text('KIT_WRONG_KIND'), 'warning');
  const id = idOf(entry);
  const { rows, cols } = entry as { rows?: number; cols?: number };
  const thing: ItemDocument = {
    name: entry.name || text('ITEM_NEW'),
    [look.field]: writeMediaReference({ ...(pack && { pack }), kind: look.kind, id }),
    ...(rows && cols && { rows, cols }),
    static: true,
  };
  placingIn(host).choose({ id: `own ${list} ${id}`, thing });
}
