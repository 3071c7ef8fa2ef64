import { isFilled } from '../entries';
import type { Point3 } from '../geometry';
import type { Wording } from '../texts/wording';

export type JobKind =
  | 'gotoRoom'
  | 'checkItem'
  | 'position'
  | 'selectItem'
  | 'check'
  | 'talkTo'
  | 'container'
  | 'order'
  | 'quis'
  | 'equip';

/** One tick of a checklist job. */
export interface ChecklistEntry {
  question?: string;
  /** The right tick. */
  answer: boolean;
  viewPt?: number;
  onSuccess?: string;
  onFail?: string;
  onComplete?: string;
  onCompleteVideo?: string;
  onCompleteUrl?: string;
  check?: boolean;
  viewed?: boolean;
  tested?: number;
}

/** Where a thing of a `position` job stands at first, and where it belongs. */
export interface PlacedItem {
  objectId: string;
  x0?: number;
  y0?: number;
  z0?: number;
  rx0?: number;
  ry0?: number;
  rz0?: number;
  x1: number;
  y1: number;
  z1: number;
  rx1?: number;
  ry1?: number;
  rz1?: number;
  success?: boolean;
}

/** A job of a quest, with its kind's settings and, in a user's copy, the progress. */
export interface JobDocument {
  /** The job's position in the quest. */
  id: number;
  kind: JobKind;
  name: string;
  group?: string;
  description?: string;
  actionPt?: number | string;
  viewPt?: number | string;
  testActionPoint?: number;
  testViewPoint?: number;
  completed?: boolean;
  /** Jobs that are told as one step of the story have the same number. */
  step?: number;
  /** A room for `gotoRoom`, an NPC for `talkTo`. */
  nid?: string;
  param?: Record<string, unknown>;
  userParam?: Record<string, unknown>;
  /** What happens when the job is given, and when it is done. */
  triggers?: { onGive?: JobTrigger[]; onDone?: JobTrigger[]; [other: string]: unknown };
  onSuccess?: string;
  onFail?: string | Record<string, unknown>;
  positionItens?: PlacedItem[];
  check?: ChecklistEntry[];
  maxCheck?: number;
  callCell?: boolean;
  url?: string;
  recipes?: { recipeId: string }[];
  orderItens?: { objectId: string; viewed?: boolean }[];
  dateStart?: number;
  dateEnd?: number;
  [progress: string]: unknown;
}

export type Marked = { objectId?: string; recipeId?: string; completed?: boolean };

/** The things that a job asks for, where it lists them. */
export const markedItems = ({ param }: Pick<JobDocument, 'param'>): Marked[] =>
  Array.isArray(param?.['itens'])
    ? (param['itens'] as (Marked | null)[]).filter((one): one is Marked =>
        Boolean(one?.objectId || one?.recipeId),
      )
    : [];

/** One without a name and without anything to do is nothing to its owner. */
export const isQuest = ({ name, jobs }: Pick<QuestDocument, 'name' | 'jobs'>): boolean =>
  Boolean(name) || jobs.some(isFilled);

/** A quest: a company's template, or a user's copy with its progress under the same `group`. */
export interface QuestDocument {
  group: string;
  name: string;
  completed?: boolean;
  /** Quiz jobs count only the first answer. */
  oneTime?: boolean;
  jobs: JobDocument[];
  dateStart?: number;
  myPoints?: number;
  totalPoints?: number;
  /** What the template promises to whoever has done every job. */
  reward?: QuestReward;
  /** Older quests: a thing to bring or a skill to have when the reward is fetched; without one the id is -1. */
  itemReq?: { id: string | number; quantity: number };
  skillReq?: { id: string | number; quantity: number };
  /** The user's copy: the company whose template it was. */
  company?: string;
  /** The user's copy: the room of the race in which it is done. Nobody is reminded of it elsewhere. */
  race?: string;
  /** The user's copy: the reward has been handed over. */
  rewarded?: boolean;
  /** The texts of this record in other languages. */
  wording?: readonly Wording[];
}

export interface QuestReward {
  /** Of the platform's currency. */
  coins?: number;
  /** Made from the world's recipes. */
  items?: { recipe: string; quantity?: number }[];
}

/** The document `company-writ/{group}/users/{uid}`. */
export interface QuestRanking {
  uid: string;
  full_name: string;
  profile_picture: string;
  group: string;
  company: string;
  points: number;
  totalPoints: number;
}

/** Shown or done by a job when it ends. */
export interface JobTrigger extends Partial<Point3> {
  kind: 'text' | 'teleport';
  text?: string;
  image?: string;
  video?: string;
}
