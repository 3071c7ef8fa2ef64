import {
  afterNextRender,
  Component,
  ElementRef,
  inject,
  input,
  type OnDestroy,
  type OnInit,
  viewChild,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { inOrder } from '../../../model/texts/in-order';
import { safeUrl } from '../../../model/safe-url';
import { TranslateModule } from '../../texts/translate.module';
import { focusFault } from '../forms/field.component';
import { IconComponent } from '../icon/icon.component';
import { closeSheet, sheetEvents, showSheet } from '../modal/sheet';
import { DialogInputComponent } from './dialog-input.component';
import type { OpenDialog } from './open-dialog';

let count = 0;

@Component({
  selector: 'kit-dialog',
  imports: [FormsModule, TranslateModule, IconComponent, DialogInputComponent],
  templateUrl: './dialog.component.html',
  styleUrl: './dialog.component.css',
})
export class DialogComponent implements OnInit, OnDestroy {
  readonly dialog = input.required<OpenDialog>();
  protected readonly id = `dialog-${++count}`;
  protected readonly inOrder = inOrder;
  private readonly element = viewChild.required<ElementRef<HTMLDialogElement>>('sheet');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    afterNextRender(() => {
      const sheet = this.element().nativeElement;
      sheetEvents(sheet, (way) => this.dialog().dismiss(way));
      showSheet(sheet);
      this.firstFocus()?.focus({ preventScroll: true });
    });
  }

  ngOnInit(): void {
    const { timer } = this.dialog().options;
    if (timer) this.timer = setTimeout(() => this.dialog().end('timer'), timer);
  }

  ngOnDestroy(): void {
    clearTimeout(this.timer);
    closeSheet(this.element().nativeElement);
  }

  protected get confirmText(): string | undefined {
    const { confirm, second, cancel } = this.dialog().options;
    if (this.dialog().waiting || confirm === null) return undefined;
    return confirm ?? (second || cancel ? undefined : 'OK');
  }

  protected get footerLink(): string | undefined {
    return safeUrl(this.dialog().options.footer?.link);
  }

  protected get film(): string | undefined {
    return safeUrl(this.dialog().options.film);
  }

  protected async confirm(): Promise<void> {
    await this.dialog().confirm();
    if (this.dialog().wrong) focusFault(this.host.nativeElement);
  }

  private firstFocus(): HTMLElement | null {
    const find = (selector: string) => this.host.nativeElement.querySelector<HTMLElement>(selector);
    const field = find('input, textarea, select');
    if (field) return field;
    return this.dialog().options.focusConfirm === false ? find('[data-title]') : find('[data-confirm]');
  }
}
