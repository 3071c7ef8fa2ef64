import { setTimeout as pause } from 'node:timers/promises';
import { expect } from 'vitest';
import { cases } from '../case';

const PLAZA = '1644803653158';

export default cases(
  {
    name: 'somebody is there with a thousand pages at once, now or when they leave, and holds as many things',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const line = await town.enter(guest, PLAZA);
      const place = 'topics/crowd/participants';
      const pages = (from: number, to: number, value: unknown) =>
        Object.fromEntries(
          Array.from({ length: to - from }, (_, n) => [`${guest.uid}:${from + n}`, value] as const),
        );
      const joined = { joined: true };
      expect((await line.ask('m', { p: place, d: pages(0, 1000, joined) })).s).toBe('error');
      const held = { uid: guest.uid, x: 1, y: 2, z: 0, rx: 0, ry: 0, rz: 0, space: 0 };
      expect((await line.ask('m', { p: `inHand/${PLAZA}`, d: pages(0, 1000, held) })).s).toBe('error');
      expect((await line.ask('m', { p: place, d: pages(0, 20, joined) })).s).toBe('permission_denied');
      expect((await line.ask('om', { p: place, d: pages(0, 10, joined) })).s).toBe('invalid_data');
      expect((await line.ask('m', { p: place, d: pages(0, 10, joined) })).s).toBe('ok');
      expect((await line.ask('m', { p: place, d: pages(10, 11, joined) })).s).toBe('permission_denied');
      line.close();
    },
  },
  {
    name: 'somebody calls a room “0” and tells everybody in the world what is for that room',
    async run(town) {
      const kai = await town.person('kenji');
      expect((await town.write(kai, 'rooms/0', { id: '0', user: kai.uid })).status).toBe(403);
      const line = await town.realtime(kai);
      for (const room of [0, '0', '', null]) {
        const shown = { kind: 'video', subject: 'x', video: 'https://elsewhere.example', room, date: 1 };
        const { s } = await line.ask('p', { p: 'event_notifications/1592880902713/1', d: shown });
        expect([room, s]).toEqual([room, 'permission_denied']);
      }
      line.close();
    },
  },
  {
    name: 'a farewell holds names that the store cannot keep',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const line = await town.realtime(guest);
      const said = { user: { _id: guest.uid }, 'a.b': 1 };
      expect((await line.ask('o', { p: 'chatOnRoom/r/1', d: said })).s).toBe('invalid_data');
      expect((await line.ask('om', { p: 'chatOnRoom/r', d: { 2: said } })).s).toBe('invalid_data');
      line.close();
      await pause(100);
      await town.restart();
    },
  },
  {
    name: 'somebody says a megabyte in a chat',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const line = await town.realtime(guest);
      const said = (text: string) => ({
        p: `chatOnRoom/${PLAZA}/${text.length}`,
        d: { text, user: { _id: guest.uid } },
      });
      expect((await line.ask('p', said('x'.repeat(1_000_000)))).s).toBe('invalid_data');
      expect((await line.ask('p', said('Oi'))).s).toBe('ok');
      line.close();
    },
  },
  {
    name: 'a guest has a change wait for the whole store to be as it was',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const line = await town.realtime(guest);
      const change = { p: '', d: { [`userGallery/${guest.uid}/x`]: 'x' } };
      expect((await line.ask('m', { ...change, h: 'as it was' })).s).toBe('permission_denied');
      expect((await line.ask('m', change)).s).toBe('ok');
      line.close();
    },
  },
  {
    name: 'a guest wants to show everybody in a room another site’s page',
    async run(town) {
      const line = await town.realtime(await town.guest());
      for (const kind of ['video', 'text']) {
        const notice = { subject: 's', kind, video: 'https://elsewhere.example', date: 1 };
        expect((await line.ask('p', { p: 'room_notifications/1644803653158/n', d: notice })).s).toBe(
          'permission_denied',
        );
      }
      // What people ask of everybody they ask in their own name.
      const guest = { senderUid: 'helena', senderName: 'Helena', subject: 's', kind: 'avatarChange' };
      const asked = await line.ask('p', { p: 'room_notifications/1644803653158/n', d: guest });
      expect(asked.s).toBe('permission_denied');
      line.close();
    },
  },
);
