import { popupReady, postToPopup } from '../../bridge/popup';
import type { Client } from '../client/client';

/** How long the page in the popup may take to open. */
const OPENS_WITHIN = 30_000;

/** The site's own page over the world, for what NPCs and shops show. It is loaded once and then only hidden. */
export class Popup {
  private readonly overlay = document.createElement('div');
  private frame: HTMLIFrameElement | undefined;
  private ready: Promise<void> | undefined;

  constructor(private readonly client: Client) {
    const { overlay } = this;
    overlay.id = 'popupIframe-out';
    const close = Object.assign(document.createElement('button'), { type: 'button', textContent: '×' });
    close.id = 'popupIframe-close';
    close.setAttribute('aria-label', client.notices.text('close'));
    close.addEventListener('click', () => this.show(false));
    overlay.append(close);
  }

  /** Shows a shop's products. Nothing opens that has nothing to show. */
  async showShop(boardId: string): Promise<void> {
    this.ready ??= this.load();
    // One sees at once that something opens.
    this.show(true);
    try {
      await this.ready;
    } catch (error) {
      console.warn('The popup could not be opened.', error);
      this.show(false);
      this.overlay.remove();
      this.frame?.remove();
      this.ready = undefined;
      this.client.notices.toast('shopClosed');
      return;
    }
    postToPopup(this.frame!, 'containerChange', { type: 'shopify', boardId });
  }

  private readonly press = (event: KeyboardEvent): void => {
    if (event.key === 'Escape') this.show(false);
  };

  /** The shell's bars make way for it. */
  private show(open: boolean): void {
    this.overlay.classList.toggle('open', open);
    if (open) window.addEventListener('keydown', this.press);
    else window.removeEventListener('keydown', this.press);
    this.client.postMessage('panelOpen', { open });
  }

  private load(): Promise<void> {
    const { uid, room } = this.client;
    const frame = (this.frame = document.createElement('iframe'));
    frame.id = 'popupIframe-src';
    frame.src = `/npc?${new URLSearchParams({ uid, room: room.id })}`;
    this.overlay.append(frame);
    document.body.append(this.overlay);
    // Keys that are pressed in the page over the world are its own.
    frame.addEventListener('load', () => frame.contentWindow?.addEventListener('keydown', this.press));
    return popupReady(frame, OPENS_WITHIN);
  }
}
