import { arrayUnion, getDoc, increment, runTransaction, setDoc, updateDoc } from 'firebase/firestore';
import type { RoomComment, SocialEntry } from '../../model/social';
import type { UserRecord } from '../../model/user';
import { documents } from '../../catalogue';
import { documentRef } from '../references';
import type { Context } from './context';

/** Views, likes and comments of the social feed. Counters are raised in the store, so that all of them count. */
export function socialOperations({ backend }: Context) {
  const entryOf = ({ id }: SocialEntry) => documentRef(backend, documents.socialEntries().at(id));
  const viewBy = ({ uid }: UserRecord, { id }: SocialEntry) =>
    documentRef(backend, documents.userRoomViews(uid).at(id));
  const viewOf = ({ uid }: UserRecord, { id }: SocialEntry) =>
    documentRef(backend, documents.roomViews(id).at(uid));

  return {
    async viewRoom(useri: UserRecord, roomi: SocialEntry): Promise<void> {
      const { uid, full_name = '', profile_picture = '' } = useri;
      const [own, all] = [viewBy(useri, roomi), viewOf(useri, roomi)];
      const once = { views: increment(1) };
      if ((await getDoc(own)).exists()) await updateDoc(own, once);
      else await setDoc(own, { views: 1, likes: 0, comments: [] });
      await updateDoc(entryOf(roomi), once);
      roomi.views += 1;
      if ((await getDoc(all)).exists()) await updateDoc(all, once);
      else await setDoc(all, { views: 1, likes: 0, user: { uid, full_name, profile_picture } });
    },

    /** Counts once for each user, and only for rooms that the user has seen. */
    async likeRoom(useri: UserRecord, roomi: SocialEntry): Promise<void> {
      const first = await runTransaction(backend.documents, async (transaction) => {
        const view = (await transaction.get(viewBy(useri, roomi))).data();
        if (!view || view.likes) return false;
        transaction.update(viewBy(useri, roomi), { likes: true });
        transaction.update(entryOf(roomi), { likes: increment(1) });
        return true;
      });
      if (!first) return;
      roomi.likes += 1;
      if ((await getDoc(viewOf(useri, roomi))).exists())
        await updateDoc(viewOf(useri, roomi), { likes: true });
    },

    async addComment(useri: UserRecord, roomi: SocialEntry, comment: RoomComment): Promise<void> {
      await setDoc(documentRef(backend, documents.roomComments(roomi.id).at(comment.time)), comment);
      const own = viewBy(useri, roomi);
      if ((await getDoc(own)).exists()) await updateDoc(own, { comments: arrayUnion(comment) });
    },
  };
}
