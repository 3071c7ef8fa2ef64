import { Component, computed, inject, type OnDestroy, type OnInit, signal } from '@angular/core';
import { MEDIA_LISTS, type Media, type MediaList } from '../../../model/room';
import { editsHere } from '../../services/rights';
import { FileDropComponent, type SendFile } from '../../kit/files/file-drop.component';
import { SelectComponent } from '../../kit/forms/select.component';
import { IconComponent } from '../../kit/icon/icon.component';
import type { IconName } from '../../kit/icon/icons';
import { ThingsComponent, type Thing } from '../../kit/lists/things.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import { TabsComponent, type Tab } from '../../kit/tabs/tabs.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import '../things/item-dialog.texts';
import { addressIn, type Texture } from './event-library';
import { EventLibraryComponent } from './event-library.component';
import { makingFor, searchKind, type Find } from './find';
import { idOf, isList, LISTS, pictureIn } from './lists';
import { MediaCardComponent } from './media-card.component';
import { MediaFinderComponent } from './media-finder.component';
import { ModelCheck } from '../../services/files/model-check.service';
import { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import { RoomMedia } from './room-media.service';
import './media.texts';

type Way = 'find' | 'shared' | 'make';

const WAYS: { way: Way; icon: IconName; text: TextKey }[] = [
  { way: 'find', icon: 'search', text: 'MEDIA_FIND' },
  { way: 'shared', icon: 'people', text: 'SHARED_PICTURES' },
  { way: 'make', icon: 'sparkles', text: 'MEDIA_MAKE' },
];

/** The room's media library: brings, finds and makes media, and gives whoever asked the one that was chosen. */
@Component({
  selector: 'media-modal',
  imports: [
    EventLibraryComponent,
    FileDropComponent,
    IconComponent,
    MediaCardComponent,
    MediaFinderComponent,
    ModalComponent,
    SelectComponent,
    TabsComponent,
    ThingsComponent,
    TranslateModule,
  ],
  templateUrl: './media-modal.component.html',
  styles: `
    .ways {
      display: flex;
      flex-wrap: wrap;
      gap: var(--gap-2);
    }

    kit-file-drop {
      flex: 1 0 100%;
    }

    /* The media themselves must show without scrolling. */
    @media (max-height: 30rem) {
      .sheet-body {
        padding-top: 0;
      }

      .ways {
        align-items: start;
      }

      kit-file-drop {
        flex: 1 1 14rem;
      }
    }
  `,
})
export class MediaModalComponent implements OnInit, OnDestroy {
  protected readonly list = signal<MediaList>('images');
  /** Empty for the room's own media. */
  protected readonly pack = signal('');
  protected readonly entry = signal<Media | undefined>(undefined);
  protected readonly finding = signal<Way | undefined>(undefined);
  protected readonly taking = signal(false);
  protected readonly texts = computed(() => LISTS[this.list()]);
  protected readonly accept = computed(() => this.texts().accept);
  protected readonly endings = computed(() => this.accept().replaceAll('.', '').replaceAll(',', ', '));
  protected readonly searches = computed(() => searchKind(this.list()) !== '');
  private readonly media = inject(RoomMedia);
  private readonly models = inject(ModelCheck);
  private readonly page = inject(Page);
  /** The entry that a search fills; without one it adds an entry. */
  protected target?: Media;
  private end = () => {};

  ngOnInit(): void {
    this.end = this.page.open.register('media-modal-reload', ({ param }) => this.reload(param?.finds));
  }

  ngOnDestroy(): void {
    this.end();
  }

  /** Opens on the list that was handed over, else where it was. */
  reload(finds = false): void {
    const { state } = this.page;
    const { tabToEdit, memoryItem } = state;
    state.tabToEdit = undefined;
    this.back();
    if (!isList(tabToEdit)) return;
    this.list.set(tabToEdit);
    this.pack.set('');
    if (finds && this.mayEdit()) this.finding.set('find');
    // Whoever edits a thing has begun an entry for it, which is the last.
    if (memoryItem) this.entry.set(this.media.entries(tabToEdit).at(-1));
  }

  /** Somebody waits for a choice. */
  protected isAsked(): boolean {
    return this.page.open.isAsked('editCardMediaModal');
  }

  protected tabs(): Tab<MediaList>[] {
    return MEDIA_TABS.map((id) => ({
      id,
      label: this.page.text(LISTS[id].text),
      icon: LISTS[id].icon,
    }));
  }

  protected packs() {
    return [
      { value: '', label: this.page.text('ITEM_OWN_MEDIA') },
      ...Object.entries(this.page.state.room?.packs ?? {}).map(([id, { name }]) => ({
        value: id,
        label: name || id,
      })),
    ];
  }

  protected mayEdit(): boolean {
    return editsHere(this.page.state);
  }

  protected things(): Thing<number>[] {
    const list = this.list();
    return this.media.entries(list, this.pack()).map((entry, id) => {
      const picture = pictureIn(entry, list);
      return { id, name: entry.name || idOf(entry), ...(picture ? { picture } : { icon: LISTS[list].icon }) };
    });
  }

  /** How else to come by media than with a file of one's own. */
  protected ways(): typeof WAYS {
    const list = this.list();
    const isOffered: Record<Way, boolean> = {
      // Where there is nothing yet, the search stands open already.
      find: this.searches() && this.things().length > 0,
      shared: list === 'images' || list === 'icons',
      make: makingFor[list] !== undefined,
    };
    return WAYS.filter(({ way }) => isOffered[way]);
  }

  protected readonly send: SendFile<Media> = async (file, progress) => {
    const list = this.list();
    if (list === 'models') await this.models.pass(file);
    return this.media.add(file, list, progress);
  };

  /** Whoever asked for one thing has it with the first file. */
  protected sent(entry: Media): void {
    if (this.isAsked()) this.use(entry);
  }

  protected show(list: MediaList): void {
    this.list.set(list);
    this.back();
  }

  protected back(): void {
    this.entry.set(undefined);
    this.finding.set(undefined);
    this.target = undefined;
  }

  protected choose(place: number): void {
    this.open(this.media.entries(this.list(), this.pack())[place]!);
  }

  protected open(entry: Media): void {
    this.finding.set(undefined);
    this.entry.set(entry);
  }

  /** Looks in the catalogues for another picture, sound or film for an entry. */
  protected seek(entry: Media): void {
    this.back();
    this.target = entry;
    this.finding.set('find');
  }

  protected async take(find: Find): Promise<void> {
    const entry = await this.bring(() => this.media.take(find, this.list(), this.target));
    if (!entry) return;
    if (this.isAsked()) this.use(entry);
    else if (!this.filled(entry)) this.open(entry);
  }

  /** A picture that the people of this world share. */
  protected async adopt({ texture, category: name }: { texture: Texture; category: string }): Promise<void> {
    const list = this.list();
    const { rows, cols } = typeof texture === 'string' ? {} : texture;
    const sheet = rows && cols ? { rows: Number(rows), cols: Number(cols) } : {};
    const picture = { name, [LISTS[list].field]: addressIn(texture), ...sheet };
    const entry = await this.bring(() => this.media.adopt(picture, list));
    if (entry) this.sent(entry);
  }

  /** One after the other. Without an answer the user has been told why. */
  private async bring(fetch: () => Promise<Media>): Promise<Media | undefined> {
    if (this.taking()) return undefined;
    this.taking.set(true);
    try {
      const entry = await fetch();
      this.back();
      return entry;
    } catch (error) {
      console.error('The file was not taken.', error);
      this.page.toasts.show(refusalText(error, this.page, 'MEDIA_NOT_SAVED'), 'warning');
      return undefined;
    } finally {
      this.taking.set(false);
    }
  }

  /** An entry has its file. The thing for which it was begun is edited on; true when there was one. */
  protected filled(entry: Media): boolean {
    this.entry.set(entry);
    if (!this.page.state.memoryItem) return false;
    this.page.open.close('editCardMediaModal');
    return true;
  }

  protected use(entry: Media): void {
    const pack = this.pack();
    this.page.open.answer('editCardMediaModal', { entry, list: this.list(), ...(pack && { pack }) });
  }

  protected closed(): void {
    this.back();
    const { open, state } = this.page;
    const { memoryItem } = state;
    state.memoryItem = null;
    if (memoryItem) void open.open('itemManipulationModal', { object: memoryItem });
  }
}

/** What is used most comes first. */
const MEDIA_TABS = [...MEDIA_LISTS].sort(
  (a, b) => Object.keys(LISTS).indexOf(a) - Object.keys(LISTS).indexOf(b),
);
