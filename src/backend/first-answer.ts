/**
 * Tells answers until it is stopped. A guess comes from the page's own memory, which found nothing: what the backend says
 * to that follows, also where there is nothing indeed.
 */
type Follow<Answer> = (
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
  let late: ReturnType<typeof setTimeout> | undefined;
  const fail = (error: Error) => {
    clearTimeout(late);
    failed(error);
  };
  const end = follow((answer, isGuess) => {
    if (isGuess && !isKnown) {
      late ??= setTimeout(fail, PATIENCE, new Error('The backend can’t be reached.'));
      return;
    }
    isKnown = true;
    clearTimeout(late);
    told(answer);
  }, fail);
  return () => {
    end();
    clearTimeout(late);
  };
}
