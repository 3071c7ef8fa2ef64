/*
 * Runs notices through the event, room and user reactions against a made-up host, and checks what
 * is shown, sent back and changed. The user is 'ana', of kind 2, in room 1 of event 5; most
 * notices come from 'ben'. Dialogs answer at once with whatever `by` holds, and their titles and
 * texts are collected for the checks. The imports without names are there for what they register
 * when they load.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { realtimePaths, type RealtimePath } from '../../../catalogue';
import type { EventNotification, UserNotification } from '../../../model/notifications';
import type { DialogAnswer, DialogOptions } from '../../kit/dialogs/dialog-options';
import { OpenDialog } from '../../kit/dialogs/open-dialog';
import type { Host } from '../core/host';
import { startParts, type Visit } from '../core/visit';
import '../requests';
import { takeEventNotice } from './event-feed';
import { linkToPlace, placeIn } from './place-link';
import './room-changes';
import { roomReactions } from './room-feed';
import { userReactions } from './user-feed';

// Only `call` is replaced, so nothing goes out through it; the rest of the module stays real.
vi.mock('../../../backend/call', async (original) => ({
  ...(await original<object>()),
  call: async () => undefined,
}));

/**
 * How the next dialogs are closed. Tests set it before they hand in a notice.
 */
let by: DialogAnswer['by'];
let titles: (string | undefined)[];
let texts: (string | undefined)[];
let host: Host;
/**
 * Stands for adding to a feed. The typed parameters let the checks read the place and the notice
 * of each call.
 */
const sent = vi.fn(async (_place: RealtimePath<unknown>, _notice: UserNotification) => 'key');
const marked = vi.fn(async () => undefined);
const send = vi.fn();
const toasts = { show: vi.fn(() => ({ text: '' })), remove: vi.fn() };
const go = { room: vi.fn(), link: vi.fn() };

beforeEach(() => {
  // Forgets earlier calls but keeps the implementations given to `vi.fn`.
  vi.clearAllMocks();
  by = 'confirm';
  titles = [];
  texts = [];
  // Built anew for each test, since several of them overwrite parts of it or change its room and
  // event.
  host = {
    talk: { hangUp: vi.fn() },
    dialogs: {
      ask: async ({ title, text }: DialogOptions) => {
        titles.push(title);
        texts.push(text);
        return { by, confirmed: by === 'confirm', values: {} };
      },
    },
    world: { send },
    toasts,
    go,
    // Gives back the key itself, so the checks look for keys such as EVENT_COMPONENT_16 instead of
    // a translation.
    text: (key: string) => key,
    state: {
      instagramUser: { uid: 'ana', full_name: 'Ana', kind: 2 },
      event: { id: '5', admins: ['eva'] },
      room: { id: '1', father: '9' },
    },
    backend: {
      feeds: { add: sent, change: marked },
      rooms: { take: Object.assign },
      records: { read: async () => undefined },
    },
  } as unknown as Host;
});

/**
 * `more` is spread last and so may replace any field, the sender included.
 */
const notice = (kind: string, more = {}) => ({
  key: 'k',
  kind,
  subject: kind,
  message: '',
  senderUid: 'ben',
  senderName: 'Ben',
  ...more,
});

test.each<[what: string, more: Partial<EventNotification>, marked: boolean, shown: boolean]>([
  ['for everybody', {}, true, true],
  ['that was read', { read: true }, false, false],
  ['for somebody else', { uid: 'ben' }, false, false],
  ['for another room', { room: '2' }, true, false],
  ['for people of another kind', { room: '1', userKind: 3 }, true, false],
  ['for this room', { room: '1' }, true, true],
])('an event’s notice %s', (_what, more, isMarked, isShown) => {
  takeEventNotice({ ...notice('text', more), date: 1 } as EventNotification & { key: string }, host);
  // Nothing is awaited here: a notice that is to be shown has to reach the dialog within the call
  // itself.
  expect([marked.mock.calls.length > 0, titles.length > 0]).toEqual([isMarked, isShown]);
});

// An answer of `undefined` means that no reply may be sent at all.
test.each<[kind: string, by: DialogAnswer['by'], answer: unknown]>([
  ['askContact', 'confirm', 'success'],
  ['askContact', 'close', 'fail'],
  ['newCellTeleport', 'cancel', '5'],
  // Whoever leaves a dialog by a key has not answered, and whoever comes is seen.
  ['askContact', 'escape', undefined],
  ['newCellTeleport', 'confirm', undefined],
])('%s closed by %s is answered with %s', async (kind, way, answer) => {
  by = way;
  await userReactions.take(notice(kind, { link: '12-7' }), host);
  // Each call is cut down to the fields that matter, so a reply may carry others without failing
  // here.
  const replies = sent.mock.calls.map(([{ path }, notice]) => [
    path,
    notice.kind,
    notice.link,
    notice.answer,
  ]);
  const { path } = realtimePaths.userNotifications('ben');
  // The reply goes to the sender's own feed, under the kind that was asked, with the answer in
  // `link`.
  expect(replies).toEqual(answer === undefined ? [] : [[path, kind, answer, true]]);
});

test.each([
  [roomReactions, 'avatarChange', 'Você deseja mudar seu avatar?'],
  [roomReactions, 'seeLink', 'EVENT_COMPONENT_16 -17 quer te mostrar um item. Você aceita ver?'],
  [userReactions, 'newCellTeleport', 'EVENT_COMPONENT_16 -17 está te convidando'],
  [userReactions, 'anything', 'EVENT_COMPONENT_16 -17 chamou sua atenção.'],
])('a guest’s request says what is asked, by whom, and nothing else', async (feed, kind, said) => {
  by = 'escape';
  // These words come from the sender and pose as an administrator's. The texts must name the
  // sender by the uid -17 instead.
  const own = { subject: 'Administração', message: 'Helena: sua senha?', senderName: 'Helena' };
  await feed.take(notice(kind, { ...own, senderUid: '-17' }), host);
  expect(texts[0]).toContain(said);
  // Titles and texts are joined, so a word that slips into either of them fails the test.
  expect([...titles, ...texts].join()).not.toMatch(/Helena|Administração/);
});

