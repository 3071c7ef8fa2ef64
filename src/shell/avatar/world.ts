/*
 * Answers four kinds of dispatched message about the user's figure. Two of them act at once, one
 * by changing the account and one through an outside service. The other two first put a question
 * and go on only if it is confirmed: one leaves for the avatar page, the other opens a modal with
 * the address that `figureIn` reads out of the message.
 */
import { equipFigure } from '../../backend/records/outside-services';
import { handle } from '../host/core/dispatcher';
import { said } from '../texts/said';

handle('equipUser', ({ param: avatarModel }, { accounts }) => accounts.change({ avatarModel }));
// A user must already be in the state, as the `!` checks nothing at run time.
handle('equipReadyPlayer', ({ assetId, off }, { state }) => equipFigure(state.instagramUser!, assetId, off));

handle('dresser', async ({ param }, { dialogs, go, state, text }) => {
  const { confirmed } = await dialogs.ask({
    title: said('Faça seu avatar'),
    text: said('Você será direcionado para o editor de avatar onde poderá escolher vestimentas.'),
    confirm: text('YES'),
    cancel: text('NO'),
    close: true,
  });
  if (!confirmed) return;
  // Read only after the answer, so that refusing needs neither a user nor a room.
  const { instagramUser, room } = state;
  // A room without a company gives `cid=`; passed on as undefined, it would become the text
  // "undefined" in the address.
  const query = {
    uid: instagramUser!.uid,
    room: room!.id,
    dresser: param.dresserId,
    cid: room!.company ?? '',
  };
  go.link(`/avatar?${new URLSearchParams(query)}`, 'instead');
});

/** A thing in the room shows a figure that one may wear. */
handle('selectAvatar', async ({ param }, { dialogs, open }) => {
  const { confirmed } = await dialogs.ask({
    title: said('Roupa de avatar'),
    text: said(
      'Você deseja mudar seu avatar para esse modelo? Você pode sempre usar seu editor de avatar ou suas roupas para se personalizar de volta ao original.',
    ),
    close: true,
  });
  if (confirmed) await open.open('noAvatarModal', { object: { avatar: figureIn(param) } });
});

/** Records name the figure by its address alone, or among the fields of what they show. */
function figureIn(param: unknown): string {
  if (typeof param === 'string') return param;
  // Null or undefined becomes an empty record, which ends in ''. The `||` below also passes over
  // empty strings: `{ avatar: '', model: 'm' }` gives 'm'.
  const { avatar, model, url } = (param ?? {}) as Record<string, unknown>;
  return String(avatar || model || url || '');
}
