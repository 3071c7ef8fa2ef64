/*
 * Joins the rules of all groups into one object and adds what follows a write or a deletion.
 * `rulesOf` throws while this loads if two groups share a pattern.
 */
import { claims } from './claims';
import { companies } from './companies';
import { events } from './events';
import { rulesOf } from './family';
import { isHost } from './hosts';
import { landClaims, remember } from './ids';
import { items } from './items';
import { landNames } from './land-names';
import { quests } from './quests';
import { remains } from './remains';
import { rooms } from './rooms';
import { roulette } from './roulette';
import { social } from './social';
import type { DocumentRules } from './types';
import { users } from './users';

/** Who may read and write which documents. Every collection stands in one of these files; others are closed. */
export const documentRules: DocumentRules & ReturnType<typeof rulesOf> = {
  ...rulesOf(users, events, rooms, items, quests, companies, social, roulette),
  // Each gets the same arguments, so none is handed what another returns.
  follow: (...written) => [claims, landClaims, landNames].flatMap((more) => more(...written)),
  leave: (...gone) => {
    remember(...gone);
    remains(...gone);
  },
  isHost,
};
