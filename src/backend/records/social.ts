import type { RoomComment, SocialEntry } from '../../model/social';
import type { UserRecord } from '../../model/user';
import { documents, type DocumentPath } from '../../catalogue';
import { documentRef } from '../references';
import { inOneStep, type Step } from '../step';
import type { Context } from './context';

/** So many of their comments on a card people keep with their view of it: the record stays small, however much they say. */
const OWN_COMMENTS = 40;

/** Views, likes and comments of the social feed. Counters are raised in the store, so that all of them count. */
export function socialOperations({ backend, records }: Context) {
  const entryOf = ({ id }: SocialEntry) => documents.socialEntries().at(id);
  const viewBy = ({ uid }: UserRecord, { id }: SocialEntry) => documents.userRoomViews(uid).at(id);
  const viewOf = ({ uid }: UserRecord, { id }: SocialEntry) => documents.roomViews(id).at(uid);

  let before: Promise<unknown> = Promise.resolve();
  /** One step after the other: what one of them finds done when it runs again is then its own work. */
  function inTurn<T>(work: (step: Step) => Promise<T>): Promise<T> {
    const done = before.then(() => inOneStep(backend, work));
    before = done.catch(() => undefined);
    return done;
  }

  /** Counts one more view in a record that only its user writes, and by it knows whether `also` is done. */
  function look<T extends { views: number }>(place: DocumentPath<T>, first: T, also?: (step: Step) => void) {
    const reference = documentRef(backend, place);
    let counted = Infinity;
    return inTurn(async (step) => {
      const view = (await step.get(reference)).data();
      if (view && view.views >= counted) return;
      counted = (Number(view?.views) || 0) + 1;
      if (view) step.update(reference, { views: counted } as Partial<T>);
      else step.set(reference, first);
      also?.(step);
    });
  }

  return {
    async viewRoom(useri: UserRecord, roomi: SocialEntry): Promise<void> {
      const { uid, full_name = '', profile_picture = '' } = useri;
      const viewer = { views: 1, likes: 0, user: { uid, full_name, profile_picture } } as const;
      const count = (step: Step) => step.raise(documentRef(backend, entryOf(roomi)), 'views');
      await Promise.all([
        look(viewBy(useri, roomi), { views: 1, likes: 0, comments: [] }),
        look(viewOf(useri, roomi), viewer, count).then(() => (roomi.views += 1)),
      ]);
    },

    /** Counts once for each user, and only for rooms that the user has seen. False when it was counted before. */
    async likeRoom(useri: UserRecord, roomi: SocialEntry): Promise<boolean> {
      const [entry, own, shown] = [
        documentRef(backend, entryOf(roomi)),
        documentRef(backend, viewBy(useri, roomi)),
        documentRef(backend, viewOf(useri, roomi)),
      ];
      let isSent = false;
      const isFirst = await inTurn(async (step) => {
        const view = (await step.get(own)).data();
        if (!view || view.likes) return isSent;
        const [card, viewer] = [(await step.get(entry)).data(), await step.get(shown)];
        if (!card) return false;
        step.update(own, { likes: true });
        step.update(entry, { likes: card.likes + 1 });
        if (viewer.data()) step.update(shown, { likes: true });
        return (isSent = true);
      });
      if (isFirst) roomi.likes += 1;
      return isFirst;
    },

    async addComment(useri: UserRecord, roomi: SocialEntry, comment: RoomComment): Promise<void> {
      const place = documents.roomComments(roomi.id);
      const added = await records.addAt(place, comment.time, (time) => ({ ...comment, time }));
      await records.edit(viewBy(useri, roomi), (view) => {
        const others = view?.comments?.filter(({ time }) => time !== added.time) ?? [];
        return view && { ...view, comments: [...others, added].slice(-OWN_COMMENTS) };
      });
    },
  };
}
