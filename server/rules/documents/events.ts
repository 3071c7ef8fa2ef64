import { idText } from '../../../src/model/ids';
import { editsEvent } from '../../../src/model/rights';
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
    read: everyone,
    write: (request) => {
      const { caller, before, after } = request;
      if (before)
        return administersHere(request) || (after !== undefined && editsEvent(caller, { event: before }));
      if (!idText(request.at.event)) return false;
      // Who makes an event is among those who run it.
      const founders = [
        idIn(after, 'promoter'),
        ...(Array.isArray(after?.admins) ? after.admins.map(String) : []),
      ];
      return hasAccount(request) && (founders.includes(caller!.uid) || isPlatformAdmin(request));
    },
  },
  'comandas/{event}/users/{uid}': {
    read: (request) => isOwn(request) || administersHere(request),
    write: administersHere,
  },
  'eventDashboard/{event}': { read: administersHere, write: nobody },
  'eventActivities/{id}': { read: everyone, write: isPlatformAdmin },
  'eventOnApp/{id}': { read: everyone, write: keepsAgenda },
  'outsideLinkClicks/{event}/clicks/{time}': {
    read: administersHere,
    write: (request) => isPresent(request) && !request.before && request.after !== undefined,
  },
  'userSkills/{event}/users/{uid}': {
    read: isPresent,
    write: (request) => administersHere(request) || (isOwn(request) && learnsNothing(request)),
  },
  'eventRecipes/{event}/recipes/{id}': { read: everyone, write: administersHere },
  'user-answers/{event}/users/{uid}': { read: ownOrAdministered, write: isOwn },
  'triggerRewards/{reward}/users/{uid}': {
    read: isOwn,
    write: (request) =>
      isOwn(request) && Boolean(request.before && request.after) && onlyChanges(request.changed, 'seen'),
  },
  'textures/{event}/{category}/{id}': {
    read: isPresent,
    write: (request) => administersHere(request) || (hasAccount(request) && !request.before),
  },
  'texture-categories/{event}': {
    read: isPresent,
    // Whoever adds a texture may name a new category; none disappears that way.
    write: (request) => {
      const { before = {}, after } = request;
      const keepsAll =
        after !== undefined && Object.keys(before).every((name) => after[name] === before[name]);
      return administersHere(request) || (hasAccount(request) && keepsAll);
    },
  },
  'maps/{event}/locations/{room}': {
    read: everyone,
    write: (request) => isPlatformAdmin(request) || laysOutPlot(request) || furnishesPlot(request),
  },
};

function ownOrAdministered(request: Place): boolean {
  return isOwn(request) || administersHere(request);
}

/** An activity belongs to the company of the event it is part of. */
function keepsAgenda(request: Write): boolean {
  return [request.before, request.after].every((record) => {
    if (!record) return true;
    const father = idIn(record, 'father');
    const event = father && !father.includes('/') ? request.lookUp(`eventOnApp/${father}`) : record;
    // What names a company stands in that company's agenda, whatever it is a part of.
    const companies = [idIn(event, 'company'), idIn(record, 'company') || idIn(event, 'company')];
    return companies.every((company) => isCompanyAdmin(request, company));
  });
}

/** Who runs the event lays plots out and prices them. They are bought, never taken. */
function laysOutPlot(request: Write): boolean {
  const { before, after, changed } = request;
  const takes = before ? changed.includes('owner') : Boolean(after?.owner);
  const takesAway = !after && Boolean(before?.owner);
  return administersHere(request) && !takes && !takesAway && !changed.includes('signature');
}

/** Whoever runs the room on a plot changes how it looks on the map. Plots are sold by the server. */
function furnishesPlot(request: Write): boolean {
  const { before, after, changed, at } = request;
  const deed = ['owner', 'signature', 'price', 'location'];
  return (
    before !== undefined &&
    after !== undefined &&
    !changed.some((name) => deed.includes(name)) &&
    editsRoomAt(request, at.room!)
  );
}
