import type { Person } from '../client/people';
import { PRESENCE } from '../../model/position';

const PICTURES = '/assets/game-ui/emojis/';

/** Signs that aren't feelings but say how somebody can be reached. */
const STATES = new Set(['noword', 'video', 'localChat', String(PRESENCE.away), String(PRESENCE.muted)]);

/** Somebody makes something with their hands. One sees that; there is no picture for it. */
export const WORK = 'work';

/** What the whole body shows: by the name of a feeling, or by the number that presence tells. */
const CLIPS: Record<string, string> = { laughclosed: 'dance', sleep: 'sleep', '27': 'dance', [WORK]: WORK };

/** The picture that floats over the head, by name; empty for none. */
export function emojiOf({ signs, position }: Person): string {
  const { action } = signs;
  if (action && action !== WORK && !STATES.has(action)) return action;
  const status = position?.a ?? 0;
  return status > PRESENCE.present && !STATES.has(String(status)) ? String(status) : '';
}

/** The small picture beside the name: muted, away, in a conversation apart, or else that the camera is on. */
export function stateOf({ signs, position }: Person): string {
  const { action, speech } = signs;
  if (speech) return speech;
  const status = String(position?.a ?? 0);
  if (STATES.has(status) && action !== 'noword') return status;
  return STATES.has(action) ? action : '';
}

export const clipOf = ({ signs, position }: Person): string | undefined =>
  CLIPS[signs.action] ?? CLIPS[String(position?.a)];

export const pictureOf = (name: string): string => `${PICTURES}${name}.png`;
