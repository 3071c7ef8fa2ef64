/*
 * Fills the meeting page's markup with words and icons, found by their data attributes, and then
 * ties events to the share panels, the copy buttons, the side bar and the two content panels. What
 * is open is held in the page itself, in classes, aria attributes and inline display, not in
 * variables. The configuration is requested once at the start, and share clicks wait for it. The
 * chat starts last.
 */
import { Copy, Menu, MessageCircle, Play, SendHorizontal, Share2, Video, X } from 'lucide';
import '../../look/index.css';
import './meet.css';
import { loadConfig } from '../../backend/config';
import { guardPresses } from '../../look/presses/guard';
import { PRODUCT } from '../../model/platform';
import { icon, type Shapes } from '../play/elements';
import { mention } from '../play/notices';
import { generate_message, startChat } from './chat';
import { openShare, shareAddress, type Network } from './share';
import { texts, type Said } from './texts';

const ICONS: Record<string, unknown> = {
  menu: Menu,
  share: Share2,
  copy: Copy,
  video: Video,
  play: Play,
  chat: MessageCircle,
  close: X,
  send: SendHorizontal,
};

const all = (selector: string) => document.querySelectorAll<HTMLElement>(selector);
const by = (id: string) => document.getElementById(id)!;

guardPresses();
document.title = `${texts.title} · ${PRODUCT}`;
for (const element of all('[data-text]')) element.textContent = texts[element.dataset['text'] as Said];
for (const element of all('[data-label]')) {
  const label = texts[element.dataset['label'] as Said];
  element.setAttribute('aria-label', label);
  if (element instanceof HTMLInputElement) element.placeholder = label;
  else if (element instanceof HTMLButtonElement || element instanceof HTMLIFrameElement)
    element.title = label;
}
for (const element of all('[data-icon]')) element.prepend(icon(ICONS[element.dataset['icon']!] as Shapes));

/** The page as it was opened. */
const page = document.URL;
const about = document.querySelector<HTMLMetaElement>('meta[property="og:description"]')!;
about.content = texts.about;
/**
 * shareAddress puts these into the address as they are, so they are encoded here: a space becomes
 * %20, and an & cannot begin a new parameter.
 */
const words = { tweet: encodeURIComponent(about.content), greeting: encodeURIComponent(texts.greeting) };

const show = (opener: HTMLElement, isShown: boolean) => {
  opener.nextElementSibling!.classList.toggle('active', isShown);
  opener.setAttribute('aria-expanded', String(isShown));
};
/** One panel at a time; a click beside it and Escape put it away. */
const showOnly = (opener?: HTMLElement) => {
  // The opener's state is read before it changes, so a second click on an open one closes it;
  // without an opener all of them close.
  for (const one of all('.share-btn'))
    show(one, one === opener && one.getAttribute('aria-expanded') !== 'true');
};
document.addEventListener('click', ({ target }) => {
  // Clicks within .networks-5 change nothing, so a panel stays while a network is chosen.
  if ((target as Element).closest('.networks-5')) return;
  showOnly((target as Element).closest<HTMLElement>('.share-btn') ?? undefined);
});
document.addEventListener('keydown', ({ key }) => key === 'Escape' && showOnly());

// Known before anybody shares: browsers hold back windows that come later than the click.
const settings = loadConfig();
// A failed load counts as handled here, so it raises no unhandled rejection while nobody has
// shared; the clicks still await the promise itself.
settings.catch(() => undefined);
for (const network of ['facebook', 'twitter', 'whatsapp', 'linkedin'] as Network[])
  for (const share of all(`.social-share.${network}`))
    share.addEventListener('click', async () => {
      const { publicPages } = await settings;
      if (publicPages) openShare(shareAddress(network, publicPages, encodeURIComponent(page), words));
    });

for (const copy of all('.clipboard'))
  copy.addEventListener('click', () => {
    // The copy command takes what is selected in the document, so the field has to be in the page
    // for a moment; afterwards the focus goes back to the button.
    const field = Object.assign(document.createElement('input'), { value: page });
    document.body.append(field);
    field.select();
    const isCopied = document.execCommand('copy');
    field.remove();
    copy.focus();
    mention(isCopied ? texts.copied : texts.notCopied);
  });

by('sidebarCollapse').addEventListener('click', () => {
  const isOpen = by('sidebar').classList.toggle('active');
  by('sidebarCollapse').setAttribute('aria-expanded', String(isOpen));
});

for (const name of ['video', 'streaming']) {
  const [opener, panel] = [by(`btn-${name}`), by(`div-${name}`)];
  // Only the inline style is read: an empty display counts as shown, so the first click then hides
  // the panel.
  const tell = () => opener.setAttribute('aria-pressed', String(panel.style.display !== 'none'));
  tell();
  opener.addEventListener('click', () => {
    panel.style.display = panel.style.display === 'none' ? 'block' : 'none';
    tell();
  });
}

Object.assign(window, { generate_message });
startChat();
