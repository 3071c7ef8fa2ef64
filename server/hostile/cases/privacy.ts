import { once } from 'node:events';
import { expect } from 'vitest';
import { WebSocket } from 'ws';
import { SIGNALLING_PATH } from '../../../src/game/signalling';
import { callRoom } from '../../../src/model/chat';
import { cases } from '../case';

export default cases(
  {
    name: 'a guest wants to hear what two people say to each other',
    async run(town) {
      const { idToken: token } = await town.guest();
      const socket = new WebSocket(`${town.gameServer}${SIGNALLING_PATH}`);
      await once(socket, 'open');
      const conference = callRoom('noah', 'lucia');
      for (const said of [
        { kind: 'identify', token },
        { kind: 'join', conference },
      ])
        socket.send(JSON.stringify(said));
      const [answer] = (await once(socket, 'message')) as [Buffer];
      expect(JSON.parse(String(answer))).toEqual({ kind: 'refused', reason: 'locked' });
      socket.close();
    },
  },
  {
    name: 'a guest asks who is where, and what is said in all rooms',
    async run(town) {
      const line = await town.realtime(await town.guest());
      const everything = ['attendance', 'topics', 'talk/room', 'chatOnRoom', 'room_notifications', 'inHand'];
      for (const p of [...everything, 'topics/peers/negotiations'])
        expect([p, (await line.ask('q', { p, h: '' })).s]).toEqual([p, 'permission_denied']);
      expect((await line.ask('q', { p: 'attendance/1644803653158', h: '' })).s).toBe('ok');
      line.close();
    },
  },
  {
    name: 'somebody rings under another’s name, and puts themselves among a stranger’s contacts',
    async run(town) {
      const kai = await town.person('kenji');
      const { full_name } = (await town.read(kai, `users/${kai.uid}`))!;
      const line = await town.realtime(kai);
      const ring = async (senderName: unknown) => {
        const call = { kind: 'newCellJitsi', senderUid: kai.uid, senderName, subject: 'x', message: 'x' };
        return (await line.ask('p', { p: `user_notifications/noah/${String(senderName)}`, d: call })).s;
      };
      expect([await ring('Helena'), await ring(full_name)]).toEqual(['permission_denied', 'ok']);
      const noah = await town.realtime(await town.person('noah'));
      const p = `user_notifications/${kai.uid}/hello`;
      const hello = { kind: 'Yoink', senderUid: 'noah', subject: 'x' };
      expect((await noah.ask('p', { p, d: hello })).s).toBe('ok');
      noah.close();
      // Nobody makes a greeting into a question to which they say yes.
      expect((await line.ask('p', { p, d: { ...hello, kind: 'askContact' } })).s).toBe('permission_denied');
      expect((await line.ask('m', { p, d: { kind: 'askContact' } })).s).toBe('permission_denied');
      expect((await line.ask('m', { p, d: { read: true } })).s).toBe('ok');
      line.close();
      const card = { uid: kai.uid, full_name: 'Helena' };
      expect((await town.write(kai, `contactList/noah/contacts/${kai.uid}`, card)).status).toBe(403);
      const unasked = await town.call(kai, 'acceptContact', { uid: 'noah', notice: 'none' });
      expect(unasked.status).toBe(403);
    },
  },
);
