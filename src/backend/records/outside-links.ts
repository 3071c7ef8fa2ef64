import { safeUrl } from '../../model/safe-url';
import type { SharedState } from './context';

/** What is opened from: every page is one. */
interface Opener {
  state: Pick<SharedState, 'android' | 'instagramUser'>;
  dialogs: { ask(told: { title: string; text: string }): unknown };
}

/** The address of a link as people type it, for this user: https where it names no scheme, paths of this site as they are. */
export function outsideAddress(link: string, uid = ''): string | undefined {
  const address = link.trim().replace('{uid}', () => encodeURIComponent(uid));
  return safeUrl(/^(https?:\/\/|\/)/i.test(address) ? address : `https://${address}`);
}

/** Opens a link that leads away from the world, in a window of its own. */
export function openOutside(link: string, { state, dialogs }: Opener): void {
  const address = outsideAddress(link, state.instagramUser?.uid);
  if (!address) return;
  if (!state.android) return show(address);
  location.assign(address);
  dialogs.ask({
    title: 'Uso no celular',
    text: 'Links externos estão configurados para funcionar apenas no PC. Se você quiser ter toda experiência de imersão e acesso aos links, sugerimos que você use a plataforma no computador.',
  });
}

/** The frame through which this page opens windows. */
let doorway: HTMLIFrameElement | undefined;

/** Opens the address in the one window that all of them share. */
function show(address: string): void {
  // Gone when a page outside has sent the frame elsewhere.
  if (!doorway?.contentDocument) {
    doorway?.remove();
    doorway = emptyFrame();
  }
  const { availWidth, availHeight } = screen;
  const place = [
    `width=${availWidth * 0.6}`,
    `height=${availHeight * 0.6}`,
    `top=${availHeight * 0.1}`,
    `left=${availWidth * 0.1}`,
  ];
  const features = `toolbar=no,location=no,status=no,menubar=no,scrollbars=no,resizable=yes,${place.join(',')}`;
  doorway.contentWindow!.open(new URL(address, location.href), 'targetWindow', features)?.focus();
}

/**
 * What is shown in a window can send whoever opened it to another address. So this page has its windows opened by a
 * frame that nobody sees and that may do nothing else.
 */
function emptyFrame(): HTMLIFrameElement {
  const frame = document.createElement('iframe');
  frame.hidden = true;
  frame.setAttribute('sandbox', 'allow-same-origin allow-popups allow-popups-to-escape-sandbox');
  document.body.append(frame);
  return frame;
}
