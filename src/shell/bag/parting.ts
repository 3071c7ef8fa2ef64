/*
 * Moves things out of the user's bag: onto the floor, into the hand, to somebody else, or away for
 * good. A check of the room or a question comes first, and only then is the server asked to carry
 * it out. Floor and hand go through canLeave and then leave, in that order, because leave relies
 * on what canLeave has found. Giving and throwing away share the number field and the check of
 * what was typed into it.
 */
import type { PresentUser } from '../../bridge/to-world';
import { isGuest } from '../../model/ids';
import type { ItemDocument } from '../../model/item';
import { KEY_RECIPE } from '../../model/platform';
import type { Host } from '../host/core/host';
import { holdOutOfBag } from '../host/things/out-of-bag';
import { placeIn } from '../host/core/places';
import { request } from '../host/requests/ask';
import type { Page } from '../services/page';
import { nameFor } from '../services/names';
import { askServer } from '../services/ask-server';
import { runsHere } from '../services/rights';
import { piecesOf } from './contents';
import { dropSpot } from './drop-spot';

/** Rooms that have no ground to put anything on. */
const GROUNDLESS = 'noroom';

/** Leaves one piece where the user stands. */
export async function drop(thing: ItemDocument, host: Host): Promise<void> {
  const { dialogs, text, world } = host;
  // Checked before the question, so that nobody confirms something that cannot be done.
  if (!(await canLeave(thing, host))) return;
  // While the user reads the question, the world says anew where the figure stands.
  world.send('getPosition');
  const { confirmed } = await dialogs.ask({
    title: text('CONTAINER_MODAL_32'),
    text: text('CONTAINER_MODAL_33'),
    ...(thing.thumbnail && { picture: { src: thing.thumbnail } }),
    confirm: text('BAG_DROP'),
    cancel: text('CANCEL'),
    close: true,
  });
  if (confirmed) await leave(thing, host);
}

/** Takes one piece out of the bag into the hand. It lies before the user when they let go of it. */
export async function hold(thing: ItemDocument, host: Host): Promise<void> {
  // No question here, unlike in drop. Without an answer from the server nothing goes into the
  // hand, and the id used next is the one in that answer, not the one the thing had in the bag.
  const left = (await canLeave(thing, host)) && (await leave(thing, host));
  if (left) holdOutOfBag(left.answer.objectId!, host);
}

/**
 * Tells the user itself why a thing cannot be put down, so callers only have to stop on false.
 * True also means that room and user are both set.
 */
async function canLeave({ undroppable }: ItemDocument, { dialogs, state, text }: Host): Promise<boolean> {
  const { room, instagramUser } = state;
  // Looks for the word anywhere in the id, so a longer id that contains it counts as groundless
  // too.
  const hasGround = room && instagramUser && !room.id.includes(GROUNDLESS);
  if (hasGround && !undroppable) return true;
  // A thing that may not be dropped gets its own message even where the ground is missing as well.
  await dialogs.fail(text(undroppable ? 'CONTAINER_MODAL_30' : 'CONTAINER_MODAL_31'));
  return false;
}

/**
 * Call it only after canLeave has said true: room and user are taken for granted here.
 */
function leave(thing: ItemDocument, host: Host) {
  const { room, instagramUser } = host.state;
  const [here, user] = [room!, instagramUser!];
  const ahead = placeIn(here.id)?.ahead;
  // The place ahead, where one is known, replaces the user's position in a copy, so the user in
  // the state stays as it is. Otherwise the spot is worked out from the user's own position.
  const { position, space } = dropSpot(here, ahead ? { ...user, position: ahead } : user);
  // The server gets three numbers in any case; a missing coordinate becomes 0.
  const { x = 0, y = 0, z = 0 } = position;
  return askServer(host, 'dropItem', {
    item: thing.objectId!,
    room: here.id,
    position: { x, y, z },
    space: String(space),
  });
}

/** Hands so many pieces to somebody who is in the room. */
export async function give(thing: ItemDocument, host: Host): Promise<void> {
  const { dialogs, presence, state, text } = host;
  // Without presence the list is empty, which ends in the message that nobody is here. The user is
  // taken out, as one cannot give to oneself.
  const others = (presence?.people.list ?? []).filter(({ uid }) => uid !== state.instagramUser?.uid);
  const guests = others.filter(({ uid }) => isGuest(uid));
  const people = others.filter(({ uid }) => !isGuest(uid));
  // Guests are never offered as receivers. If they are the only company, the talk turns to signing
  // up instead.
  if (!people.length) {
    if (guests.length) await suggestAccount(guests, host);
    else await dialogs.ask({ title: text('BAG_GIVE'), text: text('BAG_GIVE_NOBODY') });
    return;
  }
  const { confirmed, values } = await dialogs.ask({
    title: `${text('BAG_GIVE')}: ${thing.name ?? ''}`,
    ...(guests.length && { text: text('BAG_GIVE_GUESTS') }),
    inputs: [whom(people, host), ...howMany(thing, host)],
    confirm: text('BAG_GIVE'),
    cancel: text('CANCEL'),
    // Where there is a single piece the field is missing, and wrongNumber counts the undefined as
    // 1.
    work: async (given) => wrongNumber(thing, given['quantity'], host),
  });
  if (!confirmed) return;
  await giveTo(String(values['to']), thing, Number(values['quantity'] ?? 1), host);
}

