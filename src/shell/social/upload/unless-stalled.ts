/** Milliseconds without any progress. The storage's own client goes on trying for ten minutes. */
const STALLED = 60_000;

export type Progress = (part: number) => void;

/** Gives work up that gets no further, and tells it by its signal. */
export function unlessStalled<T>(
  work: (progress: Progress, signal: AbortSignal) => Promise<T>,
  told: Progress,
): Promise<T> {
  return new Promise((resolve, reject) => {
    let timer = 0;
    const end = new AbortController();
    const giveUp = () => {
      end.abort();
      reject(new Error('Nothing was sent for a minute.'));
    };
    const goOn = () => {
      window.clearTimeout(timer);
      timer = window.setTimeout(giveUp, STALLED);
    };
    goOn();
    work((part) => {
      if (end.signal.aborted) return;
      goOn();
      told(part);
    }, end.signal)
      .then(resolve, reject)
      .finally(() => window.clearTimeout(timer));
  });
}
