/*
 * Gives each call ending its text key; the Record type demands them all.
 */
import type { TextKey } from '../../texts/keys';
import type { CallEnd } from './calls';

export const callEnds: Record<CallEnd, TextKey> = {
  declined: 'CALL_END_DECLINED',
  unanswered: 'CALL_END_UNANSWERED',
  hungUp: 'CALL_END_HUNG_UP',
  lost: 'CALL_END_LOST',
  own: 'CALL_END_OWN',
};
