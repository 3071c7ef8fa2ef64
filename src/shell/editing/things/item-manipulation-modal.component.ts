import { Component, computed, inject, type OnDestroy, type OnInit, signal, viewChild } from '@angular/core';
import type { ItemDocument } from '../../../model/item';
import { safeUrl } from '../../../model/safe-url';
import { openActions } from './open-actions';
import { editsHere } from '../../services/rights';
import { takeThing } from '../../host/things/take-thing';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { IconComponent } from '../../kit/icon/icon.component';
import { ThingsComponent, type Thing } from '../../kit/lists/things.component';
import { MenuComponent, type MenuAction } from '../../kit/menu/menu.component';
import { Openers } from '../../kit/openers/openers.service';
import { SidePanelComponent } from '../../kit/panel/side-panel.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { SearchComponent } from '../../kit/forms/search.component';
import { TabsComponent, type Tab } from '../../kit/tabs/tabs.component';
import { AppDataService } from '../../services/app-data.service';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import './item-dialog.texts';
import '../media/media.texts';
import './notes/notes.texts';
import { createItemFromRecipe, mayMake } from '../rooms/furnish/to-bag';
import { undoLook } from '../rooms/edits';
import { takeUndoKey } from '../rooms/undo';
import { ItemDesk } from './item-desk';
import { ItemLookComponent } from './item-look.component';
import { ItemPlaceComponent } from './item-place.component';
import { ItemTriggersComponent } from './item-triggers.component';
import { thingToEdit } from './decorations';
import { pictureOf } from './picture-of';
import { rebuildFromRecipe } from './rebuild';
import { runVerb, verbsOf } from './verbs';

type Part = 'does' | 'look' | 'place';
type Verb = 'take' | 'rebuild' | 'remove' | ReturnType<typeof verbsOf>[number]['id'];

/**
 * The item dialog: stands beside the world, in which every change is seen while it is made. Without a thing it lists
 * those of the room.
 */
@Component({
  selector: 'item-manipulation-modal',
  imports: [
    EmptyComponent,
    IconComponent,
    ItemLookComponent,
    ItemPlaceComponent,
    ItemTriggersComponent,
    MenuComponent,
    SearchComponent,
    SidePanelComponent,
    TabsComponent,
    ThingsComponent,
    TranslateModule,
  ],
  providers: [ItemDesk],
  templateUrl: './item-manipulation-modal.component.html',
  styleUrl: './item-manipulation-modal.component.css',
})
export class ItemManipulationModal implements OnInit, OnDestroy {
  protected readonly desk = inject(ItemDesk);
  protected readonly part = signal<Part>('does');
  protected readonly search = signal('');
  protected readonly adding = signal(false);
  private readonly state = inject(AppDataService);
  private readonly panel = viewChild.required(SidePanelComponent);
  private readonly openers = inject(Openers);
  private readonly dialogs = inject(Dialogs);
  private readonly texts = inject(TranslationService);
  private readonly ends: (() => void)[] = [];
  private leaveKey = () => {};

  protected readonly actions = computed((): MenuAction<Verb>[] => [
    ...(this.desk.item() ? verbsOf(this.desk.item()!, this.texts) : []),
    ...(this.desk.item()?.recipeId
      ? [{ id: 'rebuild' as const, label: this.texts.instant('ITEM_REBUILD'), icon: 'refresh' as const }]
      : []),
    { id: 'take', label: this.texts.instant('THING_TAKE'), icon: 'bag' },
    { id: 'remove', label: this.texts.instant('ITEM_REMOVE'), icon: 'remove', danger: true },
  ]);

  ngOnInit(): void {
    this.ends.push(
      this.openers.register('itemManipulationReload', () => this.reloadData()),
      this.openers.register('item-trigger-reload', () => this.triggerReload()),
    );
  }

  ngOnDestroy(): void {
    for (const end of this.ends) end();
  }

  /** Opens what was handed over. Without a thing there is the list. */
  reloadData(): void {
    const { object } = this.state;
    if (object && 'objectId' in object && object.objectId) this.open(object);
    else this.showList();
  }

  /** The trigger editor has changed the thing's lists. */
  triggerReload(): void {
    if (this.state.triggers && this.desk.item()) this.desk.change({ triggers: this.state.triggers });
  }

