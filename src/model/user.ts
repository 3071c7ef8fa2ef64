import { isGuest } from './ids';
import type { EquipmentSlot } from './item';
import type { SpaceId } from './same-space';
import type { StoredPoint } from './spacial';

export type Language = 'pt' | 'en' | 'es';

/** The language in which the platform speaks with somebody. Whoever speaks none of the three reads English. */
export function languageOf(code = ''): Language {
  const start = code.slice(0, 2).toLowerCase();
  return start === 'pt' || start === 'es' ? start : 'en';
}

export interface ScreenStatus {
  menu?: boolean;
  chat?: boolean;
  stream?: boolean;
  videoconf?: boolean;
}

/** The colour of each piece that somebody wears, as `#rrggbb`. */
export type Clothes = Partial<Record<EquipmentSlot, string>>;

const WORN: readonly EquipmentSlot[] = ['feet', 'legs', 'chest', 'head'];

/** What a stored record really says of them: people write their own. */
export function clothesIn(stored: unknown): Clothes {
  const said = (stored ?? {}) as Record<string, unknown>;
  const known = WORN.filter((slot) => /^#[\da-f]{6}$/i.test(String(said[slot])));
  return Object.fromEntries(known.map((slot) => [slot, String(said[slot])]));
}

/** In letters: what people say about themselves goes along into every list that they are in. */
export const LONGEST_BIO = 2000;

/** The document `users/{uid}`. It has no fixed schema: a field is absent until some screen writes it. */
export interface UserRecord {
  /** A guest's is a negative number as text (`isGuest`). */
  uid: string;
  email?: string;
  full_name?: string;
  username?: string;
  /** Account ids at social networks and elsewhere. */
  id?: string;
  fbId?: string;
  code?: string;
  cpf?: string;
  company?: string;
  kind?: number;
  status?: number;

  userPolicyChecked?: boolean;
  userPolicyCheckdTime?: number;
  sex?: 'M' | 'F';
  gender?: string;
  profile_picture?: string;
  serverThumbnail?: string;
  bio?: string;
  phone?: string;
  /** Milliseconds since the epoch; 0 when not given. */
  birthdate?: number;
  street?: string;
  complement?: string;
  instagram?: string;
  linkedIn?: string;
  lang?: Language;
  hair?: string;
  bodyColor?: string;

  /** The 2D avatar's sprite sheet at full size, 1024, 512 and 256 pixels. */
  avatar?: string;
  avatar2?: string;
  avatar4?: string;
  avatar8?: string;
  avatarVersion?: number;
  /** The 3D avatar's model. */
  avatarUrl?: string;
  avatarId?: string;
  avatarConfig?: {
    configurations?: { objectId: string }[];
    /** The sheet beneath the clothes that `avatar` wears. */
    undressed?: string;
    /** The pieces that the look was made with. */
    outfit?: string;
    /** What 3D figures wear over their model. */
    clothes?: Clothes;
  };
  avatarModel?: unknown;

  event?: string | number;
  room?: string;
  space?: SpaceId;
  position?: StoredPoint & { room?: string };
  /** Where the user arrives in the next room: set by a door, taken away by the first position report there. */
  positionDoor?: (StoredPoint & { room: string; space?: SpaceId; yaw?: number }) | null;
  x?: number;
  y?: number;

  tutorial?: boolean | number;
  oneTimeTriggers?: string[];
  screenStatus?: ScreenStatus;
  active?: boolean;
  list?: string;
  invisible?: boolean;
  neighbour?: string;
  admin?: boolean;
  vip?: boolean;
  vippoints?: number;
  popularity?: number;
  popularityLevel?: number;
  ban?: boolean;
  shouldResetPassword?: boolean;
  /** How far they are in courses, by company and course. */
  courses?: Record<string, Record<string, CourseProgress>>;
  /** Push registrations, older and newer form. */
  token?: string;
  fcmToken?: string;
  jid?: string;
  trelloId?: string;
  instaAccount?: string;
  /** A live object of older pages; always null in the stored record. */
  container?: unknown;
}

export interface CourseProgress {
  /** How many of the course's steps they have seen. */
  steps: number;
  /** When they had seen the last one. */
  done?: number;
}

/** What a page learns of its user and adds to the record in memory, and what only the server changes. */
const SESSION_FIELDS = [
  'kind',
  'admin',
  'vip',
  'jid',
  'instaAccount',
  'serverThumbnail',
  'vippoints',
  'popularity',
  'popularityLevel',
] as const;

/** The part of the record that its holder's pages may store. */
export function storedUser(user: UserRecord): UserRecord {
  const record: UserRecord = { ...user };
  for (const field of SESSION_FIELDS) delete record[field];
  return record;
}

/** The one rule for passwords, wherever one is chosen or asked for. */
export const SHORTEST_PASSWORD = 8;

/** A complete profile earns loyalty points. */
export function hasCompleteProfile(user: UserRecord): boolean {
  const { full_name, email, phone, birthdate, profile_picture, street } = user;
  return Boolean(full_name && email && phone && birthdate && profile_picture && street);
}

const PRIVATE_FIELDS = [
  'email',
  'phone',
  'birthdate',
  'street',
  'complement',
  'cpf',
  'code',
  'token',
  'fcmToken',
  'fbId',
  'instaAccount',
  'shouldResetPassword',
  'container',
  'courses',
] as const satisfies (keyof UserRecord)[];

/** By whose exact value people are found all the same: nobody guesses it. */
export const FOUND_BY: readonly string[] = [
  'email',
  'cpf',
  'code',
  'fbId',
  'instaAccount',
] satisfies (keyof UserRecord)[];

/** What others may know of a user: the record without contact data, national ids and push registrations. */
export function publicProfile(user: UserRecord): UserRecord {
  const profile = { ...user };
  for (const field of PRIVATE_FIELDS) delete profile[field];
  return profile;
}

/** A person's name as others read it. A guest's record carries the whole number; its end tells guests apart. */
export function shownName({ uid, full_name = '' }: Pick<UserRecord, 'uid' | 'full_name'>): string {
  return isGuest(uid) ? full_name.replace(uid, ` ${uid.slice(-4)}`) : full_name;
}
