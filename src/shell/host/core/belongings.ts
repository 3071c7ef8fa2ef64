import { knowBag, loadOwnSkills } from '../../../backend/records/bag';
import { takePart } from '../../../backend/records/membership';
import { usualFigures } from '../../../backend/records/users';
import type { EventDocument } from '../../../model/event';
import { inSheet, isFigureSheet } from '../../../model/figures';
import { isGuest } from '../../../model/ids';
import { completeSkills } from '../../../model/skills';
import type { UserRecord } from '../../../model/user';
import { duringVisits } from './visit';
import { connectedBackend } from '../../services/backend';
import type { Page } from '../../services/page';
import { knowRecipes } from '../../services/recipes';

/** What entering an event changes in the record of a user with an account. */
export function changesOnEntry(
  user: UserRecord,
  event: EventDocument,
  room: string,
  avatars: { male: { default: string }; female: { default: string } },
): Partial<UserRecord> {
  const version = event.avatarVersion || 0;
  const usual = (user.sex === 'M' ? avatars.male : avatars.female).default;
  // Sheets of another version don't fit the event's figures, but the platform's own are drawn for all.
  const look = isFigureSheet(user.avatar) ? { avatar: user.avatar } : inSheet(user, usual);
  return {
    ...(user.avatarVersion !== version && { ...look, avatarVersion: version }),
    event: event.id,
    room,
    tutorial: 1,
  };
}

/** Notes where the user is and that they take part in the event, and brings their bag, wallet, skills and the event's recipes into the page, once. */
duringVisits(({ uid, room }, { state, backend, accounts, wallets }) => {
  const { instagramUser: user, event } = state;
  if (!user || !event || isGuest(uid)) return;
  const report = (error: unknown) => console.warn('Something of the user could not be loaded.', error);
  accounts
    .change(changesOnEntry(user, event, room.id, usualFigures(connectedBackend().config)))
    .catch(report);
  takePart(backend, event, user).catch(report);
  knowBag({ state, backend }).catch(report);
  wallets.ensure(uid).then(() => (state.containerWallet = true), report);
  if (!state.userEventSkills) loadSkills(uid, event, { state, backend, wallets }).catch(report);
  knowRecipes({ state, backend }).catch(report);
});

/** The stored record, with what the wallet knows better. */
async function loadSkills(
  uid: string,
  { skills = [] }: EventDocument,
  { state, backend, wallets }: Pick<Page, 'state' | 'backend' | 'wallets'>,
) {
  const [practised] = await Promise.all([wallets.skills(uid, skills), loadOwnSkills({ state, backend })]);
  state.userEventSkills = completeSkills(state.userEventSkills, skills, practised);
}
