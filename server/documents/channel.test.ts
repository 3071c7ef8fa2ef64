/*
 * Plays the part of a client against a running service, mostly request by request over HTTP. A
 * channel is opened with a first message, whose answer gives the id that later requests carry;
 * each fetch names the last message number that was received, and this confirms everything up to
 * it. Where timing between several listeners matters, requests go straight to the service's
 * handler instead. The tests share one service, so each keeps to documents of its own, and the one
 * that lets minutes pass starts another.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Answering } from './requests';
import { startService } from './testing/service';

const database = 'projects/demo/databases/(default)';
let service: Awaited<ReturnType<typeof startService>>;

beforeAll(async () => {
  service = await startService();
});
afterAll(() => service.close());

/** Speaks to a channel request by request, so that a test can lose one on the way. */
async function openChannel(kind: string, first: object, token = 'ana', { port } = service) {
  const address = `http://127.0.0.1:${port}/google.firestore.v1.Firestore/${kind}/channel?VER=8`;
  const ask = async (query: string, body?: URLSearchParams) => {
    const answer = await fetch(address + query, body && { method: 'POST', body });
    const text = await answer.text();
    // The JSON follows a first line with its length. Without a line break indexOf gives -1 and the
    // whole text is parsed, so a refusal in plain words makes this throw.
    return JSON.parse(text.slice(text.indexOf('\n') + 1));
  };
  const post = (offset: number, messages: object[], query: string) => {
    const headers = `Authorization:Bearer ${token}`;
    // The token travels as a form field here, not as a header of the request. `ofs` is the number
    // of the first message, and those after it count on from there.
    const body = new URLSearchParams({ headers, count: String(messages.length), ofs: String(offset) });
    messages.forEach((message, i) => body.set(`req${i}___data__`, JSON.stringify({ database, ...message })));
    return ask(query, body);
  };
  // The id is the second entry of the first message: [[0,["c","abc"]]] gives "abc".
  const [[, [, id]]] = await post(0, [first], '&RID=1');
  return {
    /** Tells it something of which the last piece comes only when the page has gone. */
    sendLate: async (message: object) => {
      // The message is already complete in the first piece; what follows only keeps the request
      // open until the channel has been ended by another one.
      const text = new URLSearchParams({ count: '1', ofs: '1', req0___data__: JSON.stringify(message) });
      async function* late() {
        yield Buffer.from(`${text.toString()}&`);
        await pause(50);
        await fetch(`${address}&SID=${id}&TYPE=terminate`);
        yield Buffer.from('a=');
      }
      // Fetch takes a body that is still being made only with `duplex` set to half.
      const options = { method: 'POST', body: late(), duplex: 'half' } as unknown as RequestInit;
      return fetch(`${address}&SID=${id}&RID=2`, options);
    },
    /** An answer that flows: each call gives its next messages, or nothing at its end. */
    flow: async (confirmed: number) => {
      const answer = await fetch(`${address}&SID=${id}&RID=rpc&CI=0&AID=${confirmed}`);
      const reader = answer.body!.pipeThrough(new TextDecoderStream()).getReader();
      let text = '';
      const next = async (): Promise<[number, unknown][] | undefined> => {
        // A piece is its length on a line, then so many characters: for "5\n[[1]]" the head has 2,
        // so the piece ends at 7. While the head is incomplete the length is Infinity, which makes
        // it read on.
        const [head, length] = /^(\d+)\n/.exec(text) ?? ['', Infinity];
        const end = head.length + Number(length);
        if (text.length >= end) {
          const messages = JSON.parse(text.slice(head.length, end));
          // One read may bring the start of the next piece as well; it is kept for the next call.
          text = text.slice(end);
          return messages;
        }
        const { done, value } = await reader.read();
        text += value ?? '';
        return done ? undefined : next();
      };
      return { next, cut: () => reader.cancel() };
    },
    send: (offset: number, ...messages: object[]) => post(offset, messages, `&SID=${id}&RID=2`),
    fetch: (confirmed: number): Promise<[number, [Record<string, never>]][]> =>
      ask(`&SID=${id}&RID=rpc&AID=${confirmed}`),
  };
}

const watched = (document: string) => ({
  addTarget: { targetId: 2, documents: { documents: [`${database}/documents/${document}`] } },
});
const texts = (answer: unknown) => JSON.stringify(answer);

