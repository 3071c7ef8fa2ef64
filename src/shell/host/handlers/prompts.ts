/*
 * Answers messages from the world with short dialogs and signals, such as a notice, a dance or a
 * call. Where a question is asked, nothing is sent or called before the user confirms it. The
 * exported functions name just the parts of the host they need, so they can also be called without
 * the dispatcher.
 */
import type { FromWorldMessage } from '../../../bridge/messages';
import { handle, once } from '../core/dispatcher';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';
import { asWritten } from '../../services/names';
import { tell } from '../../services/tell';
import { FOR_A_MOMENT } from '../feeds/shared';
import { NEAR, wordsOf } from '../feeds/words';

handle('notify', async ({ title, text }, { dialogs }) => void (await dialogs.ask({ title, text })));
handle('notifyClose', askToListen);
handle('localConference', once(joinConference));
// The type goes into the style as it comes. A cursor name the browser doesn't know is ignored, and
// the previous cursor stays.
handle('mouseChange', ({ param }) => void (document.body.style.cursor = param.type));

/** What one does with the own figure from here is show how one feels. */
handle('clickedMe', (_message, { open }) => open.open('emojisModal'));

handle('dance', async (_message, { dialogs, state, text, world }) => {
  const { confirmed } = await dialogs.ask({
    title: text('DANCE_TITLE'),
    text: text('DANCE_MESSAGE'),
    confirm: text('YES'),
    cancel: text('NO'),
    close: true,
  });
  // Read before the answer is looked at, so a user must be present in the state even when they
  // decline.
  const { uid } = state.instagramUser!;
  if (confirmed) world.send('updateUserStatus', { params: { walking: false, uid, state: 'dance' } });
});

/** Lets somebody near know that the user would like to hear them. */
export async function askToListen(
  { param: { uid } }: Pick<FromWorldMessage<'notifyClose'>, 'param'>,
  page: Pick<Page, 'backend' | 'state'>,
): Promise<void> {
  const { event, instagramUser } = page.state;
  const words = wordsOf({ kind: 'Yoink', message: NEAR }, asWritten(instagramUser!).full_name);
  // The link stands after the spread words, so it is 0 even if they bring one of their own.
  await tell(page, { uid }, { event, kind: 'Yoink', ...words, link: 0 });
}

/** A thing has a conference of its own, for whoever joins it. */
export async function joinConference(
  { param: { name } }: Pick<FromWorldMessage<'localConference'>, 'param'>,
  { dialogs, state, talk, text }: Pick<Host, 'dialogs' | 'state' | 'talk' | 'text'>,
): Promise<void> {
  const { id, jitsiServer } = state.room!;
  const { confirmed } = await dialogs.ask({
    title: text('EVENT_COMPONENT_26'),
    text: text('EVENT_COMPONENT_27') + name,
    confirm: text('YES'),
    cancel: text('NO'),
    close: true,
  });
  if (!confirmed) return;
  // The room's id is part of the call's name, so that things named alike in different rooms don't
  // share a call: 'mesa' in room 12 gives 'mesa12'. A null server is passed on as undefined.
  talk.call(name + id, undefined, jitsiServer ?? undefined);
  const joining = text('EVENT_COMPONENT_29') + name + text('EVENT_COMPONENT_30');
  await dialogs.ask({ title: text('EVENT_COMPONENT_28'), text: joining, ...FOR_A_MOMENT });
}
