/*
 * Handles `askContact` notices: a request becomes a question with at most one open per asker, and
 * a reply is told to the one who had asked. The outcome travels in `link`, as 'success' or 'fail'.
 * On success the asker's phone is set to the profile of the new contact and their own account is
 * loaded again.
 */
import { call } from '../../../backend/call';
import { documents } from '../../../catalogue';
import { said } from '../../texts/said';
import type { Host } from '../core/host';
import type { Notice } from '../feeds/reactions';
import { questionOf, tell, UNASKED } from '../feeds/shared';
import { userReactions } from '../feeds/user-feed';
import { wordsOf } from '../feeds/words';
import { isReply, refuses, reply } from './reply';

userReactions.on('askContact', (notice, host) =>
  (isReply(notice) ? hearAnswer : askForContact)(notice, host),
);

/** Whose question stands before the user. */
const asking = new Set<string>();

/** Somebody wants to have the user among their contacts. Who asks twice at once gets one answer. */
export async function askForContact(notice: Notice, host: Host): Promise<void> {
  const asker = notice.senderUid!;
  // A repeated notice is dropped without a reply while the first is being decided.
  if (asking.has(asker)) return;
  asking.add(asker);
  // Clears the asker after a failure too; otherwise their later requests would go unheard as long
  // as the page lives.
  await decide(notice, host).finally(() => asking.delete(asker));
}

async function decide(notice: Notice, host: Host): Promise<void> {
  const { dialogs, state, text } = host;
  const answer = await dialogs.ask({
    title: text('EVENT_COMPONENT_5'),
    text: questionOf(notice).text,
    ...UNASKED,
    confirm: text('YES'),
    cancel: text('NO'),
    close: true,
  });
  // Read after the answer, so it is the event at that moment, not the one when the question
  // appeared.
  const { event } = state;
  // Whoever is among them already isn't refused.
  if (refuses(answer) && !(await isKnown(notice, host))) reply(notice, host, { event, link: 'fail' });
  if (!answer.confirmed) return;
  reply(notice, host, { event, link: 'success' });
  // Not awaited, so the contact is accepted while this still stands.
  void dialogs.ask({
    title: said('Contato entregue'),
    text: said('O contato agora está disponível em seu celular.'),
  });
  await call('acceptContact', { uid: notice.senderUid!, notice: notice.key });
}

async function isKnown({ senderUid }: Notice, { backend, state }: Host): Promise<boolean> {
  const contact = documents.contacts(state.instagramUser!.uid).at(senderUid!);
  // A read that fails counts as not known, and the refusal is then sent.
  return Boolean(await backend.records.read(contact).catch(() => undefined));
}

async function hearAnswer(notice: Notice, host: Host): Promise<void> {
  void tell(wordsOf(notice, notice.senderName), host);
  if (notice.link !== 'success') return;
  const { state, accounts } = host;
  Object.assign(state, {
    cellScreen: 'profile',
    talkTo: { uid: notice.senderUid!, full_name: '' },
    toggleCellPhone: true,
  });
  // Taken before the refresh and written over what it returns, so that loading the account doesn't
  // move the user.
  const { position, space } = state.instagramUser!;
  Object.assign((await accounts.refresh())!, { position, space });
}
