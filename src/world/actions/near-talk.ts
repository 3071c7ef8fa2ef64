import type { Client } from '../client/client';
import { itemConference } from '../talk/conference-names';
import { defineNear, type NearAction } from './registry';

/** Those around the thing talk among themselves; in a silent place they talk with nobody. */
export function talkApart(client: Client, objectId: string, muted: boolean): NearAction {
  const tell = (code: string) => client.postMessage('closeSpeech', { code, objectId });
  return {
    enter() {
      client.talk?.enterLocal(muted ? null : { id: itemConference(client.room.id, objectId) }, objectId);
      tell(objectId);
    },
    leave() {
      client.talk?.leaveLocal(objectId);
      tell('');
    },
  };
}

defineNear('talk', ({ muted }, client, { objectId = '' }) => talkApart(client, objectId, muted));
