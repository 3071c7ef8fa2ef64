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
      expect(new Set(words)).toEqual(new Set(['INVALID_LOGIN_CREDENTIALS', 'TOO_MANY_ATTEMPTS_TRY_LATER']));
    },
  },
  {
    name: 'one password is tried on many accounts, and one account from many machines',
    async run(town) {
      const accounts = Array.from({ length: 120 }, (_, n) => ({ email: `q${n}@x.org`, from: '10.2.0.1' }));
      const machines = accounts.map((_, n) => ({ email: 'amara@mundareu.example', from: `10.3.0.${n}` }));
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
    name: 'somebody without the key looks into the outbox, through a proxy or not',
    async run(town) {
      for (const path of ['/outbox', '/outbox.json', '/outbox?key=x'])
        expect((await town.ask(path, { headers: { Host: 'localhost' } })).status).toBe(403);
    },
  },
);
