import { untilReached } from './until-reached';

/** The part of the SDK's account that is needed here. */
interface Account {
  getIdToken(): Promise<string>;
}

/**
 * Keeps the cookie by which functions and the game server know who calls in step with the signed-in account. A page
 * that is opened right after signing in relies on it: wait for `settled`.
 */
export class SessionCookie {
  private last: Promise<void> = Promise.resolve();
  private open = false;

  follow(account: Account | null): void {
    if (account) this.send(async () => ({ method: 'POST', body: await account.getIdToken() }));
    else if (this.open) this.send(async () => ({ method: 'DELETE' }));
    this.open = account !== null;
  }

  settled(): Promise<void> {
    return this.last;
  }

  private send(request: () => Promise<{ method: string; body?: string }>): void {
    this.last = this.last.then(async () => {
      try {
        const { method, body } = await request();
        const sent = {
          method,
          ...(body && {
            body: JSON.stringify({ idToken: body }),
            headers: { 'Content-Type': 'application/json' },
          }),
        };
        await untilReached(() => fetch('/session', sent));
      } catch (error) {
        console.warn('The session could not be renewed.', error);
      }
    });
  }
}

/** The session's cookie can't be read here: the site tells whose it is. */
export async function sessionUser(): Promise<string> {
  try {
    const answer = await fetch('/session');
    const { uid } = (await answer.json()) as { uid?: unknown };
    return answer.ok && typeof uid === 'string' ? uid : '';
  } catch {
    return '';
  }
}
