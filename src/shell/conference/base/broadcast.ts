import { computed, type Signal } from '@angular/core';
import { documents } from '../../../catalogue';
import { liveRecord } from '../../services/live-list';
import { streamOf } from '../../services/stream';

/** The video that a room shows to whoever looks on from elsewhere, as it is now; empty while it shows none. */
export function broadcastOf(room: () => string | undefined): Signal<string> {
  const { record } = liveRecord(() => {
    const id = room();
    return id ? documents.rooms().at(id) : undefined;
  });
  return computed(() => {
    const video = record()?.video ?? '';
    return streamOf(video) ? video : '';
  });
}
