import type { Fields } from '../../contracts';
import {
  everyone,
  idIn,
  namesOddly,
  nobody,
  onlyChanges,
  type Families,
  type Place,
  type Write,
} from './family';
import {
  editsRoom,
  editsRoomAt,
  hasAccount,
  holdsKey,
  isCompanyAdmin,
  isEventAdmin,
  isOfCompany,
  isOwn,
  isPlatformAdmin,
  isPresent,
  runsRoomAt,
} from './roles';
import { companyOf, worldOf } from '../../../src/model/rights';
import { attends, isDeserted, isTalkOfOthers, mayCome, takesPart } from '../presence';
import { isFree } from './ids';
import { bringsGainAlong, showsTasksThen } from './items';
import { withoutDoorPasswords } from './door-passwords';
import type { Show } from './types';

const editsHere = (request: Place) => editsRoomAt(request, request.at.room!);

/** The ticket service's password is for those who run the room; the backend looks it up itself. */
export const withoutSecrets: Show = (fields) => {
  const { symplaToken: _, ...shown } = fields;
  return withoutDoorPasswords(shown);
};

/** What the holder of a room's key changes while standing in it. */
const session = [
  'locked',
  'voiceStatus',
  'microphone',
  'mic',
  'video',
  'screenStatus',
  'meetingName',
  'meetingObjective',
  'jitsiKey',
  'jitsiTalkers',
  // Every save adds these where they are missing.
  'localTalks',
  'transparencies',
  'collisions',
];

export const rooms: Families = {
  'rooms/{room}': {
    // Whoever lays a room out by a table is told that so much has space.
    largest: 1_048_576,
    read: (request) => (request.at.room !== undefined && editsHere(request)) || withoutSecrets,
    write: writesRoom,
  },
  // One of those who take part keeps the list for all, and the last one clears it away, mostly while the door closes.
  'conferenceUsers/{room}': {
    largest: 100_000,
    read: isPresent,
    write: (request) => {
      const { after, at } = request;
      return takesPart(request, at.room!) || (isPresent(request) && !after && isDeserted(request, at.room!));
    },
  },
  'videorooms/{room}/videos/{time}': { largest: 10_000, read: everyone, write: runsRoom },
  'roomIASnapshot/{task}': {
    largest: 100_000,
    read: ({ at, caller }) => caller !== undefined && at.task !== undefined,
    write: nobody,
  },

  'userPosition/{room}/position/{uid}': {
    largest: 4_000,
    read: isPresent,
    write: (request) => {
      const { at, before, after, changed } = request;
      // Asked once: this is written ten times a second, and whoever is sent away loses their place.
      const isLetIn = () => before !== undefined || mayCome(request, at.room!);
      if (isOwn(request)) return !after || (idIn(after, 'uid') === at.uid && isLetIn());
      const isStandIn = at.uid!.startsWith(testUser) && editsHere(request);
      if (!isPresent(request) || isStandIn) return isStandIn;
      // Places left over by somebody who is gone: others ask first, and clear them away when nobody answers.
      const asks = before !== undefined && after?.a === -1 && onlyChanges(changed, 'a');
      const clears = !after && (before === undefined || Number(before.a) < 0);
      return (asks || clears) && !attends(request, at.uid!, at.room!);
    },
  },
};

/** Stand-ins with which administrators try how a room bears a crowd. */
const testUser = 'AVATARTESTE';

function writesRoom(request: Write): boolean {
  const { before, after, changed, at } = request;
  if ((after && idIn(after, 'id') !== at.room) || namesOddly(request, 'event', 'company')) return false;
  if (after && !(mayStandIn(request, worldOf(after)) && isWelcome(request, after))) return false;
  if (
    after &&
    (!before || companyOf(before) !== companyOf(after)) &&
    showsTasksThen(request, at.room!, companyOf(after))
  )
    return false;
  if (after && keepsOwnList(request) && !isOfCompany(request, companyOf(after))) return false;
  if (!before && after && isTalkOfOthers(request, at.room!)) return false;
  if (!before) return foundsRoom(request, after);
  if (editsRoom(request, { ...before, id: at.room! })) return true;
  return (
    after !== undefined && onlyChanges(changed, ...session) && holdsKey(request, { ...before, id: at.room! })
  );
}

/** The list of tasks to which cards go that are pinned up in the room: visitors move what is in it. */
const keepsOwnList = ({ before, after, changed }: Write): boolean =>
  Boolean(idIn(after?.trello as Fields | undefined, 'list')) &&
  (changed.includes('trello') || companyOf(before ?? {}) !== companyOf(after!));

/**
 * Anybody has rooms of their own in any world, but none that was furnished as another's: things that give what they
 * may give there would give it here. One that stands already is moved by those who run the new world.
 */
function mayStandIn(request: Write, world: string): boolean {
  const { before, at } = request;
  if (!before) return !bringsGainAlong(request, at.room!, world);
  return worldOf(before) === world || isEventAdmin(request, world);
}

/** Nobody puts a room into the office of a company, or into another room, but those who run these. */
function isWelcome(request: Write, room: Fields): boolean {
  const [company, father] = ['company', 'father'].map((name) => {
    const named = idIn(room, name);
    return named !== idIn(request.before, name) ? named : '';
  }) as [string, string];
  return (
    (!company || isCompanyAdmin(request, company)) &&
    (!father || editsRoomAt(request, father) || isPlatformAdmin(request))
  );
}

/** A new room is its maker's own, or part of a room or event that the maker runs. */
const foundsRoom = (request: Write, room: Fields | undefined): boolean =>
  room
    ? (editsRoom(request, room) || idIn(room, 'father') !== '') && isFree(request, 'rooms', request.at.room!)
    : hasAccount(request);

function runsRoom(request: Place): boolean {
  const { room } = request.at;
  return room !== undefined && runsRoomAt(request, room);
}
