/*
 * Drives the panel where a recipe is picked and worked on. A request arrives in change, which
 * keeps it in asked, clears the earlier choice and has read fill recipes. Readiness, chance and
 * yield are computed from the signals for skill, carried things, money and choice, so they follow
 * when one of these changes. The asked object doubles as a mark: after an await, read and
 * lookAgain compare it by identity and drop their answer if a newer request has come. make hands
 * the recipe to work, then updates the skill and counts the money again.
 */
import { loadOwnSkills } from '../../backend/records/bag';
import {
  afterRenderEffect,
  Component,
  computed,
  type ElementRef,
  inject,
  type OnDestroy,
  signal,
  viewChild,
} from '@angular/core';
import type { Crafted } from '../../catalogue';
import { BEGINNER, chanceOf, isMoney, takenBy, yieldOf } from '../../model/crafting';
import type { ItemDocument } from '../../model/item';
import { recipeOf, type RecipeBean, type RecipeDocument } from '../../model/recipe';
import { safeUrl } from '../../model/safe-url';
import { skillList, type UserSkill } from '../../model/skills';
import { knowRecipes, loadRecipes } from '../services/recipes';
import { watchCarried } from '../services/carried';
import { Page } from '../services/page';
import { CurrentWorld } from '../host/core/current-world';
import { IconComponent } from '../kit/icon/icon.component';
import { ThingsComponent, type Thing } from '../kit/lists/things.component';
import { SidePanelComponent } from '../kit/panel/side-panel.component';
import { EmptyComponent } from '../kit/states/empty.component';
import { LoadingComponent } from '../kit/states/loading.component';
import { TranslateModule } from '../texts/translate.module';
import './crafting.texts';
import { lesson } from './result';
import { saidSkill } from './said-skill';
import { work } from './work';

interface Ingredient {
  id: string;
  name: string;
  picture: string;
  wanted: number;
  held: number;
  tool: boolean;
}

/**
 * With a skill, the list holds its recipes; without one, object has to be there, as read builds
 * the single recipe from it.
 */
interface Given {
  param?: { skill?: UserSkill; name?: string };
  object?: RecipeDocument;
}

/**
 * The workbench: what a skill can make, what that takes and what of it is still missing, and what came of it. Opened with
 * a skill in `param`, or with one recipe in `object`.
 */
@Component({
  selector: 'craft-menu-modal',
  imports: [
    EmptyComponent,
    IconComponent,
    LoadingComponent,
    SidePanelComponent,
    ThingsComponent,
    TranslateModule,
  ],
  templateUrl: './craft-modal.component.html',
  styleUrl: './craft-modal.component.css',
})
export class CraftModalComponent implements OnDestroy {
  protected readonly address = safeUrl;
  protected readonly heading = signal('');
  /** Undefined until they have come. */
  protected readonly recipes = signal<readonly RecipeBean[] | undefined>(undefined);
  protected readonly failed = signal(false);
  protected readonly chosen = signal<RecipeBean | undefined>(undefined);
  protected readonly working = signal(false);
  protected readonly result = signal<Crafted | undefined>(undefined);
  /** Opened from the list of skills, and not at a thing in the room. */
  protected readonly isOfSkill = signal(false);
  private readonly skill = signal<UserSkill | undefined>(undefined);
  private readonly carried = signal<readonly ItemDocument[]>([]);
  /**
   * Balances by mint address, which is also the id of a money requisite.
   */
  private readonly money = signal<Record<string, number>>({});
  private readonly page = inject(Page);
  private readonly current = inject(CurrentWorld);
  /**
   * Stands below page because field initialisers run in order and this one reads it.
   */
  private readonly unregister = this.page.open.register('craftMenuModalClick', (given) => this.change(given));
  private readonly card = viewChild<ElementRef<HTMLElement>>('card');
  private asked: Given = {};
  private stop?: () => void;

