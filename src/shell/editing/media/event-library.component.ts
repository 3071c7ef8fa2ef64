/*
 * Shows the pictures shared in a world by category, hands a chosen one to the parent through
 * `taken`, and uploads new ones. load() reads the categories and leaves the pictures of one of
 * them to browse(). After an upload everything is loaded again with the category that was filled,
 * so that the new picture comes into view.
 */
import { Component, computed, inject, type OnInit, output, signal } from '@angular/core';
import { DEFAULT_WORLD } from '../../../model/platform';
import { FileDropComponent, type SendFile } from '../../kit/files/file-drop.component';
import { NumberComponent } from '../../kit/forms/number.component';
import { SelectComponent, type Option } from '../../kit/forms/select.component';
import { TextComponent } from '../../kit/forms/text.component';
import { ThingsComponent, type Thing } from '../../kit/lists/things.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { LoadingComponent } from '../../kit/states/loading.component';
import { Page } from '../../services/page';
import { TranslateModule } from '../../texts/translate.module';
import { addressIn, categoryFrom, EventLibrary, type Texture } from './event-library';
import './event-library.texts';

/** Pictures that the people of this world share. One takes them into the room, or brings new ones for all. */
@Component({
  selector: 'event-library',
  imports: [
    EmptyComponent,
    FileDropComponent,
    LoadingComponent,
    NumberComponent,
    SelectComponent,
    TextComponent,
    ThingsComponent,
    TranslateModule,
  ],
  template: `
    @if (categories(); as all) {
      @if (all.length) {
        <kit-select
          [label]="'SHARED_CATEGORY' | translate"
          [options]="all"
          [value]="category()"
          (valueChange)="browse($event)"
        />
      }
      @if (things().length) {
        <kit-things [things]="things()" [label]="category()" (chosen)="take($event)" />
      } @else {
        <kit-empty
          icon="image"
          [heading]="'SHARED_EMPTY' | translate"
          [text]="'SHARED_EMPTY_TEXT' | translate"
        />
      }
      <details>
        <summary>{{ 'SHARED_ADD' | translate }}</summary>
        <div class="new">
          <kit-text
            [label]="'SHARED_CATEGORY' | translate"
            [hint]="'SHARED_CATEGORY_HINT' | translate"
            [maxLength]="60"
            [(value)]="into"
          />
          <div class="sheet">
            <kit-number [label]="'MEDIA_COLS' | translate" [min]="1" [max]="64" [(value)]="cols" />
            <kit-number [label]="'MEDIA_ROWS' | translate" [min]="1" [max]="64" [(value)]="rows" />
          </div>
          @if (named()) {
            <kit-file-drop accept=".png,.jpg,.jpeg,.webp" [maxMegabytes]="20" [send]="send" />
          }
        </div>
      </details>
    } @else {
      <kit-loading [fault]="failed()" (retry)="load()" />
    }
  `,
  styles: `
    :host,
    .new {
      display: grid;
      gap: var(--gap-3);
    }

    .new {
      padding-top: var(--gap-3);
    }

    .sheet {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--gap-3);
    }

    summary {
      cursor: pointer;
    }
  `,
})
export class EventLibraryComponent implements OnInit {
  readonly taken = output<{ texture: Texture; category: string }>();
  /**
   * Undefined until the first reading succeeds, which keeps the loading state or its fault on
   * screen; an empty list means that there are no categories yet.
   */
  protected readonly categories = signal<Option<string>[] | undefined>(undefined);
  protected readonly category = signal('');
  protected readonly textures = signal<readonly Texture[]>([]);
  protected readonly failed = signal(false);
  protected readonly into = signal('');
  protected readonly cols = signal(1);
  protected readonly rows = signal(1);
  /**
   * The place to drop files appears once something is left of the typed name: '../' becomes '' and
   * keeps it hidden.
   */
  protected readonly named = computed(() => categoryFrom(this.into()) !== '');
  /**
   * The id is the picture's place in `textures`, and take() finds the picture again by it.
   */
  protected readonly things = computed((): Thing<number>[] =>
    this.textures().map((texture, id) => ({ id, name: '', picture: addressIn(texture) })),
  );
  private readonly page = inject(Page);
  private readonly library = new EventLibrary(
    String(this.page.state.event?.id ?? DEFAULT_WORLD),
    this.page.backend.records,
  );
  /**
   * Counts the calls of browse(), so that each can tell whether a later one has begun.
   */
  private turn = 0;

  ngOnInit(): void {
    void this.load();
  }

  protected async load(shown = this.category()): Promise<void> {
    this.failed.set(false);
    try {
      const all = await this.library.categories();
      // With 'Doors' and 'Sea' there, asking for 'Lamps' shows 'Doors'. Without any category '' is
      // passed on, and browse() then empties the pictures without reading.
      await this.browse(all.includes(shown) ? shown : (all[0] ?? ''));
      // Set after the pictures, otherwise the first view would briefly claim that there are none.
      this.categories.set(all.map((name) => ({ value: name, label: name })));
    } catch (error) {
      console.warn('The shared pictures were not read.', error);
      this.failed.set(true);
    }
  }

  /** What was asked for last counts, in whatever order the answers come. */
  protected async browse(category: string): Promise<void> {
    const turn = ++this.turn;
    this.category.set(category);
    // New pictures go by default into the category that is being looked at.
    this.into.set(category);
    const textures = category ? await this.library.textures(category) : [];
    // If 'Doors' is turn 1 and 'Sea' turn 2, a late answer for 'Doors' finds 1 against 2 and is
    // dropped.
    if (turn === this.turn) this.textures.set(textures);
  }

  protected take(place: number): void {
    this.taken.emit({ texture: this.textures()[place]!, category: this.category() });
  }

  /**
   * An arrow function, because the template hands it to the drop component, where a plain method
   * would lose `this`.
   */
  protected readonly send: SendFile<void> = async (file, progress) => {
    // Cleaned once and used for both steps, so that the reload looks for the very name that was
    // stored. Raw text such as ' Doors ' would not be found among the categories.
    const category = categoryFrom(this.into());
    await this.library.add(file, { category, rows: this.rows(), cols: this.cols() }, progress);
    await this.load(category);
  };
}
