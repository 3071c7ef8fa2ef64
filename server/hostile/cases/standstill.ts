import { Agent, request } from 'node:http';
import { expect } from 'vitest';
import { cases, minutesSince } from '../case';
import { nameOf, type Person, type Town } from '../town';

/** Asks with the service key of somebody, as a world page does. */
async function say(town: Town, as: Person, path: string, body: object, from = '10.9.0.1'): Promise<number> {
  const { body: key } = await town.ask<string>('/functions/main/getKey', { as });
  const headers = {
    Authorization: `Bearer ${key}`,
    'Content-Type': 'application/json',
    'X-Forwarded-For': from,
  };
  return (await town.ask(`/ai/v1/${path}`, { headers, body })).status;
}

/** One request after the other over one connection; tells the status, and whether the connection is the one of before. */
function overOne(
  town: Town,
  agent: Agent,
  path: string,
  body: string,
): Promise<[status: number, again: boolean]> {
  return new Promise((resolve, reject) => {
    const asked = request(town.origin + path, { agent, method: 'POST' }, (answer) => {
      answer.resume().once('end', () => resolve([answer.statusCode!, asked.reusedSocket]));
    });
    asked.once('error', reject).end(body);
  });
}

export default cases(
  {
    name: 'a character that knows three thousand things is asked a long question',
    ownServer: true,
    async run(town) {
      const helena = await town.person('helena');
      const word = (n: number) => `palavra${n.toString(36)}coisa`;
      const questions = Array.from({ length: 3000 }, (_, n) => ({
        ...{ id: n, question: `${word(n)} ${word(n * 7)} ${word(n * 13)}?`, answer: `${word(n * 3)} ${n}` },
      }));
      const npc = { id: 'wise', name: 'x', event: '1592880902713', welcome: 'x', isAI: true, questions };
      expect((await town.write(helena, 'npcs/wise', npc)).status).toBe(200);
      const question = Array.from({ length: 110 }, (_, n) => word(n * 17)).join(' ');
      const guest = await town.guest();
      const answers = [1, 2, 3].map(() => town.call(guest, 'askCharacter', { npc: 'wise', question }));
      expect((await Promise.all(answers)).map(({ status }) => status)).toEqual([200, 200, 200]);
    },
  },
  {
    name: 'a recipe wants eight thousand ingredients',
    ownServer: true,
    async run(town) {
      const kai = await town.person('kenji');
      await town.write(kai, 'events/glutton', { id: 'glutton', admins: [kai.uid], promoter: kai.uid });
      const requisite = Array.from({ length: 8000 }, (_, n) => ({ id: String(n), quantity: 1 }));
      const recipe = { id: 'feast', kind: 'craft', baseQuantity: 1, requisite };
      expect((await town.write(kai, 'eventRecipes/glutton/recipes/feast', recipe)).status).toBe(200);
      const tries = Array.from({ length: 10 }, () =>
        town.call(kai, 'craftItem', { event: 'glutton', recipe: 'feast' }),
      );
      expect(new Set((await Promise.all(tries)).map(({ status }) => status))).toEqual(new Set([400]));
    },
  },
  {
    name: 'sixty texts are to be spoken at once, and whole books to be thought about',
    ownServer: true,
    async run(town) {
      const guest = await town.guest();
      const input = 'a e i o u? '.repeat(36);
      const spoken = Array.from({ length: 50 }, () =>
        say(town, guest, 'audio/speech', { voice: 'nova', input }),
      );
      expect(new Set(await Promise.all(spoken))).toEqual(new Set([200]));
      const said = (content: string, count = 1) => ({
        model: 'x',
        messages: Array.from({ length: count }, () => ({ role: 'user', content })),
      });
      expect(await say(town, guest, 'chat/completions', said('x', 1000))).toBe(400);
      expect(await say(town, guest, 'chat/completions', said('x'.repeat(100_000)))).toBe(413);
    },
    logged: /The service for/,
  },
  {
    name: 'one machine sends guest after guest to the service that thinks',
    async run(town) {
      const question = { messages: [{ role: 'user', content: 'Oi' }] };
      const start = Date.now();
      const statuses: number[] = [];
      for (let guests = 0; guests < 3; guests++) {
        const guest = await town.guest();
        const asked = Array.from({ length: 50 }, () =>
          say(town, guest, 'chat/completions', question, '10.9.0.2'),
        );
        statuses.push(...(await Promise.all(asked)));
      }
      const heard = statuses.filter((status) => status !== 429).length;
      expect(heard).toBeLessThanOrEqual(120 * minutesSince(start));
      expect(await say(town, await town.guest(), 'chat/completions', question, '10.9.0.3')).toBe(200);
    },
  },
  {
    name: 'somebody sends too much, and goes on over the same connection',
    ownServer: true,
    async run(town) {
      const agent = new Agent({ keepAlive: true, maxSockets: 1 });
      const path = '/functions/main/guestSession';
      expect((await overOne(town, agent, path, 'x'.repeat(3_000_000)))[0]).toBe(413);
      expect(await overOne(town, agent, path, '{}')).toEqual([200, true]);
      agent.destroy();
    },
  },
  {
    name: 'one person is sent hundreds of notices, and dozens of offers',
    async run(town) {
      // Who has sent that much offers nothing more in other cases.
      const kai = await town.person('mateo');
      const start = Date.now();
      const line = await town.realtime(kai);
      const notices = Array.from({ length: 300 }, (_, n) =>
        line.ask('p', { p: `user_notifications/lucia/${n}`, d: { kind: 'Yoink', senderUid: kai.uid } }),
      );
      const heard = (await Promise.all(notices)).filter(({ s }) => s === 'ok');
      expect(heard.length).toBeLessThanOrEqual(60 * minutesSince(start));
      line.close();
      let made = 0;
      for (let n = 0; n < 60; n++) {
        const offer = { to: 'lucia', things: [], price: -0.01 };
        const { status, body } = await town.call<{ id: string }>(kai, 'offerTrade', offer);
        if (status === 200) made++;
        if (status === 200) await town.call(kai, 'answerTrade', { trade: body.id, accept: false });
      }
      expect(made).toBeLessThanOrEqual(20 * minutesSince(start));
    },
  },
  {
    name: 'somebody never stops talking, in rooms, on the feed and with emojis',
    async run(town) {
      const amara = await town.person('amara');
      const start = Date.now();
      const line = await town.realtime(amara);
      const said = { text: 'x', user: { _id: amara.uid } };
      const times = (most: number, place: string, d: object) =>
        Promise.all(Array.from({ length: most }, (_, n) => line.ask('p', { p: `${place}/${n}`, d }))).then(
          (answers) => answers.filter(({ s }) => s === 'ok').length,
        );
      const talked = await times(1000, 'talk/room/1644803653159', said);
      expect(talked).toBeLessThanOrEqual(60 * minutesSince(start));
      const flown = await times(1000, 'event_emojis/1592880902713', { thumbnail: '🎉' });
      expect(flown).toBeLessThanOrEqual(300 * minutesSince(start));
      line.close();
      const cards = Array.from({ length: 100 }, (_, n) => {
        const id = `said-${n}`;
        const card = { id, kind: 'link', link: '/', views: 0, likes: 0, user: { uid: amara.uid } };
        return town.write(amara, `social-rooms/${id}`, card);
      });
      const shown = (await Promise.all(cards)).filter(({ status }) => status === 200);
      expect(shown.length).toBeLessThanOrEqual(60 * minutesSince(start));
    },
  },
  {
    name: 'a company plans something for after the end of time, and in another’s agenda',
    async run(town) {
      const mateo = await town.person('mateo');
      const plan = {
        id: 'ever',
        company: 'feitoamao',
        name: 'x',
        background: '/x.png',
        start: 1e20,
        end: 1e20,
      };
      expect((await town.write(mateo, 'eventOnApp/ever', plan)).status).toBe(200);
      expect((await town.ask('/functions/main/getEvents')).status).toBe(200);
      const talk = { id: 'talk', father: 'ever', company: 'praca', name: 'x', start: 1, end: 2 };
      expect((await town.write(mateo, 'eventOnApp/talk', talk)).status).toBe(403);
    },
  },
  {
    name: 'a change is written as none can be',
    async run(town) {
      const kai = await town.person('kenji');
      const name = nameOf('rooms/odd');
      for (const write of [null, 5, { update: { name, fields: { a: 5 } } }, { update: null }, { delete: {} }])
        expect((await town.commit(kai, [write as object])).status).toBe(400);
    },
  },
);
