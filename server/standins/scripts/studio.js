// Plays a studio for live shows: one camera, a link for guests, and a link under which the show is seen.
const { crypto, document, fetch, location, MediaRecorder, navigator, performance, URL, URLSearchParams } =
  globalThis;
/**
 * The first form that the browser can record is taken. If it knows neither, mimeType stays
 * undefined and the recorder chooses.
 */
const FORMS = ['video/mp4;codecs=avc1.42E01E,opus', 'video/mp4;codecs=vp9,opus'];
/**
 * Milliseconds in one piece, and also the wished distance between key frames, so that pieces can
 * be played from near their start.
 */
const PIECE = 2000;

const find = (selector) => document.querySelector(selector);
const status = find('[role=status]');
const say = (text) => (status.textContent = text);
const guestOf = new URLSearchParams(location.search).get('guest');
/**
 * Made anew with each load of the page, so both the guest link and the path of the live pieces
 * belong to this load.
 */
const key = crypto.randomUUID();

const show = (selector, link) => {
  const field = find(selector);
  field.value = link;
  field.parentElement.hidden = false;
  field.select();
};

find('#enter').addEventListener('click', async () => {
  try {
    find('video').srcObject = await navigator.mediaDevices.getUserMedia({ audio: true, video: true });
  } catch {
    return say('A câmera e o microfone não abriram.');
  }
  find('#enter').disabled = true;
  say(guestOf ? 'Você está nos bastidores. Aguarde ser chamado.' : 'Pronto para começar.');
  // Guests never get these buttons enabled: only who opened the page without ?guest= can invite or
  // start.
  if (!guestOf) find('#invite').disabled = find('#go').disabled = false;
});

find('#invite').addEventListener('click', () =>
  show('#invite-link', `${location.origin}${location.pathname}?guest=${key.slice(0, 8)}`),
);

find('#go').addEventListener('click', () => {
  const mimeType = FORMS.find((form) => MediaRecorder.isTypeSupported(form));
  const recorder = new MediaRecorder(find('video').srcObject, {
    mimeType,
    videoKeyFrameIntervalDuration: PIECE,
  });
  // A chain of uploads: each piece waits here for the one before, however long that takes. The
  // catch at its end keeps the chain going, so one failure doesn't block later pieces.
  let sending = Promise.resolve();
  let lastAt = performance.now();
  recorder.addEventListener('dataavailable', ({ data }) => {
    // The measured length of this piece, as timers aren't exact: 2013 ms since the last one are
    // sent as 2.013.
    const seconds = (performance.now() - lastAt) / 1000;
    lastAt = performance.now();
    // Players take the pieces in their order.
    sending = sending
      .then(async () => {
        const answer = await fetch(`/standins/live/${key}?seconds=${seconds}`, {
          method: 'POST',
          body: data,
        });
        if (!answer.ok)
          throw new Error(answer.status === 401 ? 'Entre na sua conta primeiro.' : 'A transmissão caiu.');
        const { address } = await answer.json();
        // An answer may come without an address. Once the link is shown, later answers change
        // nothing.
        if (!address || find('#embed-link').value) return;
        show('#embed-link', new URL(address, location.href).href);
        say('No ar');
      })
      .catch((error) => {
        // Stopping brings one last piece, which is sent too. If that fails as well, the recorder
        // is already inactive and isn't stopped twice.
        if (recorder.state !== 'inactive') recorder.stop();
        find('#go').disabled = false;
        say(error.message);
      });
  });
  recorder.start(PIECE);
  find('#go').disabled = true;
  say('Começando…');
});
