import type { UserSkill, UserSkills } from '../../model/skills';
import type { UserRecord } from '../../model/user';
import { done, form, get, json, post, tells } from './declare';
import { anyRecord, file, flag, id, list, number, oneOf, optional, record, text, words } from './readers';

export const userFunctions = {
  /** Others get a profile without contact data. */
  getUser: tells({ uid: id }, json<UserRecord>()),
  getUserSkill: tells({ uid: id, eventId: id }, json<UserSkills | UserSkill[]>()),
  /** Gives or takes the points for a complete profile, by what is stored, and tells how many there are. */
  countProfilePoints: post({}, json<{ vippoints: number }>()),
  /** What the caller was writing about themselves when they left the page, which has time for one request alone. */
  keepProfile: post(
    {
      full_name: optional(text),
      email: optional(text),
      phone: optional(text),
      bio: optional(text),
      instagram: optional(text),
      linkedIn: optional(text),
      street: optional(text),
      complement: optional(text),
      birthdate: optional(number),
    },
    done,
  ),
  /** A session for somebody without an account. */
  guestSession: post({}, json<{ uid: string; token: string }>()),
  /** A user leaves a room. `logged` is when the page opened it, if it knows. */
  userLoggedOff: get(
    {
      uid: id,
      roomId: id,
      activeItens: optional(list(record({ objectId: id, start: optional(number), name: optional(text) }))),
      logged: (value, name) => optional(number)(value === 'undefined' ? undefined : value, name),
    },
    done,
  ),

  /**
   * Says yes to somebody who has asked to be a contact: each is in the other's list then, as the store knows them.
   * `notice` is their request in the caller's feed.
   */
  acceptContact: post({ uid: id, notice: id }, done),
  /** The caller looks at somebody's profile: each becomes the other's contact. */
  keepContact: post({ uid: id }, done),

  /** Whoever runs the event sends somebody away from it, or calls them back. */
  banFromEvent: post({ event: id, uid: id, banned: flag }, done),

  uploadAvatarImages: form(
    { file, uid: id, half: oneOf('avatar', 'avatar2s', 'avatar4s', 'avatar8s', 'portrait') },
    json<{ url: string }>(),
  ),
  /** Has the user's avatar pictures made again. */
  uploadAvatarReload: get({ uid: id }, done),
  makeAvatarFromUser: post({ uid: id, url: words, avatarId: optional(text) }, json<{ avatarUrl: string }>()),
  /** Puts a thing on an avatar of the avatar service, whose own key stays with the backend. */
  equipAvatar: post({ avatarId: id, assetId: id, off: optional(flag) }, done),

  /** The device is the caller's, whatever `user` says. */
  updateGCMToken: post({ token: words, user: optional(anyRecord) }, done),
};
