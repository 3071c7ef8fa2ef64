/*
 * Opens links that lead outside and, as a separate operation, records clicks under the event they
 * belong to. Counting a click opens nothing by itself.
 */
import type { EventDocument } from '../../../model/event';
import { newId } from '../../../model/ids';
import { publicProfile } from '../../../model/user';
import { documents } from '../../../catalogue';
import { documentRef } from '../../references';
import { setDocument } from '../../step';
import type { Context } from '../context';
import { openOutside } from '../outside-links';

/** Links that lead away from the world. */
export function linkOperations({ backend, state, tell }: Context) {
  // Fits `tell`, which takes two arguments, to the `ask` with a single object that `openOutside`
  // is given.
  const dialogs = { ask: ({ title, text }: { title: string; text: string }) => tell(title, text) };
  return {
    openExternalLink: (link: string, _share?: boolean): void => openOutside(link, { state, dialogs }),
    /** Counts the click; nobody waits for it. */
    gotoOutsideLink({ id, code }: EventDocument): void {
      // The same id names the document and fills its `date` field.
      const date = newId();
      // Without a signed-in user the click still gets a user, under the fixed uid 'nan'.
      const user = state.instagramUser
        ? publicProfile(state.instagramUser)
        : { uid: 'nan', name: 'não registrado' };
      const click = { date, code: code || 'nocode', user, click: true };
      const place = documentRef(backend, documents.outsideClicks(id!).at(date));
      setDocument(backend, place, click).catch((error: unknown) => console.warn(error));
    },
  };
}
