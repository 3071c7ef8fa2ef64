import { documents } from '../../catalogue';
import { timeNow } from '../../model/time-now';
import type { Stores } from '../stores';

/** Puts a film on the list of those that were shown in a room. */
export function listFilm({ records }: Pick<Stores, 'records'>, room: string, video: string): Promise<void> {
  const date = timeNow();
  return records.put(documents.roomVideos(room).at(date), { video, date });
}
