import type { TriggerMap } from './actions/types';
import type { Wording } from './texts/wording';

/** The recipe that stands for the wallet's native coin, counted in its smallest units. */
export const NATIVE_COIN_RECIPE = '1634834260810';

/** A bag item that an NPC gives once. */
export interface NpcGift {
  onetime?: boolean;
  id: string;
  name: string;
  kind?: string;
  quantity?: number;
  thumbnail?: string;
  where?: string;
  action?: string;
  src?: string;
}

/** By number: 4 teleports, 5 gives an item, 7 rewards once in a period. */
export interface NpcAction {
  id: number;
  param?: {
    x?: number;
    y?: number;
    item?: string;
    quantity?: number;
    /** Minutes. */
    periodicity?: number;
    roomToGo?: string;
    teleport?: unknown;
  };
}

/** A choice in a conversation, and the NPC's answer to it. */
export interface NpcQuestion {
  /** -1 leads back to the opening line. */
  id: number;
  question: string;
  answer?: string;
  questions?: NpcQuestion[];
  /** Index, in the list on screen, of the node whose choices come next. */
  goto?: number;
  /** Name of another list of the record, offered next. */
  link?: string;
  noBack?: boolean;
  /** Offered only while the media popup shows this address. */
  stream?: string;
  video?: string;
  thumbnail?: string;
  action?: NpcAction | 'giveItem';
  param?: NpcGift;
  rewardAction?: boolean;
  writ?: { writ: string; job: number };
  writAssociation?: { writ: string; job: number; id?: number; [field: string]: unknown };
  writTest?: { group: string; job: number; [field: string]: unknown };
  /** Said until this job of a quest is done. Without a job it is said only by those who are on the quest. */
  until?: { group: string; job?: number };
  isRight?: boolean;
  trigger?: {
    kind: string;
    x?: number;
    y?: number;
    z?: number;
    param?: { roomToGo?: string; link?: string };
  };
  jobIndex?: number;
  onWritIncomplete?: string;
  onWritComplete?: string;
  triggers?: TriggerMap;
  point?: { value: number; attribute: string };
}

/** The document `npcs/{id}`: what an NPC says. */
export interface NpcDialog {
  id: string;
  name?: string;
  company?: string;
  event?: string;
  /** A record with an owner is a vendor. */
  owner?: string;
  welcome: string;
  questions: NpcQuestion[];
  video?: string;
  thumbnail?: string;
  voice?: string;
  novr?: boolean;
  /** Only users who hold this job of a quest are spoken to; others hear `onFail`. */
  writTest?: { group: string; job: number; onFail: string };
  isAI?: boolean;
  assistantId?: string;
  purchaseToken?: string;
  sellToken?: string;
  templateAvatar?: string;
  /** The texts of this record in other languages. */
  wording?: readonly Wording[];
  /** Further lists of choices, offered after a node whose `link` names them. */
  [list: string]: unknown;
}
