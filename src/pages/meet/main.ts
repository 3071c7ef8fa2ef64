import { Copy, Menu, MessageCircle, Play, SendHorizontal, Share2, Video, X } from 'lucide';
import '../../look/index.css';
import './meet.css';
import { loadConfig } from '../../backend/config';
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

document.title = `${texts.title} · Mundaréu`;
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
const tweet = encodeURIComponent(
  document.querySelector<HTMLMetaElement>('meta[property="og:description"]')!.content,
);

for (const opener of all('.share-btn'))
  opener.addEventListener('click', () => {
    const own = opener.nextElementSibling!;
    for (const panel of all('.networks-5')) if (panel !== own) panel.classList.remove('active');
    opener.setAttribute('aria-expanded', String(own.classList.toggle('active')));
  });

// Known before anybody shares: browsers hold back windows that come later than the click.
const settings = loadConfig();
settings.catch(() => undefined);
for (const network of ['facebook', 'twitter', 'whatsapp', 'linkedin'] as Network[])
  for (const share of all(`.social-share.${network}`))
    share.addEventListener('click', async () => {
      const { publicPages } = await settings;
      if (publicPages) openShare(shareAddress(network, publicPages, encodeURIComponent(page), tweet));
    });

for (const copy of all('.clipboard'))
  copy.addEventListener('click', () => {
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
  const tell = () => opener.setAttribute('aria-pressed', String(panel.style.display !== 'none'));
  tell();
  opener.addEventListener('click', () => {
    panel.style.display = panel.style.display === 'none' ? 'block' : 'none';
    tell();
  });
}

Object.assign(window, { generate_message });
startChat();
