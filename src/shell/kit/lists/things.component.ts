import {
  booleanAttribute,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { safeUrl } from '../../../model/safe-url';
import { TranslatePipe } from '../../texts/translate.pipe';
import { SearchComponent } from '../forms/search.component';
import { IconComponent } from '../icon/icon.component';
import type { IconName } from '../icon/icons';
import '../kit.texts';
import { arrowKeys } from '../menu/arrow-keys';
import { EmptyComponent } from '../states/empty.component';
import { longList, named } from './long-list';
import { MoreBelowComponent } from './more-below.component';

/** As many as are shown at first. Where there are more, one can search. */
const MANY = 60;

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

/**
 * Pictures of things with their names and counts. One stop for the Tab key; arrows move inside. Of very many the first are
 * shown, with a search above and a button for more beneath.
 */
@Component({
  selector: 'kit-things',
  imports: [EmptyComponent, IconComponent, MoreBelowComponent, SearchComponent, TranslatePipe],
  template: `
    @if (things().length > many && !searched()) {
      <kit-search [(text)]="search" />
    }
    <ul [attr.aria-label]="label()" (keydown)="move($event)">
      @for (thing of shown(); track thing.id; let index = $index) {
        <li>
          <button
            type="button"
            [tabIndex]="index === stop() || (index === 0 && stop() >= shown().length) ? 0 : -1"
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
    @if (list.hasMore()) {
      @if (endless()) {
        <more-below (near)="list.more()" />
      } @else {
        <button type="button" class="button wide" (click)="list.twiceAsMany()">
          {{ 'KIT_MORE' | translate }}
        </button>
      }
    } @else if (search() && !shown().length) {
      <kit-empty icon="search" [heading]="'KIT_NOT_FOUND' | translate" />
    }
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
  /** The screen has a search of its own for them. */
  readonly searched = input(false, { transform: booleanAttribute });
  /** Nothing stands beneath them that one would never reach: more come by themselves as one goes on. */
  readonly endless = input(false, { transform: booleanAttribute });
  readonly chosen = output<Id>();
  protected readonly many = MANY;
  protected readonly search = signal('');
  /** What is left of a search says nothing once the few things stand there without one. */
  private readonly found = computed(() =>
    this.searched() || this.things().length <= MANY
      ? this.things()
      : named(this.things(), ({ name }) => name, this.search()),
  );
  protected readonly list = longList(this.found, this.search, MANY);
  /** The marked one is among them, however far down its own place is. */
  protected readonly shown = computed(() => {
    const first = this.list.shown();
    const marked = this.list.hasMore() && this.found().find(({ id }) => id === this.selected());
    return marked && !first.includes(marked) ? [...first, marked] : first;
  });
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
    const buttons = [...this.host.querySelectorAll<HTMLButtonElement>('li > button')];
    const top = buttons[0]?.offsetTop;
    const nextRow = buttons.findIndex((button) => button.offsetTop !== top);
    arrowKeys(event, buttons, nextRow < 0 ? buttons.length : nextRow);
  }
}
