import { Component, effect, ElementRef, inject, input } from '@angular/core';
import { createElement } from 'lucide';
import type { ActionIcon } from '../../../model/actions/record';
import { ACTION_ICONS } from './icons';

/** The picture of an action kind, in the size and colour of the text around it. */
@Component({
  selector: 'action-icon',
  template: '',
  styles: ':host { display: inline-flex; flex: none; }',
  host: { 'aria-hidden': 'true' },
})
export class ActionIconComponent {
  readonly name = input.required<ActionIcon>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() =>
      host.replaceChildren(createElement(ACTION_ICONS[this.name()], { width: '1.375em', height: '1.375em' })),
    );
  }
}
