import { Component, computed, ElementRef, inject, input, output, signal } from '@angular/core';
import { safeUrl } from '../../../model/safe-url';
import { IconComponent } from '../icon/icon.component';
import type { IconName } from '../icon/icons';
import { arrowKeys } from '../menu/arrow-keys';

export interface Thing<Id extends string | number = string> {
  id: Id;
  name: string | undefined;
  picture?: unknown;
  /** Stands where there is no picture. */
  icon?: IconName;
  /** How many there are; 1 isn't shown. */
  count?: number;
  /** "2/5", a price: a short line beneath the name. */
  detail?: string;
  /** Can be seen but not chosen: what is still missing, sold out, locked. */
  disabled?: boolean;
}

/** Pictures of things with their names and counts. One stop for the Tab key; arrows move inside. */
@Component({
  selector: 'kit-things',
  imports: [IconComponent],
  template: `
    <ul [attr.aria-label]="label()" (keydown)="move($event)">
      @for (thing of things(); track thing.id; let index = $index) {
        <li>
          <button
            type="button"
            [tabIndex]="index === stop() ? 0 : -1"
            [attr.aria-disabled]="thing.disabled || null"
            [attr.aria-pressed]="selected() === undefined ? null : thing.id === selected()"
            (focus)="stop.set(index)"
            (click)="choose(thing)"
          >
            <span class="picture">
              @if (address(thing.picture); as source) {
                <img [src]="source" alt="" loading="lazy" draggable="false" />
              } @else {
                <kit-icon [name]="thing.icon ?? 'cube'" />
              }
            </span>
            <span class="name">{{ thing.name }}</span>
            @if ((thing.count ?? 1) !== 1) {
              <span class="count">{{ thing.count }}</span>
            }
            @if (thing.detail) {
              <small>{{ thing.detail }}</small>
            }
          </button>
        </li>
      }
      @for (place of free(); track place) {
        <li class="free" aria-hidden="true"></li>
      }
    </ul>
  `,
  styleUrl: './things.component.css',
})
export class ThingsComponent<Id extends string | number> {
  readonly things = input.required<readonly Thing<Id>[]>();
  /** What the list is, for screen readers. */
  readonly label = input<string>();
  /** The thing that is marked; `null` when one could be but none is. */
  readonly selected = input<Id | null>();
  /** Places that the list has at least: those without a thing stay in sight. */
  readonly places = input(0);
  readonly chosen = output<Id>();
  protected readonly free = computed(() =>
    Array.from({ length: Math.max(0, this.places() - this.things().length) }, (_, place) => place),
  );
  protected readonly stop = signal(0);
  protected readonly address = safeUrl;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected choose({ id, disabled }: Thing<Id>): void {
    if (!disabled) this.chosen.emit(id);
  }

  protected move(event: KeyboardEvent): void {
    const buttons = [...this.host.querySelectorAll('button')];
    const top = buttons[0]?.offsetTop;
    const nextRow = buttons.findIndex((button) => button.offsetTop !== top);
    arrowKeys(event, buttons, nextRow < 0 ? buttons.length : nextRow);
  }
}
