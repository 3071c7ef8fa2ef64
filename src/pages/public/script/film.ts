/*
 * Chooses the film for a page and puts its player into the document once the settings have
 * arrived. The body's data attributes say which film and how it enters: swapped for the page's own
 * video, in an emptied place, or in front of what is already there. Without settings for the
 * public pages, or when the visitor prefers reduced motion, the page stays as it is.
 */
import type { PublicPagesSettings } from '../../../backend/config';
import { loadSettings } from './backend';

/** Address of the film that plays behind a page's first words. */
export function filmAddress({ films, tourFilm }: PublicPagesSettings, name: string): string {
  if (name === 'tour') return `${tourFilm.player}/embed/${tourFilm.id}?si=${tourFilm.share}`;
  const query = new URLSearchParams({
    title: '0',
    byline: '0',
    portrait: '0',
    autoplay: '1',
    background: '1',
    loop: '1',
    playlist: films.playlist,
    controls: '0',
    showinfo: '0',
  });
  // Any name other than 'tour' and 'main', even a missing one, ends at the industry film.
  return `${films.player}/video/${name === 'main' ? films.main : films.industry}?${query}`;
}

/**
 * Rejects when the settings can't be loaded; main.ts swallows that, and nothing has been changed
 * by then.
 */
export async function showFilm(): Promise<void> {
  const { film = '', filmComes } = document.body.dataset;
  const { publicPages } = await loadSettings();
  if (!publicPages || matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const address = filmAddress(publicPages, film);
  if (filmComes === 'swapped') {
    // This way needs a frame that already stands in the markup, hidden until now.
    const frame = document.getElementById('mainVideoIframe') as HTMLIFrameElement;
    document.getElementById('mainVideo')!.hidden = true;
    Object.assign(frame, { src: address, hidden: false });
    return;
  }
  // Mind the capital F: this id names the place for a new frame, not the ready-made frame above.
  const place = document.getElementById('mainVideoIFrame')!;
  if (filmComes === 'emptied') place.replaceChildren();
  const frame = Object.assign(document.createElement('iframe'), {
    src: address,
    title: place.dataset['title'],
    tabIndex: -1,
    allow: 'autoplay',
    allowFullscreen: true,
  });
  // Goes in first; unless the place was emptied, its former content stays behind the frame in
  // document order.
  place.prepend(frame);
}
