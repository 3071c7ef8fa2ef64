import { notifyEvent } from '../../backend/records/notices';
import type { Use } from './uses';
import { timeNow } from '../../model/time-now';

/** A vehicle: one looks as it says, is quicker and sounds like it. Using it again lets one get off. */
export const vehicle: Use = {
  text: 'BAG_RIDE',
  icon: 'go',
  async run({ thing, param, away }, { backend, state, world }) {
    const { event, instagramUser: user, itemUse, room } = state;
    const isOn = itemUse?.objectId !== thing.objectId;
    state.itemUse = isOn ? thing : null;
    away();
    const ride = isOn ? param : {};
    world.send('changeSpeed', {
      params: { speed: Number(ride['speed']) || 0, audio: String(ride['audio'] ?? '') },
    });
    const avatar = isOn ? param['avatar'] : param['avatar'] && (user!.avatarUrl || user!.avatar);
    if (!avatar) return;
    const notice = { subject: user!.uid, kind: 'updateUserAvatar', room: room!.id, date: timeNow() };
    await notifyEvent(backend, event!, { ...notice, avatar: String(avatar) });
  },
};
