/*
 * Turns the actions that fit one person into a menu, without those the parent names in `without`,
 * and renders nothing when none are left. The menu gets plain entries with translated labels and
 * no handler of their own. What it sends back is an id, which `run` turns into an action again.
 */
import { Component, computed, inject, input } from '@angular/core';
import { actionsFor, type Someone } from '../../host/requests/person-actions';
import { MenuComponent } from '../../kit/menu/menu.component';
import { TranslationService } from '../../texts/translation.service';
import { Phone } from '../phone.service';

/** What the user may do to somebody, at the end of their line. */
@Component({
  selector: 'person-menu',
  imports: [MenuComponent],
  template: `
    @if (actions().length) {
      <kit-menu [actions]="actions()" [about]="phone.nameOf(person())" (chosen)="run($event)" />
    }
  `,
})
export class PersonMenuComponent {
  readonly person = input.required<Someone>();
  /** Actions that have a button of their own beside this one. */
  readonly without = input<readonly string[]>([]);
  protected readonly phone = inject(Phone);
  private readonly texts = inject(TranslationService);
  protected readonly actions = computed(() =>
    actionsFor(this.person(), this.phone.host)
      .filter(({ id }) => !this.without().includes(id))
      .map(({ id, icon, label, danger }) => ({ id, icon, label: this.texts.instant(label), danger })),
  );

  protected run(id: string): void {
    const { host } = this.phone;
    // The list is worked out afresh, so an action that no longer fits the person is not found and
    // nothing happens.
    void actionsFor(this.person(), host)
      .find((action) => action.id === id)
      ?.run(this.person(), host);
  }
}
