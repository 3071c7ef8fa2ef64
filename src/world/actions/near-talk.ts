import { itemConference } from '../talk/conference-names';
import { defineNear } from './near';

// Those around the thing talk among themselves; in a silent place they talk with nobody.
defineNear('talk', ({ muted }, client, { objectId = '' }) => {
  const tell = (code: string) => client.postMessage('closeSpeech', { code, objectId });
  return {
    enter() {
      client.talk?.enterLocal(muted ? null : { id: itemConference(client.room.id, objectId) });
      tell(objectId);
    },
    leave() {
      client.talk?.leaveLocal();
      tell('');
    },
  };
});
