/*
 * Answers what the world reports about things in a room: reaching for one, choosing it for
 * editing, moving it, changing its grip or opening the small room in it. The handlers are
 * registered when the module loads. `collect` splits the work: loose things go to `lookAt`, fixed
 * ones must pass the distance and then the right to edit before `release` asks. `pose` and `fit`
 * get only an id, so they look the thing up among those present before they store a change. They
 * need a room in the state.
 */
import { documents } from '../../../catalogue';
import type { FromWorldMessage } from '../../../bridge/messages';
import type { ItemDocument } from '../../../model/item';
import { ownsItem } from '../../../model/rights';
import { knowRecipes } from '../../services/recipes';
import { handle, once } from '../../host/core/dispatcher';
import type { Host } from '../../host/core/host';
import { editsHere } from '../../services/rights';
import { noteMove } from '../../host/core/steps';
import { takeThing } from '../../host/things/take-thing';
import { showScreen, tellUnfinished } from '../../host/handlers/screens';
import { thingToEdit } from './decorations';
import { pictureOf } from './picture-of';

/** What the shell counts a step of a thing's reach as, and how many steps a thing without one has. */
const STEP = 150;
/**
 * A reach of 0 counts like none, because of the `||` in `collect`: both give 2 * 150 = 300.
 */
const REACH = 2;
const SUB_ROOM_REACH = 600;

handle(
  'collect',
  once(collect, ({ param }) => param.obj?.objectId),
);
handle('editObject', editObject);
handle('poseItem', pose);
handle('fitItem', fit);
handle('roomItem', once(openSubRoom));
handle('updateItemAnimation', ({ param }, { world }) => world.send('updateItemAnimation', { params: param }));

/** The user reaches for a thing. Fixed ones stay where they are until somebody who may releases them. */
export async function collect(
  { param: { obj, distance } }: Pick<FromWorldMessage<'collect'>, 'param'>,
  host: Host,
): Promise<void> {
  if (!obj) return;
  const { state, dialogs, text } = host;
  // Set before the cases part, so the state holds the adopted thing even when it turns out to be
  // too far away.
  state.object = host.backend.items.adopt(documents.roomItems(state.room!.id), obj);
  if (!obj.static) {
    await lookAt(obj, host);
  } else if (distance > (obj.reach || REACH) * STEP)
    await dialogs.ask({
      title: `${text('EVENT_COMPONENT_14')}: ${obj.name}`,
      text: text('EVENT_COMPONENT_15'),
    });
  else if (mayEdit(obj, state)) await release(obj, host);
  else await dialogs.ask({ title: text('EVENT_COMPONENT_10'), text: text('EVENT_COMPONENT_13') });
}

/**
 * One of the two is enough: the thing is the user's own, or the user edits in this room.
 */
const mayEdit = (thing: ItemDocument, state: Host['state']) =>
  ownsItem(state.instagramUser, thing) || editsHere(state);

/** While things are edited, a click in the world chooses the next one. */
async function editObject({ object }: FromWorldMessage<'editObject'>, host: Host): Promise<void> {
  if (mayEdit(object as ItemDocument, host.state))
    await host.open.open('itemManipulationModal', { object: await thingToEdit(object, host) });
}

/** The handles of an editor have moved it. */
async function pose(
  { objectId, position, rotation, scale, byItself }: FromWorldMessage<'poseItem'>,
  { backend, state }: Host,
): Promise<void> {
  const place = documents.roomItems(state.room!.id);
  const item = backend.items.present(place)?.find((one) => one.objectId === objectId);
  // A thing that is gone, or not the user's to move, is passed over without a word.
  if (!item || !mayEdit(item, state)) return;
  const now = { position, rotation, scale };
  const storing = backend.items.change(place, item, now);
  // The promise is handed over unsettled, so a step back asked for meanwhile can already find this
  // move. A move with `byItself` is stored but leaves no step to take back.
  if (!byItself) noteMove(state.room!.id, item, now, storing);
  await storing;
}

async function fit({ objectId, grip }: FromWorldMessage<'fitItem'>, { backend, state }: Host): Promise<void> {
  const place = documents.roomItems(state.room!.id);
  const item = backend.items.present(place)?.find((one) => one.objectId === objectId);
  if (!item || !mayEdit(item, state)) return;
  // Only equipable actions get the new grip, the others stay as they are. Without an `onGrab` list
  // this is undefined and nothing is stored.
  const onGrab = item.triggers?.onGrab?.map((action) =>
    action.kind === 'equipable' ? { ...action, param: { ...action.param, grip } } : action,
  );
  // The other triggers are spread in because the change carries the whole `triggers` object.
  if (onGrab) await backend.items.change(place, item, { triggers: { ...item.triggers, onGrab } });
}

async function release(thing: ItemDocument, { backend, dialogs, state, text, world }: Host): Promise<void> {
  const { confirmed } = await dialogs.ask({
    title: text('EVENT_COMPONENT_10'),
    text: text('EVENT_COMPONENT_11'),
    confirm: text('YES'),
    cancel: text('CANCEL'),
    close: true,
    focusConfirm: false,
  });
  if (!confirmed) return;
  const item = { ...thing, static: false };
  // Storing comes first: if it gives false, the world is not told and no success is shown. The
  // store gets just the changed field, the world the whole thing.
  if (!(await backend.items.change(documents.roomItems(state.room!.id), item, { static: false }))) return;
  world.send('updateItem', { item });
  await dialogs.succeed(text('EVENT_COMPONENT_12'));
}

/** A closer look, and what one reaches for can be taken. */
async function lookAt(thing: ItemDocument, host: Host): Promise<void> {
  const { name, description, recipeId } = thing;
  const { state, dialogs, text } = host;
  const picture = pictureOf(thing, state.room!);
  // Awaited before the search below, which reads `eventRecipes`; the recipe's description stands
  // in when the thing has none of its own.
  await knowRecipes(host);
  const recipe = state.eventRecipes.find(({ id }) => id === recipeId);
  const { by } = await dialogs.ask({
    title: name,
    text: description || recipe?.description || thing.text,
    ...(picture && { picture: { src: picture } }),
    confirm: text('THING_TAKE'),
    ...(mayEdit(thing, state) && { second: text('BAR_EDIT') }),
    cancel: text('CANCEL'),
  });
  // Any other answer, such as cancelling, leaves the thing where it is.
  if (by === 'confirm') await takeThing(thing, host);
  if (by === 'second') await host.open.open('itemManipulationModal', { object: thing });
}

async function openSubRoom(message: FromWorldMessage<'roomItem'>, host: Host): Promise<void> {
  const { dialogs, text } = host;
  // The distance in `param` goes before the one beside it. What is no number becomes 0 and so
  // counts as near: '700' is too far, 'abc' is not.
  const distance = Number(message.param['distance'] ?? message.distance) || 0;
  // The message's own id comes last and replaces one that `param` may hold.
  const param = { ...message.param, id: message.id };
  if (distance > SUB_ROOM_REACH)
    await dialogs.ask({ title: text('EVENT_COMPONENT_46'), text: text('EVENT_COMPONENT_47') });
  else if (!showScreen(host, 'RoomItemModal', { param })) await tellUnfinished(host);
}
