import { isGuest } from '../../../model/ids';
import { isBanned, runsEvent } from '../../../model/rights';
import type { IconName } from '../../kit/icon/icons';
import type { Contact } from '../../services/app-data.service';
import type { TextKey } from '../../texts/keys';
import '../../texts/requests.texts';
import type { Host } from '../core/host';
import { offerAccount } from '../../services/offer-account';
import { runsHere } from '../../services/rights';
import { askContact, ban, bans, callBack, goto, kick, request, yoink } from './ask';
import { isContact } from './contacts';
import { teleport } from './go-after';

/** Somebody of whom a screen may know more than the name. */
export type Someone = Contact & { company?: string };

export interface PersonAction {
  id: string;
  icon: IconName;
  label: TextKey;
  danger?: boolean;
  /** Whether the user may do it to this person now. */
  offered(other: Someone, host: Host): boolean;
  /** True when it was done, and whoever offered it may close. */
  run(other: Someone, host: Host): Promise<boolean>;
}

const always = () => true;
const isHere = ({ uid }: Someone, { view }: Host) => view.people().some((person) => person.uid === uid);
const hasAccount = (person: Someone | null) => Boolean(person) && !isGuest(person!.uid);

/** Colleagues have each other's contact already. */
const areColleagues = ({ company }: Someone, { state }: Host) =>
  Boolean(company) && company === state.instagramUser?.company;

/** Guests have no bag. */
const bothOwnThings = (other: Someone, { state }: Host) =>
  hasAccount(other) && hasAccount(state.instagramUser);

/** Requests to those in the room, by whoever looks after it. */
const ofRoom = (other: Someone, host: Host) => isHere(other, host) && runsHere(host.state);

const runsThisEvent = ({ state }: Host) =>
  runsEvent(state.instagramUser, { ...state.grounds, event: state.event ?? undefined });

const isSentAway = (other: Someone, { state }: Host) => isBanned(other, { event: state.event ?? undefined });

async function tradeWith(friendOnEvent: Someone, host: Host): Promise<boolean> {
  const { dialogs, open, state, text } = host;
  if (!hasAccount(state.instagramUser)) await offerAccount(host, 'PERSON_TRADE_ACCOUNT', 'PERSON_TRADE');
  else if (!hasAccount(friendOnEvent))
    await dialogs.ask({ title: text('PERSON_TRADE'), text: text('PERSON_TRADE_GUEST') });
  else return open.open('tradeModal', { friendOnEvent }).then(always);
  return false;
}

/** What one person may do to another, in the order in which it is offered. Every screen about people asks this table. */
export const personActions: readonly PersonAction[] = [
  {
    id: 'write',
    icon: 'chat',
    label: 'PERSON_WRITE',
    offered: always,
    run: (talkTo, { open }) => open.open('cellChatReload', { talkTo }).then(always),
  },
  {
    id: 'call',
    icon: 'video',
    label: 'PERSON_CALL',
    offered: always,
    run: (talkTo, { open }) => open.open('cellCallReload', { talkTo }).then(always),
  },
  { id: 'greet', icon: 'wave', label: 'PERSON_GREET', offered: always, run: yoink },
  { id: 'bring', icon: 'walkTo', label: 'PERSON_BRING', offered: always, run: goto },
  {
    id: 'visit',
    icon: 'go',
    label: 'PERSON_VISIT',
    offered: (other, host) => hasAccount(other) && !isHere(other, host),
    run: teleport,
  },
  {
    id: 'contact',
    icon: 'contact',
    label: 'PERSON_CONTACT',
    offered: (other, host) => hasAccount(other) && !areColleagues(other, host) && !isContact(other.uid, host),
    run: (other, host) => askContact(other, host),
  },
  {
    id: 'give',
    icon: 'gift',
    label: 'PERSON_GIVE',
    offered: (other, host) => bothOwnThings(other, host) && host.open.knows('handOverClick'),
    run: (friendOnEvent, { open }) => open.open('handOverClick', { friendOnEvent }).then(always),
  },
  {
    id: 'trade',
    icon: 'exchange',
    label: 'PERSON_TRADE',
    // Guests are told why they can't: it is how one sells something.
    offered: (_other, { open }) => open.knows('tradeModal'),
    run: tradeWith,
  },
  {
    id: 'register',
    icon: 'userAdd',
    label: 'PERSON_REGISTER',
    offered: (other, host) => isGuest(other.uid) && ofRoom(other, host),
    run: (other, host) => request('registerNotification', host, other),
  },
  {
    id: 'avatar',
    icon: 'clothes',
    label: 'PERSON_AVATAR',
    offered: ofRoom,
    run: (other, host) => request('avatarChange', host, other),
  },
  {
    id: 'camera',
    icon: 'camera',
    label: 'PERSON_CAMERA',
    offered: ofRoom,
    run: (other, host) => request('cameraFix', host, other),
  },
  {
    id: 'kick',
    icon: 'userRemove',
    label: 'PERSON_REMOVE',
    danger: true,
    // Guests may be sent out by anybody with an account, others by whoever looks after the room.
    offered: (other, host) =>
      isHere(other, host) &&
      (runsHere(host.state) || (isGuest(other.uid) && hasAccount(host.state.instagramUser))),
    run: kick,
  },
  {
    id: 'ban',
    icon: 'ban',
    label: 'PERSON_BAN',
    danger: true,
    offered: (other, host) => runsThisEvent(host) && !isSentAway(other, host),
    run: ban,
  },
  {
    id: 'callBack',
    icon: 'undo',
    label: 'PERSON_CALL_BACK',
    offered: (other, host) => runsThisEvent(host) && isSentAway(other, host),
    run: callBack,
  },
];

/** Nobody does anything to themselves. */
export function actionsFor(other: Someone, host: Host): PersonAction[] {
  bans();
  return other.uid === host.state.instagramUser?.uid
    ? []
    : personActions.filter(({ offered }) => offered(other, host));
}
