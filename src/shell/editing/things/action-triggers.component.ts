/*
 * Edits what follows when the action around it succeeds, fails or ends. It shows either one list
 * for each outcome or the editor of a single follow-up, depending on whether something is open.
 * The data lies in the page's shared state: edit puts the follow-up there, its editor works on it,
 * and the message 'trigger-action-second-done' makes actionDone write it into its list. While a
 * follow-up is open, the editor around it holds this component as its inner form and can finish,
 * leave or ask for what is unsaved.
 */
import {
  Component,
  inject,
  input,
  type OnDestroy,
  type OnInit,
  output,
  signal,
  viewChild,
} from '@angular/core';
import {
  buttonFor,
  SECOND_LEVEL_MENU,
  type ActionTrigger,
  type Answer,
  type ItemAction,
  type ResultButton,
} from '../../../model/actions';
import type { Values } from '../../../model/actions/fields/field';
import { ColourComponent } from '../../kit/forms/colour.component';
import { TextComponent } from '../../kit/forms/text.component';
import { Page } from '../../services/page';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { ActionEditorComponent } from '../actions/action-editor.component';
import { outcomesOf } from '../actions/hand-over';
import { Offers } from '../actions/offers/offers.service';
import type { InnerForm, UnfinishedInner } from '../actions/unfinished';
import { ActionListComponent } from './action-list.component';
import { emptyKinds, without } from './offered-kinds';

/**
 * Outcomes without a text here are dropped by triggers, which is why the template may count on
 * finding one.
 */
const TEXTS: Partial<Record<ActionTrigger, TextKey>> = {
  onSuccess: 'ITEM_ON_SUCCESS',
  onFail: 'ITEM_ON_FAIL',
  onClose: 'ITEM_ON_END',
};

/**
 * Narrows the type as well, so that label can use the trigger as a key of the action's parameters.
 * onClose is no answer and has no button.
 */
const isAnswer = (trigger: ActionTrigger): trigger is Answer =>
  trigger === 'onSuccess' || trigger === 'onFail';

/** What follows on an action's outcome. Stored with the action, when that is done. */
@Component({
  selector: 'action-triggers',
  // The action around it has a form of its own.
  host: { '(submit)': '$event.stopPropagation()' },
  imports: [ActionEditorComponent, ActionListComponent, ColourComponent, TextComponent, TranslateModule],
  template: `
    @if (open(); as edited) {
      <action-editor
        [kind]="edited.action.kind"
        [typed]="edited.typed"
        (cancelled)="cancel()"
        (changed)="touch()"
      />
    } @else {
      @for (trigger of triggers(); track trigger) {
        <details [open]="listOf(trigger).length > 0">
          <summary>{{ texts[trigger]! | translate }}</summary>
          @if (buttonOf(trigger); as button) {
            <kit-text
              [label]="'ITEM_BUTTON' | translate"
              [value]="button.text"
              (valueChange)="label(trigger, { text: $event })"
            />
            <kit-colour
              [label]="'ITEM_BUTTON_COLOUR' | translate"
              [value]="button.color.replace('0x', '#')"
              (valueChange)="label(trigger, { color: $event.replace('#', '0x') })"
            />
          }
          <action-list
            [actions]="listOf(trigger)"
            [menu]="menu()"
            (added)="edit(trigger, listOf(trigger).length, { kind: $event, param: {} })"
            (edited)="edit(trigger, $event)"
            (removed)="remove(trigger, $event)"
          />
        </details>
      }
    }
  `,
  styles: `
    details {
      padding-block: var(--gap-2);
    }

    summary {
      min-height: var(--touch);
      font-weight: 600;
      cursor: pointer;
    }
  `,
})
export class ActionTriggerComponent implements InnerForm, OnInit, OnDestroy {
  /** The form in which somebody was when they left. */
  readonly unfinished = input<UnfinishedInner>();
  readonly changed = output();
  protected readonly texts = TEXTS;
  protected readonly menu = signal(SECOND_LEVEL_MENU);
  /**
   * For a new follow-up the index is the length of the list, one past its end.
   */
  protected readonly open = signal<
    { trigger: ActionTrigger; index: number; action: ItemAction; typed: Values } | undefined
  >(undefined);
  private readonly page = inject(Page);
  private readonly state = this.page.state;
  /** Those of the action around it. */
  private readonly offers = inject(Offers);
  /**
   * The same class in two roles: this is the ancestor that contains the component, while the one
   * below is the child that edits the follow-up and exists only while something is open.
   */
  private readonly around = inject(ActionEditorComponent);
  private readonly editor = viewChild(ActionEditorComponent);
  private end = () => {};
  protected isTouched = false;

  ngOnInit(): void {
    // Starts with the full menu and drops the kinds without offers once they are known; nothing
    // waits for that.
    void emptyKinds(this.offers).then((kinds) => this.menu.set(without(SECOND_LEVEL_MENU, kinds)));
    this.end = this.page.open.register('trigger-action-second-done', () => this.actionDone());
    const { trigger, index, kind, typed } = this.unfinished() ?? {};
    if (!trigger) return;
    const stored = this.listOf(trigger)[index!];
    // The stored action is taken up again only if its kind still matches. Otherwise, as for index
    // 2 in a list of two, a fresh action of that kind takes the place, and what was typed is laid
    // over it.
    this.edit(trigger, index!, stored?.kind === kind ? stored : { kind: kind!, param: {} }, typed);
  }

