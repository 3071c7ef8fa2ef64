/*
 * Asks the catalogues for media in one of two modes, set by makes: a text search that comes in
 * pages, or a request to have something made from a description. Both go through ask, which calls
 * search, puts the answer into finds and keeps busy, failed and hasMore; things() then turns finds
 * into tiles. Choosing a tile sets chosen, which brings up the button that emits taken, and
 * storing the find is left to whoever listens. The counter turn ties these signals to the latest
 * request, so a late answer to an older one changes none of them.
 */
import { Component, computed, inject, input, type OnInit, output, signal } from '@angular/core';
import { groundLook, type MediaList } from '../../../model/room';
import { SelectComponent } from '../../kit/forms/select.component';
import { TextComponent } from '../../kit/forms/text.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { ThingsComponent, type Thing } from '../../kit/lists/things.component';
import { TranslateModule } from '../../texts/translate.module';
import { Catalogues, type Person } from './catalogues.service';
import { makingFor, type Find } from './find';
import { LISTS } from './lists';
import { MediaPreviewComponent } from './media-preview.component';
import './media.texts';

/** Searches catalogues for media, or has some made. What it finds is tried here and then taken. */
@Component({
  selector: 'media-finder',
  imports: [
    IconComponent,
    MediaPreviewComponent,
    SelectComponent,
    TextComponent,
    ThingsComponent,
    TranslateModule,
  ],
  template: `
    <form novalidate [class.line]="!makes()" (submit)="$event.preventDefault(); run()">
      <kit-text
        [label]="
          (makes() ? (speaks() ? 'MEDIA_MAKE_SPEECH' : 'MEDIA_MAKE_PICTURE') : 'MEDIA_FIND_HINT') | translate
        "
        [lines]="makes() ? 2 : 1"
        [maxLength]="1000"
        [(value)]="term"
      />
      @if (speaks() && voices().length) {
        <kit-select [label]="'MEDIA_VOICE' | translate" [options]="voices()" [(value)]="voice" />
      }
      @if (speakers().length) {
        <kit-things
          [things]="speakers()"
          [label]="'MEDIA_SPEAKER' | translate"
          [selected]="speaker()"
          (chosen)="speaker.set($event)"
        />
      }
      <button
        class="button"
        [class.main]="!chosen()"
        [attr.aria-busy]="busy() && makes()"
        [disabled]="makes() && !term().trim()"
      >
        @if (busy() && !makes()) {
          <!-- The next search needn’t wait for it. -->
          <span class="spinner"></span>
        } @else {
          <kit-icon [name]="makes() ? 'sparkles' : 'search'" />
        }
        {{ (makes() ? 'MEDIA_MAKE' : 'MEDIA_FIND') | translate }}
      </button>
    </form>
    <p class="note" aria-live="polite">
      @if (busy() && makes()) {
        {{ 'MEDIA_MAKING' | translate }}
      } @else if (failed()) {
        {{ 'MEDIA_NOT_MADE' | translate }}
      } @else if (finds() && !things().length) {
        {{ 'MEDIA_NOTHING' | translate }}
      }
    </p>
    @if (things().length) {
      <kit-things searched [things]="things()" [selected]="chosen()?.id ?? null" (chosen)="choose($event)" />
    }
    @if (hasMore()) {
      <button type="button" class="text-button" (click)="more()">{{ 'MEDIA_MORE' | translate }}</button>
    }
    @if (chosen(); as find) {
      <div class="actions">
        <button type="button" class="button main" [attr.aria-busy]="taking()" (click)="taken.emit(find)">
          {{ (asked() ? 'MEDIA_USE' : 'MEDIA_KEEP') | translate }}
        </button>
        @if (shows() !== 'picture') {
          <media-preview [shows]="shows()" [address]="find.src" [name]="find.title" />
        }
      </div>
    }
  `,
  styleUrl: './media-finder.component.css',
})
export class MediaFinderComponent implements OnInit {
  readonly list = input.required<MediaList>();
  /**
   * Read once by ngOnInit, which then searches or loads voices; switching it later on the same
   * instance does neither.
   */
  readonly makes = input(false);
  /** What was taken is on its way into the room. */
  readonly taking = input(false);
  /** Only a picture is wanted, for a model that is there. */
  readonly forPicture = input(false);
  /** Somebody waits for it. */
  readonly asked = input(false);
  readonly taken = output<Find>();

