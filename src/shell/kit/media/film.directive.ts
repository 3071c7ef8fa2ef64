import { Directive, effect, ElementRef, inject, input, signal } from '@angular/core';

const LIST = 'application/vnd.apple.mpegurl';
const AGAIN_AFTER = 3000;

const playsLists = (player: HTMLVideoElement) => player.canPlayType(LIST) !== '';
const fetchPlayer = () => import('hls.js');

/** Pages that are there for a broadcast fetch what plays it while they find out which, where the browser can't. */
export function expectBroadcast(): void {
  if (!playsLists(document.createElement('video'))) fetchPlayer().catch(() => undefined);
}

/** Browsers let nobody be surprised by sound: then the film begins without. */
export async function playAnyway(player: HTMLVideoElement): Promise<void> {
  try {
    await player.play();
  } catch (error) {
    if ((error as Error).name !== 'NotAllowedError') return;
    player.muted = true;
    await player.play().catch(console.warn);
  }
}

/** The film's address. Broadcasts come as a list of pieces, which some browsers don't play by themselves. */
@Directive({ selector: 'video[film]' })
export class FilmDirective {
  readonly film = input.required<string>();
  private readonly attempt = signal(0);
  private readonly player = inject<ElementRef<HTMLVideoElement>>(ElementRef).nativeElement;

  constructor() {
    effect((onCleanup) => {
      const address = this.film();
      this.attempt();
      if (/\.m3u8\b/i.test(address)) onCleanup(this.follow(address));
      else this.player.src = address;
    });
  }

  /** A broadcast that has broken off, or hasn't begun, is asked for again. Gives the way to stop. */
  private follow(address: string): () => void {
    const { player } = this;
    const over = new AbortController();
    const whenOver = (end: () => void) => over.signal.addEventListener('abort', end);
    const later = () => {
      const timer = setTimeout(() => this.attempt.update((count) => count + 1), AGAIN_AFTER);
      whenOver(() => clearTimeout(timer));
    };
    player.addEventListener('error', later, { signal: over.signal });
    if (playsLists(player)) player.src = address;
    else
      fetchPlayer().then(
        ({ default: Stream }) => {
          if (over.signal.aborted) return;
          const stream = new Stream();
          whenOver(() => stream.destroy());
          stream.on(Stream.Events.ERROR, (_, { fatal }) => fatal && later());
          stream.loadSource(address);
          stream.attachMedia(player);
        },
        (error: unknown) => console.error('The broadcast cannot be played.', error),
      );
    return () => over.abort();
  }
}
