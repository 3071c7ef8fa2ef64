/*
 * Prepares a video meeting as soon as the page loads and joins it when the button is clicked. The
 * settings and the meeting SDK are fetched ahead, while the signature is asked for only on the
 * click. The state between the two is one promise, prepared, which is replaced after a failure so
 * that the next click starts afresh.
 */
import '../play/play.css';
import './join-page.css';
import { call } from '../../backend/call';
import { loadConfig } from '../../backend/config';
import { connectBackend } from '../../backend/connect';
import { somebody } from '../../backend/somebody';
import { textsIn } from '../../model/texts/texts-in';
import { fillHead } from '../play/head';
import { language } from '../play/language';
import { mention } from '../play/notices';
import { MeetingJoin } from './join';
import { loadSdk } from './sdk';

const texts = textsIn(language, {
  title: { pt: 'Reunião por vídeo', es: 'Reunión por video', en: 'Video meeting' },
  text: {
    pt: 'Você entra com câmera e microfone, e pode desligar os dois lá dentro.',
    es: 'Entras con cámara y micrófono, y adentro puedes apagar los dos.',
    en: 'You come in with camera and microphone, and can turn both off inside.',
  },
  visitor: { pt: 'Visitante', es: 'Visitante', en: 'Visitor' },
  join: { pt: 'Entrar na reunião', es: 'Entrar en la reunión', en: 'Join the meeting' },
  failed: {
    pt: 'A reunião não está aberta agora. Tente outra vez daqui a pouco.',
    es: 'La reunión no está abierta ahora. Inténtalo de nuevo en un momento.',
    en: 'The meeting isn’t open right now. Please try again in a moment.',
  },
});

const find = (selector: string) => document.querySelector<HTMLElement>(selector)!;
const join = find('#join') as HTMLButtonElement;

fillHead(find('header'), texts.title);
find('#about').textContent = texts.text;
join.textContent = texts.join;

/** What the meeting service calls them. Others read what the settings say. */
const PACKS: Partial<Record<typeof language, string>> = { pt: 'pt-PT', es: 'es-ES' };

/** Only those who are somebody to the backend are let in; guests are. */
async function sign(meetingNumber: string): Promise<string> {
  // Comes before the call, which needs a connection that already counts as somebody.
  await somebody(await connectBackend());
  return (await call('zoomAuthentication', { meetingNumber })).signature;
}

async function prepare(): Promise<MeetingJoin> {
  const { meeting } = await loadConfig();
  if (!meeting) throw new Error('The platform names no meeting.');
  // The order matters: a name in the settings replaces the word for a visitor, while the language
  // is set last. Portuguese gives pt-PT, and English, which has no entry, takes the language of
  // the settings.
  const settings = { name: texts.visitor, ...meeting, language: PACKS[language] ?? meeting.language };
  return new MeetingJoin(await loadSdk(meeting.sdk), settings, sign);
}

let prepared = prepare();
// Keeps a failure before any click from being reported as unhandled. The promise itself stays
// rejected, so the click still meets the error and shows the message.
prepared.catch(() => undefined);
join.addEventListener('click', () => {
  join.setAttribute('aria-busy', 'true');
  prepared
    .then((meeting) => meeting.getSignature())
    .catch((error: unknown) => {
      console.error('The meeting was not joined.', error);
      mention(texts.failed);
      prepared = prepare();
      prepared.catch(() => undefined);
    })
    .finally(() => join.removeAttribute('aria-busy'));
});
