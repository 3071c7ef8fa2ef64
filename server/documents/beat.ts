/** How long to gather changes between two answers, in milliseconds. */
export const gathering = 40;

type Answer = () => void;
let waiting = new Set<Answer>();
let last = 0;

/**
 * Answers with all others who wait, in one go: nothing can change between two of them, so that those who heard of
 * everything up to now get the same answer, and it is made once.
 */
export function onTheBeat(answer: Answer): void {
  if (!waiting.size) setTimeout(answerAll, last + gathering - Date.now());
  waiting.add(answer);
}

function answerAll(): void {
  last = Date.now();
  const answers = waiting;
  waiting = new Set();
  for (const answer of answers) answer();
}
