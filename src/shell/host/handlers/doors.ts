import { call, CallRefused } from '../../../backend/call';
import type { ActionForm } from '../../../bridge/from-world';
import { readDoor, type DoorParam } from '../../../model/actions/kinds/door';
import type { Point3 } from '../../../model/geometry';
import { isGuest } from '../../../model/ids';
import { holdsKey } from '../../../model/rights';
import type { RoomRecord } from '../../../model/room';
import type { SpaceId } from '../../../model/same-space';
import { pointOf, type StoredPoint } from '../../../model/spacial';
import type { UserRecord } from '../../../model/user';
import type { DialogOptions } from '../../kit/dialogs/dialog-options';
import '../../texts/doors.texts';
import { handle, once } from '../core/dispatcher';
import { getsInto } from '../core/entry';
import { knowRecipes } from '../../services/recipes';
import type { Host } from '../core/host';
import { offerAccount } from '../../services/offer-account';
import { runsHere } from '../../services/rights';
import { questDoor } from '../quests/steps';

type Place = Pick<ActionForm, 'position' | 'dimension'>;
/** A door that was used: the thing's id, and how the door is made. */
interface Used {
  id?: string;
  param: object;
}
type Needs = Pick<
  Host,
  'accounts' | 'backend' | 'dialogs' | 'go' | 'open' | 'state' | 'text' | 'toasts' | 'world'
>;

handle('door', once(openDoor));
handle('eventDoor', once(openDoor));
handle('teleportDoor', once(openDoor));

/** A door leads to another room, or to its own other side. */
export async function openDoor(message: Place & Used, host: Needs): Promise<void> {
  const { dialogs, state, text } = host;
  const door = readDoor({ ...message.param });
  // By its recipe a key is known.
  if (door.key) await knowRecipes(host);
  if (door.locked && !opensLocks(door, state)) {
    await dialogs.ask({ title: text('DOOR_IS_LOCKED'), text: text('DOOR_NEEDS_KEY') });
    return;
  }
  const quest = await questDoor(host, door, message.id);
  if (quest === 'shut') await dialogs.ask({ title: text('DOOR_NOT_YET'), text: text('DOOR_QUEST_FIRST') });
  if (quest !== 'open') return;
  const leaves = door.kind !== 'openClose' && door.roomToGo && door.roomToGo !== state.room?.id;
  // Nobody types a password for nothing.
  if (door.password && leaves && isGuest(state.instagramUser?.uid)) return needsAccount(host);
  if (door.password && !(await knowsPassword(message, host))) return;
  await (leaves ? goToRoom(door, message, host) : passThrough(door, message, host));
}

/** A locked door opens to its key, and to whoever looks after the room. */
const opensLocks = ({ key }: Pick<DoorParam, 'key'>, state: Host['state']): boolean =>
  holdsKey(state.instagramUser, key, state.userEventContainer, state.eventRecipes) || runsHere(state);

/** The page itself doesn't know the password: the backend says whether it is right. */
async function knowsPassword({ id = '' }: { id?: string }, host: Needs): Promise<boolean> {
  const { dialogs, state, text } = host;
  const opens = async (password: string) => {
    try {
      const { open } = await call('checkDoorPassword', { room: state.room!.id, item: id, password });
      return open ? undefined : text('DOOR_PASSWORD_WRONG');
    } catch (fault) {
      return text(
        fault instanceof CallRefused && fault.status === 429 ? 'DOOR_TRY_LATER' : 'DOOR_PASSWORD_WRONG',
      );
    }
  };
  const { confirmed } = await dialogs.ask({
    title: text('DOOR_ASKS_PASSWORD'),
    inputs: [{ name: 'password', label: text('DOOR_ITS_PASSWORD'), kind: 'password', required: true }],
    confirm: text('ENTER'),
    close: true,
    work: (values) => opens(String(values['password'])),
  });
  return confirmed;
}

const needsAccount = (host: Needs) => offerAccount(host, 'DOOR_ACCOUNT', 'TRANSITION_TITLE');

async function goToRoom(door: DoorParam, message: Used, host: Needs): Promise<void> {
  const { accounts, backend, go, state, text } = host;
  const target = await backend.rooms.load(door.roomToGo);
  if (!target) return leadsNowhere(host);
  const arrival = arrivalBehind(door);
  const space = spaceBehind(door, target);
  if (!(await getsInto(target, host, { place: arrival, space }))) return;
  const name = target.roomName?.trim();
  const question = {
    title: text('TRANSITION_TITLE'),
    text: name ? text('TRANSITION_MESSAGE').replace('{room}', () => name) : text('TRANSITION_MESSAGE2'),
    confirm: text('ENTER'),
  };
  if (isGuest(state.instagramUser?.uid)) return needsAccount(host);
  if (!(await passes(question, door, message, host))) return;
  await accounts.change({
    positionDoor: { ...arrival, ...facing(door), room: door.roomToGo, space },
    room: door.roomToGo,
  });
  go.room(door.roomToGo);
}

