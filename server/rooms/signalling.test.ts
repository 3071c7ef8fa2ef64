/*
 * Talks to the signalling path of a game server over plain sockets and checks who may join a
 * conference and who hears what. Each `browser` queues the events it receives, and `next` takes
 * them one by one, so the tests check their order as well as their content. The last test also
 * enters the room with game pages, because people are let in there and not over the signalling
 * line.
 */
import { once } from 'node:events';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { startGameServer, type GameServer } from '.';
import { SIGNALLING_PATH, type SignalEvent, type SignalRequest } from '../../src/game/signalling';
import { callRoom } from '../../src/model/chat';
import { HERE, fakeBackend } from './testing/backend';
import { Page } from './testing/page';

let server: GameServer;
beforeAll(async () => {
  // Olga owns the locked room. Kim's key is an empty record, so that it exists is all that can
  // count.
  server = await startGameServer(
    fakeBackend({
      'rooms/office-1': {
        locked: true,
        key: 'Silver',
        user: 'olga',
        tileSize: 40,
        defaultPlace: { x: 5, y: 5 },
      },
      'user-container/kim/itens/key of office-1': {},
    }),
    HERE,
  );
});
afterAll(() => server.close());

async function browser(uid: string) {
  // Without a uid no cookie is sent, and the server doesn't know the caller until they identify
  // themselves.
  const socket = new WebSocket(`ws://127.0.0.1:${server.port}${SIGNALLING_PATH}`, {
    headers: uid ? { cookie: `session=${uid}` } : {},
  });
  const events: SignalEvent[] = [];
  let heard = () => {};
  // Listens before the line is open, so that no early event is lost.
  socket.on('message', (data) => {
    events.push(JSON.parse(String(data)) as SignalEvent);
    heard();
  });
  await once(socket, 'open');
  const next = async (): Promise<SignalEvent> => {
    // Only one `next` may wait at a time, since a second would replace the first one's `resolve`.
    // When nothing comes, the test's own time limit ends the wait.
    if (events.length === 0) await new Promise<void>((resolve) => (heard = resolve));
    return events.shift()!;
  };
  return {
    next,
    send: (request: SignalRequest | string) => socket.send(JSON.stringify(request)),
    leave: () => socket.close(),
  };
}

test('members see each other come and go and exchange messages that nobody else hears', async () => {
  const [ana, rui, eva] = [await browser('ana'), await browser('rui'), await browser('')];
  ana.send({ kind: 'join', conference: 'stage' });
  const first = await ana.next();
  expect(first).toMatchObject({ kind: 'joined', conference: 'stage', members: [] });
  // Rui joins only after Ana's answer has come, which settles who finds whom inside.
  rui.send({ kind: 'join', conference: 'stage' });
  const joined = (await rui.next()) as SignalEvent & { kind: 'joined' };
  expect(joined.members).toEqual([{ id: (first as typeof joined).id, uid: 'ana' }]);
  const member = { id: joined.id, uid: 'rui' };
  expect(await ana.next()).toEqual({ kind: 'came', member });

  eva.send({ kind: 'join', conference: 'stage' });
  expect(await eva.next()).toEqual({ kind: 'refused', reason: 'unknown caller' });
  eva.send({ kind: 'identify', token: 'eva' });
  // Sent without waiting for the backend to recognise the token: the server keeps the request
  // until it has.
  eva.send({ kind: 'join', conference: 'lounge' });
  expect(await eva.next()).toMatchObject({ kind: 'joined', members: [] });
  // Rui's id is real, but receivers are looked up only in the sender's own conference, here the
  // lounge.
  eva.send({ kind: 'signal', to: joined.id, data: 'from outside' });
  expect(await eva.next()).toEqual({ kind: 'refused', reason: 'no such member' });
  // Goes out as a JSON string, which parses well but is no object.
  eva.send('nonsense');
  expect(await eva.next()).toEqual({ kind: 'refused', reason: 'not understood' });

  rui.send({ kind: 'signal', to: joined.members[0]!.id, data: { sdp: 'v=0' } });
  expect(await ana.next()).toEqual({ kind: 'signal', from: member, data: { sdp: 'v=0' } });
  // Closing the socket is enough: the server takes the member out and tells those who remain.
  rui.leave();
  expect(await ana.next()).toEqual({ kind: 'left', member });
  [ana, eva].forEach(({ leave }) => leave());
});

test('a call is heard by the two whose it is, and by nobody else', async () => {
  const [ana, rui, eva] = [await browser('ana'), await browser('rui'), await browser('eva')];
  const join = { kind: 'join', conference: callRoom('ana', 'rui') } as const;
  for (const each of [ana, rui, eva]) each.send(join);
  // Whichever of the two gets in first, each hears `joined` first, because `came` goes only to
  // those already inside.
  expect(await ana.next()).toMatchObject({ kind: 'joined' });
  expect(await rui.next()).toMatchObject({ kind: 'joined' });
  expect(await eva.next()).toEqual({ kind: 'refused', reason: 'locked' });
  [ana, rui, eva].forEach(({ leave }) => leave());
});

test('a locked room is heard by its owner, by who has the key and by whom they let in', async () => {
  const conference = 'office-1-0@common';
  const join = { kind: 'join', conference } as const;
  const [olga, kim, rui, eva] = [
    await browser('olga'),
    await browser('kim'),
    await browser('rui'),
    await browser('eva'),
  ];
  for (const each of [olga, kim]) {
    each.send(join);
    expect(await each.next()).toMatchObject({ kind: 'joined', conference });
  }
  const inside = async (uid: string) => new Page().enter(`ws://127.0.0.1:${server.port}`, uid, 'office-1');
  const [keeper, outsider] = [await inside('kim'), await inside('eva')];
  // Joining and letting in travel on different sockets, so the test sets no order between them.
  // Rui's first event must be `joined` either way, with no refusal before it.
  for (const each of [rui, eva]) each.send(join);
  // Whoever waits outside opens to nobody, not even to themselves.
  outsider.network.send('letIn', { uid: 'eva' });
  // Kim only has a key and doesn't own the room, which is enough to let others in.
  keeper.network.send('letIn', { uid: 'rui' });
  expect(await rui.next()).toMatchObject({ kind: 'joined', conference });
  expect(await eva.next()).toEqual({ kind: 'refused', reason: 'locked' });

  // Leaving isn't answered, so the next event belongs to the second join. Nobody lets Rui in
  // again: the first time still holds.
  rui.send({ kind: 'leave' });
  rui.send(join);
  expect(await rui.next()).toMatchObject({ kind: 'joined', conference });
  [olga, kim, rui, eva].forEach(({ leave }) => leave());
  [keeper, outsider].forEach(({ network }) => network.stop());
});
