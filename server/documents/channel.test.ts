import { afterAll, beforeAll, expect, test } from 'vitest';
import { startService } from './testing/service';

const database = 'projects/demo/databases/(default)';
let service: Awaited<ReturnType<typeof startService>>;

beforeAll(async () => {
  service = await startService();
});
afterAll(() => service.close());

/** Speaks to a channel request by request, so that a test can lose one on the way. */
async function openChannel(kind: string, first: object, token = 'ana') {
  const address = `http://127.0.0.1:${service.port}/google.firestore.v1.Firestore/${kind}/channel?VER=8`;
  const ask = async (query: string, body?: URLSearchParams) => {
    const answer = await fetch(address + query, body && { method: 'POST', body });
    const text = await answer.text();
    return JSON.parse(text.slice(text.indexOf('\n') + 1));
  };
  const post = (offset: number, message: object, query: string) => {
    const headers = `Authorization:Bearer ${token}`;
    const body = {
      headers,
      count: '1',
      ofs: String(offset),
      req0___data__: JSON.stringify({ database, ...message }),
    };
    return ask(query, new URLSearchParams(body));
  };
  const [[, [, id]]] = await post(0, first, '&RID=1');
  return {
    send: (offset: number, message: object) => post(offset, message, `&SID=${id}&RID=2`),
    fetch: (confirmed: number): Promise<[number, [Record<string, never>]][]> =>
      ask(`&SID=${id}&RID=rpc&AID=${confirmed}`),
  };
}

const watched = (document: string) => ({
  addTarget: { targetId: 2, documents: { documents: [`${database}/documents/${document}`] } },
});
const texts = (answer: unknown) => JSON.stringify(answer);

test('an answer that was lost comes again', async () => {
  await service.api.set('lost/1', { n: 1 });
  const channel = await openChannel('Listen', watched('lost/1'));
  const first = await channel.fetch(0);
  expect(texts(first)).toContain('"integerValue":"1"');
  expect(await channel.fetch(0)).toEqual(first);
});

test('a request that came twice counts once', async () => {
  const channel = await openChannel('Write', {});
  await channel.fetch(0);
  const name = `${database}/documents/twice/1`;
  const increment = { fieldPath: 'n', increment: { integerValue: '1' } };
  const writes = [{ update: { name }, updateMask: {}, updateTransforms: [increment] }];
  await channel.send(1, { writes });
  await channel.send(1, { writes });
  await channel.fetch(1);
  expect(await service.api.get('twice/1')).toEqual({ n: 1 });
});

test('who fetches late gets the latest state, not the history', async () => {
  await service.api.set('busy/1', { n: 0 });
  const channel = await openChannel('Listen', watched('busy/1'));
  const present = await channel.fetch(0);
  for (let n = 1; n <= 50; n++) await service.api.set('busy/1', { n });
  const late = await channel.fetch(present.at(-1)![0]);
  expect(late.map(([, [message]]) => Object.keys(message)[0])).toEqual(['documentChange', 'targetChange']);
  expect(texts(late)).toContain('"integerValue":"50"');
});

test('a token that does not hold ends the stream, so that the client fetches a new one', async () => {
  const channel = await openChannel('Write', {}, 'expired');
  await channel.fetch(0);
  await channel.send(1, { writes: [] });
  expect(texts(await channel.fetch(1))).toContain('UNAUTHENTICATED');
});