/** All that there is to be shown at first. A busy computer tells it in several answers, of which the last isn't confirmed. */
async function present({ fetch }: Awaited<ReturnType<typeof openChannel>>) {
  const told: Awaited<ReturnType<typeof fetch>> = [];
  for (;;) {
    // Confirms all that was told so far. It is returned too, so that a test can ask from the same
    // place again and must get `last` once more.
    const before = told.at(-1)?.[0] ?? 0;
    const last = await fetch(before);
    told.push(...last);
    if (texts(told).includes('"CURRENT"')) return { told, before, last };
  }
}

test('an answer that was lost comes again', async () => {
  await service.api.set('lost/1', { n: 1 });
  const channel = await openChannel('Listen', watched('lost/1'));
  const { told, before, last } = await present(channel);
  expect(texts(told)).toContain('"integerValue":"1"');
  // The same number is confirmed as before, so the messages must be equal down to their own
  // numbers.
  expect(await channel.fetch(before)).toEqual(last);
});

test('what flowed into a broken answer comes again, and then what is new', async () => {
  await service.api.set('flow/1', { n: 1 });
  const channel = await openChannel('Listen', watched('flow/1'));
  const last = (await present(channel)).told.at(-1)![0];
  // It begins with its first news.
  const flowing = channel.flow(last);
  // The answer isn't awaited before this write, as it would be waiting for the very news that the
  // write brings.
  await service.api.set('flow/1', { n: 2 });
  const broken = await flowing;
  const lost = await broken.next();
  expect(texts(lost)).toContain('"integerValue":"2"');
  await broken.cut();
  // Still confirms only `last`: the piece that was read from the broken answer counts as never
  // received.
  const whole = await channel.flow(last);
  expect(await whole.next()).toEqual(lost);
  await service.api.set('flow/1', { n: 3 });
  expect(texts(await whole.next())).toContain('"integerValue":"3"');
  await whole.cut();
});

test('who stops confirming is sent no more than a little, and later the latest state', async () => {
  const text = 'x'.repeat(300_000);
  await service.api.set('stalled/1', { n: 0, text });
  const channel = await openChannel('Listen', watched('stalled/1'));
  const answer = await channel.flow(0);
  let last = 0;
  let n = 0;
  // Each piece that arrives causes one more write and is never confirmed, until the service ends
  // the answer by itself. `last` keeps the number of the newest message heard.
  for (let piece; (piece = await answer.next()); last = piece.at(-1)![0])
    await service.api.set('stalled/1', { n: ++n, text });
  expect(n).toBeLessThan(6);
  // These writes happen while no answer is open. Of all twenty states only the final one may be
  // told.
  while (n < 20) await service.api.set('stalled/1', { n: ++n, text });
  const late = await (await channel.flow(last)).next();
  // One message for the document and one for the target, however many writes were missed.
  expect(late).toHaveLength(2);
  expect(texts(late)).toContain('"integerValue":"20"');
});

test('what somebody has just written beside a list comes in pieces, like the list', async () => {
  const text = 'x'.repeat(300_000);
  const writer = await openChannel('Write', {});
  // Takes the greeting, which confirms nothing yet; the writes then follow as message 1.
  await writer.fetch(0);
  const update = (n: number) => ({
    update: { name: `${database}/documents/beside/${n}`, fields: { text: { stringValue: text } } },
  });
  await writer.send(1, { writes: [1, 2, 3, 4, 5, 6].map(update) });
  await writer.fetch(1);
  // None of the six documents has this field, so the query has no results. The 1.8 million
  // characters that are told come from what the same user has just written.
  const where = { fieldFilter: { field: { fieldPath: 'is' }, op: 'EQUAL', value: { booleanValue: true } } };
  const structuredQuery = { from: [{ collectionId: 'beside' }], where };
  const query = { parent: `${database}/documents`, structuredQuery };
  const channel = await openChannel('Listen', { addTarget: { targetId: 2, query } });
  const { told, last } = await present(channel);
  expect(texts(told).length).toBeGreaterThan(6 * text.length);
  // The last answer must stay below 1.2 million characters, so the six can't have come all at
  // once.
  expect(texts(last).length).toBeLessThan(4 * text.length);
});

/**
 * Adding shows a repetition where setting a value would hide it: done twice, this leaves 2. The
 * empty mask means that no field is set besides.
 */
