/** So long, in milliseconds, a step waits for a connection: whoever comes out of a tunnel finds everything stored. */
const PATIENCE = 90_000;
/** The first pause between two tries is at most that long, and each further one twice as long, up to the longest. */
const PAUSE = 200;
const LONGEST = 3000;

/** A plain request didn't get through, or its answer or a script didn't: each browser has words of its own for that. */
export const isBrokenOff = (error: unknown): boolean =>
  error instanceof TypeError &&
  /failed to fetch|networkerror|load failed|imported module|module script failed/i.test(error.message);

/** The SDK has codes for it. */
const isUnreached = (error: unknown) =>
  isBrokenOff(error) ||
  ['unavailable', 'deadline-exceeded'].includes(String((error as { code?: unknown } | undefined)?.code));

/** Runs a step again until the backend has answered. `run` hears whether an earlier try may have been stored all the same. */
export async function untilReached<T>(
  run: (maybeDone: boolean) => Promise<T>,
  patience = PATIENCE,
): Promise<T> {
  const begun = performance.now();
  for (let tries = 0; ; tries++) {
    try {
      return await run(tries > 0);
    } catch (error) {
      if (!isUnreached(error) || performance.now() - begun > patience) throw error;
      await new Promise((end) => setTimeout(end, Math.random() * Math.min(PAUSE * 2 ** tries, LONGEST)));
    }
  }
}
