import { sendToShell } from '../../bridge/world-side';
import type { TrackTrigger } from '../../model/room';
import { texts } from './texts';

const REWARD = 'Trevok';

/** Tells the world around the race what the car has come upon: the quest every time, everything else once. */
export function report(trigger: TrackTrigger, place: number): void {
  const { kind, param, room: goto = '', writAssociation, seen } = trigger;
  if (writAssociation) {
    const { group, id, idx } = writAssociation;
    sendToShell('writ', { param: { type: 'association', writAssociation: { group, id, idx } } });
  }
  if (seen || !kind) return;
  const { endTitle: title, endText } = texts();
  const text = endText.replace('{place}', String(place));
  if (kind === 'npcTalk' && param) sendToShell('npcTalk', { param });
  else if (kind === 'popup') sendToShell('endGame', { param: { title, text, goto } });
  else if (kind === 'notification')
    sendToShell('triggerNotification', { param: { title, text, goto, rewardId: REWARD } });
  trigger.seen = true;
}
