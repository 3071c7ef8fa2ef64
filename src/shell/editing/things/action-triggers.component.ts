import { Component, inject, type OnDestroy, type OnInit, signal, viewChild } from '@angular/core';
import {
  buttonFor,
  SECOND_LEVEL_MENU,
  type ActionTrigger,
  type Answer,
  type ItemAction,
  type ResultButton,
} from '../../../model/actions';
import { ColourComponent } from '../../kit/forms/colour.component';
import { TextComponent } from '../../kit/forms/text.component';
import { Page } from '../../services/page';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { ActionEditorComponent } from '../actions/action-editor.component';
import { outcomesOf } from '../actions/hand-over';
import { Offers } from '../actions/offers/offers.service';
import { ActionListComponent } from './action-list.component';
import { emptyKinds, without } from './offered-kinds';

const TEXTS: Partial<Record<ActionTrigger, TextKey>> = {
  onSuccess: 'ITEM_ON_SUCCESS',
  onFail: 'ITEM_ON_FAIL',
  onClose: 'ITEM_ON_END',
};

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
      <action-editor [kind]="edited.action.kind" (cancelled)="shut()" (changed)="isTouched = true" />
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
            (removed)="listOf(trigger).splice($event, 1)"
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
export class ActionTriggerComponent implements OnInit, OnDestroy {
  protected readonly texts = TEXTS;
  protected readonly menu = signal(SECOND_LEVEL_MENU);
  protected readonly open = signal<{ trigger: ActionTrigger; index: number; action: ItemAction } | undefined>(
    undefined,
  );
  private readonly page = inject(Page);
  private readonly state = this.page.state;
  /** Those of the action around it. */
  private readonly offers = inject(Offers);
  private readonly language = inject(TranslationService);
  private readonly around = inject(ActionEditorComponent);
  private readonly editor = viewChild(ActionEditorComponent);
  private end = () => {};
  protected isTouched = false;

  ngOnInit(): void {
    void emptyKinds(this.offers).then((kinds) => this.menu.set(without(SECOND_LEVEL_MENU, kinds)));
    this.end = this.page.open.register('trigger-action-second-done', () => this.actionDone());
  }

  ngOnDestroy(): void {
    this.end();
    this.shut();
  }

  protected triggers(): ActionTrigger[] {
    return outcomesOf(this.state.action?.kind ?? '').filter((name) => TEXTS[name]);
  }

  protected listOf(trigger: ActionTrigger): ItemAction[] {
    return this.state.secondTriggers?.[trigger] ?? [];
  }

  /** Only what can go wrong asks the user how it went. */
  protected buttonOf(trigger: ActionTrigger): ResultButton | undefined {
    const { action } = this.state;
    if (!action || !isAnswer(trigger) || !this.triggers().includes('onFail')) return undefined;
    return buttonFor(trigger, action.param, this.language.inUse);
  }

  protected label(trigger: ActionTrigger, changes: Partial<ResultButton>): void {
    const { action } = this.state;
    if (action && isAnswer(trigger))
      action.param[trigger] = { ...buttonFor(trigger, action.param, this.language.inUse), ...changes };
  }

  /** A new one takes its place in the list once it is done. */
  protected edit(trigger: ActionTrigger, index: number, action = this.listOf(trigger)[index]): void {
    if (!action) return;
    this.state.secondAction = action;
    this.state.activeSecondTrigger = trigger;
    this.isTouched = false;
    this.open.set({ trigger, index, action });
    this.around.inner.set(this);
  }

  protected shut(): void {
    this.open.set(undefined);
    this.state.secondAction = null;
    this.around.inner.set(undefined);
  }

  /** Whoever is done with the action around it keeps what they have set up here. False when something stands in the way. */
  finish(): boolean {
    if (this.isTouched) return this.editor()?.save() ?? true;
    this.shut();
    return true;
  }

  private actionDone(): void {
    const edited = this.open();
    const { secondAction, action, secondTriggers } = this.state;
    if (!edited || !secondAction) return;
    const map = secondTriggers ?? {};
    (map[edited.trigger] ??= [])[edited.index] = secondAction;
    this.state.secondTriggers = map;
    if (action) action.triggers = map;
    this.shut();
  }
}
