import {
  afterNextRender,
  Component,
  effect,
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
import { comeFromHere, goBack } from '../modal/way-back';
import type { ScreenId } from '../openers/screens';
import { Openers } from '../openers/openers.service';
import { makeRoom, standBeside } from './beside';
import { KeepFocusDirective } from './keep-focus.directive';

/**
 * A dialog that stands beside the world, which stays in sight and in use: for editors and for what one works with
 * while walking. It is opened like a `kit-modal`, by its documented id. What has the attribute `steps` stands in its head.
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
      (focusin)="makeRoomForKeys($event)"
      (keydown)="press($event)"
      (keyup)="$event.stopPropagation()"
    >
      <div class="sheet-header">
        <h2>{{ heading() }}</h2>
        <ng-content select="[steps]" />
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
  /** The user points in the world: on phones the panel gives way to it, and what has the class `waits` is hidden. */
  readonly aside = input(false);
  /** On phones it opens at its full height: there is more to choose from than to see in the world. */
  readonly tall = input(false);
  readonly opened = output();
  readonly closed = output();

  readonly isOpen = signal(false);
  protected readonly place = { id: '', width: '', tall: false, aside: false, layer: 0 };
  private readonly openers = inject(Openers);
  private readonly injector = inject(Injector);
  private readonly panel = viewChild.required<ElementRef<HTMLElement>>('panel');
  private unregister?: () => void;
  private giveBack?: () => void;
  /** It has grown by itself, for somebody who types. */
  private grownForKeys = false;

  constructor() {
    effect(() => {
      this.place.aside = this.aside();
      makeRoom();
    });
  }

  ngOnInit(): void {
    this.place.id = this.id();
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
    comeFromHere(this.panel().nativeElement);
    this.place.width = this.width();
    this.place.tall ||= this.tall();
    this.giveBack = standBeside(this.place);
    this.opened.emit();
    afterNextRender(() => this.panel().nativeElement.focus(), { injector: this.injector });
  };

  readonly hide = (): void => {
    if (!this.isOpen()) return;
    this.isOpen.set(false);
    this.giveBack?.();
    const panel = this.panel().nativeElement;
    const { activeElement } = document;
    // It may be closed by what was begun earlier: whoever types elsewhere by then goes on there.
    if (activeElement === document.body || panel.contains(activeElement)) goBack(panel);
    this.openers.endAsking(this.id());
    this.closed.emit();
  };

  /** Something else stands in it now. */
  toTop(): void {
    if (this.grownForKeys && this.place.tall) this.grow();
    this.panel().nativeElement.scrollTop = 0;
  }

  protected grow(): void {
    this.grownForKeys = false;
    this.place.tall = !this.place.tall;
    makeRoom();
  }

  /** The keyboard of a phone covers the lower half: what one looks for must show above it, also once it has gone. */
  protected makeRoomForKeys({ target }: FocusEvent): void {
    const types = target instanceof Element && target.matches('.input:not(select)');
    if (!types || this.place.tall || !matchMedia('(pointer: coarse)').matches) return;
    this.grow();
    this.grownForKeys = true;
  }

  /** What is typed here must not walk a character about in the world. */
  protected press(event: KeyboardEvent): void {
    event.stopPropagation();
    if (event.key === 'Escape' && !event.defaultPrevented) this.hide();
  }
}
