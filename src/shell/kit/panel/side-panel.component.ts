import {
  afterNextRender,
  Component,
  type ElementRef,
  inject,
  Injector,
  input,
  type OnDestroy,
  type OnInit,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '../../texts/translate.pipe';
import { IconComponent } from '../icon/icon.component';
import '../kit.texts';
import type { ScreenId } from '../openers/screens';
import { Openers } from '../openers/openers.service';
import { makeRoom, standBeside } from './beside';
import { KeepFocusDirective } from './keep-focus.directive';

/**
 * A dialog that stands beside the world, which stays in sight and in use: for editors and for what one works with
 * while walking. It is opened like a `kit-modal`, by its documented id.
 */
@Component({
  selector: 'kit-side-panel',
  imports: [IconComponent, KeepFocusDirective, TranslatePipe],
  template: `
    <section
      #panel
      keepFocus
      role="dialog"
      tabindex="-1"
      [id]="id()"
      [hidden]="!isOpen()"
      [style.z-index]="20 + place.layer"
      [attr.aria-label]="heading()"
      (keydown)="press($event)"
      (keyup)="$event.stopPropagation()"
    >
      <div class="sheet-header">
        <h2>{{ heading() }}</h2>
        <button
          type="button"
          class="button icon grow"
          [attr.aria-label]="'KIT_TALL' | translate"
          [attr.aria-pressed]="place.tall"
          (click)="grow()"
        >
          <kit-icon [name]="place.tall ? 'down' : 'up'" />
        </button>
        <button type="button" class="button icon" [attr.aria-label]="'CLOSE' | translate" (click)="hide()">
          <kit-icon name="close" />
        </button>
      </div>
      <ng-content />
    </section>
  `,
  styleUrl: './side-panel.component.css',
  // The id belongs to the element inside, not to this one.
  host: { '[attr.id]': 'null' },
})
export class SidePanelComponent implements OnInit, OnDestroy {
  readonly id = input.required<ScreenId>();
  readonly heading = input.required<string | undefined>();
  readonly width = input('24rem');
  readonly opened = output();
  readonly closed = output();

  readonly isOpen = signal(false);
  protected readonly place = { width: '', tall: false, layer: 0 };
  private readonly openers = inject(Openers);
  private readonly injector = inject(Injector);
  private readonly panel = viewChild.required<ElementRef<HTMLElement>>('panel');
  private unregister?: () => void;
  private giveBack?: () => void;
  private before?: Element | null;

  ngOnInit(): void {
    this.unregister = this.openers.registerModal(this.id(), this.show, this.hide);
  }

  ngOnDestroy(): void {
    this.unregister?.();
    this.hide();
  }

  readonly show = (): void => {
    if (this.isOpen()) {
      // It may stand behind another one.
      this.giveBack?.();
      this.giveBack = standBeside(this.place);
      return;
    }
    this.isOpen.set(true);
    this.before = document.activeElement;
    this.place.width = this.width();
    this.giveBack = standBeside(this.place);
    this.opened.emit();
    afterNextRender(() => this.panel().nativeElement.focus(), { injector: this.injector });
  };

  readonly hide = (): void => {
    if (!this.isOpen()) return;
    this.isOpen.set(false);
    this.giveBack?.();
    if (this.before instanceof HTMLElement) this.before.focus({ preventScroll: true });
    this.closed.emit();
  };

  /** Something else stands in it now. */
  toTop(): void {
    this.panel().nativeElement.scrollTop = 0;
  }

  protected grow(): void {
    this.place.tall = !this.place.tall;
    makeRoom();
  }

  /** What is typed here must not walk a character about in the world. */
  protected press(event: KeyboardEvent): void {
    event.stopPropagation();
    if (event.key === 'Escape' && !event.defaultPrevented) this.hide();
  }
}
