import { textsIn } from '../../model/texts/texts-in';
import type { Client } from '../client/client';
import { mobileCheck } from '../client/device';
import type { WorldPart } from '../client/part';
import { shiftView } from '../control/look';
import './vr-controls.css';

/** How near the view is where the room says nothing. */
const PHONE = 1;
const COMPUTER = 0.8;
/** Pixels by which a button shifts the view, and milliseconds in which it does. */
const STEP = 100;
const GLIDE = 1000;
/** Milliseconds after which nobody is asked about the sound any more. */
const ASKS = 20_000;

const WORDS = {
  up: { pt: 'Ver mais acima', en: 'Look further up', es: 'Ver más arriba' },
  down: { pt: 'Ver mais abaixo', en: 'Look further down', es: 'Ver más abajo' },
  left: { pt: 'Ver mais à esquerda', en: 'Look further left', es: 'Ver más a la izquierda' },
  right: { pt: 'Ver mais à direita', en: 'Look further right', es: 'Ver más a la derecha' },
  unmute: { pt: 'Ligar o som', en: 'Turn the sound on', es: 'Activar el sonido' },
  call: {
    pt: 'Você está em uma conversa. Nesta página ela não tem som nem imagem.',
    en: 'You are in a conversation. On this page it has neither sound nor picture.',
    es: 'Estás en una conversación. En esta página no tiene sonido ni imagen.',
  },
  back: { pt: 'Voltar ao mundo', en: 'Back to the world', es: 'Volver al mundo' },
  hangUp: { pt: 'Sair da conversa', en: 'Leave the conversation', es: 'Salir de la conversación' },
};
/** Which way a drag would go that does the same. */
const WAYS = { up: [0, STEP], down: [0, -STEP], left: [STEP, 0], right: [-STEP, 0] } as const;

/** What the page for headsets has for those who use it on a screen. */
export const vrControlsPart: WorldPart = {
  name: 'vrControls',
  install(client) {
    client.view.nearest = Infinity;
    offerPanning(client);
    offerSound(client);
    takeCalls(client);
    window.addEventListener('keydown', ({ keyCode }) =>
      client.postMessage('keyAction', { key: String(keyCode) }),
    );
  },
  enter({ view }, { zoom: [phone, computer] = [0, 0] }) {
    view.globalZoom = mobileCheck(navigator.userAgent) ? PHONE + phone : COMPUTER + computer;
  },
};

function button({ page }: Client, id: string, word: keyof typeof WORDS, click: () => void, sign?: string) {
  const made = document.createElement('button');
  const words = textsIn(page.lg, WORDS)[word];
  Object.assign(made, { type: 'button', id, textContent: sign ?? words });
  if (sign) made.ariaLabel = words;
  made.addEventListener('click', click);
  return made;
}

/** Four buttons around the view, while the shell's button for it is on. */
function offerPanning(client: Client): void {
  const { engine, view } = client;
  const glide = ([x, y]: readonly [number, number]) => {
    let left = GLIDE;
    const stepped = engine.on('stepped', (delta) => {
      const part = Math.min(delta, left) / GLIDE;
      left -= delta;
      if (view.panning) shiftView(view, x * part, y * part);
      if (left <= 0 || !view.panning) engine.off(stepped);
    });
  };
  const buttons = (['up', 'down', 'left', 'right'] as const).map((way) => {
    const made = button(client, `${way}PanButton`, way, () => glide(WAYS[way]), '➜');
    made.className = 'panButton';
    made.dataset['quick'] = '';
    made.hidden = true;
    return made;
  });
  document.body.append(...buttons);
  engine.on('stepped', () => {
    if (buttons[0]!.hidden === view.panning) for (const made of buttons) made.hidden = !view.panning;
  });
}

/** Browsers keep a page quiet until it is touched. Any touch will do; the button says so. */
function offerSound(client: Client): void {
  if (navigator.userActivation?.hasBeenActive) return;
  const unmute = button(client, 'unmuteButton', 'unmute', () => unmute.remove());
  window.addEventListener('pointerup', () => unmute.remove(), { once: true });
  window.setTimeout(() => unmute.click(), ASKS);
  document.body.append(unmute);
}

/** This page has no conference: others see that the user is in one, and the user is told. */
function takeCalls(client: Client): void {
  const screen = document.createElement('div');
  screen.id = 'jitsiScreen';
  let isCalled = false;
  const tell = () =>
    client.game?.send('updateUserStatus', { speech: isCalled ? 'localChat' : 'empty', keepit: true });
  const close = () => {
    screen.hidden = control.hidden = true;
    client.postMessage('jitsiOff');
    tell();
  };
  const control = button(client, 'jitsiControl', 'back', close, '×');
  const hangUp = button(client, 'hangupMeet', 'hangUp', () => {
    isCalled = false;
    hangUp.hidden = true;
    close();
  });
  screen.textContent = textsIn(client.page.lg, WORDS).call;
  screen.hidden = control.hidden = hangUp.hidden = true;
  document.body.append(screen, control, hangUp);
  client.inbox.take('startVideoCall', () => {
    isCalled = true;
    screen.hidden = control.hidden = hangUp.hidden = false;
    tell();
  });
}
