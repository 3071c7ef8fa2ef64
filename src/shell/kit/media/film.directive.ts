import { Directive, effect, ElementRef, inject, input } from '@angular/core';

const LIST = 'application/vnd.apple.mpegurl';

const playsLists = (player: HTMLVideoElement) => player.canPlayType(LIST) !== '';
const fetchPlayer = () => import('hls.js');

/** Pages that are there for a broadcast fetch what plays it while they find out which, where the browser can't. */
export function expectBroadcast(): void {
  if (!playsLists(document.createElement('video'))) fetchPlayer().catch(() => undefined);
}

/** The film's address. Broadcasts come as a list of pieces, which some browsers don't play by themselves. */
@Directive({ selector: 'video[film]' })
export class FilmDirective {
  readonly film = input.required<string>();

  constructor() {
    const { nativeElement: player } = inject<ElementRef<HTMLVideoElement>>(ElementRef);
    effect((onCleanup) => {
      const address = this.film();
      if (!/\.m3u8\b/i.test(address) || playsLists(player)) {
        player.src = address;
        return;
      }
      let end = () => {};
      let isOver = false;
      onCleanup(() => {
        isOver = true;
        end();
      });
      fetchPlayer().then(
        ({ default: Stream }) => {
          if (isOver) return;
          const stream = new Stream();
          end = () => stream.destroy();
          stream.loadSource(address);
          stream.attachMedia(player);
        },
        (error: unknown) => console.error('The broadcast cannot be played.', error),
      );
    });
  }
}
