import { listsOf, type SingleActions } from '../actions/resolve';
import type { ItemDocument } from '../item';
import {
  all,
  changed,
  fields,
  isFields,
  list,
  number,
  point,
  records,
  text,
  texts,
  type Fields,
  type Form,
  type Lost,
} from './forms';

/** A thing as it was stored before it had lists of actions. */
export type OlderThing = ItemDocument & SingleActions;

/** Actions keep copies of things, which are as old as they are. */
const copies: Form = (value) =>
  Array.isArray(value)
    ? changed(value as unknown[], (copy) => (isFields(copy) && copy['action'] ? withLists(copy) : copy))
    : (value ?? undefined);

const ACTION = fields({
  kind: text,
  param: fields({ itens: copies }),
  triggers: (value, lost) => triggers(value, lost),
});

/** What has no kind does nothing. */
const nothing = () => ({ kind: '', param: {} });
const action: Form = (value, lost) => {
  const read = ACTION(value, lost);
  if (!isFields(read)) return undefined;
  return read['param'] && read['kind'] !== undefined ? read : { ...nothing(), ...read };
};

const listed = list(action, nothing);
/** Where all of them do nothing there is nothing to click on. */
const actions: Form = (value, lost) => {
  const read = listed(value, lost) as Fields[] | undefined;
  return read?.length && !read.some(({ kind }) => kind) ? undefined : read;
};

const TRIGGERS =
  'onClick onClose onGrab onHandClick onOver onEnter onLeave onSuccess onFail onDualWield onFailed';
/** Spaces keep other things besides their lists. */
export const triggers: Form = fields(all(actions, ...TRIGGERS.split(' ')));

const common = {
  triggers,
  param: fields({}),
  ...all(text, 'name', 'kind', 'thumbnail', 'texture', 'closeAction', 'link'),
  ...all(point, 'position', 'deltas'),
  ...all(number, 'reach'),
};

const THING = fields({
  ...common,
  ...all(text, 'objectId', 'id', 'tokenId', 'src', 'location', 'model', 'fbx', 'owner', 'lastTransaction'),
  ...all(text, 'event', 'room', 'recipeId', 'description', 'text', 'video', 'color', 'where'),
  ...all(number, 'quantity', 'cost', 'tokenQtd', 'size', 'version', 'opacity', 'cols', 'rows'),
  ...all(point, 'dimension', 'rotation', 'scale'),
  colours: records,
  admin: texts,
});

/** From this version on a thing has lists of actions, and its single ones count no more. */
const WITH_LISTS = 4;

/** What lists of actions have taken the place of: it goes when they are stored. */
export const BEFORE_LISTS = ['action', 'closeAction', 'closeParam', 'version'];

/** Things in rooms, bags, containers and stocks. What one is filed under is its id. */
export function thingOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = THING(stored, lost) as Fields;
  const isNew = Number(read['version']) >= WITH_LISTS;
  if (isNew && read['objectId'] === id && !read['action'] && !read['closeAction']) return read;
  const listed = isNew ? withoutSingles(read) : withLists(read);
  return { ...listed, objectId: id, version: WITH_LISTS };
}

const DECORATION = fields({
  ...common,
  objectId: text,
  ...all(point, 'dimensions', 'sizeDistortion'),
  ...all(number, 'cellIndex', 'effectAreaX', 'effectAreaY', 'effectAreaW', 'effectAreaH'),
  collisionData: fields(all(number, 'x', 'y', 'width', 'height')),
});

/** A thing that stands in its room's own record. Those without an id are known by their place. */
export const decoration: Form = (value, lost) => {
  const read = DECORATION(value, lost);
  if (!isFields(read) || !Object.keys(read).length) return read;
  const { x, y } = (read['position'] ?? {}) as Fields;
  const named = read['objectId'] ? read : { ...read, objectId: `${String(x)}-${String(y)}` };
  return named['action'] || named['closeAction'] || named['link'] ? withLists(named) : named;
};

/** Things could do one thing on a click, and one for those who came near. Some only had a link. */
function withLists(thing: Fields): Fields {
  const { link, ...rest } = withoutSingles(thing);
  const opens = link ? { action: 'openLink', param: { link } } : {};
  const lists = listsOf({ ...opens, ...(thing as SingleActions) });
  return Object.keys(lists).length
    ? { ...rest, triggers: { ...(thing['triggers'] as Fields), ...lists } }
    : rest;
}

function withoutSingles({ action: _, closeAction: __, closeParam: ___, ...thing }: Fields): Fields {
  return thing;
}
