/*
 * Answers the world's insideGame message with the externalLinkModal dialog, or with showPage where
 * showScreen reports no success.
 */
import type { FromWorldMessage } from '../../bridge/messages';
import { handle } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import { showPage, showScreen } from '../host/handlers/screens';

handle('insideGame', showInside);

/** A thing shows a page inside the world. */
async function showInside({ param, name, id }: FromWorldMessage<'insideGame'>, host: Host): Promise<void> {
  const { state, open } = host;
  open.close('containerModal');
  // The dialog gets the link with {uid} still in it and fills it in itself; showPage gets it
  // filled in.
  if (showScreen(host, 'externalLinkModal', { param: { link: param.link, name, ...(id && { id }) } })) return;
  await showPage(host, param.link?.replaceAll('{uid}', state.instagramUser!.uid), name);
}
