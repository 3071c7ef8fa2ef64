/*
 * Brings a user into a room and keeps the server's picture of them up to date: looks, signs,
 * place, volume and stream cell. `playerEntity` has to come first, because the other handlers do
 * nothing without a user. Values from the page are read through `Payload` and mostly tested before
 * they reach the body, while name and pictures come from the store. Several handlers wait for the
 * backend, and the visitor may have moved on by then.
 */
import { fightingSkills } from '../../../src/game/combat';
import type { ServerCommands } from '../../../src/game/commands';
import { GROUND_REACH } from '../../../src/game/ground';
import { readHands } from '../../../src/game/hands';
import { readStanding } from '../../../src/game/standing';
import { isId } from '../../../src/catalogue';
import { isGuest } from '../../../src/model/ids';
import { worldOf } from '../../../src/model/rights';
import { clothesIn, type UserRecord } from '../../../src/model/user';
import type { Backend } from '../backend';
import type { Person, UserBody } from '../bodies/user';
import { Payload, shown } from '../payload';
import type { Visitor } from '../visitor';
import { seatOf } from './moves';
import { onCommand } from './registry';

onCommand('playerEntity', async (visitor, payload) => {
  const wish = new Payload(payload);
  const id = wish.text('room');
  const room = await visitor.visit(id);
  if (!room)
    return visitor.send('serverSideMessage', {
      title: 'Sala não encontrada',
      text: `Não há uma sala ${id}.`,
    });
  const entry = wish.has('initPos') ? wish.inner('initPos') : undefined;
  // Looking up the person takes time, in which the visitor may go to another room. The comparison
  // after it keeps a late answer from putting them into the room they have left.
  const person = await personOf(visitor.backend, visitor.uid, worldOf(room.stored.record));
  if (visitor.room !== room) return;
  const user = room.enter(person, entry ? { x: entry.number('x'), y: entry.number('y') } : { x: 0, y: 0 });
  const { x, y } = room.ground.tileOf(user.translation);
  // The tile is worked out from where the body stands after entering, which need not be the place
  // the page asked for.
  visitor.send('playerEntity', { id: user.id, avatar: person.avatar, x, y });
});

onCommand('updateUserStatus', async (visitor, payload) => {
  const { user, now } = visitor;
  const change = new Payload(payload);
  if (!user) return;
  if (change.has('angle')) user.turnTo(change.number('angle'));
  if (change.has('hands')) user.hands = handsOf(change);
  if (change.has('standing') && user.ground.deep) user.standing = standingOf(change);
  if (change.has('volume')) {
    // Asking whether the visitor runs the room takes time, so the user is compared again before
    // the room is turned: by then the visitor may have another body.
    const isLoud = change.number('volume') === 1 && (await visitor.runsRoom());
    if (visitor.user === user) visitor.room?.turn(user, isLoud);
  }
  // Inside this handler `shown` is the result of `showStatus` and hides the imported function of
  // that name.
  const shown = showStatus(user, change, now);
  const profile = ['avatar', 'profile_picture', 'full_name'].some((field) => change.has(field));
  // By now the changes are already on the body; a refused notice merely keeps the others from
  // being told. A change of place, angle, hands or standing alone ends here too, without a notice.
  if ((!shown && !profile) || !visitor.notices.allows(now)) return;
  const news = profile ? await readProfile(visitor, user) : {};
  visitor.room?.tell('updateUserStatus', {
    uid: visitor.uid,
    id: user.id,
    full_name: user.person.name,
    ...shown,
    ...news,
  });
});

onCommand('letIn', async ({ uid, room, user, doors }, payload) => {
  const guest = new Payload(payload).text('uid');
  if (room && user) await doors.letIn(uid, guest, room);
});

