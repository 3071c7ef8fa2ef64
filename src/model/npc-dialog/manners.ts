import type { NpcQuestion } from '../npc';

/** How one of the places where people talk with characters differs from the others. */
export interface Manner {
  /** Typed questions, for characters who think for themselves. */
  asks: boolean;
  /** Whoever stands further away is asked to come closer; in units of the world page. */
  reach: number;
  /** The answer comes first, and then what the choice does. */
  answersFirst: boolean;
  /** A talk that belongs to a task can't be left in the middle. */
  holds: boolean;
  /** What a choice can do to where the user is. */
  steps: readonly Step['to'][];
}

/** Where a choice leads outside the talk. */
export type Step =
  | { to: 'place'; x: number; y: number; z?: number }
  | { to: 'room'; room: string }
  | { to: 'link'; link: string }
  | { to: 'end' };

const common = { asks: false, reach: 400, answersFirst: false, holds: true };

export const manners = {
  /** The dialog beside the world. */
  dialog: { ...common, asks: true, steps: ['place', 'room'] },
  /** The plain chat: answers at once and lets everybody go. */
  chat: { ...common, answersFirst: true, holds: false, steps: ['place'] },
  /** The page in the world client's popup: no world around it. */
  popup: { ...common, reach: Infinity, steps: ['room', 'link'] },
  /** The media page. */
  media: { ...common, steps: ['place', 'room'] },
  /** The panel in the world, in headsets too. */
  panel: { ...common, asks: true, reach: Infinity, holds: false, steps: ['place', 'room', 'end'] },
} satisfies Record<string, Manner>;

const isPlace = (place: { x?: unknown; y?: unknown } | undefined): place is { x: number; y: number } =>
  Number.isFinite(place?.x) && Number.isFinite(place?.y);

/** What the node's action asks of the page: doors and steps aside. Everything else is the server's. */
function byAction({ action, rewardAction }: NpcQuestion): Step | undefined {
  if (typeof action !== 'object' || !action || rewardAction) return undefined;
  if (action.id === -1) return { to: 'end' };
  if (action.id !== 4) return undefined;
  const { param } = action;
  if (param?.roomToGo) return { to: 'room', room: param.roomToGo };
  return isPlace(param) ? { to: 'place', x: param.x, y: param.y } : undefined;
}

function byTrigger({ trigger }: NpcQuestion): Step | undefined {
  const { roomToGo, link } = trigger?.param ?? {};
  if (trigger?.kind === 'teleport' && isPlace(trigger)) {
    const { x, y, z } = trigger;
    return { to: 'place', x, y, ...(Number.isFinite(z) && { z }) };
  }
  if (trigger?.kind === 'roomTeleport' && roomToGo) return { to: 'room', room: roomToGo };
  return trigger?.kind === 'openLink' && link ? { to: 'link', link } : undefined;
}

/** Where the choice takes the user, as far as this place knows the way. */
export function stepsOf(node: NpcQuestion, manner: Manner): Step[] {
  return [byAction(node), byTrigger(node)].filter(
    (step): step is Step => !!step && manner.steps.includes(step.to),
  );
}

/** It belongs to a quest: the talk waits until the quest has taken note. */
export const concernsQuest = ({ writ, writAssociation, writTest }: NpcQuestion): boolean =>
  !!(writ || writAssociation || writTest);

/** The server has something to give or to note when this is chosen. */
export function hasEffects(node: NpcQuestion): boolean {
  const gives = node.action === 'giveItem' || (typeof node.action === 'object' && isGift(node.action?.id));
  return concernsQuest(node) || (gives && !node.rewardAction);
}

const isGift = (id: number | undefined) => id === 5 || id === 7;
