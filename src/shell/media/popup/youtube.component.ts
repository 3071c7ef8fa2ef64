import { openOutside } from '../../../backend/records/outside-links';
import {
  Component,
  type ElementRef,
  inject,
  input,
  type OnDestroy,
  type OnInit,
  signal,
  viewChild,
} from '@angular/core';
import type { Host } from '../../host/core/host';
import { IconComponent } from '../../kit/icon/icon.component';
import { Openers } from '../../kit/openers/openers.service';
import { TranslateModule } from '../../texts/translate.module';
import { FilmDirective } from '../../kit/media/film.directive';
import { type Stream, streamOf } from '../../services/stream';
import './popup.texts';
import { StreetViewComponent } from './street/street-view.component';
import { FAINT, isClose, stepsBetween, volumeAt } from './stream';

/** While somebody speaks, and for a moment after. */
const QUIET = 10;
const BREATH = 4000;

/**
 * What the room shows and what things in it play, in a small window. Nothing is loaded before it is seen: no sound
 * comes from nowhere.
 */
@Component({
  selector: 'youtube-component',
  imports: [FilmDirective, IconComponent, StreetViewComponent, TranslateModule],
  templateUrl: './youtube.component.html',
  styleUrl: './youtube.component.css',
})
export class YoutubeComponent implements OnInit, OnDestroy {
  readonly host = input.required<Host>();
  protected readonly stream = signal<Stream | undefined>(undefined);
  protected readonly isOpen = signal(false);
  protected readonly isSmall = signal(false);
  private readonly openers = inject(Openers);
  private readonly frame = viewChild<ElementRef<HTMLIFrameElement>>('frame');
  private readonly media = viewChild<ElementRef<HTMLMediaElement>>('media');
  private readonly street = viewChild(StreetViewComponent);
  /** Where the user stood when the street was last gone along. */
  private walked = 0;
  private volume = 100;
  /** The room's own film, while nothing in the room plays another. */
  private shownToAll = '';
  /** What the user has closed doesn't open by itself again. */
  private closed = '';
  /** What was opened by a click on something ends with its window. */
  private clicked = '';
  private quiet?: ReturnType<typeof setTimeout>;
  private ends: (() => void)[] = [];

  ngOnInit(): void {
    const quieten = () => this.muteYoutube();
    this.ends = [
      this.openers.register('youtubeReload', () => this.reload()),
      this.openers.register('youtubeOpen', () => {
        this.showScreen();
        this.clicked = this.host().state.stream ?? '';
      }),
      this.openers.register('youtubeClose', () => this.closeScreen()),
      this.openers.register('youtubeMute', quieten),
      this.openers.register('fixYoutubeMute', quieten),
    ];
  }

  ngOnDestroy(): void {
    for (const end of this.ends) end();
    clearTimeout(this.quiet);
    this.host().state.streamClose = true;
  }

  /** A page that was asked for: in a window for films only its heading would be seen. */
  protected isToRead(): boolean {
    return this.stream()?.kind === 'page' && this.clicked === this.host().state.stream;
  }

  protected showScreen(): void {
    this.isSmall.set(false);
    this.show(true);
    this.closed = '';
  }

  protected closeScreen(): void {
    this.closed = this.stream()?.address ?? '';
    this.show(false);
    const { state } = this.host();
    if (!this.clicked || state.stream !== this.clicked) return;
    this.clicked = state.stream = '';
    this.reload();
  }

  protected maximizeScreen(): void {
    openOutside(this.stream()!.address, this.host());
    this.closeScreen();
  }

  protected muteYoutube(): void {
    clearTimeout(this.quiet);
    this.play(Math.min(this.volume, QUIET));
    this.quiet = setTimeout(() => this.play(this.volume), BREATH);
  }

  /** The player is there: it starts as loud as it should be by now. */
  protected started(): void {
    this.play(this.volume);
  }

  /** The same address goes on where it is. */
  private reload(): void {
    const { open, state } = this.host();
    const near = open.handed('youtubeReload').selectedItem;
    const volume = near ? volumeAt(near) : undefined;
    if (volume !== undefined && volume < FAINT) Object.assign(state, { selectedItem: null, stream: '' });
    // Whoever looks after the room may have chosen another film, or none.
    if (state.stream === this.shownToAll) state.stream = '';
    this.shownToAll = state.stream ? '' : (state.room?.video ?? '');
    state.stream ||= this.shownToAll;
    if (state.event) state.event.videoDesk = state.stream || state.event.videoDesk || '';
    const stream = streamOf(state.stream);
    if (stream?.address !== this.stream()?.address) {
      this.stream.set(stream);
      if (!stream || volume === undefined || volume < FAINT) this.show(false);
    }
    if (stream?.kind === 'street') this.walkOn();
    this.volume = volume === undefined || volume < FAINT ? 100 : volume;
    this.play(this.volume);
    if (volume !== undefined && volume >= FAINT && isClose(near!) && this.closed !== stream?.address)
      this.show(true);
  }

  /** Small steps add up; going back in the room leaves the street where it is. */
  private walkOn(): void {
    const { x } = this.host().state.instagramUser?.position ?? {};
    if (x === undefined || Math.abs(x - this.walked) <= 1) return;
    const steps = this.street() ? stepsBetween(this.walked, x) : 0;
    this.walked = x;
    void this.street()?.moveForward(steps);
  }

  private show(isOpen: boolean): void {
    this.isOpen.set(isOpen && this.stream() !== undefined);
    this.host().state.streamClose = !this.isOpen();
  }

  private play(volume: number): void {
    const media = this.media()?.nativeElement;
    if (media) media.volume = volume / 100;
    const player = this.stream()?.kind === 'player' && this.frame()?.nativeElement.contentWindow;
    if (!player) return;
    const command = (func: string, args: unknown[]) =>
      player.postMessage(JSON.stringify({ event: 'command', func, args }), '*');
    command('unMute', []);
    command('setVolume', [volume]);
  }
}
