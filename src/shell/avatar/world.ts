import { handle } from '../host/core/dispatcher';

handle('equipUser', ({ param: avatarModel }, { accounts }) => accounts.change({ avatarModel }));
handle('equipReadyPlayer', ({ assetId }, { backend, state }) =>
  backend.equipReadyPlayer(state.instagramUser!, assetId),
);

handle('dresser', async ({ param }, { dialogs, go, state, text }) => {
  const { confirmed } = await dialogs.ask({
    title: 'Faça seu avatar',
    text: 'Você será direcionado para o editor de avatar onde poderá escolher vestimentas.',
    confirm: text('YES'),
  });
  if (!confirmed) return;
  const { instagramUser, room } = state;
  const query = {
    uid: instagramUser!.uid,
    room: room!.id,
    dresser: param.dresserId,
    cid: room!.company ?? '',
  };
  go.link(`/avatar?${new URLSearchParams(query)}`, 'instead');
});
