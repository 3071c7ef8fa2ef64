import { everyone, idIn, namesOddly, nobody, type Families, type Write } from './family';
import { isFree } from './ids';
import type { Show } from './types';
import {
  administersCompany,
  hasAccount,
  isEventAdmin,
  isOwn,
  isPlatformAdmin,
  isPresent,
  runsCharacter,
} from './roles';

/** Older characters carry the key of the service that thinks for them. It never leaves the server. */
export const withoutKey: Show = ({ AIKey: _, ...shown }) => shown;

export const quests: Families = {
  'writs/{group}': { largest: 300_000, read: everyone, write: isPlatformAdmin },
  'company-writs/{company}/writs/{group}': { largest: 300_000, read: everyone, write: administersCompany },
  'event-writs/{event}/writs/{group}': {
    largest: 300_000,
    read: everyone,
    write: (request) => isEventAdmin(request, request.at.event!),
  },
  // Progress and points are the server's: a page says what its user did, never what it is worth.
  'user-writs/{uid}/writs/{group}': {
    largest: 300_000,
    read: isOwn,
    write: (request) => !request.after && isPlatformAdmin(request),
  },
  'company-writ/{group}/users/{uid}': { largest: 20_000, read: isPresent, write: nobody },
  'writReport/{id}': { largest: 100_000, read: isPlatformAdmin, write: nobody },
  'quests/{id}': { largest: 100_000, read: everyone, write: isPlatformAdmin },
  'user_quests/{uid}/quests/{id}': { largest: 100_000, read: isOwn, write: isOwn },

  'npcs/{npc}': { largest: 500_000, read: () => withoutKey, write: keepsNpc },
  'npcs/{npc}/users/{uid}': { largest: 100_000, read: isOwn, write: nobody },
  'company-npcs/{company}/npcs/{npc}': {
    largest: 500_000,
    read: () => withoutKey,
    write: administersCompany,
  },
  'lastUse/{npc}/users/{uid}': { largest: 20_000, read: isOwn, write: nobody },
};

/** What owners say of their own character. Its choices can give things away: they belong to who runs the place. */
const OWNERS = new Set(['name', 'welcome', 'thumbnail', 'video', 'voice', 'purchaseToken', 'sellToken']);

/** Both before the change and after it. */
function keepsNpc(request: Write): boolean {
  const { before, after, changed, caller } = request;
  if (!hasAccount(request) || namesOddly(request, 'event', 'company')) return false;
  const runs = (record: Write['before']) => !record || runsCharacter(request, record);
  if (runs(before) && runs(after)) return before !== undefined || isFree(request, 'npcs', request.at.npc!);
  const isOwner = before !== undefined && idIn(before, 'owner') === caller!.uid;
  return isOwner && after !== undefined && changed.every((name) => OWNERS.has(name));
}
