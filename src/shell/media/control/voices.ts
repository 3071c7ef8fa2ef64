import type { TalkMode } from '../../../model/notifications';
import type { RoomRecord } from '../../../model/room';
import { said } from '../../texts/said';
import type { TextKey } from '../../texts/keys';

/** Who is heard in a room: whoever is near, those and the user everywhere, everybody, or the user alone. */
export type Voices = 'near' | 'nearAndMe' | 'all' | 'mute';

type Sound = Required<Pick<RoomRecord, 'voiceStatus'>> & { keepsMe: boolean; all: TalkMode['all'] };

export const VOICES: Record<Voices, Sound & { text: TextKey; told: (name: string) => string }> = {
  near: {
    ...{ text: 'CONTROL_NEAR', voiceStatus: 0, keepsMe: false, all: -1 },
    told: (name) => said(`${name} alterou o audio da sala para que todos falem por proximidade`),
  },
  nearAndMe: {
    ...{ text: 'CONTROL_NEAR_ME', voiceStatus: 0, keepsMe: true, all: -1 },
    told: (name) => said(`${name} alterou o audio da sala para que todos falem por proximidade`),
  },
  all: {
    ...{ text: 'CONTROL_ALL', voiceStatus: 1, keepsMe: false, all: 1 },
    told: (name) => said(`${name} alterou o audio da sala para que todos falem em qualquer lugar`),
  },
  mute: {
    ...{ text: 'CONTROL_MUTE', voiceStatus: -1, keepsMe: true, all: 0 },
    told: (name) => said(`${name} alterou o audio da sala para que todos se silenciem`),
  },
};

export function voicesOf({ voiceStatus, microphone = [] }: RoomRecord, uid: string): Voices {
  if (voiceStatus === 1) return 'all';
  if (voiceStatus) return 'mute';
  return microphone.includes(uid) ? 'nearAndMe' : 'near';
}
