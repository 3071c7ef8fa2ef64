import type { RoomComment, SocialEntry } from '../../model/social';
import type { UserRecord } from '../../model/user';
import { documents, type DocumentPath } from '../../catalogue';
import { documentRef } from '../references';
import { inOneStep, type Documents, type Step } from '../step';
import type { Stores } from '../stores';

/** So many of their comments on a card people keep with their view of it: the record stays small, however much they say. */
const OWN_COMMENTS = 40;

/*
 * Views, likes and comments of the social feed. Counters are raised in the store, so that all of them count.
 */

const entryOf = ({ id }: SocialEntry) => documents.socialEntries().at(id);
const viewBy = ({ uid }: UserRecord, { id }: SocialEntry) => documents.userRoomViews(uid).at(id);
const viewOf = ({ uid }: UserRecord, { id }: SocialEntry) => documents.roomViews(id).at(uid);

let before: Promise<unknown> = Promise.resolve();
/** One step after the other: what one of them finds done when it runs again is then its own work. */
function inTurn<T>(connection: Documents, work: (step: Step) => Promise<T>): Promise<T> {
  const done = before.then(() => inOneStep(connection, work));
  before = done.catch(() => undefined);
  return done;
}

/** Counts one more view in a record that only its user writes, and by it knows whether `also` is done. */
function look<T extends { views: number }>(
  connection: Documents,
  place: DocumentPath<T>,
  first: T,
  also?: (step: Step) => void,
) {
  const reference = documentRef(connection, place);
  let counted = Infinity;
  return inTurn(connection, async (step) => {
    const view = (await step.get(reference)).data();
    if (view && view.views >= counted) return;
    counted = (Number(view?.views) || 0) + 1;
    if (view) step.update(reference, { views: counted } as Partial<T>);
    else step.set(reference, first);
    also?.(step);
  });
}

/** Counts one more look at a card, for the card and for whoever looks. */
export async function countView(connection: Documents, user: UserRecord, entry: SocialEntry): Promise<void> {
  const { uid, full_name = '', profile_picture = '' } = user;
  const viewer = { views: 1, likes: 0, user: { uid, full_name, profile_picture } } as const;
  const count = (step: Step) => step.raise(documentRef(connection, entryOf(entry)), 'views');
  await Promise.all([
    look(connection, viewBy(user, entry), { views: 1, likes: 0, comments: [] }),
    look(connection, viewOf(user, entry), viewer, count).then(() => (entry.views += 1)),
  ]);
}

/** Counts once for each user, and only for rooms that the user has seen. False when it was counted before. */
export async function like(connection: Documents, user: UserRecord, entry: SocialEntry): Promise<boolean> {
  const [shared, own, shown] = [
    documentRef(connection, entryOf(entry)),
    documentRef(connection, viewBy(user, entry)),
    documentRef(connection, viewOf(user, entry)),
  ];
  let isSent = false;
  const isFirst = await inTurn(connection, async (step) => {
    const view = (await step.get(own)).data();
    if (!view || view.likes) return isSent;
    const [card, viewer] = [(await step.get(shared)).data(), await step.get(shown)];
    if (!card) return false;
    step.update(own, { likes: true });
    step.update(shared, { likes: card.likes + 1 });
    if (viewer.data()) step.update(shown, { likes: true });
    return (isSent = true);
  });
  if (isFirst) entry.likes += 1;
  return isFirst;
}

/** Stores a comment for all, and with the view that its author has of the card. */
export async function storeComment(
  { records }: Pick<Stores, 'records'>,
  user: UserRecord,
  entry: SocialEntry,
  comment: RoomComment,
): Promise<void> {
  const place = documents.roomComments(entry.id);
  const added = await records.addAt(place, comment.time, (time) => ({ ...comment, time }));
  await records.edit(viewBy(user, entry), (view) => {
    const others = view?.comments?.filter(({ time }) => time !== added.time) ?? [];
    return view && { ...view, comments: [...others, added].slice(-OWN_COMMENTS) };
  });
}