  protected readonly term = signal('');
  /**
   * Undefined until a first answer has come, so the note that nothing was found stays away until
   * then. A new run leaves the old finds on show until its own answer arrives.
   */
  protected readonly finds = signal<readonly Find[] | undefined>(undefined);
  protected readonly chosen = signal<Find | undefined>(undefined);
  protected readonly busy = signal(false);
  protected readonly failed = signal(false);
  protected readonly hasMore = signal(false);
  protected readonly voices = signal<{ value: string; label: string }[]>([]);
  protected readonly voice = signal('');
  protected readonly speakers = signal<Thing[]>([]);
  protected readonly speaker = signal<string | null>(null);
  protected readonly kind = computed(() => makingFor[this.list()]);
  protected readonly speaks = computed(
    () => this.makes() && (this.kind() === 'voiceIA' || this.kind() === 'avatarIA'),
  );
  /**
   * Models are shown by their picture, whatever LISTS says of them; as with other pictures, the
   * tile is enough and no separate preview appears.
   */
  protected readonly shows = computed(() =>
    this.list() === 'models' ? ('picture' as const) : LISTS[this.list()].shows,
  );
  private readonly catalogues = inject(Catalogues);
  private page = 1;
  private turn = 0;

  ngOnInit(): void {
    // A shelf to look at says more than an empty field.
    if (!this.makes()) void this.run();
    else if (this.speaks()) void this.loadVoices();
  }

  protected things(): Thing[] {
    const icon = LISTS[this.list()].icon;
    const hasPicture = this.shows() === 'picture';
    const { list, forPicture } = this;
    // Many entries have a picture and no model.
    const isWhole = ({ model }: Find) => list() !== 'models' || forPicture() || model !== undefined;
    // A find without an address gets the icon of its list, even where pictures are shown.
    return (this.finds() ?? []).filter(isWhole).map(({ id, title, src }) => ({
      id,
      name: title,
      ...(hasPicture && src ? { picture: groundLook(src) } : { icon }),
    }));
  }

  /**
   * Looks the id up in finds, as tiles carry only id, name and picture or icon, while taken has to
   * emit the whole Find.
   */
  protected choose(id: string): void {
    this.chosen.set(this.finds()?.find((find) => find.id === id));
  }

  protected run(): Promise<void> {
    this.page = 1;
    this.chosen.set(undefined);
    return this.ask((found) => this.finds.set(found));
  }

  /**
   * The page must go up before ask, because search reads it at once. Finds are appended and the
   * choice stays, unlike in run.
   */
  protected more(): Promise<void> {
    this.page++;
    return this.ask((found) => this.finds.update((before = []) => [...before, ...found]));
  }

  /** The answer to the last question counts, in whatever order they come. */
  private async ask(show: (found: Find[]) => void): Promise<void> {
    // With two quick searches the first holds turn 1 and the second 2. If the first answers last,
    // 1 no longer equals 2, so it is dropped, and busy is left to the second.
    const turn = ++this.turn;
    this.busy.set(true);
    this.failed.set(false);
    try {
      const found = await this.search();
      if (turn !== this.turn) return;
      show(found);
      // A full page of 24 suggests that more follow, while 23 would be the last. This counts what
      // came, before things() hides entries without a model, so fewer tiles may show beside the
      // button. Things that were made have no further pages.
      this.hasMore.set(!this.makes() && found.length >= PAGE);
      // A single made thing needs no picking: it is chosen at once, and the button to take it
      // appears.
      if (this.makes() && found.length === 1) this.chosen.set(found[0]);
    } catch (error) {
      console.warn('Nothing was found or made.', error);
      if (turn === this.turn) this.failed.set(true);
    }
    if (turn === this.turn) this.busy.set(false);
  }

  private search(): Promise<Find[]> {
    const kind = this.kind();
    // An empty term is passed on too: that is how the first search on opening runs. A list without
    // a kind of making is searched even when makes is set.
    if (!this.makes() || !kind) return this.catalogues.search(this.list(), this.term(), this.page);
    const voice = this.voice();
    const avatar = this.speaker();
    return this.catalogues.make(kind, this.term().trim(), {
      ...(voice && { voice }),
      ...(avatar && { avatar }),
    });
  }

  private async loadVoices(): Promise<void> {
    const kind = this.kind()!;
    // If either request fails, both lists end up empty: the form then shows neither choice, and
    // search leaves voice and avatar out of what it sends.
    const [voices, speakers] = await Promise.all([
      this.catalogues.voices(kind),
      kind === 'avatarIA' ? this.catalogues.speakers() : [],
    ]).catch((): [Person[], Person[]] => [[], []]);
    this.voices.set(voices.map(({ id, name }) => ({ value: id, label: name })));
    this.voice.set(voices[0]?.id ?? '');
    this.speakers.set(speakers);
    this.speaker.set(speakers[0]?.id ?? null);
  }
}

/** So many come at a time. */
const PAGE = 24;
