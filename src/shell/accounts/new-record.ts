import { newcomerFigure } from '../../model/figures';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../model/platform';
import type { Language, UserRecord } from '../../model/user';
import type { AppDataService } from '../services/app-data.service';
import { DEFAULT_PROFILE_PICTURE } from '../services/app-data.service';

type Shared = Pick<AppDataService, 'event' | 'instagramUser'>;

/** Of the figures in the default world. */
const HOME_VERSION = 4;

interface Person {
  uid: string;
  name: string;
  email: string;
}

/** The record of somebody who signs up in the login dialog. A guest stays in the room they are in. */
export function newUser(
  { uid, name, email, sex, lang }: Person & { sex: string; lang: Language },
  { event, instagramUser }: Shared,
  file: (path: string) => string,
): UserRecord {
  const known = sex === 'F' ? 'F' : 'M';
  const { sheet, model } = newcomerFigure(known, instagramUser?.uid);
  const { oneTimeTriggers } = instagramUser ?? {};
  return {
    ...common({ uid, name, email }),
    sex: known,
    event: String(event?.id ?? DEFAULT_WORLD),
    room: instagramUser?.room || event?.room || DEFAULT_ROOM,
    // Another version than the event's would lose the figure again at the door.
    avatarVersion: event ? event.avatarVersion || 0 : HOME_VERSION,
    avatar: file(sheet),
    avatarUrl: file(model),
    lang,
    hair: 'black',
    bodyColor: 'white',
    // What a room has told the guest it doesn't tell again.
    ...(oneTimeTriggers && { oneTimeTriggers }),
  };
}

/** The record of somebody who registers on a company's page. */
export function newWorker(
  person: Person,
  { event }: Pick<Shared, 'event'>,
  company: { room?: string },
  file: (path: string) => string,
): UserRecord {
  const { sheet, model } = newcomerFigure('M');
  return {
    ...common(person),
    sex: 'M',
    gender: 'male',
    event: String(event?.id ?? DEFAULT_WORLD),
    room: event?.room || company.room || '',
    avatarVersion: 4,
    // One picture for all would make twins of a company's people.
    avatar: file(sheet),
    avatarUrl: file(model),
    lang: 'pt',
  };
}

function common({ uid, name, email }: Person) {
  return {
    uid,
    full_name: name,
    email,
    userPolicyChecked: true,
    userPolicyCheckdTime: Date.now(),
    profile_picture: DEFAULT_PROFILE_PICTURE,
    status: 0,
  };
}