  ngOnDestroy(): void {
    this.end();
    // Also clears the shared state, which outlives this component.
    this.shut();
  }

  protected triggers(): ActionTrigger[] {
    return outcomesOf(this.state.action?.kind ?? '').filter((name) => TEXTS[name]);
  }

  protected listOf(trigger: ActionTrigger): ItemAction[] {
    // The empty list is a new one each time and belongs to nobody, so pushing to it would store
    // nothing. actionDone creates the real list.
    return this.state.secondTriggers?.[trigger] ?? [];
  }

  /** Only what can go wrong asks the user how it went. */
  protected buttonOf(trigger: ActionTrigger): ResultButton | undefined {
    const { action } = this.state;
    // Both answers depend on onFail: an action that can't fail gets no button for its success
    // either.
    if (!action || !isAnswer(trigger) || !this.triggers().includes('onFail')) return undefined;
    return buttonFor(trigger, action.param, this.page.language());
  }

  protected label(trigger: ActionTrigger, changes: Partial<ResultButton>): void {
    const { action } = this.state;
    // buttonFor supplies the whole button and the changes go on top, so a new colour keeps the
    // text. Colours are stored as 0xff0000 and shown as #ff0000; the template converts both ways.
    if (action && isAnswer(trigger))
      action.param[trigger] = { ...buttonFor(trigger, action.param, this.page.language()), ...changes };
    this.changed.emit();
  }

  protected remove(trigger: ActionTrigger, index: number): void {
    // Cuts the shared list itself, not a copy.
    this.listOf(trigger).splice(index, 1);
    this.changed.emit();
  }

  /** A new one takes its place in the list once it is done. */
  protected edit(
    trigger: ActionTrigger,
    index: number,
    action = this.listOf(trigger)[index],
    typed: Values = {},
  ): void {
    // Happens when an index has no action and none was given.
    if (!action) return;
    this.state.secondAction = action;
    this.state.activeSecondTrigger = trigger;
    // Values brought back from an earlier visit count as touched at once; a freshly opened form
    // doesn't.
    this.isTouched = Object.keys(typed).length > 0;
    this.open.set({ trigger, index, action, typed });
    this.around.inner.set(this);
  }

  protected touch(): void {
    this.isTouched = true;
    this.changed.emit();
  }

  protected cancel(): void {
    // Closes without writing the follow-up into its list.
    this.shut();
    this.changed.emit();
  }

  protected shut(): void {
    // Takes the template back to the lists, and the inner editor goes away with that. isTouched
    // stays as it is until the next edit.
    this.open.set(undefined);
    this.state.secondAction = null;
    this.around.inner.set(undefined);
  }

  /** Whoever is done with the action around it keeps what they have set up here. False when something stands in the way. */
  finish(): boolean {
    // The editor's answer decides whether the outer form may go on; with no editor in view there
    // is nothing to wait for.
    if (this.isKept()) return this.editor()?.save() ?? true;
    this.shut();
    return true;
  }

  leave(): UnfinishedInner | undefined {
    // Both this and what was typed must be read before shut, which clears them.
    const edited = this.open();
    const typed = this.isKept() ? this.editor()?.leave() : undefined;
    this.shut();
    return edited && unfinishedOf(edited, typed);
  }

  /** Something was set up; or a new one was chosen that needs no settings. */
  private isKept(): boolean {
    const edited = this.open();
    // Compared by identity: an action with equal contents that isn't the very object in the list
    // counts as new.
    const isNew = edited !== undefined && !this.listOf(edited.trigger).includes(edited.action);
    return this.isTouched || (isNew && (this.editor()?.isComplete() ?? false));
  }

  unsaved(): UnfinishedInner | undefined {
    // Like leave, but everything stays open.
    const edited = this.open();
    return edited && unfinishedOf(edited, this.editor()?.unsaved());
  }

  private actionDone(): void {
    const edited = this.open();
    const { secondAction, action, secondTriggers } = this.state;
    if (!edited || !secondAction) return;
    const map = secondTriggers ?? {};
    // Creates the list if the outcome had none. In a list of two, index 2 appends the follow-up
    // and index 0 replaces the first one.
    (map[edited.trigger] ??= [])[edited.index] = secondAction;
    this.state.secondTriggers = map;
    // The action and the state share one map from here on, so what remove cuts out later is gone
    // from both.
    if (action) action.triggers = map;
    // Only after storing, since this empties secondAction.
    this.shut();
    this.changed.emit();
  }
}

/**
 * The action stands in for its kind, and what was typed comes separately.
 */
type Edited = Omit<UnfinishedInner, 'kind' | 'typed'> & { action: ItemAction };

/**
 * Without typed values there is nothing to come back to, so a follow-up that was merely opened
 * isn't remembered.
 */
const unfinishedOf = (
  { trigger, index, action: { kind } }: Edited,
  typed: Values = {},
): UnfinishedInner | undefined => (Object.keys(typed).length ? { trigger, index, kind, typed } : undefined);