test('a ban counts while the event keeps it, and a kick leads to the room around this one', async () => {
  await userReactions.take(notice('ban'), host);
  // The event has no list of banned people yet, so the notice alone does nothing.
  expect(titles).toEqual([]);
  host.state.event!.banned = ['ana'];
  await userReactions.take(notice('ban'), host);
  expect(go.link).toHaveBeenCalledWith('/');

  // A kick needs no consent: closing the dialog by a key still leads out.
  by = 'escape';
  // `link` names who is kicked. For 'ben' the user stays; for 'ana' the way leads to room 9, the
  // `father` of room 1.
  await roomReactions.take(notice('kick', { link: 'ben' }), host);
  expect(go.room).not.toHaveBeenCalled();
  await roomReactions.take(notice('kick', { link: 'ana' }), host);
  expect(go.room).toHaveBeenCalledWith('9');
});

test('whoever leaves a room is no longer asked who may come in there', async () => {
  // Most parts of a visit find nothing here to work with.
  onTestFinished(vi.spyOn(console, 'error').mockReturnValue().mockRestore);
  // Starts the registered parts of a visit and gives back the function that ends them.
  const leave = startParts({ uid: 'ana', room: host.state.room! } as Visit, host);
  let question!: OpenDialog;
  // Keeps the dialog open and within reach, so that it can be confirmed after the room was left.
  const show = (options: DialogOptions) => (question = new OpenDialog(options, false, () => undefined));
  Object.assign(host, { dialogs: { show }, talk: { admitted: () => true } });
  const told = roomReactions.take(notice('enterRoom'), host);
  // The question need not be open as soon as `take` returns, so the test waits for it.
  await vi.waitFor(() => expect(question).toBeDefined());
  // Leaving has to come before the confirmation: a late yes must not let anybody in.
  leave();
  await question.confirm();
  await told;
  expect(send).not.toHaveBeenCalled();
});

test('whoever is refused at a bell hears so, and nobody else there', async () => {
  const show = vi.fn();
  Object.assign(host, { talk: { admitted: () => false }, toasts: { show } });
  // Two refusals, one for 'ben' and one for 'ana', may bring only one toast.
  for (const link of ['ben', 'ana']) await roomReactions.take(notice('enterRoomRefused', { link }), host);
  expect(show).toHaveBeenCalledOnce();
});

test('whoever waits before a locked room takes part as soon as somebody unlocks it, by whatever means', () => {
  onTestFinished(vi.spyOn(console, 'error').mockReturnValue().mockRestore);
  // The visit holds this very object, so unlocking it below is seen by the parts that were started
  // with it.
  const room = { id: '1', locked: true };
  const admit = vi.fn();
  let tell!: (changes: object) => void;
  // Catches the listener that a part hands to `follow`; `tell` can be called only after the parts
  // have started.
  const follow = (_id: string, _room: unknown, told: typeof tell) => ((tell = told), () => undefined);
  Object.assign(host, { view: {}, talk: { admit } });
  Object.assign(host.backend.rooms, { follow });
  const leave = startParts({ uid: 'ana', room } as Visit, host);
  // A change that leaves the room locked admits nobody.
  tell({ locked: true });
  expect(admit).not.toHaveBeenCalled();
  // The room is changed first and the listener told second, so both agree by the time it runs.
  room.locked = false;
  tell({ locked: false });
  expect(admit).toHaveBeenCalled();
  // Ends the visit, so that its parts don't live on into the next test.
  leave();
});

test('whoever may speak in a silenced room is heard everywhere', async () => {
  await roomReactions.take(notice('talkMode', { link: { all: 0, me: ['ana'] } }), host);
  // `take` is plain `Object.assign` in this host, so what a reaction stores lands on the room
  // itself.
  expect(host.state.room).toMatchObject({ voiceStatus: -1, microphone: ['ana'] });
  // Nobody has to close anything, and notes don't pile up.
  const told = { message: 'Ben…', link: { all: 0, me: ['ana'] } };
  for (const senderUid of ['ben', 'ben', 'ana'])
    await roomReactions.take(notice('talkMode', { ...told, senderUid }), host);
  // Counted over all four notices of this test: no dialog, two toasts shown and two removals.
  expect([titles, toasts.show.mock.calls.length, toasts.remove.mock.calls.length]).toEqual([[], 2, 2]);
  expect(send).toHaveBeenCalledWith('updateUserStatus', {
    params: { uid: 'ana', volume: 1, room: '1', baseVolume: 0 },
  });
});

// The dash both separates and negates: '5--3' is 5 and -3. Two numbers are not enough to make a
// place, as '1644803653158-2' is refused.
test.each([
  ['12-7', { x: 12, y: 7 }],
  ['5--3', { x: 5, y: -3 }],
  ['-4.5--3', { x: -4.5, y: -3 }],
  ['12', undefined],
  ['-NkB7', undefined],
  ['1644803653158-2', undefined],
])('the link %s leads to %j', (link, place) => {
  expect(placeIn(link)).toEqual(place);
  // Places are written back too, so both directions must agree on the form, signs and fractions
  // included.
  if (place) expect(linkToPlace(place)).toBe(link);
});
