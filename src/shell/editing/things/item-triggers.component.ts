import {
  Component,
  computed,
  ElementRef,
  inject,
  type OnDestroy,
  type OnInit,
  signal,
  viewChild,
} from '@angular/core';
import {
  actionKind,
  hasReach,
  ITEM_MENUS,
  menuOnTiles,
  reachOf,
  recordOf,
  type ActionMenu,
  type ItemAction,
  type ItemTrigger,
  type TriggerMap,
} from '../../../model/actions';
import type { Values } from '../../../model/actions/fields/field';
import { hasLook, type ItemDocument } from '../../../model/item';
import { newId } from '../../../model/ids';
import { copyOf, sameValue } from '../../../model/merge';
import { viewOf } from '../../../model/room';
import { IconComponent } from '../../kit/icon/icon.component';
import { NumberComponent } from '../../kit/forms/number.component';
import { SelectComponent } from '../../kit/forms/select.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { ActionEditorComponent } from '../actions/action-editor.component';
import { hasForm, outcomesOf } from '../actions/hand-over';
import { Offers } from '../actions/offers/offers.service';
import { changedIn, type Unfinished, type UnfinishedInner } from '../actions/unfinished';
import { Page } from '../../services/page';
import { ActionListComponent } from './action-list.component';
import { ActionTriggerComponent } from './action-triggers.component';
import { characterVerb, makeCharacter } from './character';
import { ItemDesk } from './item-desk';
import { emptyKinds, without } from './offered-kinds';

const TRIGGERS: readonly [name: ItemTrigger, text: TextKey][] = [
  ['onClick', 'ITEM_ON_CLICK'],
  ['onClose', 'ITEM_ON_CLOSE'],
  ['onGrab', 'ITEM_ON_GRAB'],
  ['onHandClick', 'ITEM_ON_HAND_CLICK'],
  ['onOver', 'ITEM_ON_OVER'],
];

interface Edited {
  /** By which it is known among those that wait. */
  name: string;
  trigger: ItemTrigger;
  before: ItemAction;
  action: ItemAction;
  /** What was typed when its form was left before. */
  kept?: Unfinished | undefined;
}

/** What the thing does when: every trigger with its actions reads as a sentence. One action is edited at a time. */
@Component({
  selector: 'item-triggers',
  host: { '(window:pagehide)': 'go()' },
  imports: [
    ActionEditorComponent,
    ActionListComponent,
    ActionTriggerComponent,
    IconComponent,
    NumberComponent,
    SelectComponent,
    TranslateModule,
  ],
  providers: [Offers],
  template: `
    <div class="sheet-body">
      @if (open(); as edited) {
        <button type="button" class="text-button" (click)="finish()">
          <kit-icon name="left" />{{ 'ITEM_BACK' | translate }}
        </button>
        @if (edited.trigger === 'onClose' && measuresOf(edited.action); as texts) {
          <div class="near">
            <kit-number
              [label]="texts.wide | translate"
              unit="m"
              [min]="0"
              [value]="reachOf(edited.action).dx"
              (valueChange)="reach(edited.action, 'dx', $event)"
            />
            <kit-number
              [label]="texts.deep | translate"
              unit="m"
              [min]="0"
              [value]="reachOf(edited.action).dy"
              (valueChange)="reach(edited.action, 'dy', $event)"
            />
          </div>
        }
        @if (edited.action.kind === 'npcTalk') {
          <button type="button" class="text-button" (click)="editor.save() && makeCharacter(desk)">
            <kit-icon name="user" />{{ characterVerb(desk.item()!) | translate }}
          </button>
        }
        <action-editor
          #editor
          [kind]="edited.action.kind"
          [typed]="edited.kept?.typed ?? {}"
          (cancelled)="cancel()"
          (changed)="preview($event)"
        >
          @if (outcomesOf(edited.action.kind).length) {
            <action-triggers [unfinished]="edited.kept?.inner" (changed)="keep()" />
          }
        </action-editor>
      } @else {
        @for (trigger of triggers; track trigger[0]) {
          <section>
            <h3>{{ trigger[1] | translate }}</h3>
            <action-list
              [actions]="shown(trigger[0])"
              [menu]="offered(trigger[0])"
              [waits]="waits"
              (added)="add(trigger[0], $event)"
              (edited)="edit(trigger[0], shown(trigger[0])[$event])"
              (removed)="remove(trigger[0], $event)"
            />
            @if (usesHands(trigger[0])) {
              <kit-select
                [label]="'ITEM_HAND' | translate"
                [options]="hands()"
                [value]="handOf(trigger[0])"
                (valueChange)="selectHand(trigger[0], $event)"
              />
            }
          </section>
        }
      }
    </div>
  `,
  styles: `
    section {
      display: grid;
      gap: var(--gap-2);
      padding-bottom: var(--gap-3);
      border-bottom: 1px solid var(--line);
    }

    h3 {
      margin: 0;
      font-size: var(--size-text);
    }

    .near {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--gap-3);
    }
  `,
})
export class ItemTriggersComponent implements OnInit, OnDestroy {
  protected readonly triggers = TRIGGERS;
  protected readonly outcomesOf = outcomesOf;
  protected readonly reachOf = reachOf;
  protected readonly open = signal<Edited | undefined>(undefined);
  protected readonly desk = inject(ItemDesk);
  protected readonly characterVerb = characterVerb;
  protected readonly makeCharacter = makeCharacter;
  private readonly page = inject(Page);
  private readonly ends: (() => void)[] = [];
  private readonly editor = viewChild(ActionEditorComponent);
  private readonly offers = inject(Offers);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly empty = signal<readonly string[]>([]);
  private isTouched = false;
  private stood?: ReturnType<typeof poseOf>;

