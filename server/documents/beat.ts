/** How long to gather changes between two answers to the same client, in milliseconds. */
export const gathering = 50;
/** Who fetches a moment too late to be answered with the others needn't wait for their next turn. */
const beat = 25;

type Answer = () => void;
/** Who waits, and when their turn comes at the earliest. */
const waiting = new Map<Answer, number>();

/**
 * Answers with all others who wait, in one go: nothing can change between two of them, so that those who heard of
 * everything up to now get the same answer, and it is made once. `last` is when this client was answered before.
 */
export function onTheBeat(answer: Answer, last: number): void {
  if (!waiting.size) schedule();
  // Half a beat early is in time: timers are never exact, and who was answered together should stay together.
  waiting.set(answer, last + gathering - beat / 2);
}

function schedule(): void {
  setTimeout(answerAll, beat - (performance.now() % beat));
}

function answerAll(): void {
  const now = performance.now();
  const due = [...waiting].filter(([, earliest]) => earliest <= now);
  for (const [answer] of due) waiting.delete(answer);
  if (waiting.size) schedule();
  for (const [answer] of due) answer();
}
