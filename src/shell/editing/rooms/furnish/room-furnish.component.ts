/*
 * Lets the user pick a thing from the shelves and hands it to Placing, which puts it where the
 * world reports a click. On start the shelves are read and the desk receives this tool's undo;
 * `found` then narrows the shelves to what the search asks for. There is one Placing per host and
 * it outlives this component, so its list is trimmed on entry and its choice dropped on leaving.
 * When company stock moves, only the stock shelf is read again. A menu offers further tasks, among
 * them fixing or loosening everything in the room.
 */
import { Component, computed, effect, inject, type OnDestroy, type OnInit, signal } from '@angular/core';
import { plain } from '../../../../model/texts/letters';
import { SearchComponent } from '../../../kit/forms/search.component';
import { IconComponent } from '../../../kit/icon/icon.component';
import { ThingsComponent, type Thing } from '../../../kit/lists/things.component';
import { MenuComponent, type MenuAction } from '../../../kit/menu/menu.component';
import { EmptyComponent } from '../../../kit/states/empty.component';
import { LoadingComponent } from '../../../kit/states/loading.component';
import { refusalText } from '../../../services/refusals.texts';
import { TranslateModule } from '../../../texts/translate.module';
import { TranslationService } from '../../../texts/translation.service';
import { pictureOf } from '../../things/picture-of';
import { RoomDesk } from '../room-desk';
import './furnish.texts';
import { chooseOwnPicture } from './own-picture';
import { placingIn } from './placing';
import { readShelves, readStock, type Furnishing, type Shelf } from './shelf';
import { createItemFromRecipe, mayMake } from './to-bag';
import { setupItemSpaces, solveBugs } from './upkeep';

type Task = 'edit' | 'bag' | 'media' | 'fix' | 'loosen' | 'icons';

/** Furnishing from a shelf with pictures: what is chosen stands where one clicks in the room. */
@Component({
  selector: 'room-furnish',
  imports: [
    EmptyComponent,
    IconComponent,
    LoadingComponent,
    MenuComponent,
    SearchComponent,
    ThingsComponent,
    TranslateModule,
  ],
  templateUrl: './room-furnish.component.html',
  styleUrl: './room-furnish.component.css',
})
export class RoomFurnishComponent implements OnInit, OnDestroy {
  protected readonly shelves = signal<Shelf[] | undefined>(undefined);
  protected readonly failed = signal(false);
  protected readonly search = signal('');
  private readonly desk = inject(RoomDesk);
  private readonly texts = inject(TranslationService);
  protected readonly host = this.desk.host;
  /**
   * Templates reach only members of the class, so the imported function is held here.
   */
  protected readonly chooseOwnPicture = chooseOwnPicture;
  protected readonly placing = placingIn(this.host);

  /**
   * Search and names both go through `plain`, so they are compared in the same form. Shelves
   * without a match drop out, and until the shelves are read the result is empty.
   */
  protected readonly found = computed(() => {
    const wanted = plain(this.search());
    return (this.shelves() ?? [])
      .map(({ id, name, furnishings }) => ({
        id,
        name: name ?? this.host.text(id === 'stock' ? 'FURNISH_STOCK' : 'FURNISH_RECIPES'),
        things: furnishings
          .filter(({ thing }) => plain(thing.name).includes(wanted))
          .map((one) => this.shown(one)),
      }))
      .filter(({ things }) => things.length);
  });

  /**
   * `as const` keeps an id such as 'bag' from widening to a string, which Task would not accept.
   */
  protected readonly tasks = computed((): MenuAction<Task>[] => [
    { id: 'edit', label: this.host.text('FURNISH_EDIT'), icon: 'edit' },
    ...(mayMake(this.host)
      ? [{ id: 'bag' as const, label: this.host.text('FURNISH_TO_BAG'), icon: 'bag' as const }]
      : []),
    ...(this.host.open.knows('roomMediaControlModal')
      ? [{ id: 'media' as const, label: this.host.text('FURNISH_MEDIA'), icon: 'video' as const }]
      : []),
    { id: 'fix', label: this.host.text('FURNISH_FIX'), icon: 'lock' },
    { id: 'loosen', label: this.host.text('FURNISH_LOOSEN'), icon: 'unlock' },
    ...(this.desk.room.textures?.icons?.length
      ? [{ id: 'icons' as const, label: this.host.text('FURNISH_ICONS'), icon: 'image' as const }]
      : []),
  ]);

