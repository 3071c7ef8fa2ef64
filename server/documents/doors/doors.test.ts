/*
 * Runs a real service with a single door beside it and asks over HTTP, as browsers do. Both share
 * one handler, so what is written at the door can be read through the service's own `api`. The
 * tests cover long answers, many listeners on one query, refusals, and callers who leave early.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Doors } from '.';
import { startService } from '../testing/service';
import { largest } from '../requests';

let service: Awaited<ReturnType<typeof startService>>;
let doors: Doors;
let origin: string;

beforeAll(async () => {
  // The door needs the service's handler, so the service starts first. Port 0 lets the system pick
  // a free one, which `listen` returns.
  service = await startService();
  doors = new Doors(1, service.handle);
  origin = `http://127.0.0.1:${await doors.listen(0, '127.0.0.1')}`;
});
afterAll(async () => {
  await doors.close();
  await service.close();
});

const database = 'projects/demo/databases/(default)';
const write = (id: string, text: string) =>
  fetch(`${origin}/v1/${database}/documents:commit`, {
    method: 'POST',
    headers: { Origin: 'http://127.0.0.1:8000' },
    body: JSON.stringify({
      writes: [
        { update: { name: `${database}/documents/notes/${id}`, fields: { text: { stringValue: text } } } },
      ],
    }),
  });

test('what pages ask at a door is answered as at the front, long answers whole', async () => {
  // This makes 36,000 characters but 64,000 bytes in UTF-8, so a length counted in bytes, or a
  // character cut in two between pieces, would show.
  const text = 'não – 日本 '.repeat(4000);
  const answer = await write('1', text);
  expect([answer.status, answer.headers.get('access-control-allow-origin')]).toEqual([
    200,
    'http://127.0.0.1:8000',
  ]);
  // Read past the door, to see that the write reached the service's documents.
  expect(await service.api.get('notes/1')).toEqual({ text });

  const listen = `${origin}/google.firestore.v1.Firestore/Listen/channel?VER=8`;
  const query = { targetId: 2, documents: { documents: [`${database}/documents/notes/1`] } };
  const first = JSON.stringify({ database, addTarget: query });
  const opened = await fetch(`${listen}&RID=1`, {
    method: 'POST',
    body: new URLSearchParams({ count: '1', ofs: '0', req0___data__: first }),
  });
  const fetched = await fetch(`${listen}&SID=${opened.headers.get('X-HTTP-Session-Id')}&RID=rpc&AID=0`);
  // An answer is a line with the length, counted in the units of a JavaScript string, and then the
  // messages.
  const [length, messages] = (await fetched.text()).split('\n') as [string, string];
  expect(messages.length).toBe(Number(length));
  expect(messages).toContain(text);
});

test('a crowd hears the same news whole, also who fetches late', async () => {
  const listen = `${origin}/google.firestore.v1.Firestore/Listen/channel?VER=8`;
  const structuredQuery = { from: [{ collectionId: 'news' }] };
  const query = { targetId: 2, query: { parent: `${database}/documents`, structuredQuery } };
  const first = JSON.stringify({ database, addTarget: query });
  const crowd = await Promise.all(
    Array.from({ length: 6 }, async () => {
      // Each listener opens a session of its own and keeps its own `last`, the number of the
      // newest message it has. Sent as AID, it makes the next fetch go on from there.
      const body = new URLSearchParams({ count: '1', ofs: '0', req0___data__: first });
      const opened = await fetch(`${listen}&RID=1`, { method: 'POST', body });
      const session = opened.headers.get('X-HTTP-Session-Id');
      let last = 0;
      /** Fetches until it has heard this. A busy server says now and then that it is still there. */
      return async (text: string) => {
        for (let heard = ''; !heard.includes(text);) {
          const answer = await fetch(`${listen}&SID=${session}&RID=rpc&AID=${last}`);
          const [length, messages] = (await answer.text()).split('\n') as [string, string];
          expect(messages.length).toBe(Number(length));
          last = (JSON.parse(messages) as [number][]).at(-1)![0];
          heard += messages;
        }
      };
    }),
  );
  // Everybody has to be up to date before the writes, so that these arrive as news and not within
  // the first result.
  await Promise.all(crowd.map((hear) => hear('CURRENT')));
  // One listener fetches nothing during both rounds and must still get the second text at the end.
  const [late, ...prompt] = crowd as [
    (text: string) => Promise<void>,
    ...((text: string) => Promise<void>)[],
  ];
  const text = 'não – 日本 '.repeat(4000);
  for (const round of ['first', 'second']) {
    // Fetching starts before the write, and the next round waits until all prompt listeners have
    // heard this one.
    const heard = Promise.all(prompt.map((hear) => hear(round + text)));
    await service.api.set(`news/${round}`, { text: round + text });
    await heard;
  }
  await late(`second${text}`);
});

test('who sends far too much is refused, and a port that is taken is told', async () => {
  // The text alone fills the limit, so the JSON around it takes the body over. The short write
  // sent at the same time must still succeed.
  const statuses = await Promise.all([
    write('2', 'x'.repeat(largest)).then(({ status }) => status),
    write('3', 'short').then(({ status }) => status),
  ]);
  expect(statuses).toEqual([413, 200]);
  // The service itself already listens on this port.
  await expect(doors.listen(service.port, '127.0.0.1')).rejects.toThrow('cannot be used');
});

test.each(['front', 'door'])(
  'at the %s whoever leaves before much has come holds nothing of it',
  async (way) => {
    const place = way === 'door' ? origin : `http://127.0.0.1:${service.port}`;
    const names = Array.from({ length: 10 }, (_, n) => `long/${n}`);
    for (const name of names) await service.api.set(name, { text: 'x'.repeat(900_000) });
    // Ten documents of 900,000 characters make an answer of at least nine million, too much to be
    // gone before the callers below leave.
    const body = JSON.stringify({ documents: names.map((name) => `${database}/documents/${name}`) });
    const ask = async (signal?: AbortSignal) => {
      const headers = { Authorization: `Bearer ${way}` };
      const asked = { method: 'POST', headers, body, signal };
      const answer = await fetch(`${place}/v1/${database}/documents:batchGet`, asked);
      await answer.arrayBuffer();
      return answer.status;
    };
    // Leaving after 5, 7 and so on up to 23 milliseconds hits different stages of the answer. The
    // failures this causes are expected.
    for (let n = 0; n < 10; n++) await ask(AbortSignal.timeout(5 + 2 * n)).catch(() => undefined);
    // Asked repeatedly, since what the leavers held may be given back only a little later.
    await expect.poll(ask).toBe(200);
  },
);
