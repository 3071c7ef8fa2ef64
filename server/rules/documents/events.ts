/*
 * Decides who may read and write an event's record and what hangs on it, such as dashboards, click
 * logs, textures, answers and map plots. `rulesOf` matches a path to one of the patterns and calls
 * its rule with the names in braces as `at`, so `administersHere` fits only patterns with
 * `{event}`. In a write, a missing `before` means that the record is new, and a missing `after`
 * that it goes.
 */
import { idText } from '../../../src/model/ids';
import { editsEvent } from '../../../src/model/rights';
import { isFree } from './ids';
import { learnsNothing } from './wealth';
import { everyone, idIn, nobody, onlyChanges, type Families, type Place, type Write } from './family';
import {
  editsRoomAt,
  hasAccount,
  isCompanyAdmin,
  isEventAdmin,
  isOwn,
  isPlatformAdmin,
  isPresent,
} from './roles';

const administersHere = (request: Place) => isEventAdmin(request, request.at.event!);

export const events: Families = {
  'events/{event}': {
    largest: 200_000,
    read: everyone,
    write: (request) => {
      const { caller, before, after } = request;
      // Rights are judged by the record as it was: nobody gets in by adding themselves to `admins`
      // in the same write. Deleting takes `administersHere`; `editsEvent` alone is not enough.
      if (before)
        return administersHere(request) || (after !== undefined && editsEvent(caller, { event: before }));
      if (!idText(request.at.event) || (after && !isFree(request, 'events', request.at.event!))) return false;
      // Who makes an event is among those who run it.
      const founders = [
        idIn(after, 'promoter'),
        ...(Array.isArray(after?.admins) ? after.admins.map(String) : []),
      ];
      // The ids in `admins` were made text above, so a stored number 7 matches the uid '7'.
      return hasAccount(request) && (founders.includes(caller!.uid) || isPlatformAdmin(request));
    },
  },
  'comandas/{event}/users/{uid}': {
    largest: 100_000,
    read: (request) => isOwn(request) || administersHere(request),
    write: administersHere,
  },
  'eventDashboard/{event}': { largest: 1_048_576, read: administersHere, write: nobody },
  'eventActivities/{id}': { largest: 100_000, read: everyone, write: isPlatformAdmin },
  'eventOnApp/{id}': { largest: 200_000, read: everyone, write: keepsAgenda },
  'outsideLinkClicks/{event}/clicks/{time}': {
    largest: 5_000,
    read: administersHere,
    // Clicks are only ever added: changing or deleting one is refused even to those who run the
    // event.
    write: (request) => isPresent(request) && !request.before && request.after !== undefined,
  },
  'userSkills/{event}/users/{uid}': {
    largest: 20_000,
    read: isPresent,
    write: (request) => administersHere(request) || (isOwn(request) && learnsNothing(request)),
  },
  'eventRecipes/{event}/recipes/{id}': { largest: 300_000, read: everyone, write: administersHere },
  'user-answers/{event}/users/{uid}': { largest: 20_000, read: ownOrAdministered, write: isOwn },
  'triggerRewards/{reward}/users/{uid}': {
    largest: 20_000,
    read: isOwn,
    // Both records must be there, so users can neither give themselves a reward nor delete one.
    write: (request) =>
      isOwn(request) && Boolean(request.before && request.after) && onlyChanges(request.changed, 'seen'),
  },
  'textures/{event}/{category}/{id}': {
    largest: 10_000,
    read: isPresent,
    write: (request) => administersHere(request) || (hasAccount(request) && !request.before),
  },
  'texture-categories/{event}': {
    largest: 50_000,
    read: isPresent,
    // Whoever adds a texture may name a new category; none disappears that way.
    write: (request) => {
      const { before = {}, after } = request;
      // With { a: 'x' } stored, adding b passes, while dropping a or setting it to 'y' fails. An
      // empty `before` has nothing to keep, so the first write passes.
      const keepsAll =
        after !== undefined && Object.keys(before).every((name) => after[name] === before[name]);
      return administersHere(request) || (hasAccount(request) && keepsAll);
    },
  },
  'maps/{event}/locations/{room}': {
    largest: 20_000,
    read: everyone,
    write: (request) => isPlatformAdmin(request) || laysOutPlot(request) || furnishesPlot(request),
  },
};

function ownOrAdministered(request: Place): boolean {
  return isOwn(request) || administersHere(request);
}

/** An activity belongs to the company of the event it is part of. */
function keepsAgenda(request: Write): boolean {
  // Old and new record are both judged, or somebody could move an activity out of another
  // company's agenda or into it.
  return [request.before, request.after].every((record) => {
    if (!record) return true;
    const father = idIn(record, 'father');
    const event = father && !father.includes('/') ? request.lookUp(`eventOnApp/${father}`) : record;
    // What names a company stands in that company's agenda, whatever it is a part of.
    const companies = [idIn(event, 'company'), idIn(record, 'company') || idIn(event, 'company')];
    // An event of company 5 with a record naming company 7 needs rights in both; a record that
    // names none counts as 5's.
    return companies.every((company) => isCompanyAdmin(request, company));
  });
}

/** Who runs the event lays plots out and prices them. They are bought, never taken. */
function laysOutPlot(request: Write): boolean {
  const { before, after, changed } = request;
  // For an existing plot any change of owner counts, clearing it too; a new one must come without
  // an owner.
  const takes = before ? changed.includes('owner') : Boolean(after?.owner);
  const takesAway = !after && Boolean(before?.owner);
  return administersHere(request) && !takes && !takesAway && !changed.includes('signature');
}

/** Whoever runs the room on a plot changes how it looks on the map. Plots are sold by the server. */
function furnishesPlot(request: Write): boolean {
  const { before, after, changed, at } = request;
  // One change to any of these refuses the whole write, even if the rest is only looks.
  const deed = ['owner', 'signature', 'price', 'location'];
  return (
    before !== undefined &&
    after !== undefined &&
    !changed.some((name) => deed.includes(name)) &&
    editsRoomAt(request, at.room!)
  );
}
