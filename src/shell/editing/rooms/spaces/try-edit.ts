/*
 * Stores a change to the room's look and turns a failure into a log entry, a dialog and the answer
 * false, so callers need no error handling of their own.
 */
import type { RoomRecord } from '../../../../model/room';
import type { Host } from '../../../host/core/host';
import { refusalText } from '../../../services/refusals.texts';
import { editLook } from '../edits';
import './spaces.texts';

/** Changes how the room looks, and says so when that fails. */
export async function tryEdit(
  host: Host,
  next: (stored: RoomRecord) => Partial<RoomRecord> | undefined,
): Promise<boolean> {
  try {
    // The await matters: without it a rejected edit would leave the function past the catch.
    return await editLook(host, next);
  } catch (error) {
    console.error('The room’s look could not be stored.', error);
    void host.dialogs.fail(refusalText(error, host, 'SPACES_FAILED'));
    return false;
  }
}
