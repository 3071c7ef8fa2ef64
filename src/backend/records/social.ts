import type { RoomComment, SocialEntry } from '../../model/social';
import type { UserRecord } from '../../model/user';
import { documents, type DocumentPath } from '../../catalogue';
import { documentRef } from '../references';
import { inOneStep } from '../step';
import type { Context } from './context';

/** Views, likes and comments of the social feed. Counters are raised in the store, so that all of them count. */
export function socialOperations({ backend, records }: Context) {
  const entryOf = ({ id }: SocialEntry) => documents.socialEntries().at(id);
  const viewBy = ({ uid }: UserRecord, { id }: SocialEntry) => documents.userRoomViews(uid).at(id);
  const viewOf = ({ uid }: UserRecord, { id }: SocialEntry) => documents.roomViews(id).at(uid);

  const once = <T extends { views: number }>(place: DocumentPath<T>, first: T) =>
    records.edit<T>(place, (view) => (view ? { ...view, views: view.views + 1 } : first));

  return {
    async viewRoom(useri: UserRecord, roomi: SocialEntry): Promise<void> {
      const { uid, full_name = '', profile_picture = '' } = useri;
      await Promise.all([
        once(viewBy(useri, roomi), { views: 1, likes: 0, comments: [] }),
        once(viewOf(useri, roomi), { views: 1, likes: 0, user: { uid, full_name, profile_picture } }),
        records.raise(entryOf(roomi), 'views').then(() => (roomi.views += 1)),
      ]);
    },

    /** Counts once for each user, and only for rooms that the user has seen. False when it was counted before. */
    async likeRoom(useri: UserRecord, roomi: SocialEntry): Promise<boolean> {
      const [entry, own, shown] = [
        documentRef(backend, entryOf(roomi)),
        documentRef(backend, viewBy(useri, roomi)),
        documentRef(backend, viewOf(useri, roomi)),
      ];
      const isFirst = await inOneStep(backend, async (step) => {
        const view = (await step.get(own)).data();
        if (!view || view.likes) return false;
        const [card, viewer] = [(await step.get(entry)).data(), await step.get(shown)];
        if (!card) return false;
        step.update(own, { likes: true });
        step.update(entry, { likes: card.likes + 1 });
        if (viewer.data()) step.update(shown, { likes: true });
        return true;
      });
      if (isFirst) roomi.likes += 1;
      return isFirst;
    },

    async addComment(useri: UserRecord, roomi: SocialEntry, comment: RoomComment): Promise<void> {
      const place = documents.roomComments(roomi.id);
      const added = await records.addAt(place, comment.time, (time) => ({ ...comment, time }));
      await records.edit(
        viewBy(useri, roomi),
        (view) => view && { ...view, comments: [...(view.comments ?? []), added] },
      );
    },
  };
}
