import { everyone, idIn, nobody, type Families, type Write } from './family';
import {
  administersCompany,
  hasAccount,
  isCompanyAdmin,
  isEventAdmin,
  isOwn,
  isPlatformAdmin,
  isPresent,
} from './roles';

export const quests: Families = {
  'writs/{group}': { read: everyone, write: isPlatformAdmin },
  'company-writs/{company}/writs/{group}': { read: everyone, write: administersCompany },
  'event-writs/{event}/writs/{group}': {
    read: everyone,
    write: (request) => isEventAdmin(request, request.at.event!),
  },
  'user-writs/{uid}/writs/{group}': { read: isOwn, write: isOwn },
  'company-writ/{group}/users/{uid}': { read: isPresent, write: isOwn },
  'writReport/{id}': { read: isPlatformAdmin, write: nobody },
  'quests/{id}': { read: everyone, write: isPlatformAdmin },
  'user_quests/{uid}/quests/{id}': { read: isOwn, write: isOwn },

  'npcs/{npc}': { read: everyone, write: keepsNpc },
  'npcs/{npc}/users/{uid}': { read: isOwn, write: isOwn },
  'company-npcs/{company}/npcs/{npc}': { read: everyone, write: administersCompany },
  'lastUse/{npc}/users/{uid}': { read: isOwn, write: isOwn },
};

/** A character belongs to its owner, and to who runs its event or company. */
function keepsNpc(request: Write): boolean {
  const record = request.before ?? request.after;
  if (!record || !hasAccount(request)) return false;
  const [owner, event, company] = ['owner', 'event', 'company'].map((name) => idIn(record, name)) as [
    string,
    string,
    string,
  ];
  return owner === request.caller!.uid || isEventAdmin(request, event) || isCompanyAdmin(request, company);
}
