import { formOf } from './form';
import type { ActionRun } from './registry';

/** Actions that the world page has never carried out by itself. */
const KINDS = [
  'cameraFix',
  'dance',
  'defineRoomVideo',
  'dresser',
  'eventDoor',
  'insideGame',
  'link',
  'localConference',
  'mouseFollow',
  'recipe',
  'reload',
  'roomItem',
  'selectAvatar',
  'symplaLogin',
  'teleportDoor',
  'vendorTalk',
  'writable',
] as const;

/** The shell carries them out, with whatever their records say. False for those that aren't its business. */
export function passOn(run: ActionRun): boolean {
  const kind = KINDS.find((one) => one === run.action.kind);
  if (kind) run.client.postMessage(kind, formOf(run.action.param, run) as never);
  return kind !== undefined;
}
