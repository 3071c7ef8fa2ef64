import type { Person } from '../client/people';
import { PRESENCE } from '../../model/position';

const PICTURES = '/assets/game-ui/emojis/';

/** Signs that aren't feelings but say how somebody can be reached. */
const STATES = new Set(['noword', 'video', 'localChat', String(PRESENCE.away), String(PRESENCE.muted)]);

/** What the whole body shows: by the name of a feeling, or by the number that presence tells. */
const CLIPS: Record<string, string> = { laughclosed: 'dance', sleep: 'sleep', '27': 'dance' };

/** The picture that floats over the head, by name; empty for none. */
export function emojiOf({ signs, position }: Person): string {
  const { action } = signs;
  if (action && !STATES.has(action)) return action;
  const status = position?.a ?? 0;
  return status > PRESENCE.present && !STATES.has(String(status)) ? String(status) : '';
}

/** The small picture beside the name: muted, away, in a conversation apart. */
export function stateOf({ signs, position }: Person): string {
  if (signs.speech) return signs.speech;
  if (STATES.has(signs.action)) return signs.action;
  const status = String(position?.a ?? 0);
  return STATES.has(status) ? status : '';
}

export const clipOf = ({ signs, position }: Person): string | undefined =>
  CLIPS[signs.action || String(position?.a)];

export const pictureOf = (name: string): string => `${PICTURES}${name}.png`;
