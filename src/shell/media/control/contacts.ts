import type { Participants } from '../../../model/membership';
import type { RoomRecord } from '../../../model/room';

/** Somebody at the meeting, as whoever runs it sees them. */
export interface Listed {
  uid: string;
  full_name: string;
  profile_picture: string;
  /** Heard in the whole room. */
  microfone: boolean;
}

const NO_PICTURE = '/assets/landingstyle/profile.png';

/** The conference names people by their name, "@" and their id. Names may hold an "@" of their own. */
export function contactsIn(
  participants: Participants,
  { microphone = [] }: Pick<RoomRecord, 'microphone'>,
): Listed[] {
  return Object.values(participants).map(({ name }) => {
    const at = name.lastIndexOf('@');
    const uid = name.slice(at + 1);
    return {
      uid,
      full_name: name.slice(0, Math.max(0, at)),
      profile_picture: NO_PICTURE,
      microfone: microphone.includes(uid),
    };
  });
}
