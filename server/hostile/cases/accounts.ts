import { setTimeout as pause } from 'node:timers/promises';
import { expect } from 'vitest';
import { cases } from '../case';
import type { Town } from '../town';

const signIn = '/identitytoolkit.googleapis.com/v1/accounts:signInWithPassword';

/** The word of each answer: a proxy on the server's machine says who is asking. */
async function tryPasswords(town: Town, tries: { email: string; from: string }[]): Promise<string[]> {
  const answers = tries.map(({ email, from }) =>
    town.ask<{ error?: { message: string } }>(signIn, {
      body: { email, password: 'senha1234' },
      headers: { 'X-Forwarded-For': from },
    }),
  );
  return (await Promise.all(answers)).map(({ body }) => body.error?.message ?? 'open');
}

export default cases(
  {
    name: 'four hundred people sign in at once',
    async run(town) {
      const crowd = Array.from({ length: 400 }, (_, n) => ({
        email: `p${n}@x.org`,
        from: `10.1.${n >> 8}.${n & 255}`,
      }));
      const words = await tryPasswords(town, crowd);
      // How many are sent away depends on how fast the others are judged.
      for (const word of words)
        expect(['INVALID_LOGIN_CREDENTIALS', 'TOO_MANY_ATTEMPTS_TRY_LATER']).toContain(word);
    },
  },
  {
    name: 'one password is tried on many accounts, and one account from many machines',
    async run(town) {
      const accounts = Array.from({ length: 120 }, (_, n) => ({ email: `q${n}@x.org`, from: '10.2.0.1' }));
      const machines = accounts.map((_, n) => ({ email: 'guessed@x.org', from: `10.3.0.${n}` }));
      for (const [tries, most] of [
        [accounts, 50],
        [machines, 30],
      ] as const) {
        const words = await tryPasswords(town, tries);
        expect(words.filter((word) => word === 'INVALID_LOGIN_CREDENTIALS')).toHaveLength(most);
      }
    },
  },
  {
    name: 'somebody in an office tries the passwords of sixty people, and colleagues sign in',
    async run(town) {
      const from = '10.4.0.1';
      const ask = async (call: string, name: string, machine = from, password = 'senha1234') => {
        const body = { email: `${name}@x.org`, password };
        const headers = { 'X-Forwarded-For': machine };
        return (await town.ask(`/identitytoolkit.googleapis.com/v1/accounts:${call}`, { body, headers }))
          .status;
      };
      const people = ['ida', 'eli', 'new'];
      for (const name of people) expect(await ask('signUp', name, '10.4.9.9')).toBe(200);
      const enter = (name: string, password?: string) => ask('signInWithPassword', name, from, password);
      // Who needs a few tries takes nobody else's.
      for (let n = 0; n < 4; n++) expect(await enter('ida', `wrong-${n}`)).toBe(400);
      expect([await enter('ida'), await enter('eli')]).toEqual([200, 200]);
      const crowd = Array.from({ length: 60 }, (_, n) => ({ email: `o${n}@x.org`, from }));
      const words = await tryPasswords(town, crowd);
      expect(words.filter((word) => word === 'INVALID_LOGIN_CREDENTIALS')).toHaveLength(50);
      expect(await Promise.all(people.map((name) => enter(name)))).toEqual([200, 200, 400]);
    },
  },
  {
    name: 'a whole school signs up at once, and in again from another building',
    async run(town) {
      const answers = Array.from({ length: 100 }, (_, n) =>
        town.ask('/identitytoolkit.googleapis.com/v1/accounts:signUp', {
          body: { email: `school${n}@x.org`, password: 'senha1234' },
          headers: { 'X-Forwarded-For': '10.5.0.1' },
        }),
      );
      const colleague = await tryPasswords(town, [{ email: 'late@x.org', from: '10.5.0.2' }]);
      expect(colleague).toEqual(['INVALID_LOGIN_CREDENTIALS']);
      expect(new Set((await Promise.all(answers)).map(({ status }) => status))).toEqual(new Set([200]));
      const guests = Array.from({ length: 70 }, (_, n) => ({ email: `school${n}@x.org`, from: '10.5.0.3' }));
      expect(new Set(await tryPasswords(town, guests))).toEqual(new Set(['open']));
    },
  },
  {
    name: 'strangers ask for somebody’s new password, and mails about a wallet go to whom it isn’t',
    async run(town) {
      const ask = async (from: string, email = 'amara@mundareu.example') => {
        const body = { requestType: 'PASSWORD_RESET', email };
        const path = '/identitytoolkit.googleapis.com/v1/accounts:sendOobCode';
        return (await town.ask(path, { body, headers: { 'X-Forwarded-For': from } })).status;
      };
      for (let n = 0; n < 30; n++) await ask(`10.6.0.${n % 6}`);
      expect(await ask('10.6.1.1')).toBe(200);
      for (let n = 0; n < 100; n++) expect(await ask('10.6.2.1', `r${n}@x.org`)).toBe(200);
      expect(await ask('10.6.2.1', 'one-more@x.org')).toBe(400);
      const amara = await town.person('amara');
      const sent = [];
      for (let n = 0; n < 8; n++)
        sent.push(
          (
            await town.ask(`/functions/wallet/sendWalletMail?uid=${amara.uid}&email=amara@mundareu.example`, {
              as: amara,
            })
          ).status,
        );
      expect(sent).toEqual([200, 200, 200, 200, 200, 429, 429, 429]);
    },
  },
  {
    name: 'somebody has a copy of the cookie of a session that was ended',
    async run(town) {
      const { uid, idToken } = await town.signIn('noah@mundareu.example', 'demo-1234');
      const begun = await fetch(`${town.origin}/session`, {
        method: 'POST',
        body: JSON.stringify({ idToken }),
      });
      const headers = { Cookie: begun.headers.get('set-cookie')!.split(';')[0]! };
      const own = `/functions/main/getUser?uid=${uid}`;
      expect((await town.ask(own, { headers })).body).toHaveProperty('email');
      await town.ask('/session', { method: 'DELETE', headers });
      expect((await town.ask(own, { headers })).body).not.toHaveProperty('email');
    },
  },
  {
    name: 'a page whose session was ended goes on listening to private letters',
    async run(town) {
      const reader = await town.signIn('noah@mundareu.example', 'demo-1234');
      const line = await town.realtime(reader);
      const feed = `user_notifications/${reader.uid}`;
      expect((await line.ask('q', { p: feed })).s).toBe('ok');
      const begun = await fetch(`${town.origin}/session`, {
        method: 'POST',
        body: JSON.stringify({ idToken: reader.idToken }),
      });
      const headers = { Cookie: begun.headers.get('set-cookie')!.split(';')[0]! };
      await town.ask('/session', { method: 'DELETE', headers });
      await pause(1100);
      const writer = await town.realtime(await town.person('lucia'));
      const notice = { kind: 'Yoink', senderUid: 'lucia', text: 'secret' };
      expect((await writer.ask('p', { p: `${feed}/-Late`, d: notice })).s).toBe('ok');
      await pause(100);
      expect(JSON.stringify(line.heard)).not.toContain('secret');
      line.close();
      writer.close();
    },
  },
  {
    name: 'somebody without the key looks into the outbox, through a proxy or not',
    async run(town) {
      for (const path of ['/outbox', '/outbox.json', '/outbox?key=x'])
        expect((await town.ask(path, { headers: { Host: 'localhost' } })).status).toBe(403);
    },
  },
);
