import { runTransaction, type Firestore, type FirestoreError, type Transaction } from 'firebase/firestore';
import { untilReached } from './until-reached';

/** After so many runs somebody is told that it can't be done now. */
const MOST = 6;
/** The first pause between two runs is at most that long, in milliseconds, and each further one twice as long. */
const PAUSE = 200;

/** It was decided without these changes, or they came too late: another run begins anew. */
const REFUSED = ['aborted', 'failed-precondition', 'already-exists', 'resource-exhausted', 'unauthenticated'];
/** Nobody knows what became of them. */
const UNANSWERED = ['cancelled', 'internal', 'unknown'];

/**
 * Runs a transaction until it is stored. A browser that changes its network drops every answer that is on its way: what
 * was asked may be done by then. `work` hears of that in its next run, in which it may find what it has written itself.
 * It hears nothing when the browser has asked a second time by itself, as it does when a connection breaks.
 */
export const asOneStep = <T>(
  documents: Firestore,
  work: (transaction: Transaction, maybeDone: boolean) => Promise<T>,
): Promise<T> => untilReached((maybeDone) => inTurns(documents, work, maybeDone));

async function inTurns<T>(
  documents: Firestore,
  work: (transaction: Transaction, maybeDone: boolean) => Promise<T>,
  maybeDone: boolean,
): Promise<T> {
  for (let run = 0; ; run++) {
    try {
      return await runTransaction(documents, (transaction) => work(transaction, maybeDone), {
        maxAttempts: 1,
      });
    } catch (error) {
      const { code = '' } = error as Partial<FirestoreError>;
      if (run + 1 === MOST || ![...REFUSED, ...UNANSWERED].includes(code)) throw error;
      maybeDone ||= UNANSWERED.includes(code);
      await new Promise((end) => setTimeout(end, Math.random() * PAUSE * 2 ** run));
    }
  }
}
