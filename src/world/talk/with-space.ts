import type { Client } from '../client/client';
import { canJitsi, spaceConference } from './conference-names';
import type { TalkService } from './talk-service';

type Visitor = Pick<Client, 'on' | 'people' | 'postMessage' | 'room' | 'uid' | 'visit'>;

/** The conference is that of the space the user is in, except while the user is in one apart. */
export function keepWithSpace(client: Visitor, talk: TalkService): void {
  let isHere = false;
  const join = () => {
    const { room, uid, people, visit } = client;
    if (!isHere || people.alone || talk.localConference || !canJitsi(room, uid)) return;
    if (!room.locked) talk.letInto = room.id;
    if (talk.letInto !== room.id) return;
    const name = people.self?.record.full_name ?? '';
    talk.initJitsi({ id: spaceConference(room, visit.mySpace), jitsiServer: room.jitsiServer }, uid, name);
  };
  client.on('arrived', () => {
    isHere = true;
    join();
    // In a room where nobody may speak nothing is left open.
    if (!talk.api) talk.closeDevices();
  });
  client.on('leaving', () => {
    isHere = false;
    talk.leaveRoom();
  });
  client.visit.on('space', join);
  talk.on('apart', join);
  talk.on('letIn', join);
  talk.on('locked', () => client.postMessage('lockedOut'));
}
