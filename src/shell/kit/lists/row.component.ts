import { NgTemplateOutlet } from '@angular/common';
import { booleanAttribute, Component, EventEmitter, input, Output } from '@angular/core';
import { inOrder } from '../../../model/texts/in-order';
import { safeUrl } from '../../../model/safe-url';
import { IconComponent } from '../icon/icon.component';
import type { IconName } from '../icon/icons';
import { AvatarComponent } from './avatar.component';

/**
 * A line of a list, with a picture. `(chosen)` makes it a button; buttons of its own stand inside the element, at the
 * end of the line.
 */
@Component({
  selector: 'li[kit-row]',
  imports: [AvatarComponent, IconComponent, NgTemplateOutlet],
  template: `
    @if (chosen.observed) {
      <button type="button" class="main" [attr.aria-current]="current() || null" (click)="chosen.emit()">
        <ng-container [ngTemplateOutlet]="words" />
      </button>
    } @else {
      <div class="main"><ng-container [ngTemplateOutlet]="words" /></div>
    }
    <ng-content />
    <ng-template #words>
      @if (person()) {
        <kit-avatar [src]="picture()" [name]="heading()" />
      } @else if (address(picture()); as source) {
        <img [src]="source" alt="" loading="lazy" />
      } @else if (icon(); as name) {
        <span class="icon"><kit-icon [name]="name" /></span>
      }
      <span class="words">
        <b>{{ heading() }}</b>
        @if (detail()) {
          <small>{{ inOrder(detail()!) }}</small>
        }
        @if (state()) {
          <span class="for-readers">{{ state() }}</span>
        }
      </span>
    </ng-template>
  `,
  styleUrl: './row.component.css',
})
export class RowComponent {
  readonly heading = input.required<string | undefined>();
  readonly detail = input<string | null>();
  /** What is seen by the look of the line alone, in words for those who hear it: done, not read yet. */
  readonly state = input<string | null>();
  readonly picture = input<unknown>();
  /** Stands where there is no picture. */
  readonly icon = input<IconName>();
  /** The picture is somebody's: round, with the name's letters in its place. */
  readonly person = input(false, { transform: booleanAttribute });
  /** The line whose content is shown elsewhere on the screen. */
  readonly current = input(false, { transform: booleanAttribute });
  // Tells whether anybody listens, which decides what the line is.
  @Output() readonly chosen = new EventEmitter<void>();
  protected readonly address = safeUrl;
  protected readonly inOrder = inOrder;
}
