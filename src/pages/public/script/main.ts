import { guardPresses } from '../../../look/presses/guard';
import { startBackToTop, startBar, startSlideTrack } from './bar';
import { showEvents } from './events';
import { showFilm } from './film';
import { startForms } from './forms';
import { startCodeLinks, startMessageWidget } from './messages';
import { startCookieBanner, startDialogs, startExitModal, startNewsletterModal } from './modals';
import { greetVisitor } from './visitor';

guardPresses();

/** Each of these looks for its own elements: a page has what stands in it. */
greetVisitor();
startBar();
startDialogs();
startForms();
startMessageWidget();
startCodeLinks().catch(() => undefined);
startSlideTrack();
startBackToTop();
startExitModal();
startCookieBanner();
startNewsletterModal();

const ownFilm = document.getElementById('mainVideo') as HTMLVideoElement | null;
if (ownFilm) {
  ownFilm.muted = true;
  const play = () => {
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
    ownFilm.src = '/assets/films/stroll.webm';
    ownFilm.play().catch(() => undefined);
  };
  if (document.readyState === 'complete') play();
  else addEventListener('load', play);
}

/** Film and events leave the way to the page itself. Whoever gets to the events sooner doesn't wait for them. */
const wait = Number(document.body.dataset['wait']);
// Without a connection the picture stays.
setTimeout(() => showFilm().catch(() => undefined), wait);
const place = document.querySelector('.events');
if (place) {
  const come = () => {
    clearTimeout(waiting);
    sight.disconnect();
    void showEvents();
  };
  const waiting = setTimeout(come, wait);
  const sight = new IntersectionObserver(([seen]) => seen?.isIntersecting && come(), { rootMargin: '300px' });
  sight.observe(place);
}
