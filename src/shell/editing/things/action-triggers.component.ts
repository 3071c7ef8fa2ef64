import { Component, inject, type OnDestroy, type OnInit, signal } from '@angular/core';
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
import { Openers } from '../../kit/openers/openers.service';
import { AppDataService } from '../../services/app-data.service';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { ActionEditorComponent } from '../actions/action-editor.component';
import { outcomesOf } from '../actions/hand-over';
import { ActionListComponent } from './action-list.component';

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
      <action-editor [kind]="edited.action.kind" (cancelled)="cancel()" />
    } @else {
      @for (trigger of triggers(); track trigger) {
        <details>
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
            [menu]="menu"
            (added)="add(trigger, $event)"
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
  protected readonly menu = SECOND_LEVEL_MENU;
  protected readonly open = signal<{ trigger: ActionTrigger; index: number; action: ItemAction } | undefined>(
    undefined,
  );
  private readonly state = inject(AppDataService);
  private readonly openers = inject(Openers);
  private readonly language = inject(TranslationService);
  private end = () => {};
  private isFresh = false;

  ngOnInit(): void {
    this.end = this.openers.register('trigger-action-second-done', () => this.actionDone());
  }

  ngOnDestroy(): void {
    this.end();
    this.state.secondAction = null;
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

  protected add(trigger: ActionTrigger, kind: string): void {
    const map = (this.state.secondTriggers ??= {});
    const list = (map[trigger] ??= []);
    list.push({ kind, param: {} });
    if (this.state.action) this.state.action.triggers = map;
    this.edit(trigger, list.length - 1);
    this.isFresh = true;
  }

  protected edit(trigger: ActionTrigger, index: number): void {
    const action = this.listOf(trigger)[index];
    if (!action) return;
    this.state.secondAction = action;
    this.state.activeSecondTrigger = trigger;
    this.open.set({ trigger, index, action });
  }

  /** One that was only just added, and that nobody has set up, goes again. */
  protected cancel(): void {
    const edited = this.open();
    if (edited && this.isFresh) this.listOf(edited.trigger).splice(edited.index, 1);
    this.shut();
  }

  private shut(): void {
    this.isFresh = false;
    this.open.set(undefined);
    this.state.secondAction = null;
  }

  private actionDone(): void {
    const edited = this.open();
    const { secondAction, action, secondTriggers } = this.state;
    if (!edited || !secondAction) return;
    this.listOf(edited.trigger)[edited.index] = secondAction;
    if (action) action.triggers = secondTriggers;
    this.shut();
  }
}
