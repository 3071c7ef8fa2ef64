/*
 * Draws a row of tab buttons over one panel and keeps the chosen id in a two-way model. Clicks set
 * that model directly, while keys go through `move`, which ends in a click as well, so both take
 * one path. The panel only projects content; the caller switches it by the same model.
 */
import { Component, ElementRef, inject, input, model } from '@angular/core';
import { IconComponent } from '../icon/icon.component';
import type { IconName } from '../icon/icons';
import { arrowKeys } from '../menu/arrow-keys';

export interface Tab<Id extends string = string> {
  /**
   * Has to be unique within its set: the list is tracked by it and the button's DOM id is made
   * from it.
   */
  id: Id;
  label: string | undefined;
  icon?: IconName;
  /**
   * Zero is shown too; only undefined leaves the number out.
   */
  count?: number;
}

/**
 * Shared by all instances, so that two sets on one page never get the same DOM ids.
 */
let sets = 0;

/** Tabs above the content they choose between: `@switch (tab)` inside the element shows the part that is chosen. */
@Component({
  selector: 'kit-tabs',
  imports: [IconComponent],
  template: `
    <div class="list" role="tablist" (keydown)="move($event)">
      @for (item of tabs(); track item.id) {
        <button
          type="button"
          role="tab"
          [id]="name + item.id"
          [tabIndex]="item.id === tab() ? 0 : -1"
          [attr.aria-selected]="item.id === tab()"
          [attr.aria-controls]="name"
          (click)="tab.set(item.id)"
        >
          @if (item.icon) {
            <kit-icon [name]="item.icon" />
          }
          {{ item.label }}
          @if (item.count !== undefined) {
            <span class="count">{{ item.count }}</span>
          }
        </button>
      }
    </div>
    <div class="chosen" role="tabpanel" [id]="name" [attr.aria-labelledby]="name + tab()">
      <ng-content />
    </div>
  `,
  styleUrl: './tabs.component.css',
})
export class TabsComponent<Id extends string> {
  readonly tabs = input.required<readonly Tab<Id>[]>();
  readonly tab = model.required<Id>();
  /**
   * The first set gets `tabs-1-`, which is its panel's id; its tab `a` becomes `tabs-1-a`, to
   * which the panel's label points.
   */
  protected readonly name = `tabs-${++sets}-`;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected move(event: KeyboardEvent): void {
    // The child selectors keep out buttons within the panel, such as those of another set nested
    // there.
    const next = arrowKeys(event, [...this.host.querySelectorAll<HTMLElement>(':scope > .list > button')]);
    next?.click();
  }
}
