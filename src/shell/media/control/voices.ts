import type { TalkMode } from '../../../model/notifications';
import type { RoomRecord } from '../../../model/room';
import type { TextKey } from '../../texts/keys';
import { said } from '../../texts/said';

/** Who is heard in a room: whoever is near, those and the user everywhere, everybody, or the user alone. */
export type Voices = 'allProximity' | 'allProximityLessMe' | 'allSpeak' | 'allMute';

type Sound = Required<Pick<RoomRecord, 'voiceStatus'>> & { keepsMe: boolean; all: TalkMode['all'] };

/** The record and the notice count differently: by proximity is 0 here and −1 there, silence is −1 here and 0 there. */
export const VOICES: Record<Voices, Sound & { text: TextKey; told: (name: string) => string }> = {
  allProximity: {
    ...{ text: 'CONTROL_NEAR', voiceStatus: 0, keepsMe: false, all: -1 },
    told: (name) => said(`${name} alterou o audio da sala para que todos falem por proximidade`),
  },
  allProximityLessMe: {
    ...{ text: 'CONTROL_NEAR_ME', voiceStatus: 0, keepsMe: true, all: -1 },
    told: (name) => said(`${name} alterou o audio da sala para que todos falem por proximidade`),
  },
  allSpeak: {
    ...{ text: 'CONTROL_ALL', voiceStatus: 1, keepsMe: false, all: 1 },
    told: (name) => said(`${name} alterou o audio da sala para que todos falem em qualquer lugar`),
  },
  allMute: {
    ...{ text: 'CONTROL_MUTE', voiceStatus: -1, keepsMe: true, all: 0 },
    told: (name) => said(`${name} alterou o audio da sala para que todos se silenciem`),
  },
};

/** What all are told when one person may speak to the whole room, or no longer. */
export const toldGiven = (giver: string, name: string) =>
  said(`${giver} deu o microfone a ${name}: a sala toda ouve`);
export const toldTaken = (giver: string, name: string) => said(`${giver} tirou o microfone de ${name}`);

export function voicesOf({ voiceStatus, microphone = [] }: RoomRecord, uid: string): Voices {
  if (voiceStatus === 1) return 'allSpeak';
  if (voiceStatus) return 'allMute';
  return voiceStatus === 0 && microphone.includes(uid) ? 'allProximityLessMe' : 'allProximity';
}

/** How loud somebody without a microphone of their own is: 1 everywhere, 0 nowhere, −1 by distance. */
export const baseVolumeOf = ({ voiceStatus }: RoomRecord): number =>
  voiceStatus === undefined ? 0 : voiceStatus === 0 ? -1 : Math.max(0, voiceStatus);

/** What people have chosen for themselves holds until somebody chooses for all. */
export const arrangementOf = ({ id, voiceStatus = 0, microphone = [] }: RoomRecord): string =>
  JSON.stringify([id, voiceStatus, microphone]);