/**
 * Asks whether the user goes on. Whoever has the key may lock or unlock the door instead. The right password has answered
 * already.
 */
async function passes(
  question: DialogOptions,
  door: DoorParam,
  { id, param }: Used,
  host: Needs,
): Promise<boolean> {
  if (door.direct) return true;
  const { dialogs, state, text } = host;
  const second = id && opensLocks(door, state) ? text(door.locked ? 'DOOR_UNLOCK' : 'DOOR_LOCK') : undefined;
  if (door.password && !second) return true;
  const { by } = await dialogs.ask({ ...question, ...(second && { second }), close: true });
  if (by === 'second') await lock(id!, { ...param, locked: !door.locked }, host);
  return by === 'confirm';
}

async function lock(
  item: string,
  param: { locked: boolean },
  { state, text, toasts, world }: Pick<Needs, 'state' | 'text' | 'toasts' | 'world'>,
): Promise<void> {
  const { locked } = param;
  const room = state.room!;
  try {
    await call('lockDoor', { room: room.id, item, locked });
    // Things in the room tell of themselves; what stands in its record doesn't.
    if (room.roomObjects?.some(({ objectId }) => objectId === item))
      world.send('updateObjectParams', { param: { objectId: item, param } });
    toasts.show(text(locked ? 'DOOR_ONLY_WITH_KEY' : 'DOOR_FOR_EVERYBODY'), 'key');
  } catch (error) {
    console.warn('The lock did not turn.', error);
    toasts.show(text('DOOR_STUCK'), 'warning');
  }
}

/** Older doors name their arrival point in `teleport`, or several of which one is drawn. */
export function arrivalBehind({ teleport, x, y, z }: Pick<DoorParam, 'teleport' | 'x' | 'y' | 'z'>): Point3 {
  if (Array.isArray(teleport) && teleport.length > 0)
    return { ...pointOf(teleport[Math.floor(Math.random() * teleport.length)]), z: 0 };
  const point = teleport as StoredPoint | boolean;
  return typeof point === 'object' && point.x ? pointOf(point) : { x, y, z };
}

/** Which way people look behind it; 0 says nothing. */
const facing = ({ nextAngle }: Pick<DoorParam, 'nextAngle'>) => (nextAngle ? { yaw: nextAngle } : {});

/** Older doors name no space. */
const spaceBehind = ({ space }: Pick<DoorParam, 'space'>, room: RoomRecord): SpaceId =>
  space === '' ? (room.defaultSpace ?? 0) : space;

/** Its room is gone, or whoever made the door never said where it leads. */
const leadsNowhere = async ({ dialogs, text }: Pick<Needs, 'dialogs' | 'text'>): Promise<void> =>
  void (await dialogs.ask({ title: text('DOOR_BEAN_0'), text: text('DOOR_LEADS_NOWHERE') }));

async function passThrough(door: DoorParam, message: Place & Used, host: Needs): Promise<void> {
  const { state, text, world } = host;
  const question = {
    title: text('DOOR_BEAN_0'),
    text: text('DOOR_BEAN_6'),
    confirm: text('DOOR_BEAN_7'),
    cancel: text('CANCEL'),
    focusConfirm: false,
  };
  const user = state.instagramUser;
  const hasSides = door.xIn || door.yIn || door.xOut || door.yOut;
  const arrival = arrivalBehind(door);
  if (!hasSides && door.space === '' && !arrival.x && !arrival.y) return leadsNowhere(host);
  if (!user || !(await passes(question, door, message, host))) return;
  const location = hasSides
    ? beyond(door, message, user)
    : { ...arrival, ...(door.space !== '' && { space: door.space }) };
  world.send('updateUserStatus', {
    params: { uid: user.uid, state: 'stop', location: { ...location, ...facing(door) } },
  });
}

function beyond(door: DoorParam, place: Place, { position, space }: Pick<UserRecord, 'position' | 'space'>) {
  const { location, spansY } = otherSide(door, place, position);
  return { ...location, ...(spansY && { space }) };
}

/** The side of the door on which the user is not. */
export function otherSide(
  { xIn, yIn, xOut, yOut }: Pick<DoorParam, 'xIn' | 'yIn' | 'xOut' | 'yOut'>,
  { position, dimension }: Place,
  user: StoredPoint | undefined,
): { location: { x: number; y: number }; spansY: boolean } {
  const size = pointOf(dimension);
  // A thing that was never given a size tells by its sides which way one goes.
  const isLying = size.x === size.y ? Math.abs(yIn - yOut) > Math.abs(xIn - xOut) : size.x > size.y;
  const axis = isLying ? 'y' : 'x';
  const [inside, outside] = axis === 'y' ? [yIn, yOut] : [xIn, xOut];
  const isBeyond = pointOf(user)[axis] > pointOf(position)[axis];
  const goesOut = isBeyond ? inside > outside : inside < outside;
  return { location: goesOut ? { x: xOut, y: yOut } : { x: xIn, y: yIn }, spansY: axis === 'x' };
}