  constructor() {
    effect(() => this.desk.pointing.set(this.placing.chosen() !== undefined));
    // Placing may already have counted moves before this component existed. An effect also runs
    // once at the start, and the comparison keeps that run from reading the stock again: with 3
    // before, 3 does nothing, and the next move to 4 restocks.
    const before = this.placing.stockMoves();
    effect(() => {
      if (this.placing.stockMoves() !== before) void this.restock();
    });
  }

  ngOnInit(): void {
    // Drops steps made in other rooms, so undo can't reach back into them.
    this.placing.begin();
    // `canUndo` is a signal, so the panel's button follows it when it calls `can`.
    this.desk.undoing.set({ can: this.placing.canUndo, undo: () => this.placing.undo() });
    void this.load();
  }

  ngOnDestroy(): void {
    // Goes through `choose` so that the world hears of it too; with nothing chosen, a later click
    // puts nothing.
    this.placing.choose(undefined);
  }

  protected async load(): Promise<void> {
    this.failed.set(false);
    try {
      this.shelves.set(await readShelves(this.host, this.texts.inUse));
    } catch (error) {
      console.error('The shelf could not be read.', error);
      this.failed.set(true);
    }
  }

  protected choose(id: string): void {
    const all = (this.shelves() ?? []).flatMap(({ furnishings }) => furnishings);
    const furnishing = all.find((one) => one.id === id);
    // Pressing the chosen thing again gives it up. An id that is on no shelf also clears the
    // choice.
    this.placing.choose(this.placing.chosen()?.id === id ? undefined : furnishing);
  }

  protected async run(task: Task): Promise<void> {
    const { room, host } = this.desk;
    const { dialogs, open, text, toasts } = host;
    if (task === 'edit') {
      open.close('editRoomModal');
      return void open.open('itemManipulationModal', { object: null });
    }
    if (task === 'bag') return createItemFromRecipe(host);
    if (task === 'media') return void open.open('roomMediaControlModal');
    // Asked before anything is changed, so a no ends here without a message.
    if (task === 'loosen' && !(await this.maySetLoose())) return;
    try {
      if (task === 'icons') await solveBugs(room, host.backend);
      else await setupItemSpaces(task === 'fix', room, host.backend);
      // The other tasks have returned by now, so three entries are enough. A new task that gets
      // this far without an entry fails to compile.
      const told = { icons: 'FURNISH_ICONS_DONE', fix: 'FURNISH_FIXED', loosen: 'FURNISH_LOOSE' } as const;
      toasts.show(text(told[task]), 'check');
    } catch (error) {
      console.error('The room could not be put in order.', error);
      await dialogs.fail(refusalText(error, { text }, 'FURNISH_FAILED'));
    }
  }

  /** What was placed leaves the company's shelf; the last piece takes its picture along. */
  private async restock(): Promise<void> {
    const stock = await readStock(this.host, this.desk.room);
    // The fresh stock takes the place of the old one by id and stands first; the other shelves
    // keep their order.
    this.shelves.update((all) => [stock, ...(all ?? []).filter(({ id }) => id !== stock.id)]);
    const chosen = this.placing.chosen();
    // Recipes and own pictures have no stock count, so they stay chosen.
    if (!chosen?.stock) return;
    const next = stock.furnishings.find(({ id }) => id === chosen.id);
    // Set directly, as `choose` would send the thing to the world again in the middle of placing.
    // Only the entry behind it is renewed, with the stock as it is now.
    if (next) this.placing.chosen.set(next);
    else this.placing.choose(undefined);
  }

  private shown({ id, thing, stock }: Furnishing): Thing {
    return {
      id,
      name: thing.name,
      picture: pictureOf(thing, this.desk.room),
      ...(stock && { count: stock.left }),
    };
  }

  private async maySetLoose(): Promise<boolean> {
    const { dialogs, text } = this.host;
    const { confirmed } = await dialogs.ask({
      title: text('FURNISH_LOOSEN'),
      text: text('FURNISH_LOOSEN_TEXT'),
      confirm: text('YES'),
      cancel: text('CANCEL'),
      focusConfirm: false,
    });
    return confirmed;
  }
}