  private readonly unfinished = this.desk.unfinished;
  private readonly begun = computed(() =>
    Object.entries(this.unfinished.changes() as Record<string, Unfinished>).map(
      ([id, { trigger, kind }]) => ({ trigger, action: { id, kind, param: {} } }),
    ),
  );

  ngOnInit(): void {
    void emptyKinds(this.offers).then((kinds) => this.empty.set(kinds));
    this.desk.finish = () => this.finish();
    this.ends.push(
      this.page.open.register('trigger-reload', () => this.shut()),
      this.page.open.register('trigger-action-done', () => this.actionDone()),
    );
  }

  ngOnDestroy(): void {
    // Whoever turns to something else has finished by now. What went with the page waits in `unfinished`.
    this.desk.finish = () => {};
    for (const end of this.ends) end();
  }

  protected menuOf(trigger: ItemTrigger): ActionMenu {
    return viewOf(this.page.state.room!) === 'flat' ? menuOnTiles(trigger) : ITEM_MENUS[trigger];
  }

  /** Whom one meets needs no list. */
  protected offered(trigger: ItemTrigger): ActionMenu {
    return trigger === 'onClose' ? this.menuOf(trigger) : without(this.menuOf(trigger), this.empty());
  }

  protected listOf(trigger: ItemTrigger): ItemAction[] {
    return this.map()[trigger] ?? [];
  }

  /** The settings of a new action open. Before they are done visitors aren't offered it. */
  protected add(trigger: ItemTrigger, kind: string): void {
    // Somebody else may add the same at this moment: they are two.
    const action: ItemAction = { id: newId(), kind, param: {} };
    if (hasForm(kind) || trigger === 'onClose') {
      this.edit(trigger, action);
      this.show(action.param);
      return;
    }
    (this.map()[trigger] ??= []).push(action);
    this.store();
  }

  /** What is stored, and what was begun and can't be yet. */
  protected shown(trigger: ItemTrigger): ItemAction[] {
    const stored = this.listOf(trigger);
    const names = new Set(stored.map((action) => this.nameOf(trigger, action)));
    const begun = this.begun().filter((one) => one.trigger === trigger && !names.has(one.action.id));
    return [...stored, ...begun.map(({ action }) => action)];
  }

  protected edit(trigger: ItemTrigger, chosen: ItemAction | undefined): void {
    if (!chosen) return;
    const action = this.listOf(trigger).includes(chosen) ? chosen : copyOf(chosen);
    const before = copyOf(action);
    const name = this.nameOf(trigger, action);
    const waiting = this.unfinished.changes()[name];
    // Another one may have taken the place of an older one.
    const kept = waiting?.kind === action.kind ? waiting : undefined;
    if (kept) {
      action.param = { ...action.param, ...copyOf(kept.beside) };
      if (kept.triggers) action.triggers = copyOf(kept.triggers);
    }
    this.page.state.action = action;
    this.page.state.activeTrigger = trigger;
    this.page.state.secondTriggers = action.triggers ?? {};
    this.isTouched = kept !== undefined;
    this.stood = action.kind === 'walkAnimation' ? poseOf(this.desk.item()) : undefined;
    this.open.set({ name, trigger, before, action, kept });
  }

