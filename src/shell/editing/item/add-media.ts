/*
 * Uploads a file for a room and then lists it under the room's textures. One new id names both the
 * stored file and the entry. The room is changed last, so a failed upload leaves no entry behind.
 */
import { connectBackend } from '../../../backend/connect';
import { addressOf, uploadFile } from '../../../backend/files';
import { folders } from '../../../catalogue';
import { newId } from '../../../model/ids';
import type { Media, RoomRecord } from '../../../model/room';
import type { CompanyService } from '../../services/company.service';

export type MediaTab = 'images' | 'models';

/** Models that are heavier make everybody wait who enters the room. */
export const LARGEST_MODEL = 12;

export const fileKinds: Record<MediaTab, string> = { images: 'image/*', models: '.glb' };

/** Stores a file among the room's own media, and gives the new entry. */
export async function addMedia(
  { file, tab, room, backend }: { file: File; tab: MediaTab; room: RoomRecord; backend: CompanyService },
  progress: (part: number) => void,
): Promise<Media> {
  const id = newId();
  const connected = await connectBackend();
  // 'lamp.old.glb' is stored as the id plus '.glb'; a name without a dot, 'lamp', ends in '.lamp'.
  const name = `${id}.${file.name.split('.').pop() ?? 'bin'}`;
  const upload = { file, name, folder: folders.roomMedia(room.id, tab) };
  const address = await addressOf(
    await uploadFile(connected, upload, ({ bytesTransferred, totalBytes }) =>
      progress(bytesTransferred / Math.max(1, totalBytes)),
    ),
  );
  const title = file.name.replace(/\.\w+$/, '');
  const entry: Media =
    tab === 'images' ? { id, name: title, url: address } : { id, name: title, model: address };
  // The whole `textures` value is handed over, so the other tabs and the earlier entries are
  // copied along with the new one.
  const textures = { ...room.textures, [tab]: [...(room.textures?.[tab] ?? []), entry] };
  await backend.rooms.change(room, { textures });
  return entry;
}