const oneMore = (document: string) => ({
  update: { name: `${database}/documents/${document}` },
  updateMask: {},
  updateTransforms: [{ fieldPath: 'n', increment: { integerValue: '1' } }],
});

test('a request that came twice counts once', async () => {
  const channel = await openChannel('Write', {});
  await channel.fetch(0);
  const writes = [oneMore('twice/1')];
  await channel.send(1, { writes });
  // The offset is the same, which marks this as the same message sent again and not as a second
  // one.
  await channel.send(1, { writes });
  await channel.fetch(1);
  expect(await service.api.get('twice/1')).toEqual({ n: 1 });
});

test('who slept right after a write still learns that it was done', async () => {
  // Only the date and intervals are faked; timeouts stay real, since the requests still go over
  // the network.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] });
  // Started after the clock was replaced, so that the intervals it sets belong to the fake one.
  const sleepy = await startService();
  try {
    const channel = await openChannel('Write', {}, 'ana', sleepy);
    const greeting = await channel.fetch(0);
    await channel.send(1, { writes: [oneMore('asleep/1')] });
    vi.advanceTimersByTime(20 * 60_000);
    // The result was never fetched before the twenty minutes passed. It must still be there, with
    // the value that the increment gave.
    expect(texts(await channel.fetch(greeting.at(-1)![0]))).toContain('"integerValue":"1"');
  } finally {
    // Closed while the timers are still fake, so that an interval it clears is of the kind it was
    // set with.
    await sleepy.close();
    vi.useRealTimers();
  }
});

test('who fetches late gets the latest state, not the history', async () => {
  await service.api.set('busy/1', { n: 0 });
  const channel = await openChannel('Listen', watched('busy/1'));
  const last = (await present(channel)).told.at(-1)![0];
  for (let n = 1; n <= 50; n++) await service.api.set('busy/1', { n });
  const late = await channel.fetch(last);
  // Fifty writes without a fetch in between leave a single change of the document, not fifty.
  expect(late.map(([, [message]]) => Object.keys(message)[0])).toEqual(['documentChange', 'targetChange']);
  expect(texts(late)).toContain('"integerValue":"50"');
});

test('nothing is watched for a page that has gone while it was asking', async () => {
  // Opened without a target, so that the only thing it could ever watch is what arrives late.
  const channel = await openChannel('Listen', {});
  expect((await channel.sendLate(watched('late/1'))).status).toBe(400);
});

test('who sends without end and hears nothing is let go', async () => {
  const channel = await openChannel('Write', {});
  const many = Array<object>(1000).fill({ writes: [] });
  // The opening message was number 0, so the rounds begin at 1, 1001, 2001 and so on, without gap
  // or overlap: all 5000 are new messages, and no answer is ever fetched.
  for (let round = 0; round < 5; round++) await channel.send(1 + 1000 * round, ...many);
  // The refusal isn't JSON, and the error from parsing it quotes the text that is looked for.
  await expect(channel.fetch(0)).rejects.toThrow('Unknown SID');
});

test('who watches two queries never hears the past of a document after its present', async () => {
  const on = { field: { fieldPath: 'on' }, op: 'EQUAL', value: { booleanValue: true } };
  const watchedBy = (targetId: number, where?: object) => {
    const structuredQuery = { from: [{ collectionId: 'lamps' }], ...(where && { where }) };
    return { addTarget: { targetId, query: { parent: `${database}/documents`, structuredQuery } } };
  };
  await service.api.set('lamps/1', { on: true, n: 1 });
  const channel = await openChannel('Listen', watchedBy(2));
  // The first target has every lamp, this one only those that are on. Switching the lamp off thus
  // changes it for one target and takes it out of the other, and both must be told in step.
  await channel.send(1, watchedBy(4, { fieldFilter: on }));
  const present = await channel.fetch(0);
  for (const n of [2, 3]) await service.api.set('lamps/1', { on: false, n });
  const heard: string[] = [];
  // One fetch may bring only part of the news, so it goes on until the state with 3 has been told
  // twice.
  for (let last = present.at(-1)![0]; heard.filter((n) => n.includes('3')).length < 2;) {
    const late = await channel.fetch(last);
    last = late.at(-1)![0];
    heard.push(...(texts(late).match(/"integerValue":"\d"/g) ?? []));
  }
  // The texts differ only in their digit, so sorted means that no 2 comes after a 3. Repeats do no
  // harm.
  expect(heard).toEqual(heard.toSorted());
});

