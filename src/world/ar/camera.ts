/*
 * Shows a card with the room's markers and gives back the camera's film once the user has pressed
 * the button and the browser has agreed. A refusal leaves the card open for another try, so the
 * promise never rejects. When `left` is aborted the card goes and the camera stops; a promise
 * still waiting then stays pending.
 */
import type { RoomRecord } from '../../model/room';
import { safeUrl } from '../../model/safe-url';
import { textsIn } from '../../model/texts/texts-in';
import './camera.css';
import type { Markers } from './markers';
import { paintMarker } from './printed';

const WORDS = {
  text: {
    pt: 'Esta sala aparece sobre estes marcadores. Imprima-os, ou deixe-os nesta tela e aponte outro celular para eles.',
    en: 'This room appears on these markers. Print them, or leave them on this screen and point another phone at them.',
    es: 'Esta sala aparece sobre estos marcadores. Imprímelos, o déjalos en esta pantalla y apunta otro móvil hacia ellos.',
  },
  print: { pt: 'Imprimir', en: 'Print', es: 'Imprimir' },
  open: { pt: 'Abrir a câmera', en: 'Open the camera', es: 'Abrir la cámara' },
  refused: {
    pt: 'A câmera não abriu. Permita o uso dela neste site e tente de novo.',
    en: 'The camera did not open. Allow it on this site and try again.',
    es: 'La cámara no se abrió. Permite su uso en este sitio e inténtalo de nuevo.',
  },
};

/**
 * Hands out the room's markers, and asks for the camera by a button: no browser shall ask for it unasked. The film
 * comes when the user agrees. The room's photo tells what there will be to see.
 */
export function askForCamera(
  lg: string,
  { roomName, name, photo }: Pick<RoomRecord, 'roomName' | 'name' | 'photo'>,
  markers: Markers,
  left: AbortSignal,
): Promise<HTMLVideoElement> {
  const words = textsIn(lg, WORDS);
  const panel = document.createElement('div');
  panel.className = 'pageCard markerTable on-page';
  const sheets = document.createElement('div');
  sheets.className = 'sheets';
  const text = document.createElement('p');
  text.textContent = words.text;
  const button = buttonFor(words.open);
  button.classList.add('main');
  const print = buttonFor(words.print);
  print.addEventListener('click', () => window.print());
  const buttons = document.createElement('div');
  buttons.className = 'buttons';
  buttons.append(button, print);
  const title = document.createElement('h1');
  title.textContent = roomName || name || '';
  const about = document.createElement('div');
  about.className = 'about';
  about.append(title, text, buttons);
  const address = safeUrl(photo);
  if (address) panel.append(phoneWith(address));
  panel.append(about, sheets);
  document.body.append(panel);
  // Called once the patterns are fetched and again when the watched markers change, so the sheets
  // are replaced as a whole. Without patterns there is nothing to print.
  const stopReading = markers.read((patterns) => {
    sheets.replaceChildren(...patterns.map(paintMarker));
    print.hidden = !patterns.length;
  });
  // Runs on success and again on abort; doing it twice changes nothing.
  const close = () => {
    stopReading();
    panel.remove();
  };
  left.addEventListener('abort', close);
  return new Promise((resolve) => {
    const open = async () => {
      // A second press while the browser is still asking would open a second stream.
      button.disabled = true;
      try {
        const film = await openCamera(left);
        close();
        resolve(film);
      } catch (error) {
        console.warn('No camera.', error);
        // Said for whatever went wrong, be it a refusal, a missing camera or a film that doesn't
        // start; the console has the cause.
        text.textContent = words.refused;
        button.disabled = false;
      }
    };
    button.addEventListener('click', () => void open());
  });
}

/** As the room looks through a phone. */
function phoneWith(picture: string): HTMLElement {
  const phone = Object.assign(document.createElement('img'), { className: 'phone', src: picture, alt: '' });
  // One that is gone leaves no empty frame.
  phone.addEventListener('error', () => phone.remove());
  return phone;
}

function buttonFor(text: string): HTMLButtonElement {
  const button = document.createElement('button');
  button.className = 'button';
  button.textContent = text;
  return button;
}

async function openCamera(left: AbortSignal): Promise<HTMLVideoElement> {
  // These are wishes, not conditions: a device without a camera on its back, or with another
  // resolution, still gives what it has.
  const stream = await navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } },
  });
  const close = () => stream.getTracks().forEach((track) => track.stop());
  // If the user left while the browser was asking, the abort event has already passed and the
  // listener below would never hear it. Without this check the camera would stay on.
  if (left.aborted) close();
  left.addEventListener('abort', close);
  const film = document.createElement('video');
  // Being muted lets it start by itself, as the press may be long past when permission comes;
  // `playsInline` keeps phones from opening it full screen.
  Object.assign(film, { srcObject: stream, muted: true, playsInline: true });
  // Once it plays, its width and height are known, which `Markers.search` needs to work out the
  // lens.
  await film.play();
  return film;
}
