import {
  ChangeDetectorRef,
  Component,
  type ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '../../texts/translate.pipe';
import { IconComponent } from '../icon/icon.component';
import type { IconName } from '../icon/icons';
import '../kit.texts';
import { arrowKeys } from './arrow-keys';

export interface MenuAction<Id extends string = string> {
  id: Id;
  label: string | undefined;
  icon?: IconName;
  /** Takes something away for good. */
  danger?: boolean;
  disabled?: boolean;
}

let count = 0;

/** A button with a menu of actions. Over a dialog too; from the lower edge on phones. */
@Component({
  selector: 'kit-menu',
  imports: [IconComponent, TranslatePipe],
  template: `
    <button
      #button
      type="button"
      [class]="caption() ? 'button' : 'button icon'"
      aria-haspopup="menu"
      [attr.aria-label]="caption() ? null : named('KIT_ACTIONS' | translate)"
      [attr.aria-expanded]="isOpen"
      [attr.popovertarget]="id"
    >
      <kit-icon [name]="icon()" />
      {{ caption() }}
    </button>
    <div
      #menu
      [id]="id"
      class="menu"
      popover
      role="menu"
      [attr.aria-label]="caption() ?? named('KIT_ACTIONS' | translate)"
      (beforetoggle)="fill()"
      (toggle)="toggled($event)"
      (keydown)="press($event)"
    >
      @for (action of isNeeded ? actions() : []; track action.id) {
        <button
          type="button"
          role="menuitem"
          tabindex="-1"
          [class.danger]="action.danger"
          [disabled]="action.disabled"
          (click)="choose(action)"
        >
          @if (action.icon) {
            <kit-icon [name]="action.icon" />
          }
          {{ action.label }}
        </button>
      }
    </div>
  `,
  styleUrl: './menu.component.css',
})
export class MenuComponent<Id extends string> {
  readonly actions = input.required<readonly MenuAction<Id>[]>();
  readonly icon = input<IconName>('more');
  /** A visible name on the button; without one it shows its icon alone. */
  readonly caption = input<string>();
  /** What screen readers call a button without a caption. */
  readonly label = input<string>();
  /** Whom or what its actions are about, where several menus stand on a screen. */
  readonly about = input<string>();
  readonly chosen = output<Id>();
  protected readonly id = `menu-${++count}`;
  protected isOpen = false;
  /** Somebody has opened it: a long list has a menu in every line, and few of them are ever used. */
  protected isNeeded = false;
  private readonly view = inject(ChangeDetectorRef);
  private readonly button = viewChild.required<ElementRef<HTMLButtonElement>>('button');
  private readonly menu = viewChild.required<ElementRef<HTMLElement>>('menu');

  protected named(usual: string): string {
    const about = this.about();
    return this.label() ?? (about ? `${usual}: ${about}` : usual);
  }

  /** At once: it is measured, and its first action gets the focus, before the next drawing. */
  protected fill(): void {
    if (this.isNeeded) return;
    this.isNeeded = true;
    this.view.detectChanges();
  }

  protected toggled(event: Event): void {
    this.isOpen = (event as ToggleEvent).newState === 'open';
    if (!this.isOpen) return;
    this.place();
    this.items()[0]?.focus();
  }

  protected choose({ id }: MenuAction<Id>): void {
    this.menu().nativeElement.hidePopover();
    this.chosen.emit(id);
  }

  /** Escape belongs to the menu alone, not to the dialog around it. */
  protected press(event: KeyboardEvent): void {
    event.stopPropagation();
    if (event.key === 'Escape' || event.key === 'Tab') {
      event.preventDefault();
      this.menu().nativeElement.hidePopover();
      this.button().nativeElement.focus();
    } else arrowKeys(event, this.items());
  }

  private items(): HTMLElement[] {
    return [...this.menu().nativeElement.querySelectorAll<HTMLElement>('button:enabled')];
  }

  /** Beneath the button where there is room, else above it; never past the window's edges. */
  private place(): void {
    const menu = this.menu().nativeElement;
    const from = this.button().nativeElement.getBoundingClientRect();
    const { offsetWidth: width, offsetHeight: height } = menu;
    const below = from.bottom + 4;
    const top = below + height > innerHeight ? Math.max(from.top - height - 4, 8) : below;
    menu.style.setProperty('--top', `${top}px`);
    menu.style.setProperty(
      '--left',
      `${Math.min(Math.max(from.right - width, 8), innerWidth - width - 8)}px`,
    );
  }
}
