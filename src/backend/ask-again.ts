/** How soon it is asked again after a failure, and how long at most after many, in milliseconds. */
const FIRST = 1000;
const LONGEST = 60_000;

/** Whoever may not read something, or asks what can't be asked, is told so every time. */
const isRefusal = (error: Error & { code?: string }) =>
  /^(permission|invalid|failed-precondition)/i.test(error.code ?? '');

/**
 * Follows something for as long as it is wanted. The backend may end a live query for a reason that passes, and the SDK
 * leaves it at that: then it is asked again. Of several failures in a row only the first is told.
 */
export function askAgain(
  follow: (failed: (error: Error) => void) => () => void,
  failed: (error: Error) => void,
): () => void {
  let pause = FIRST;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let end = () => {};
  const ask = () => {
    const begun = performance.now();
    end = follow((error) => {
      if (isRefusal(error)) return failed(error);
      if (performance.now() - begun > LONGEST) pause = FIRST;
      const isFirst = pause === FIRST;
      timer = setTimeout(ask, pause);
      pause = Math.min(2 * pause, LONGEST);
      // Whoever hears of it may want it no more.
      if (isFirst) failed(error);
    });
  };
  ask();
  return () => {
    clearTimeout(timer);
    end();
  };
}
