import type { RoomLine } from '../../model/chat';
import { realtimePaths } from '../../catalogue';
import { addValue } from '../values';
import type { Context } from './context';

/** Chats, galleries and the small signals of a live event. */
export function talkOperations({ backend }: Context) {
  return {
    async messageWriteToLocalPosition(room: string, message: RoomLine): Promise<void> {
      await addValue(backend, realtimePaths.proximityChat(room), message);
    },
  };
}
