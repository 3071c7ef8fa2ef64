import type { SnapshotListenOptions } from 'firebase/firestore';

/** Tells answers until it is stopped. A guess comes from the page's own memory, which found nothing. */
type Follow<Answer> = (
  options: SnapshotListenOptions,
  told: (answer: Answer, isGuess: boolean) => void,
  failed: (error: Error) => void,
) => () => void;

/**
 * Whoever asks again where there was nothing before hears so from memory first, however good the connection: so long the
 * backend may take to answer. Milliseconds.
 */
const PATIENCE = 2000;

/**
 * Follows something from the first answer that counts. Without a connection the page's own memory answers, and where it
 * knows nothing, there may be something all the same: that is a failure, until the backend itself has answered.
 */
export function fromFirstAnswer<Answer>(
  follow: Follow<Answer>,
  told: (answer: Answer) => void,
  failed: (error: Error) => void,
): () => void {
  let isKnown = false;
  let endWaiting: (() => void) | undefined;
  let late: ReturnType<typeof setTimeout> | undefined;
  const hear = (answer: Answer) => {
    isKnown = true;
    clearTimeout(late);
    told(answer);
  };
  const fail = (error: Error) => {
    clearTimeout(late);
    failed(error);
  };
  // That there is nothing indeed would be no news to who has heard the guess.
  const wait = () =>
    follow(
      { includeMetadataChanges: true },
      (answer, isGuess) => {
        if (isGuess) return;
        endWaiting!();
        if (!isKnown) hear(answer);
      },
      () => {},
    );
  const end = follow(
    {},
    (answer, isGuess) => {
      if (isKnown || !isGuess) return hear(answer);
      endWaiting ??= wait();
      late ??= setTimeout(fail, PATIENCE, new Error('The backend can’t be reached.'));
    },
    fail,
  );
  return () => {
    end();
    endWaiting?.();
    clearTimeout(late);
  };
}
