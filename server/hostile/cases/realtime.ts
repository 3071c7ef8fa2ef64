import { setTimeout as pause } from 'node:timers/promises';
import { expect } from 'vitest';
import { cases } from '../case';

export default cases(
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
        p: `chatOnRoom/r/${text.length}`,
        d: { text, user: { _id: guest.uid } },
      });
      expect((await line.ask('p', said('x'.repeat(1_000_000)))).s).toBe('invalid_data');
      expect((await line.ask('p', said('Oi'))).s).toBe('ok');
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
      line.close();
    },
  },
);