/**
 * The first person is chosen beforehand, so the list must not be empty. Both callers see to that
 * before they call.
 */
function whom(people: readonly PresentUser[], host: Host) {
  const options = people.map(({ uid, full_name = '' }) => ({
    value: uid,
    label: nameFor(uid, full_name, host),
  }));
  const label = host.text('BAG_GIVE_TO');
  return { name: 'to', kind: 'choice' as const, label, options, value: options[0]!.value };
}

/** Guests have no bag. Whoever looks after the room may ask one of them to sign up. */
async function suggestAccount(guests: readonly PresentUser[], host: Host): Promise<void> {
  const { dialogs, state, text } = host;
  const words = { title: text('BAG_GIVE'), text: text('BAG_GIVE_GUESTS') };
  // Whoever does not run the room only reads the message; the result of that dialog is not used.
  if (!runsHere(state)) return void (await dialogs.ask(words));
  const { confirmed, values } = await dialogs.ask({
    ...words,
    ...(guests.length > 1 && { inputs: [whom(guests, host)] }),
    confirm: text('PERSON_REGISTER'),
    cancel: text('NOT_NOW'),
  });
  // With one guest there was no field, so values holds no uid and the first guest is meant. With
  // guests -1 and -2 and -2 chosen, the search finds -2.
  const guest = guests.find(({ uid }) => uid === values['to']) ?? guests[0]!;
  if (confirmed) await request('registerNotification', host, guest);
}

/**
 * The question about keys sits here and not in give, so that other callers of this function cannot
 * pass it by. The toast appears only when the server has answered.
 */
export async function giveTo(to: string, thing: ItemDocument, quantity: number, host: Host): Promise<void> {
  if (opensRoom(thing) && !(await partsWithKey(thing, host))) return;
  const given = await askServer(host, 'giveItem', { item: thing.objectId!, to, quantity });
  if (given) host.toasts.show(host.text('BAG_GIVEN'), 'gift');
}

/**
 * One sign is enough: the recipe for keys, a click action of the kind key, or a door among the
 * parameters.
 */
const opensRoom = ({ recipeId, triggers, param }: ItemDocument): boolean =>
  recipeId === KEY_RECIPE || triggers?.onClick?.some(({ kind }) => kind === 'key') || !!param?.['door'];

/** Whoever has a key may do what it allows, also tomorrow. */
async function partsWithKey({ name = '', thumbnail }: ItemDocument, { dialogs, text }: Host) {
  const { confirmed } = await dialogs.ask({
    title: `${text('BAG_GIVE')}: ${name}`,
    text: text('BAG_GIVE_KEY'),
    ...(thumbnail && { picture: { src: thumbnail } }),
    confirm: text('BAG_GIVE_KEY_YES'),
    cancel: text('BAG_KEEP'),
    danger: true,
    focusConfirm: false,
  });
  return confirmed;
}

export async function throwAway(thing: ItemDocument, host: Host): Promise<void> {
  const { dialogs, text } = host;
  const { confirmed, values } = await dialogs.ask({
    title: `${text('BAG_THROW')}: ${thing.name ?? ''}`,
    text: text('BAG_THROW_TEXT'),
    inputs: howMany(thing, host),
    confirm: text('BAG_THROW'),
    cancel: text('CANCEL'),
    danger: true,
    focusConfirm: false,
    work: async (given) => wrongNumber(thing, given['quantity'], host),
  });
  // Up to here nothing has changed; closing the dialog keeps all pieces.
  if (!confirmed) return;
  const quantity = Number(values['quantity'] ?? 1);
  await askServer(host, 'useUpItem', { item: thing.objectId!, quantity });
}

/** Asked only where there is a choice. */
export const howMany = (thing: ItemDocument, { text }: Pick<Page, 'text'>) =>
  piecesOf(thing) > 1
    ? [{ name: 'quantity', kind: 'number' as const, label: text('BAG_HOW_MANY'), value: '1', required: true }]
    : [];

/**
 * Undefined means that the number is right; otherwise the text names the allowed range. Of 3
 * pieces, "2" passes, while "0", "4", "1.5" and letters (NaN) give the text ending in "3.". An
 * emptied field turns into 0 and is refused too, whereas a missing one counts as 1.
 */
export function wrongNumber(
  thing: ItemDocument,
  given: unknown,
  { text }: Pick<Page, 'text'>,
): string | undefined {
  const quantity = Number(given ?? 1);
  const right = Number.isInteger(quantity) && quantity >= 1 && quantity <= piecesOf(thing);
  return right ? undefined : `${text('BAG_FROM_1_TO')} ${piecesOf(thing)}.`;
}