  protected tabs(): Tab<Part>[] {
    const text = (key: Parameters<TranslationService['instant']>[0]) => this.texts.instant(key);
    return [
      { id: 'does', label: text('ITEM_TAB_DOES'), icon: 'sparkles' },
      { id: 'look', label: text('ITEM_TAB_LOOK'), icon: 'palette' },
      { id: 'place', label: text('ITEM_TAB_PLACE'), icon: 'pan' },
    ];
  }

  protected heading(): string | undefined {
    return this.desk.item()?.name || this.texts.instant(this.desk.item() ? 'ITEM_NO_NAME' : 'ITEM_LIST');
  }

  protected mayAdd(): boolean {
    return editsHere(this.state);
  }

  protected listed(): Thing[] {
    const wanted = this.search().trim().toLowerCase();
    return this.desk
      .things()
      .filter(({ name = '' }) => name.toLowerCase().includes(wanted))
      .map((item): Thing => ({
        id: item.objectId!,
        name: item.name || this.texts.instant('ITEM_NO_NAME'),
        // A character's own picture is a sheet of all its poses.
        ...(item.kind === 'npc'
          ? { icon: 'user', picture: safeUrl(item.param?.profile_picture) }
          : { picture: pictureOf(item, this.state.room!) }),
      }));
  }

  protected choose(id: string): void {
    const item = this.desk.things().find(({ objectId }) => objectId === id);
    if (item) void this.move(item);
  }

  /** To the neighbour in the list. What was changed is kept. */
  protected step(by: 1 | -1): void {
    const things = this.desk.things();
    const at = things.findIndex(({ objectId }) => objectId === this.desk.item()?.objectId);
    const next = things[(at + by + things.length) % things.length];
    if (next) void this.move(next);
  }

  protected showList(): void {
    this.desk.close();
    this.forgetActions();
    this.desk.tellWorld(true);
  }

  protected async add(): Promise<void> {
    if (this.adding()) return;
    this.adding.set(true);
    await this.desk.add().finally(() => this.adding.set(false));
    this.part.set('look');
    this.panel().toTop();
    this.startTriggers();
  }

  protected readonly mayTakeFromRecipe = () => mayMake(this.desk.host);

  protected takeFromRecipe(): void {
    void createItemFromRecipe(this.desk.host);
  }

  protected addNote(): void {
    void this.openers.open('noteModal', { param: {} });
  }

  protected openMedia(): void {
    void this.openers.open('editCardMediaModal');
  }

  /** Things that are ready to stand in the room. */
  protected openShelf(): void {
    this.openers.close('itemManipulationModal');
    void this.openers.open('editRoomModal', { param: { kind: 'furnish' } });
  }

  /** The tools for the room itself. */
  protected openRoom(): void {
    this.openers.close('itemManipulationModal');
    void this.openers.open('editRoomModal');
  }

  protected opened(): void {
    this.leaveKey = takeUndoKey(() => void undoLook(this.desk.host));
  }

  protected closed(): void {
    this.leaveKey();
    this.desk.close();
    this.desk.tellWorld(false);
    this.forgetActions();
  }

  protected async act(id: Verb): Promise<void> {
    const item = this.desk.item();
    if (id === 'take' && item) {
      this.showList();
      return void takeThing(item, this.desk.host);
    }
    if (id === 'rebuild') return rebuildFromRecipe(this.desk, this.state);
    if (id !== 'remove' && id !== 'take') return void runVerb(id, this.desk, this.texts);
    const { confirmed } = await this.dialogs.ask({
      title: this.texts.instant('ITEM_REMOVE_ASK'),
      text: this.texts.instant('ITEM_REMOVE_TEXT'),
      confirm: this.texts.instant('ITEM_REMOVE'),
      cancel: this.texts.instant('CANCEL'),
      danger: true,
      focusConfirm: false,
    });
    if (!confirmed) return;
    await this.desk.remove();
    this.showList();
  }

  /** On to another thing of the list. Older ones first become like the others. */
  private async move(item: ItemDocument): Promise<void> {
    this.open(await thingToEdit(item, this.desk.host));
  }

  private open(item: Parameters<ItemDesk['open']>[0]): void {
    this.desk.open(item);
    this.panel().toTop();
    this.startTriggers();
  }

  private startTriggers(): void {
    this.forgetActions();
    this.state.triggers = this.desk.item()?.triggers;
    openActions(this.openers);
  }

  private forgetActions(): void {
    const { state } = this;
    state.action = null;
    state.secondAction = null;
    state.secondTriggers = undefined;
    state.activeSecondTrigger = undefined;
    state.npcTriggers = null;
  }
}
