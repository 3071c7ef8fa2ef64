/*
 * Importing this registers handlers for three messages about the room's media. Two of them only
 * pass the message on to an opener, while the third runs controlMedia, which looks at the user's
 * rights before it shows a screen.
 */
import { handle, once } from '../host/core/dispatcher';
import type { Page } from '../services/page';
import { runsHere } from '../services/rights';
import { showScreen, tellUnfinished } from '../host/handlers/screens';

handle('defineRoomVideo', once(controlMedia));
handle('muteYoutube', (_message, { open }) => void open.open('fixYoutubeMute'));
handle('dominantSpeakerChanged', (_message, { open }) => void open.open('youtubeMute'));

/** Sound and video of the room, for those who look after it. */
export async function controlMedia(
  _message: unknown,
  host: Pick<Page, 'dialogs' | 'open' | 'state' | 'text'>,
): Promise<void> {
  const { dialogs, state, text } = host;
  // Who may not run the room gets an explanation and no screen. When showScreen returns false, the
  // user is told through tellUnfinished.
  if (!runsHere(state))
    await dialogs.ask({ title: text('EVENT_COMPONENT_47'), text: text('EVENT_COMPONENT_48') });
  else if (!showScreen(host, 'roomMediaControlModal')) await tellUnfinished(host);
}
