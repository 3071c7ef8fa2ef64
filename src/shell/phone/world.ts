import { userReactions } from '../host/feeds/user-feed';

/** The phone comes up first. */
const OPENS_WITHIN = 1000;

/** Somebody has written a message; whoever is in that conversation has seen it there. */
userReactions.on(
  'newCellMessage',
  async ({ senderUid, senderName, message, link }, { dialogs, state, open }) => {
    const { toggleCellPhone, cellScreen, talkTo } = state;
    if (toggleCellPhone && cellScreen === 'chat' && talkTo?.uid === senderUid) return;
    const { confirmed } = await dialogs.ask({
      title: `Nova mensagem de ${senderName}`,
      text: message,
      confirm: 'Ler',
      cancel: 'Fechar',
      close: true,
    });
    if (!confirmed) return;
    const sender = { uid: senderUid!, profile_picture: String(link ?? ''), full_name: senderName };
    Object.assign(state, { toggleCellPhone: true, cellScreen: 'chat', talkTo: sender });
    setTimeout(() => void open.open('cellChatReload', { talkTo: sender }), OPENS_WITHIN);
  },
);
