import { newcomerFigure } from '../../model/figures';
import { DEFAULT_ROOM, DEFAULT_WORLD } from '../../model/platform';
import { timeNow } from '../../model/time-now';
import type { Language, UserRecord } from '../../model/user';
import type { AppDataService } from '../services/app-data.service';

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
  const figure = newcomerFigure(known, instagramUser?.uid);
  const { oneTimeTriggers } = instagramUser ?? {};
  return {
    ...common({ uid, name, email }),
    ...looksOf(figure, file),
    sex: known,
    event: String(event?.id ?? DEFAULT_WORLD),
    room: instagramUser?.room || event?.room || DEFAULT_ROOM,
    // Another version than the event's would lose the figure again at the door.
    avatarVersion: event ? event.avatarVersion || 0 : HOME_VERSION,
    lang,
    hair: 'black',
    bodyColor: 'white',
    // What a room has told the guest it doesn't tell again.
    ...(oneTimeTriggers && { oneTimeTriggers }),
  };
}

/** The record of somebody who registers on a company's page. */
export function newWorker(
  { lang, ...person }: Person & { lang: Language },
  { event }: Pick<Shared, 'event'>,
  company: { room?: string },
  file: (path: string) => string,
): UserRecord {
  return {
    ...common(person),
    ...looksOf(newcomerFigure('M'), file),
    sex: 'M',
    gender: 'male',
    event: String(event?.id ?? DEFAULT_WORLD),
    room: event?.room || company.room || '',
    avatarVersion: 4,
    // Whoever registers in one language isn't welcomed in another.
    lang,
  };
}

/** Face, model and sheet are of one figure: with the same picture for all, newcomers would be twins. */
const looksOf = (
  { sheet, model, portrait }: ReturnType<typeof newcomerFigure>,
  file: (path: string) => string,
) => ({ avatar: file(sheet), avatarUrl: file(model), profile_picture: portrait });

function common({ uid, name, email }: Person) {
  return {
    uid,
    full_name: name,
    email,
    userPolicyChecked: true,
    userPolicyCheckdTime: timeNow(),
    status: 0,
  };
}
