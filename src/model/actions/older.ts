import { isRecord } from './fields/field';
import type { ActionParam, ItemAction } from './types';

/** Older decorations name their action by its place in the object editor's menu, counted from 1. */
const DECORATION_ACTIONS = [
  'eventDoor',
  'openLink',
  'openModal',
  'Teleporte',
  'selectAvatar',
  'defineRoomVideo',
  'npcTalk',
  'container',
  'recipe',
  'teleportDoor',
  'roomItem',
  'reload',
  'localConference',
] as const;

/** What single actions of older records are called by now, and what their parameters are. */
const TODAY: Record<string, (param: ActionParam) => ItemAction> = {
  eventDoor: (param) => ({ kind: 'door', param: { ...arriving(param), kind: 'toRoom' } }),
  door: (param) => ({ kind: 'door', param: arriving(param) }),
  teleportDoor: (param) => ({ kind: 'door', param: { ...param, kind: 'openClose' } }),
  openModal: (param) => ({ kind: 'embed', param }),
  npc: (param) => ({ kind: 'npcTalk', param }),
  Teleporte: (param) => ({ kind: 'teleport', param }),
};

/** A record's single action as an entry of today's lists: the same editor and the same world serve for both. */
export function actionOfToday(action: string | number, param: ActionParam = {}): ItemAction | undefined {
  const kind = typeof action === 'number' ? DECORATION_ACTIONS[action - 1] : action;
  if (!kind) return undefined;
  return Object.hasOwn(TODAY, kind) ? TODAY[kind]!(param) : { kind, param };
}

/** What things did for those who came near had names of its own. */
const NEARBY: Record<string, string> = { video: 'videoShow', link: 'openLink' };

export const nearActionOfToday = (action: string, param?: ActionParam): ItemAction | undefined =>
  actionOfToday(Object.hasOwn(NEARBY, action) ? NEARBY[action]! : action, param);

/** The one place where people arrive has fields of its own today, which can be edited. */
function arriving({ teleport, ...param }: ActionParam): ActionParam {
  if (!isRecord(teleport)) return { ...param, ...(teleport !== undefined && { teleport }) };
  const { x = 0, y = 0, z = 0 } = teleport;
  return { ...param, x, y, z };
}
