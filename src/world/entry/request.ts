import { pause } from '../client/pause';

const PAUSES = [500, 1500, 4000, 8000];

/** The page is told what it asked for does not exist, or that it may not have it: asking again won't help. */
export class Refused extends Error {
  constructor(readonly status: number) {
    super(`The backend answered ${status}.`);
  }
}

/** Fetches a record; a failing line is tried again a few times, with growing pauses. */
export async function request<T>(address: string, pauses: readonly number[] = PAUSES): Promise<T> {
  for (let attempt = 0; ; attempt += 1) {
    try {
      const answer = await fetch(address);
      if (answer.ok) return (await answer.json()) as T;
      if (answer.status >= 400 && answer.status < 500 && answer.status !== 429)
        throw new Refused(answer.status);
      throw new Error(`The backend answered ${answer.status}.`);
    } catch (error) {
      const time = pauses[attempt];
      if (error instanceof Refused || time === undefined) throw error;
      await pause(time);
    }
  }
}
