/*
 * Shows what the user carries and, if a container was handed over, keeps that container for
 * display beside it. The registered opener runs `change`, which resets the choice and takes over
 * what was handed, while `follow` and `leave` start and end the watch on the bag. The choice is
 * kept as an id; `chosen` looks it up in the current list, and `verbs` derives from that what can
 * be done with it. So a thing that leaves the bag also loses its verbs without any tidying up.
 */
import { Component, computed, inject, type OnDestroy, signal } from '@angular/core';
import type { ItemDocument } from '../../model/item';
import { isGuest } from '../../model/ids';
import { isTitle } from '../../model/titles';
import { CurrentWorld } from '../host/core/current-world';
import { LogInButtonComponent } from '../services/log-in-button.component';
import { Page } from '../services/page';
import { SearchComponent } from '../kit/forms/search.component';
import { IconComponent } from '../kit/icon/icon.component';
import { named } from '../kit/lists/long-list';
import { ThingsComponent } from '../kit/lists/things.component';
import { SidePanelComponent } from '../kit/panel/side-panel.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { TabsComponent, type Tab } from '../kit/tabs/tabs.component';
import { TranslateModule } from '../texts/translate.module';
import './bag.texts';
import { ChestComponent } from './chest.component';
import { BagContents, shown } from './contents';
import { Look } from './look';
import { MoneyComponent } from './money.component';
import { give } from './parting';
import { ThingCardComponent } from './thing-card.component';
import { WALLET } from './unique';
import { verbsFor } from './verbs';
import { WardrobeComponent } from './wardrobe.component';

type Part = 'things' | 'clothes';

/** Below this, one sees everything at a glance. */
const MANY = 16;
/** A bag shows that there is room in it. */
const PLACES = 12;

/** What the user carries, beside the world. Opened with a container as `object`, it shows what is inside that too. */
@Component({
  selector: 'container-modal',
  imports: [
    ChestComponent,
    EmptyComponent,
    IconComponent,
    LoadingComponent,
    LogInButtonComponent,
    MoneyComponent,
    SearchComponent,
    SidePanelComponent,
    TabsComponent,
    ThingCardComponent,
    ThingsComponent,
    TranslateModule,
    WardrobeComponent,
  ],
  templateUrl: './bag-modal.component.html',
  styleUrl: './bag-modal.component.css',
})
export class BagModalComponent implements OnDestroy {
  protected readonly bag = inject(BagContents);
  protected readonly places = PLACES;
  protected readonly part = signal<Part>('things');
  protected readonly search = signal('');
  protected readonly container = signal<ItemDocument | undefined>(undefined);
  protected readonly guest = signal(false);
  protected readonly open = signal(false);
  /**
   * An id and not the thing itself, so that a list brought up to date shows the thing's new data.
   */
  private readonly chosenId = signal<string | null>(null);
  private readonly page = inject(Page);
  private readonly current = inject(CurrentWorld);
  private readonly look = inject(Look);
  /**
   * Needs `page` from above, since fields are set up in order. The function it returns has to be
   * called in `ngOnDestroy`, or the opener would keep calling a component that is gone.
   */
  private readonly unregister = this.page.open.register('containerModalClick', ({ param }) =>
    this.change(param?.give),
  );
  private stop?: () => void;

  protected readonly tabs = computed((): Tab<Part>[] => [
    { id: 'things', label: this.page.text('BAG_THINGS'), icon: 'bag' },
    { id: 'clothes', label: this.page.text('BAG_CLOTHES'), icon: 'clothes' },
  ]);
  /**
   * With 16 things this is still false, with 17 it is true. A list that has not come yet counts as
   * 0.
   */
  protected readonly many = computed(() => (this.bag.things()?.length ?? 0) > MANY);
  /**
   * Text left in the search is ignored once the bag is small again, so it can't hide things there.
   * Only worn things get the extra label; the others get an empty one.
   */
  protected readonly list = computed(() => {
    const wanted = this.many() ? this.search() : '';
    const worn = this.page.text('BAG_WORN');
    return named(this.bag.things() ?? [], ({ name }) => name, wanted).map((thing) =>
      shown(thing, thing.equipped ? worn : ''),
    );
  });
  /**
   * With nothing chosen the id is null, which doesn't match a thing without an `objectId` either,
   * as that is undefined.
   */
  protected readonly chosen = computed(() =>
    this.bag.things()?.find(({ objectId }) => objectId === this.chosenId()),
  );
  /**
   * Empty until a thing is chosen and there is a host. `wear` is bound here to this thing and this
   * host, so `verbsFor` only has to say on or off.
   */
  protected readonly verbs = computed(() => {
    const [thing, { host }] = [this.chosen(), this.current];
    const recipe = thing && this.bag.recipeOf(thing);
    if (!thing || !host) return [];
    const wear = (on: boolean) => this.look.wear(thing.objectId!, on, host);
    return verbsFor({ thing, recipe, wear, away: () => this.hide() }, host);
  });

  ngOnDestroy(): void {
    this.unregister();
    this.stop?.();
  }

  protected descriptionOf(thing: ItemDocument): string | undefined {
    // Who holds a plot's deed owns it.
    if (isTitle(thing) && thing.location !== WALLET) return this.page.text('BAG_TITLE');
    // An empty description counts as a missing one, hence `||`; the recipe's text then takes its
    // place.
    return thing.description || this.bag.recipeOf(thing)?.description;
  }

  /**
   * A second click on the same thing drops the choice: 'a' after 'a' gives null, 'b' after 'a'
   * gives 'b'.
   */
  protected choose(id: string): void {
    this.chosenId.update((before) => (before === id ? null : id));
  }

  protected get chosenOne(): string | null {
    return this.chosenId();
  }

  /**
   * Ends an earlier watch first. Otherwise its stop function would be overwritten and nothing
   * could end it any more.
   */
  protected follow(): void {
    this.stop?.();
    this.stop = this.bag.follow();
    this.open.set(true);
  }

  /**
   * Forgets the stop function after calling it, so that `ngOnDestroy` doesn't call it a second
   * time.
   */
  protected leave(): void {
    this.stop?.();
    this.stop = undefined;
    this.open.set(false);
  }

  /** With what one has learnt in this world. */
  protected get canCraft(): boolean {
    // Both must hold: the host's state has an event, and the opener knows the modal that `craft`
    // opens. Without a host the chain gives undefined, which becomes false.
    return Boolean(this.current.host?.state.event) && this.page.open.knows('skillsModal');
  }

  protected craft(): void {
    this.hide();
    void this.page.open.open('skillsModal');
  }

  private hide(): void {
    this.page.open.close('containerModal');
  }

  /**
   * Expects a host and a gift with an id. It goes back to the things first, so that the gift is
   * the chosen one while it is being given.
   */
  private offer(gift: ItemDocument): void {
    this.part.set('things');
    this.chosenId.set(gift.objectId!);
    void give(gift, this.current.host!);
  }

  /** Takes what was handed over. */
  private change(gift?: ItemDocument): void {
    // What was handed over is read before `state.object` is emptied.
    const { state } = this.bag;
    const { object } = this.page.open.handed('containerModalClick');
    state.object = null;
    // An object without an id is no container that could be opened, so only the bag is shown.
    this.container.set(object?.objectId ? object : undefined);
    this.guest.set(isGuest(state.instagramUser?.uid));
    this.chosenId.set(null);
    this.current.host?.world.send('getPosition', { params: '' });
    // Has to come last: the reset of the choice above would otherwise undo the one that `offer`
    // makes.
    if (gift) this.offer(gift);
  }
}
