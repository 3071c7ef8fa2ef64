import { textsIn } from '../../model/texts/texts-in';

const WORDS = {
  text: {
    pt: 'Esta sala aparece sobre um marcador impresso. Abra a câmera e aponte para ele.',
    en: 'This room appears on a printed marker. Open the camera and point it there.',
    es: 'Esta sala aparece sobre un marcador impreso. Abre la cámara y apunta hacia él.',
  },
  open: { pt: 'Abrir a câmera', en: 'Open the camera', es: 'Abrir la cámara' },
  refused: {
    pt: 'A câmera não abriu. Permita o uso dela neste site e tente de novo.',
    en: 'The camera did not open. Allow it on this site and try again.',
    es: 'La cámara no se abrió. Permite su uso en este sitio e inténtalo de nuevo.',
  },
};

/** Asks for the camera, by a button: no browser shall ask for it unasked. Its film comes when the user agrees. */
export function askForCamera(lg: string, left: AbortSignal): Promise<HTMLVideoElement> {
  const words = textsIn(lg, WORDS);
  const panel = document.createElement('div');
  panel.className = 'pageCard';
  const text = document.createElement('p');
  text.textContent = words.text;
  const button = document.createElement('button');
  button.className = 'button main';
  button.textContent = words.open;
  panel.append(text, button);
  document.body.append(panel);
  left.addEventListener('abort', () => panel.remove());
  return new Promise((resolve) => {
    const open = async () => {
      button.disabled = true;
      try {
        const film = await openCamera(left);
        panel.remove();
        resolve(film);
      } catch (error) {
        console.warn('No camera.', error);
        text.textContent = words.refused;
        button.disabled = false;
      }
    };
    button.addEventListener('click', () => void open());
  });
}

async function openCamera(left: AbortSignal): Promise<HTMLVideoElement> {
  const stream = await navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } },
  });
  const close = () => stream.getTracks().forEach((track) => track.stop());
  if (left.aborted) close();
  left.addEventListener('abort', close);
  const film = document.createElement('video');
  Object.assign(film, { srcObject: stream, muted: true, playsInline: true });
  await film.play();
  return film;
}
