/*
 * Runs cases against a town's documents and the live queries that watch them: an odd time, a
 * comparison with null, listeners that read nothing, a line that falls silent and a long list seen
 * through a window. The cases write with town.write or town.commit and wait for the news on a
 * LiveQueryLine, whose hear() gives the next piece of what the server says. The order matters: a
 * line is opened before the writes it should tell of, and closed when the case is done with it.
 */
import { connect } from 'node:net';
import { expect } from 'vitest';
import { cases } from '../case';
import { LiveQueryLine } from '../live-query';
import { isHosted, nameOf } from '../town';
import { encodeFields } from '../wire';

const field = (fieldPath: string) => ({ field: { fieldPath } });

export default cases(
  {
    name: 'a time before 1970 with a fraction of a second stands in a record',
    async run(town) {
      const [noah, lucia] = [await town.person('noah'), await town.person('lucia')];
      // 1500 milliseconds before 1970 is second -2 plus half a second, so 23:59:58.5. Cutting
      // towards zero would give second -1 and a negative fraction instead.
      const time = { bio: new Date(-1500) };
      expect((await town.write(noah, `users/${noah.uid}`, time, ['bio'])).status).toBe(200);
      if (!isHosted) {
        const line = await LiveQueryLine.open(town, lucia, 'users');
        // The loop has no body because hear() is awaited in its condition: it reads on until the
        // time arrives, with exactly six digits here, while the read below allows any number of
        // zeros after the 5.
        while (!(await line.hear()).includes('1969-12-31T23:59:58.500000Z'));
        await line.close();
        // After the restart the read below has to come from what outlived the old process.
        await town.restart();
      }
      expect((await town.read(noah, `users/${noah.uid}`))?.bio).toMatch(/^1969-12-31T23:59:58\.50*Z$/);
    },
  },
  {
    name: 'a live query compares with nothing',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const place = 'userPosition/1/position';
      const where = { fieldFilter: { ...field('sp'), op: 'EQUAL', value: null } };
      const line = await LiveQueryLine.open(town, guest, place, { where });
      expect(await line.hear()).toContain('"cause"');
      // The entry has the field sp that the refused filter names and lands in the same list, so a
      // query kept in spite of its refusal would be compared with it now.
      const entry = await town.write(guest, `${place}/${guest.uid}`, { uid: guest.uid, sp: 'a' });
      expect(entry.status).toBe(200);
      await line.close();
    },
  },
  {
    name: 'hundreds let their news flow without reading them, or ask for what was never there',
    ownServer: true,
    async run(town) {
      const noah = await town.person('noah');
      const list = `userCalendar/${noah.uid}/calendar`;
      const lines = await Promise.all(Array.from({ length: 30 }, () => LiveQueryLine.open(town, noah, list)));
      const { port, hostname } = new URL(town.origin);
      // Five values for what was confirmed, each over 30 lines, make 150 sockets.
      const sockets = ['0', '-1', '1e99', 'none', ''].flatMap((confirmed) =>
        lines.map((line, i) => {
          // For i = 0, 3, 6 and so on the SID gets an x in front, so ten of every thirty requests
          // name a session that doesn't exist.
          const address =
            i % 3 ? line.addressOf(confirmed) : line.addressOf(confirmed).replace('SID=', 'SID=x');
          const socket = connect({ port: Number(port), host: hostname, allowHalfOpen: true });
          // Without an error listener a reset connection would throw in the test process. The
          // pause leaves whatever the server sends unread.
          socket.on('error', () => undefined).pause();
          const asked = `GET ${address} HTTP/1.1\r\nHost: ${hostname}\r\n\r\n`;
          // Odd sockets keep their sending side open, even ones close it right after the request,
          // and allowHalfOpen keeps Node from ending the rest by itself.
          if (i % 2) socket.write(asked);
          else socket.end(asked);
          return socket;
        }),
      );
      const text = 'x'.repeat(200_000);
      for (let n = 0; n < 30; n++)
        expect((await town.write(noah, `${list}/long`, { n, text })).status).toBe(200);
      const [line] = lines as [LiveQueryLine];
      // n ends at 29 and whole numbers travel as strings, so this one reading listener must still
      // get the last of the 30 writes.
      while (!(await line.hear()).includes('"29"'));
      for (const socket of sockets) socket.destroy();
      await Promise.all(lines.map((each) => each.close()));
    },
  },
  {
    name: 'a line falls silent without a word, and its listener asks again over another one',
    ownServer: true,
    async run(town) {
      const noah = await town.person('noah');
      const list = `userRoomList/${noah.uid}/rooms`;
      const line = await LiveQueryLine.open(town, noah, list);
      // The server takes this one for alive, and goes on telling it the news.
      const silent = await fetch(town.origin + line.addressOf('0'));
      await town.write(noah, `${list}/7`, { id: '7', roomName: 'Novidade' });
      let heard = '';
      // The pieces are joined since a name may be split between two of them.
      while (!heard.includes('Novidade')) heard += await line.hear();
      // That comes when there has been nothing to say for long.
      expect(heard).not.toContain('noop');
      await silent.body?.cancel();
      await line.close();
    },
  },
  {
    name: 'five thousand entries are watched through a window and change by the hundreds',
    ownServer: true,
    async run(town) {
      const noah = await town.person('noah');
      const calendar = `userCalendar/${noah.uid}/calendar`;
      // Rewrites 500 entries in one commit: entry from + i gets n = from + i + shift. With from
      // 500 and shift -10000, entry 500 gets -9500.
      const fill = async (from: number, shift: number) => {
        const writes = Array.from({ length: 500 }, (_, i) => ({
          update: { name: nameOf(`${calendar}/${from + i}`), fields: encodeFields({ n: from + i + shift }) },
        }));
        expect((await town.commit(noah, writes)).status).toBe(200);
      };
      for (let from = 0; from < 5_000; from += 500) await fill(from, 0);
      const line = await LiveQueryLine.open(town, noah, calendar, { orderBy: [field('n')], limit: 500 });
      // The first window must have arrived before the changes start, or they would only be part of
      // the first answer.
      await line.hear();
      // All of the window leaves, and as many come in.
      await fill(0, 10_000);
      // By now the window holds entries 500 to 999. They move to -9500 up to -9001, so they stay
      // in it while every value in it changes.
      await fill(500, -10_000);
      await line.close();
    },
  },
);