  /**
   * The level never falls beneath BEGINNER, also when the user lacks the skill.
   */
  protected readonly level = computed(() => Math.max(BEGINNER, this.skill()?.value ?? 0));
  protected readonly ingredients = computed(() => this.ingredientsOf(this.chosen()));
  protected readonly lacks = computed(() => this.ingredients().some(({ wanted, held }) => held < wanted));
  /**
   * A level equal to minSkill is enough.
   */
  protected readonly unskilled = computed(() => this.level() < (this.chosen()?.minSkill ?? 0));
  /**
   * In whole per cent: 0.756 becomes 76.
   */
  protected readonly chance = computed(() =>
    this.chosen() ? Math.round(chanceOf(this.chosen()!, this.level()) * 100) : 0,
  );
  protected readonly makes = computed(() => (this.chosen() ? yieldOf(this.chosen()!, this.level()) : 0));
  /**
   * readiness reads the level, the bag and the money, so the details change with them even while
   * recipes stays the same.
   */
  protected readonly list = computed((): Thing[] =>
    (this.recipes() ?? []).map((recipe) => ({
      id: recipe.id,
      name: recipe.name,
      picture: recipe.thumbnail,
      detail: this.page.text(this.readiness(recipe)),
    })),
  );
  protected readonly learnt = computed(() => lesson(this.result() ?? { made: 0 }, this.page));

  constructor() {
    // On a small screen what a recipe takes, and what came of it, lies beneath the list.
    afterRenderEffect(() => {
      // Reading both signals is what makes the effect run again when they change; their values
      // aren't needed.
      this.chosen();
      this.result();
      this.card()?.nativeElement.scrollIntoView({ block: 'nearest' });
    });
  }

  ngOnDestroy(): void {
    this.unregister();
    this.stop?.();
  }

  /** The way back to all of them. */
  protected toSkills(): void {
    this.page.open.close('craftMenuModal');
    void this.page.open.open('skillsModal');
  }

  protected follow(): void {
    this.stop?.();
    this.stop = watchCarried(this.page, (things) => this.carried.set(things));
  }

  protected leave(): void {
    this.stop?.();
  }

  /**
   * Ignored during work, so picking from the list can't part the coming result from its recipe.
   */
  protected choose(id: string): void {
    if (this.working()) return;
    this.result.set(undefined);
    this.chosen.set(this.recipes()?.find((recipe) => recipe.id === id));
  }

  protected async make(): Promise<void> {
    const [recipe, { host }] = [this.chosen(), this.current];
    if (!recipe || !host || this.working()) return;
    const event = String(host.state.event!.id);
    this.result.set(undefined);
    this.working.set(true);
    try {
      this.result.set(await work(recipe, { event, recipe: recipe.id, takes: takenBy(recipe) }, host));
      // It may be another by now, or none.
      if (!this.result()) await this.lookAgain(recipe);
    } finally {
      // Also runs when work throws; the error then goes on to the caller, and neither skill nor
      // money is updated.
      this.working.set(false);
    }
    // What was learnt counts from now on.
    this.skill.update((skill) => skill && { ...skill, value: this.result()?.learnt?.now ?? skill.value });
    void this.count();
  }

  private async lookAgain({ id }: RecipeBean): Promise<void> {
    const { asked } = this;
    // A failed load becomes false, so the list stays as it was.
    const isRead = await loadRecipes(this.page).then(
      () => true,
      () => false,
    );
    if (!isRead || asked !== this.asked) return;
    const { eventRecipes } = this.page.state;
    // Keeps the order shown, swaps in the fresh records and drops recipes that are gone: A and B
    // with just B left become B.
    this.recipes.update((before) =>
      before?.flatMap((one) => eventRecipes.find((recipe) => recipe.id === one.id) ?? []),
    );
    this.chosen.set(this.recipes()?.find((recipe) => recipe.id === id));
  }

