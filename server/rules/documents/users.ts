import type { Fields } from '../../contracts';
import { UNKNOWN_NAME } from '../../../src/model/membership';
import { FOUND_BY, LONGEST_BIO, publicProfile, type UserRecord } from '../../../src/model/user';
import { isOwnName } from '../../notices';
import { idIn, nobody, type Families, type Write } from './family';
import { worth } from './wealth';
import { hasAccount, isEventAdmin, isOwn, isPlatformAdmin, isPresent } from './roles';
import type { Show } from './types';

/**
 * Others get a profile without contact data and national ids. The push registrations stay in it: they are
 * addresses to which anybody may have a message sent, and pages that notify somebody look for them here.
 */
export const profile: Show = Object.assign(
  (fields: Fields) => {
    const { token, fcmToken } = fields;
    const shown = publicProfile(fields as unknown as UserRecord) as unknown as Fields;
    return { ...shown, ...(token !== undefined && { token }), ...(fcmToken !== undefined && { fcmToken }) };
  },
  { findable: FOUND_BY },
);

/** Standing that nobody gives themselves, nor takes from themselves. */
const granted = ['admin', 'vip', 'ban', 'company', ...worth];
const claimsNothing = ({ before, after, changed }: Write) =>
  granted.every((name) => !changed.includes(name) || (!after?.[name] && !before?.[name]));

/** The same for copies of one's record elsewhere: they may say what the record says. */
export function claimsNothingNew({ caller, after, changed, lookUp }: Write): boolean {
  const record = lookUp(`users/${caller?.uid}`);
  return granted.every((name) => !changed.includes(name) || !after?.[name] || after[name] === record?.[name]);
}

/** Whether a card of oneself that others find in a list bears one's own name. In some events nobody has any. */
export const isNamedTruly = (request: Write): boolean =>
  !request.changed.includes('full_name') ||
  request.after?.full_name === UNKNOWN_NAME ||
  isOwnName(request.after?.full_name, request);

const RECORD = 50_000;
/** Lists hold copies of whole records, and a few words more about each. */
export const COPY_OF_USER = RECORD + 5_000;

const isBrief = ({ after, changed }: Write): boolean =>
  !changed.includes('bio') || String(after?.bio ?? '').length <= LONGEST_BIO;

export const users: Families = {
  'users/{uid}': {
    largest: RECORD,
    read: (request) => isPresent(request) && (isOwn(request) || isPlatformAdmin(request) || profile),
    write: (request) => {
      if (isPlatformAdmin(request)) return true;
      const { at, after } = request;
      const isTheirs = isOwn(request) && after !== undefined && idIn(after, 'uid') === at.uid;
      return isTheirs && claimsNothing(request) && isBrief(request);
    },
  },
  'cards/{uid}': { largest: 20_000, read: isOwn, write: nobody },

  // The mailing list is joined before there is an account, and read by nobody but those who write to it.
  'mailMkt/{email}': {
    largest: 5_000,
    read: isPlatformAdmin,
    write: (request) => {
      const { at, before, after } = request;
      const joins = !before && after?.email === at.email && Object.keys(after ?? {}).length <= 4;
      return joins || isPlatformAdmin(request);
    },
  },
  'remove-email/{id}': { largest: 5_000, read: isPlatformAdmin, write: isNewNote },
  'contact-message/{time}': { largest: 25_000, read: isPlatformAdmin, write: isNewNote },

  'contactList/{owner}/contacts/{uid}': {
    largest: COPY_OF_USER,
    read: ({ caller, at }) => caller?.uid === at.owner,
    // Into the lists of others people come by functions, which know both names. Everybody may leave them.
    write: (request) => {
      const { caller, at, after } = request;
      return hasAccount(request) && (caller!.uid === at.owner || (isOwn(request) && !after));
    },
  },
  'userFollows/{owner}/contacts/{uid}': {
    largest: 20_000,
    read: isPresent,
    write: ({ caller, at }) => caller?.uid === at.owner,
  },
  'userFollowing/{owner}/contacts/{uid}': {
    largest: 20_000,
    read: isPresent,
    write: (request) => isOwn(request) && hasAccount(request) && isNamedTruly(request),
  },
  'userCalendar/{uid}/calendar/{id}': { largest: 1_048_576, read: isOwn, write: isOwn },

  'loveOnEvent/{event}/users/{uid}': {
    largest: COPY_OF_USER,
    read: (request) =>
      isPresent(request) && (isOwn(request) || isEventAdmin(request, request.at.event!) || profile),
    write: (request) =>
      isEventAdmin(request, request.at.event!) ||
      (isOwn(request) && claimsNothingNew(request) && isNamedTruly(request)),
  },
  'userOnEvent/{event}/{list}/{uid}': { largest: 20_000, read: keepsGuestList, write: keepsGuestList },
};

function isNewNote({ before, after }: Write): boolean {
  return !before && after !== undefined && JSON.stringify(after).length < 20_000;
}

/** The list's name begins with its promoter's id. */
function keepsGuestList(request: Parameters<typeof isOwn>[0]): boolean {
  const { caller, at } = request;
  if (!caller) return false;
  return isOwn(request) || at.list!.startsWith(`${caller.uid}_`) || isEventAdmin(request, at.event!);
}
