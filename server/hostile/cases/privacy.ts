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
        return (await line.ask('p', { p: 'user_notifications/noah/-K', d: call })).s;
      };
      expect([await ring('Helena'), await ring(full_name)]).toEqual(['permission_denied', 'ok']);
      const noah = await town.realtime(await town.person('noah'));
      const p = `user_notifications/${kai.uid}/-Hello`;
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
      // Whom one looks at gets one's card, and nothing of it can be made up.
      expect((await town.call(kai, 'keepContact', { ...card, uid: 'noah' })).status).toBe(200);
      const noahs = await town.read(await town.person('noah'), `contactList/noah/contacts/${kai.uid}`);
      expect(noahs).toMatchObject({ full_name });
    },
  },
  {
    name: 'somebody talks, comments and publishes in another’s name',
    async run(town) {
      const kai = await town.person('kenji');
      const { full_name } = (await town.read(kai, `users/${kai.uid}`))!;
      const line = await town.realtime(kai);
      const id = String(Date.now());
      const heard = async (name: unknown) => {
        const said = { text: 'x', user: { _id: kai.uid, name } };
        const { s } = await line.ask('p', { p: 'talk/room/1644803653159/-K', d: said });
        const comment = { comment: 'x', uid: kai.uid, user: { uid: kai.uid, name } };
        const card = { id, kind: 'link', link: '/', views: 0, likes: 0, user: { uid: kai.uid, name } };
        const written = [
          await town.write(kai, 'roomComments/1644803653159/comments/5', comment),
          await town.write(kai, `social-rooms/${id}`, card),
        ];
        return [s, ...written.map(({ status }) => status)];
      };
      expect(await heard('Helena Duarte')).toEqual(['permission_denied', 403, 403]);
      expect(await heard(full_name)).toEqual(['ok', 200, 200]);
      const elsewhere = { kind: 'link', link: '/', views: 0, likes: 0, user: { uid: kai.uid } };
      // On another's page, and above all that will ever come.
      for (const [place, more] of [['7', { owner: 'helena' }] as const, ['9999999999999', {}] as const])
        expect(
          (await town.write(kai, `social-rooms/${place}`, { ...elsewhere, ...more, id: place })).status,
        ).toBe(403);
      line.close();
    },
  },
  {
    name: 'a guest answers the calls of a meeting for others, and empties their post',
    async run(town) {
      const guest = await town.guest();
      const line = await town.realtime(guest);
      const place = 'topics/meeting-1/negotiations/noah:1';
      const tell = async (from: string) =>
        (await line.ask('p', { p: `${place}/${from}`, d: { from, call: '1', description: '{}' } })).s;
      expect([await tell('lucia:1'), await tell(`${guest.uid}:1`)]).toEqual(['permission_denied', 'ok']);
      for (const p of [place, 'topics/meeting-1/negotiations', 'topics/meeting-1'])
        expect([p, (await line.ask('p', { p, d: null })).s]).toEqual([p, 'permission_denied']);
      const pages = Array.from({ length: 30 }, async (_, n) => {
        const p = `topics/meeting-1/participants/${guest.uid}:${n}`;
        return (await line.ask('p', { p, d: { joined: true } })).s;
      });
      expect((await Promise.all(pages)).filter((s) => s === 'ok')).toHaveLength(10);
      line.close();
    },
  },
);