onCommand('onChangeStreamRoom', (visitor, payload) => {
  const { user, room } = visitor;
  const cell = new Payload(payload);
  const [roundX, roundY] = [cell.number('roundX', 1e9), cell.number('roundY', 1e9)];
  if (!user || !room || cell.text('room') !== room.id) return;
  if (!room.ground.deep && !room.ground.blocked(roundX, roundY))
    user.putOn({ x: Math.trunc(roundX), y: Math.trunc(roundY) });
  // Cell 3, 4 becomes "3-4". It is set and answered even when the body was not moved, as in deep
  // rooms or on a blocked tile.
  user.cell = `${roundX}-${roundY}`;
  visitor.send('onChangeStreamRoom', { uid: visitor.uid, room: room.id, roundX, roundY });
});

/** Takes over signs and seat; returns what the others are told of it. */
function showStatus(
  user: UserBody,
  change: Payload,
  now: number,
): Partial<ServerCommands['updateUserStatus']> | undefined {
  // Undefined means that the sign stays as it is, while 'empty' takes it away: the body then holds
  // '', but the others are told 'empty' as it was sent.
  const action = signOf(change, 'action');
  const speech = signOf(change, 'speech');
  const keepit = change.flag('keepit');
  if (action !== undefined) user.status.act(cleared(action), keepit, now);
  if (speech !== undefined) user.status.speech = cleared(speech);
  const seat = seatOf(change, 'state');
  if (change.has('location')) {
    const location = change.inner('location');
    const place = { x: location.number('x', GROUND_REACH), y: location.number('y', GROUND_REACH) };
    // Place (3.7, 2.2) lies on tile (3, 2). Outside deep rooms a seat is taken even where that
    // tile is blocked; without one, a blocked tile sends the user to a free tile near it.
    const tile = { x: Math.floor(place.x), y: Math.floor(place.y) };
    if (user.ground.deep) user.follow(place);
    else if (seat || !user.ground.blocked(tile.x, tile.y)) user.putAt(place, seat);
    else user.putOn(user.ground.freeTileNear(tile));
  }
  return action === undefined && speech === undefined ? undefined : { action, speech, keepit };
}

/**
 * `readHands` serves as a test here: the text is kept as written, and one it can't read becomes
 * empty hands.
 */
function handsOf(change: Payload): string {
  const written = change.text('hands', 40);
  return readHands(written) ? written : '';
}

function standingOf(change: Payload): string {
  const written = change.text('standing', 140);
  return readStanding(written) ? written : '';
}

/** Pages make a picture's address of it, so it holds nothing but letters, digits and dashes. */
function signOf(change: Payload, field: 'action' | 'speech'): string | undefined {
  // A missing field and a refused name both end as undefined, since the pattern asks for at least
  // one character.
  const name = change.has(field) ? change.text(field, 40) : '';
  return /^[\w-]+$/.test(name) ? name : undefined;
}

const cleared = (sign: string) => (sign === 'empty' ? '' : sign);

/** The page only says that its profile is another one; what it is now stands in the store. */
async function readProfile({ backend, uid }: Visitor, user: UserBody) {
  const record = (await backend.get(`users/${uid}`)) as UserRecord | undefined;
  if (!record) return {};
  // An empty name in the store leaves the user with the one they had.
  user.wake().person.name = shown(record.full_name) || user.person.name;
  const { avatar, avatarConfig, profile_picture } = record;
  return {
    full_name: user.person.name,
    avatar: shown(avatar),
    profile_picture: shown(profile_picture),
    clothes: clothesIn(avatarConfig?.clothes),
  };
}

async function personOf(backend: Backend, uid: string, event: string): Promise<Person> {
  if (isGuest(uid))
    return { uid, name: `Usuario Deslogado${uid}`, avatar: '', skills: fightingSkills(undefined) };
  // Both reads run side by side. Skills belong to one world, so without a valid world id they are
  // not looked up.
  const [record, skills] = await Promise.all([
    backend.get(`users/${uid}`) as Promise<UserRecord | undefined>,
    isId(event) ? backend.get(`userSkills/${event}/users/${uid}`) : undefined,
  ]);
  return {
    uid,
    name: shown(record?.full_name),
    avatar: shown(record?.avatar),
    skills: fightingSkills(skills),
  };
}