  protected remove(trigger: ItemTrigger, index: number): void {
    const list = this.listOf(trigger);
    this.unfinished.drop([this.nameOf(trigger, this.shown(trigger)[index]!)]);
    if (index >= list.length) return;
    const [gone] = list.splice(index, 1);
    const item = this.desk.item();
    // What only burned because of it would burn on.
    if (
      item?.kind &&
      item.kind === itemKindOf(gone, trigger) &&
      !list.some(({ kind }) => kind === gone?.kind)
    )
      item.kind = '';
    this.store();
  }

  /** The room shows what the action would be; nothing is stored before it is done. */
  protected preview(param: Values): void {
    this.isTouched = true;
    this.show(param);
    this.keep();
  }

  /** What is being typed outlives the page. */
  protected keep(): void {
    const [edited, editor] = [this.open(), this.editor()];
    if (edited && editor) this.await(edited, editor.unsaved(), editor.inner()?.unsaved());
  }

  private await(edited: Edited, typed: Values, inner?: UnfinishedInner): void {
    const { name, trigger, action, before } = edited;
    // Once the action is stored its form has gone.
    const isOpen = this.open() === edited;
    const beside = isOpen ? changedIn(action.param, before.param, sameValue) : {};
    const triggers = isOpen && !sameValue(action.triggers, before.triggers) ? action.triggers : undefined;
    const waits = { trigger, kind: action.kind, typed, beside: copyOf(beside) };
    // A new one also waits when all that was chosen is what it would have been anyway.
    const isBegun = isOpen && !this.listOf(trigger).includes(action);
    if (isBegun || inner || triggers || Object.keys({ ...typed, ...beside }).length)
      this.unfinished.type({
        [name]: { ...waits, ...(triggers && { triggers: copyOf(triggers) }), ...(inner && { inner }) },
      });
    else this.unfinished.drop([name]);
  }

  protected cancel(): void {
    const edited = this.open();
    if (edited) this.unfinished.drop([edited.name]);
    this.shut();
  }

  /**
   * Back to all actions, with this one as it was before: how near is near and what follows on it are written at once.
   */
  private shut(): void {
    const edited = this.open();
    const wasOpen = edited !== undefined;
    if (edited) this.undo(edited);
    this.open.set(undefined);
    this.page.state.action = null;
    this.putBack();
    const item = this.desk.item();
    // The room has shown what is not to be.
    if (wasOpen && item) this.desk.host.world.send('updateItem', { item: copyOf(item) });
  }

  /** Whoever turns to something else keeps what they have set up. What can't be stored waits here, and is named. */
  protected finish(): void {
    this.takeField();
    const [edited, editor] = [this.open(), this.editor()];
    if (!edited) return;
    const isChanged = this.isTouched || editor?.inner() || !sameValue(edited.action, edited.before);
    if (!editor || !(isChanged || this.isChosen(edited, editor))) return this.shut();
    const inner = editor.inner()?.leave();
    this.await(edited, editor.leave(), inner);
    this.shut();
  }

  /** The page goes, and with it everything that is only in its form. */
  protected go(): void {
    this.takeField();
    const [edited, editor] = [this.open(), this.editor()];
    if (edited && editor && this.isChosen(edited, editor)) this.keep();
  }

  /** A new one that needs no settings: choosing it was all there was to do. */
  private isChosen(edited: Edited, editor: ActionEditorComponent): boolean {
    return placeIn(this.listOf(edited.trigger), edited) < 0 && editor.isComplete();
  }

  /** Some fields are read when they are left. */
  protected takeField(): void {
    const { activeElement } = document;
    if (activeElement instanceof HTMLElement && this.element.contains(activeElement)) activeElement.blur();
  }

  protected reach({ param }: ItemAction, axis: 'dx' | 'dy', value: number): void {
    param[axis] = value;
    this.keep();
  }

  /** What the two numbers over an action mean, where it has any use for them. */
  protected measuresOf(action: ItemAction): Record<'wide' | 'deep', TextKey> | undefined {
    if (!hasReach(action)) return undefined;
    const isSeen = hasLook(this.desk.item() ?? {});
    // Water is as large as the thing was, whoever is near.
    if (action.kind === 'water')
      return isSeen ? undefined : { wide: 'ITEM_WATER_WIDE', deep: 'ITEM_WATER_DEEP' };
    return { wide: 'ITEM_NEAR_WIDE', deep: 'ITEM_NEAR_DEEP' };
  }

