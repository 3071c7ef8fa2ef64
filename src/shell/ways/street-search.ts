/*
 * Turns a typed place into a panorama and sends the user there. The lookup runs inside the
 * dialog's own work: a fault becomes the text it returns, while a found id is kept for the message
 * sent after confirmation.
 */
import { findPlace, openStreetViews, streetViewsNear } from '../../backend/records/street-views';
import type { Host } from '../host/core/host';
import type { TextKey } from '../texts/keys';
import './ways.texts';

type Needs = Pick<Host, 'dialogs' | 'state' | 'text' | 'world'>;

/** Asks for a street and takes the user there: to the nearest place from which it was photographed. */
export async function doSearch(host: Needs): Promise<void> {
  const { dialogs, state, text, world } = host;
  // Filled by work and read only once the dialog is confirmed, since ask itself returns no id.
  let panoId = '';
  const { confirmed } = await dialogs.ask({
    title: text('BAR_STREET'),
    inputs: [{ name: 'search', label: text('STREET_WHERE'), required: true }],
    confirm: text('STREET_GO'),
    cancel: text('CANCEL'),
    work: async ({ search }) => {
      const found = await findView(String(search), host);
      if ('fault' in found) return text(found.fault);
      panoId = found.panoId;
      return undefined;
    },
  });
  if (confirmed) world.send('gotoPano', { params: { uid: state.instagramUser!.uid, panoId } });
}

async function findView(search: string, { state }: Needs): Promise<{ panoId: string } | { fault: TextKey }> {
  try {
    if (!state.mapSession) await openStreetViews(state);
    const place = await findPlace(search);
    if (!place) return { fault: 'STREET_UNKNOWN' };
    // Only the first id is taken; an empty list leaves it undefined, which becomes STREET_NO_VIEW.
    const [panoId] = await streetViewsNear(state, place);
    return panoId ? { panoId } : { fault: 'STREET_NO_VIEW' };
  } catch (error) {
    console.warn('The street could not be looked up.', error);
    return { fault: 'STREET_FAULT' };
  }
}
