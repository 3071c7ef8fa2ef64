/*
 * Binds the feed's views, likes and comments to one context and leaves the counting to the shared
 * functions.
 */
import type { RoomComment, SocialEntry } from '../../../model/social';
import type { UserRecord } from '../../../model/user';
import type { Context } from '../context';
import { countView, like, storeComment } from '../social';

/** Views, likes and comments of the social feed. */
export const socialOperations = (context: Context) => ({
  viewRoom: (useri: UserRecord, roomi: SocialEntry) => countView(context.backend, useri, roomi),
  // Resolves to true only when this call's like was counted; without an earlier view it is false.
  likeRoom: (useri: UserRecord, roomi: SocialEntry) => like(context.backend, useri, roomi),
  addComment: (useri: UserRecord, roomi: SocialEntry, comment: RoomComment) =>
    storeComment(context, useri, roomi, comment),
});