  /** The drawing page stands in a tab of its own: work goes on here meanwhile. */
  protected async changeSkill({ id, name }: RecipeBean): Promise<void> {
    const { dialogs, state, text } = this.page;
    const { confirmed } = await dialogs.ask({
      title: name,
      text: text('CRAFT_DRAW_TEXT'),
      confirm: text('YES'),
      cancel: text('CANCEL'),
    });
    const query = new URLSearchParams({ event: String(state.event?.id ?? ''), recipe: id });
    if (confirmed) window.open(`/draw?${query}`, '_blank', 'noopener');
  }

  private readiness(recipe: RecipeBean) {
    // The level comes first: a recipe beyond it says CRAFT_LATER whatever is carried. One that
    // takes nothing is ready, since every holds for an empty list.
    if (this.level() < recipe.minSkill) return 'CRAFT_LATER';
    return this.ingredientsOf(recipe).every(({ wanted, held }) => held >= wanted)
      ? 'CRAFT_READY'
      : 'CRAFT_LACKS';
  }

  private ingredientsOf(recipe: RecipeBean | undefined): Ingredient[] {
    return (recipe?.requisite ?? []).map((requisite) => {
      const { id, name, thumbnail, quantity, use } = requisite;
      const held = isMoney(requisite) ? (this.money()[id] ?? 0) : this.heldOf(id);
      return { id, name, picture: thumbnail, wanted: quantity, held, tool: !use && !isMoney(requisite) };
    });
  }

  /**
   * What is equipped doesn't count. A thing with a missing, zero or unreadable quantity counts as
   * one: 3 and undefined give 4.
   */
  private heldOf(recipe: string): number {
    return this.carried()
      .filter(({ recipeId, equipped }) => recipeId === recipe && !equipped)
      .reduce((sum, { quantity }) => sum + (Number(quantity) || 1), 0);
  }

  private change(asked: Given): Promise<void> {
    const { skill, name } = asked.param ?? {};
    // Set before read starts, as read takes its mark from it; answers to earlier requests are
    // dropped from here on.
    this.asked = asked;
    this.result.set(undefined);
    this.chosen.set(undefined);
    this.isOfSkill.set(skill !== undefined);
    // The translated name goes into the heading alone; the skill itself keeps its stored name.
    this.heading.set(skill ? saidSkill(skill, this.page.state.event).name : (name ?? ''));
    void this.count();
    return this.read();
  }

  protected async read(): Promise<void> {
    const { asked } = this;
    const { state } = this.page;
    const { skill } = asked.param ?? {};
    this.recipes.set(undefined);
    this.failed.set(false);
    try {
      // Loaded when the page's state has none yet; otherwise the skills already there are used.
      if (!state.userEventSkills) await loadOwnSkills(this.page);
      if (skill) await knowRecipes(this.page);
    } catch (error) {
      console.error('The recipes could not be read.', error);
      // An old request that fails late leaves the newer one's screen alone.
      if (asked === this.asked) this.failed.set(true);
      return;
    }
    // Another list may have been opened meanwhile.
    if (asked !== this.asked) return;
    if (!skill) return this.show(recipeOf(asked.object!));
    this.skill.set(skill);
    // Ids are compared as strings, so 7 and '7' match.
    this.recipes.set(
      state.eventRecipes.filter(
        ({ kind, skillId }) => kind === 'craft' && String(skillId) === String(skill.id),
      ),
    );
  }

  /** One recipe that was found in the room. */
  private show(recipe: RecipeBean): void {
    // Matched by stored name; a skill the user lacks gives undefined and so the lowest level.
    this.skill.set(skillList(this.page.state.userEventSkills).find(({ name }) => name === recipe.skill.name));
    this.recipes.set([recipe]);
    this.chosen.set(recipe);
  }

  private async count(): Promise<void> {
    const { state, wallets } = this.page;
    // A failed request counts as an empty purse: money requisites then show 0 held.
    const tokens = await wallets.getTokenBalance('user', state.instagramUser!.uid).catch(() => []);
    this.money.set(
      Object.fromEntries(tokens.map(({ mint_address, ui_amount }) => [mint_address, ui_amount])),
    );
  }
}
