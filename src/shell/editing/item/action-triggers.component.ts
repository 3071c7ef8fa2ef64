/*
 * Shows the follow-up actions of the action held in AppDataService, one foldable list per outcome,
 * and puts the editor in their place while one of them is open. The lists and the edited action
 * live in the shared state, while `open` remembers which trigger and place the editor belongs to.
 * Adding appends an empty action and opens it at once. When the 'trigger-action-second-done'
 * opener fires, the finished action is written back to its place and the editor closes.
 */
import { Component, inject, type OnDestroy, type OnInit, signal } from '@angular/core';
import { SECOND_LEVEL_MENU, type ActionTrigger, type ItemAction } from '../../../model/actions';
import { ColourComponent } from '../../kit/forms/colour.component';
import { TextComponent } from '../../kit/forms/text.component';
import { Openers } from '../../kit/openers/openers.service';
import { AppDataService } from '../../services/app-data.service';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { ActionEditorComponent } from '../actions/action-editor.component';
import { outcomesOf } from '../actions/hand-over';
import { ActionListComponent } from './action-list.component';

/**
 * Also decides which outcomes appear: triggers() drops those without a caption here, so the
 * template may rely on `texts[trigger]!`.
 */
const TEXTS: Partial<Record<ActionTrigger, TextKey>> = {
  onSuccess: 'ITEM_ON_SUCCESS',
  onFail: 'ITEM_ON_FAIL',
  onClose: 'ITEM_ON_END',
};

/** The buttons by which an action reports how it went: caption and colour, as they are stored. */
const BUTTONS = {
  onSuccess: { text: 'Correto', color: '0x1f304a' },
  onFail: { text: 'Errado', color: '0x4a2a1f' },
};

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
            <kit-text [label]="'ITEM_BUTTON' | translate" [(value)]="button.text" />
            <kit-colour
              [label]="'ITEM_BUTTON_COLOUR' | translate"
              [value]="button.color.replace('0x', '#')"
              (valueChange)="button.color = $event.replace('#', '0x')"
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
  /**
   * Does nothing until ngOnInit() replaces it, so ngOnDestroy() can call it without a check.
   */
  private end = () => {};

  ngOnInit(): void {
    this.end = this.openers.register('trigger-action-second-done', () => this.actionDone());
  }

  ngOnDestroy(): void {
    this.end();
    // The state outlives this component, so an action left open here must not remain the edited
    // one.
    this.state.secondAction = null;
  }

  protected triggers(): ActionTrigger[] {
    return outcomesOf(this.state.action?.kind ?? '').filter((name) => TEXTS[name]);
  }

  /**
   * For a trigger without a list this gives a new array that is stored nowhere. That is enough for
   * showing and looking up, but add() has to create the stored list itself.
   */
  protected listOf(trigger: ActionTrigger): ItemAction[] {
    return this.state.secondTriggers?.[trigger] ?? [];
  }

  /**
   * The template reads this, yet the first call also writes: it puts the default button into the
   * action's param, so that the fields bind to the stored object. The spread makes a copy,
   * otherwise typing a caption would change BUTTONS for every later action.
   */
  protected buttonOf(trigger: ActionTrigger): { text: string; color: string } | undefined {
    const { action } = this.state;
    if (!action || (trigger !== 'onSuccess' && trigger !== 'onFail')) return undefined;
    return (action.param[trigger] ??= { ...BUTTONS[trigger] });
  }

  protected add(trigger: ActionTrigger, kind: string): void {
    const map = (this.state.secondTriggers ??= {});
    const list = (map[trigger] ??= []);
    list.push({ kind, param: {} });
    // Ties the lists to the action, which matters when the map was created just above.
    if (this.state.action) this.state.action.triggers = map;
    this.edit(trigger, list.length - 1);
  }

  protected edit(trigger: ActionTrigger, index: number): void {
    const action = this.listOf(trigger)[index];
    if (!action) return;
    this.state.secondAction = action;
    this.state.activeSecondTrigger = trigger;
    this.open.set({ trigger, index, action });
  }

  protected cancel(): void {
    this.open.set(undefined);
    this.state.secondAction = null;
  }

  /**
   * Takes the edited action from the state and puts it at the remembered place. Without an open
   * editor there is no such place, and the call is ignored.
   */
  private actionDone(): void {
    const edited = this.open();
    const { secondAction, action, secondTriggers } = this.state;
    if (!edited || !secondAction) return;
    this.listOf(edited.trigger)[edited.index] = secondAction;
    if (action) action.triggers = secondTriggers;
    this.cancel();
  }
}
