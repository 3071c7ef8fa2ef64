/*
 * Runs the dialog in which a room's things are listed, opened, stepped through and acted upon. It
 * provides the ItemDesk that its parts share, and a thing comes in either through reloadData()
 * from the page state or through move() from the list; both end in open(). Opening puts the thing
 * on the desk first and then its triggers into the page state, where the trigger editor works on
 * them and hands them back by way of triggerReload(). Leaving a thing clears that shared state
 * again, so that no action of one thing is left over for the next.
 */
import { Component, computed, inject, type OnDestroy, type OnInit, signal, viewChild } from '@angular/core';
import type { ItemDocument } from '../../../model/item';
import { safeUrl } from '../../../model/safe-url';
import { openActions } from './open-actions';
import { Page } from '../../services/page';
import { editsHere } from '../../services/rights';
import { takeThing } from '../../host/things/take-thing';
import { IconComponent } from '../../kit/icon/icon.component';
import { named } from '../../kit/lists/long-list';
import { ThingsComponent, type Thing } from '../../kit/lists/things.component';
import { MenuComponent, type MenuAction } from '../../kit/menu/menu.component';
import { SidePanelComponent } from '../../kit/panel/side-panel.component';
import { EmptyComponent } from '../../kit/states/empty.component';
import { SearchComponent } from '../../kit/forms/search.component';
import { TabsComponent, type Tab } from '../../kit/tabs/tabs.component';
import { TranslateModule } from '../../texts/translate.module';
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
/**
 * What the menu can ask for: three verbs of the dialog's own, and the ids that verbsOf() gives,
 * which act() passes on to runVerb().
 */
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
  /**
   * Provided by this component, so each dialog has a desk of its own, and the parts inside it
   * inject the same one.
   */
  protected readonly desk = inject(ItemDesk);
  protected readonly part = signal<Part>('does');
  protected readonly search = signal('');
  protected readonly adding = signal(false);
  /**
   * Reading this throws until the view exists. ngOnInit therefore just registers callbacks, and
   * open() has to be called after the panel is there.
   */
  private readonly panel = viewChild.required(SidePanelComponent);
  private readonly page = inject(Page);
  /**
   * What register() returned for each callback; called on destroy so that no reload reaches a
   * dialog that is gone.
   */
  private readonly ends: (() => void)[] = [];
  /**
   * Does nothing until opened() puts the real release in its place, so closed() may call it in any
   * case.
   */
  private leaveKey = () => {};

  /**
   * The verbs of the thing itself come first and removal last. Rebuilding is offered just to
   * things that have a recipeId.
   */
  protected readonly actions = computed((): MenuAction<Verb>[] => [
    ...(this.desk.item() ? verbsOf(this.desk.item()!, this.page.text) : []),
    ...(this.desk.item()?.recipeId
      ? [{ id: 'rebuild' as const, label: this.page.text('ITEM_REBUILD'), icon: 'refresh' as const }]
      : []),
    { id: 'take', label: this.page.text('THING_TAKE'), icon: 'bag' },
    { id: 'remove', label: this.page.text('ITEM_REMOVE'), icon: 'remove', danger: true },
  ]);

  ngOnInit(): void {
    this.ends.push(
      this.page.open.register('itemManipulationReload', () => this.reloadData()),
      this.page.open.register('item-trigger-reload', () => this.triggerReload()),
    );
  }

  ngOnDestroy(): void {
    for (const end of this.ends) end();
  }

  /** Opens what was handed over. Without a thing there is the list. */
  reloadData(): void {
    // The state may hold something that isn't a thing, or one without an id; both lead to the
    // list. What is handed over here is opened as it is, without the conversion that move() does.
    const { object } = this.page.state;
    if (object && 'objectId' in object && object.objectId) this.open(object);
    else this.showList();
  }

  /** The trigger editor has changed the thing's lists. */
  triggerReload(): void {
    // Takes the lists back from the page state, where startTriggers() had put them. With no thing
    // on the desk there is nothing to write them to.
    const { triggers } = this.page.state;
    if (triggers && this.desk.item()) this.desk.change({ triggers });
  }

  protected tabs(): Tab<Part>[] {
    const { text } = this.page;
    return [
      { id: 'does', label: text('ITEM_TAB_DOES'), icon: 'sparkles' },
      { id: 'look', label: text('ITEM_TAB_LOOK'), icon: 'palette' },
      { id: 'place', label: text('ITEM_TAB_PLACE'), icon: 'pan' },
    ];
  }

  protected heading(): string {
    // An empty name counts as none, and the text then depends on whether a thing is open or the
    // list is on show.
    return this.desk.item()?.name || this.page.text(this.desk.item() ? 'ITEM_NO_NAME' : 'ITEM_LIST');
  }

  protected mayAdd(): boolean {
    return editsHere(this.page.state);
  }

  protected listed(): Thing[] {
    return named(this.desk.things(), ({ name }) => name, this.search()).map((item): Thing => ({
      id: item.objectId!,
      name: item.name || this.page.text('ITEM_NO_NAME'),
      // A character's own picture is a sheet of all its poses.
      ...(item.kind === 'npc'
        ? { icon: 'user', picture: safeUrl(item.param?.profile_picture) }
        : { picture: pictureOf(item, this.page.state.room!) }),
    }));
  }

  protected choose(id: string): void {
    const item = this.desk.things().find(({ objectId }) => objectId === id);
    if (item) void this.move(item);
  }

  /** To the neighbour in the list. What was changed is kept. */
  protected step(by: 1 | -1): void {
    // The length is added before the remainder so that stepping back from the first doesn't go
    // below zero: with 5 things, (0 - 1 + 5) % 5 is 4, and forward from the last, (4 + 1 + 5) % 5
    // is 0. In an empty room the remainder is NaN, next is undefined and nothing is opened.
    const things = this.desk.things();
    const at = things.findIndex(({ objectId }) => objectId === this.desk.item()?.objectId);
    const next = things[(at + by + things.length) % things.length];
    if (next) void this.move(next);
  }

  /**
   * The dialog stays open here, so the world is told true, whereas closed() tells it false. The
   * desk is emptied beforehand in both.
   */
  protected showList(): void {
    this.desk.close();
    this.forgetActions();
    this.desk.tellWorld(true);
  }

  /** An action that is open is left while its form is still there. */
  protected turnTo(part: Part): void {
    this.desk.finish();
    this.part.set(part);
  }

  protected async add(): Promise<void> {
    // A second click while the first thing is still being made would add another.
    if (this.adding()) return;
    this.adding.set(true);
    // The flag is lowered even when adding fails, or the button would stay blocked. A failure goes
    // on to the caller and skips the steps below, which need the new thing on the desk.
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
    void this.page.open.open('noteModal', { param: {} });
  }

  protected openMedia(): void {
    void this.page.open.open('editCardMediaModal');
  }

  /** Things that are ready to stand in the room. */
  protected openShelf(): void {
    this.page.open.close('itemManipulationModal');
    void this.page.open.open('editRoomModal', { param: { kind: 'furnish' } });
  }

  /** The tools for the room itself. */
  protected openRoom(): void {
    this.page.open.close('itemManipulationModal');
    void this.page.open.open('editRoomModal');
  }

  protected opened(): void {
    // The call gives back the function that releases the key; closed() calls it, or Ctrl+Z would
    // still act here after the dialog is gone.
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
      // The list is shown first, which closes the desk. The thing is still at hand for takeThing()
      // because it was read into item above.
      this.showList();
      return void takeThing(item, this.desk.host);
    }
    if (id === 'rebuild') return rebuildFromRecipe(this.desk, this.page.state);
    // Past the dialog's own verbs, what remains are the ids from verbsOf().
    if (id !== 'remove' && id !== 'take') return void runVerb(id, this.desk);
    const { dialogs, text } = this.page;
    const { confirmed } = await dialogs.ask({
      title: `${text('ITEM_REMOVE_ASK')} ${item?.name ?? ''}`,
      text: text('ITEM_REMOVE_TEXT'),
      confirm: text('ITEM_REMOVE'),
      cancel: text('CANCEL'),
      danger: true,
      focusConfirm: false,
    });
    if (!confirmed) return;
    // Waited for, since showList() closes the desk on which the removal works.
    await this.desk.remove();
    this.showList();
  }

  /** On to another thing of the list. Older ones first become like the others. */
  private async move(item: ItemDocument): Promise<void> {
    // The conversion may take a while, and the former thing stays on the desk until it is done.
    this.open(await thingToEdit(item, this.desk.host));
  }

  /**
   * The desk comes first, because startTriggers() reads the triggers of whatever lies on it.
   */
  private open(item: Parameters<ItemDesk['open']>[0]): void {
    this.desk.open(item);
    this.panel().toTop();
    this.startTriggers();
  }

  /**
   * The former thing's actions are cleared before the new triggers are set and openActions() is
   * called; clearing later would wipe what has just been opened.
   */
  private startTriggers(): void {
    this.forgetActions();
    this.page.state.triggers = this.desk.item()?.triggers;
    openActions(this.page.open);
  }

  /**
   * Leaves state.triggers alone, which startTriggers() sets anew for each thing.
   */
  private forgetActions(): void {
    const { state } = this.page;
    state.action = null;
    state.secondAction = null;
    state.secondTriggers = undefined;
    state.activeSecondTrigger = undefined;
    state.npcTriggers = null;
  }
}
