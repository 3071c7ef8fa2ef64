import { setDoc } from 'firebase/firestore';
import type { EventDocument } from '../../model/event';
import { safeUrl } from '../../model/safe-url';
import { publicProfile } from '../../model/user';
import { documents } from '../catalogue';
import { documentRef } from '../references';
import type { Context } from './context';

/** The address of a link as people type it, for this user: https where it names no scheme, paths of this site as they are. */
export function outsideAddress(link: string, uid = ''): string | undefined {
  const address = link.trim().replace('{uid}', () => encodeURIComponent(uid));
  return safeUrl(/^(https?:\/\/|\/)/i.test(address) ? address : `https://${address}`);
}

/** Links that lead away from the world. */
export function linkOperations({ backend, state, tell }: Context) {
  /** One window for all of them. */
  let window: Window | null = null;

  return {
    openExternalLink(link: string, _share?: boolean): void {
      const address = outsideAddress(link, state.instagramUser?.uid);
      if (!address) return;
      if (!state.android) {
        window = show(address, window);
        return;
      }
      location.assign(address);
      tell(
        'Uso no celular',
        'Links externos estão configurados para funcionar apenas no PC. Se você quiser ter toda experiência de imersão e acesso aos links, sugerimos que você use a plataforma no computador.',
      );
    },

    /** Counts the click; nobody waits for it. */
    gotoOutsideLink({ id, code }: EventDocument): void {
      const date = String(Date.now());
      const user = state.instagramUser
        ? publicProfile(state.instagramUser)
        : { uid: 'nan', name: 'não registrado' };
      const click = { date, code: code || 'nocode', user, click: true };
      setDoc(documentRef(backend, documents.outsideClicks(id!).at(date)), click).catch((error: unknown) =>
        console.warn(error),
      );
    },
  };
}

function show(address: string, open: Window | null): Window | null {
  const target = open && !open.closed ? open : blankWindow();
  if (target) target.location.href = address;
  target?.focus();
  return target;
}

/** Cut off from this page, so that what is shown there cannot steer it. */
function blankWindow(): Window | null {
  const { availWidth, availHeight } = screen;
  const place = [
    `width=${availWidth * 0.6}`,
    `height=${availHeight * 0.6}`,
    `top=${availHeight * 0.1}`,
    `left=${availWidth * 0.1}`,
  ];
  const features = `toolbar=no,location=no,status=no,menubar=no,scrollbars=no,resizable=yes,${place.join(',')}`;
  const window = open('', 'targetWindow', features);
  if (window) window.opener = null;
  return window;
}