  protected usesHands(trigger: ItemTrigger): boolean {
    // Whoever only comes near, or looks, does so without hands.
    if (trigger === 'onClose' || trigger === 'onOver') return false;
    return this.listOf(trigger).some(({ kind }) => {
      const known = actionKind(kind);
      return known !== undefined && recordOf(known).hands === true;
    });
  }

  protected hands() {
    return [
      { value: '', label: this.page.text('ITEM_HAND_ANY') },
      { value: 'left', label: this.page.text('ITEM_HAND_LEFT') },
      { value: 'right', label: this.page.text('ITEM_HAND_RIGHT') },
    ];
  }

  protected handOf(trigger: ItemTrigger): string {
    return this.listOf(trigger).find(({ param }) => param.hand)?.param.hand ?? '';
  }

  protected selectHand(trigger: ItemTrigger, hand: string): void {
    for (const { param } of this.listOf(trigger)) param.hand = hand;
    this.store();
  }

  private show(param: Values): void {
    const edited = this.open();
    const present = this.desk.item();
    if (!edited || !present) return;
    const item = copyOf(present);
    const list = ((item.triggers ??= {})[edited.trigger] ??= []);
    const place = placeIn(list, edited);
    const action = { ...edited.action, param: param as ItemAction['param'] };
    list.splice(place < 0 ? list.length : place, 1, action);
    this.desk.host.world.send('updateItem', { item });
  }

  private undo(edited: { trigger: ItemTrigger; before: ItemAction; action: ItemAction }): void {
    const { trigger, before, action } = edited;
    const list = this.listOf(trigger);
    const place = placeIn(list, edited);
    if (place < 0 || sameValue(action, before)) return;
    list.splice(place, 1, before);
    this.store();
  }

  /** The action's editor has written into it. */
  private actionDone(): void {
    const edited = this.open();
    const { action } = this.page.state;
    if (!edited || !action) return;
    this.unfinished.drop([edited.name]);
    const list = (this.map()[edited.trigger] ??= []);
    const place = placeIn(list, edited);
    list.splice(place < 0 ? list.length : place, 1, action);
    if (edited.trigger === 'onHandClick') letHold(this.map());
    this.open.set(undefined);
    this.page.state.action = null;
    this.putBack();
    this.store();
  }

  /** The thing was posed along its way. It stays where it stood before. */
  private putBack(): void {
    const { stood } = this;
    this.stood = undefined;
    if (stood && !sameValue(stood, poseOf(this.desk.item()))) this.desk.change(stood);
  }

  /** Older actions have no id: their place tells them apart. */
  private nameOf(trigger: ItemTrigger, action: ItemAction): string {
    return action.id ?? `${trigger} ${this.listOf(trigger).indexOf(action)}`;
  }

  protected readonly waits = (action: ItemAction): boolean => {
    const waiting = this.unfinished.changes();
    return this.triggers.some(([trigger]) => this.nameOf(trigger, action) in waiting);
  };

  private map(): TriggerMap {
    const item = this.desk.item();
    return item ? (item.triggers ??= {}) : {};
  }

  private store(): void {
    this.page.state.triggers = this.map();
    void this.page.open.open('item-trigger-reload');
  }
}

/** What an action makes of its thing. */
function itemKindOf({ kind }: Partial<ItemAction> = {}, trigger: ItemTrigger): string | undefined {
  const known = actionKind(kind ?? '');
  return known && recordOf(known).itemKind?.(trigger);
}

/** One uses in the hand only what one can take there. */
function letHold(triggers: TriggerMap): void {
  if (!triggers.onGrab?.length)
    triggers.onGrab = [{ id: newId(), kind: 'equipable', param: { location: 'hand' } }];
}

const poseOf = ({ position, rotation, scale }: ItemDocument = {}) => copyOf({ position, rotation, scale });

/** Where the action in edit stands by now: others may have changed the list around it. */
function placeIn(
  list: readonly ItemAction[],
  { action, before }: { action: ItemAction; before: ItemAction },
): number {
  const own = list.indexOf(action);
  return own >= 0
    ? own
    : list.findIndex((one) => (before.id ? one.id === before.id : sameValue(one, before)));
}
