import type { Wording } from '../texts/wording';
import type { QuestDocument } from './records';

export interface GivenItem {
  name: string;
  /** The name in other languages. */
  wording?: readonly Wording[];
  thumbnail?: string;
  quantity: number;
}

/** What a step of a quest, or a choice in a talk, has brought about. Pages tell it in the reader's language. */
export type Happening =
  | { what: 'given'; job: number }
  | { what: 'done'; job: number }
  /** So many of the things that the job asks for. */
  | { what: 'part'; job: number; done: number; of: number }
  /** Every job is done. What it brought is told by itself. */
  | { what: 'finished' }
  | { what: 'items'; items: GivenItem[] }
  | { what: 'coins'; amount: number }
  /** A gift that is there once, or once in a while: so many minutes from now. */
  | { what: 'hadIt' }
  | { what: 'wait'; minutes: number }
  /** Visitors without an account have no wallet. */
  | { what: 'needsAccount' }
  /** Nobody is given anything who isn't in the world. */
  | { what: 'away' }
  /** Only the first answer to a quiz counts. */
  | { what: 'answered' }
  /** What an entry of a checklist, or a thing clicked in its turn, says to it. */
  | { what: 'comment'; text: string; right: boolean; points: number; video?: string; url?: string }
  /** A checklist wants another number of ticks. */
  | { what: 'ticks'; job: number }
  /** The right number of ticks, but not the right ones. */
  | { what: 'wrong'; job: number }
  /** The job has a page for the phone. */
  | { what: 'page'; job: number; url?: string }
  /** The reward waits for the rest of the quest. */
  | { what: 'unfinished' }
  /** The user has never been given the quest, or it is gone. */
  | { what: 'notGiven' }
  | { what: 'missing' }
  /** Whoever promised it has nothing left; asking again later helps. */
  | { what: 'empty' };

export interface QuestNews {
  /** The user's copy as it is now. */
  quest?: QuestDocument;
  /** The job named in the question has been tested and is done. Doors open by it. */
  passed: boolean;
  news: Happening[];
  /** What a character says instead of the answer, when a quest isn't as far as the choice supposes. */
  line?: string;
}
