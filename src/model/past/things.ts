import { listsOf, type SingleActions } from '../actions/resolve';
import type { ItemDocument } from '../item';
import {
  all,
  changed,
  entries,
  fields,
  isFields,
  number,
  point,
  text,
  texts,
  type Fields,
  type Form,
  type Lost,
} from './forms';
import { made, moved } from './traces';

/** A thing as it was stored before it had lists of actions. */
export type OlderThing = ItemDocument & SingleActions;

/** Actions keep copies of things, which are as old as they are. */
const copies: Form = (value) =>
  Array.isArray(value)
    ? changed(value as unknown[], (copy) => (isFields(copy) && isSingle(copy) ? withLists(copy) : copy))
    : (value ?? undefined);
const param = fields({ itens: copies });

const ACTION = fields({
  kind: text,
  param,
  triggers: (value, lost) => triggers(value, lost),
});

/** What has no kind does nothing. */
const action: Form = (value, lost) => {
  const read = ACTION(value, lost) as Fields | undefined;
  if (!read) return undefined;
  if (!read['kind']) return {};
  return read['param'] ? read : { ...read, param: {} };
};

const actions = entries(action);

const TRIGGERS =
  'onClick onClose onGrab onHandClick onOver onEnter onLeave onSuccess onFail onDualWield onFailed';
/** Spaces keep other things besides their lists. */
export const triggers: Form = fields(all(actions, ...TRIGGERS.split(' ')));

/** The action's name, or its number in a menu. */
const named: Form = (value) => (typeof value === 'number' ? value : text(value, () => undefined));

const common = {
  triggers,
  action: named,
  ...all(param, 'param', 'closeParam'),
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
  colours: entries(fields({})),
  admin: texts,
});

/** From this version on a thing has lists of actions, and its single ones count no more. */
const WITH_LISTS = 4;

/** What a thing does, today and before. */
const DOES = ['triggers', 'action', 'param', 'closeAction', 'closeParam', 'link', 'version'];

/** Things in rooms, bags, containers and stocks. What one is filed under is its id. */
export function thingOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = THING(stored, lost) as Fields;
  const isNew = Number(read['version']) >= WITH_LISTS;
  if (isNew && read['objectId'] === id && !isSingle(read)) return read;
  if (isNew) return { ...withoutSingles(read), objectId: id };
  return moved({ ...withLists(read), objectId: id, version: WITH_LISTS }, DOES);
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
  return isSingle(named) || named['link'] ? withLists(named) : named;
};

const isSingle = ({ action, closeAction, closeParam }: Fields) =>
  [action, closeAction, closeParam].some((one) => one !== undefined);

/** Things could do one thing on a click, and one for those who came near. Some only had a link. */
function withLists(thing: Fields): Fields {
  const { link, param, ...rest } = withoutSingles(thing);
  const opens = link ? { action: 'openLink', param: { link } } : {};
  const lists = listsOf({ ...opens, ...(thing as SingleActions) });
  for (const list of Object.values(lists)) made(list);
  const isUsed = thing['action'] && (lists.onClick ?? lists.onGrab);
  const own = isUsed ? ownParam(thing) : param;
  const read = {
    ...rest,
    ...(own !== undefined && { param: own }),
    ...(Object.keys(lists).length && { triggers: { ...(thing['triggers'] as Fields), ...lists } }),
  };
  return moved(read, DOES);
}

function withoutSingles({ action: _, closeAction: __, closeParam: ___, ...thing }: Fields): Fields {
  return thing;
}

/** These say for which door or room a key is, and where a thing's place is, whatever a click does. */
const OWN = ['door', 'room', 'master', 'onInit'];
/** These are made of them. */
const MADE_OF_THEM = ['npc', 'particle'];

/** An action takes its parameters along. These are the thing's own. */
function ownParam({ kind, param }: Fields): Fields | undefined {
  const all = (param ?? {}) as Fields;
  if (MADE_OF_THEM.includes(kind as string)) return all;
  const own = Object.entries(all).filter(([name]) => OWN.includes(name));
  return own.length ? Object.fromEntries(own) : undefined;
}