/** Listens without a line in between; gives the pieces of the held answer as they come. */
async function hear(first: object, token = 'ana'): Promise<string[]> {
  const answers: string[] = [];
  // Just as much of a response as is needed to collect what is written to it.
  const response = { setHeader: () => 0, once: () => 0, write: (part: string) => answers.push(part) };
  const ask = async (query: string, text?: string) => {
    const url = new URL(`http://localhost/google.firestore.v1.Firestore/Listen/channel?${query}`);
    const end = (part: string) => answers.push(part);
    const request = { method: text ? 'POST' : 'GET', headers: {}, text: text ?? '', socket: {} };
    service.handle(request, { ...response, end } as unknown as Answering, url);
    // Lets promises go on without giving way to timers or the network, so that no outside event
    // comes between the steps.
    for (let i = 0; i < 20; i++) await Promise.resolve();
  };
  const message = encodeURIComponent(JSON.stringify({ database, ...first }));
  await ask('RID=1', `headers=Authorization:Bearer ${token}&count=1&ofs=0&req0___data__=${message}`);
  // Taking the opening answer out leaves only the pieces of the held one in the list that is
  // returned.
  const [, id] = /"c","([^"]+)"/.exec(answers.pop()!)!;
  await ask(`SID=${id}&RID=rpc&AID=0&CI=0`);
  return answers;
}

test('an answer is made once for all who watch the same, also when it is time to look at their sessions', async () => {
  // Only the date is faked: timeouts still run, and with them the answers that wait for their
  // turn.
  vi.useFakeTimers({ toFake: ['Date'] });
  try {
    const crowd = await Promise.all(['ana', 'bia', 'rui'].map((one) => hear(watched('shared/1'), one)));
    for (const answers of crowd) {
      await vi.waitFor(() => expect(texts(answers)).toContain('CURRENT'));
      // Emptied in place once the first state is complete, so that the lengths below count only
      // what the write brings.
      answers.length = 0;
    }
    vi.advanceTimersByTime(3000);
    await service.api.set('shared/1', { at: Date.now() });
    await vi.waitFor(() => expect(crowd.map(({ length }) => length)).toEqual([1, 1, 1]));
    // Messages that were made apart have numbers of their own.
    expect(new Set(crowd.flat()).size).toBe(1);
  } finally {
    vi.useRealTimers();
  }
});

test('a document that was told to be absent is always newer when it comes', async () => {
  let tries = 0;
  // Each try takes a new place, since the document of the one before exists by then. A try fails
  // when the answer came too late to say that it was absent.
  const [absent, answers] = await vi.waitFor(async () => {
    const place = `born/${++tries}`;
    // On its way to the disk while somebody asks. A busy computer answers when it is there.
    const stored = service.api.set(place, { n: 1 });
    const answers = await hear(watched(place));
    // Empties the list but keeps the same array, into which the held answer goes on writing.
    const [first] = answers.splice(0);
    // Awaited before the check, so that a failed try leaves no write under way.
    await stored;
    expect(first).toContain('documentDelete');
    return [first, answers] as const;
  });
  await vi.waitFor(() => expect(answers).toHaveLength(1));
  const [, read] = /"readTime":"([^"]+)"/.exec(absent!)!;
  const [, updated] = /"updateTime":"([^"]+)"/.exec(answers[0]!)!;
  // Both times are compared as texts, which orders them rightly as long as they are written in the
  // same form, largest unit first.
  expect(updated! > read!).toBe(true);
});

test('a token that does not hold ends the stream, so that the client fetches a new one', async () => {
  const channel = await openChannel('Write', {}, 'expired');
  // The channel opens and greets even with this token; the refusal comes as a message in the
  // stream, after the first writes.
  const greeting = await channel.fetch(0);
  await channel.send(1, { writes: [] });
  expect(texts(await channel.fetch(greeting.at(-1)![0]))).toContain('UNAUTHENTICATED');
});

test('such a token costs nobody what they watch: they are told before anything is refused', async () => {
  const channel = await openChannel('Listen', watched('old/1'), 'expired');
  const [first] = await channel.fetch(0);
  // The pattern is tied to the start: the error must be the very first message, before any word
  // about the target.
  expect(texts(first)).toMatch(/^\[\d+,\[\{"error":.*UNAUTHENTICATED/);
});
