import type { Point3 } from '../geometry';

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
  /** A room for `gotoRoom`, an NPC for `talkTo`. */
  nid?: string;
  param?: Record<string, unknown>;
  userParam?: Record<string, unknown>;
  triggers?: Record<string, unknown>;
  onSuccess?: string;
  onFail?: string | Record<string, unknown>;
  positionItens?: Record<string, unknown>[];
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
