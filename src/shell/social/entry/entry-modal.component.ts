import {
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { safeUrl } from '../../../model/safe-url';
import { Typed } from '../../kit/forms/typed';
import { IconComponent } from '../../kit/icon/icon.component';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { ModalComponent } from '../../kit/modal/modal.component';
import { momentText } from '../../services/date-text';
import { Page } from '../../services/page';
import { TranslateModule } from '../../texts/translate.module';
import { OpenEntry } from '../open-entry';
import { EntryFilmComponent } from './film.component';

/** The newest of what people say: the field for one's own stands beneath them. */
const COMMENTS = 30;

/** The open card: its film, what people say about it, and the way in. */
@Component({
  selector: 'entry-modal',
  imports: [AvatarComponent, EntryFilmComponent, IconComponent, ModalComponent, TranslateModule],
  templateUrl: './entry-modal.component.html',
  styleUrl: './entry-modal.component.css',
})
export class EntryModalComponent {
  /** As large as the window lets it be. */
  readonly wide = input(false);
  readonly entering = input(false);
  /** The place is shown above the card. */
  readonly peeking = input(false);
  readonly entered = output();
  readonly peeked = output();
  readonly left = output();
  readonly edited = output();
  private readonly page = inject(Page);
  protected readonly state = this.page.state;
  protected readonly open = inject(OpenEntry);
  protected readonly address = safeUrl;
  protected readonly width = computed(() => (this.wide() ? '100vw' : '34rem'));
  private readonly enter = viewChild<ElementRef<HTMLElement>>('enter');
  protected readonly isOpen = signal(false);
  protected readonly sending = signal(false);
  protected readonly most = signal(COMMENTS);
  protected readonly comment = new Typed(
    () => `comment/${this.state.socialRoom?.id ?? ''}`,
    () => ({ text: '' }),
  );

  /** One comes to look or to step in; the field for a comment would bring up a phone's keyboard. */
  protected opened(): void {
    this.isOpen.set(true);
    this.most.set(COMMENTS);
    this.state.tiping = true;
    this.enter()?.nativeElement.focus();
  }

  protected when(time: number): string {
    return momentText(time, this.page.language());
  }

  /** What was written stays until it is stored. */
  protected async addComment(field: HTMLTextAreaElement): Promise<void> {
    if (this.sending()) return;
    this.sending.set(true);
    const { text } = this.comment.form();
    await this.comment.send(() => this.open.addComment(text));
    this.sending.set(false);
    field.focus();
  }

  protected typed(event: KeyboardEvent, field: HTMLTextAreaElement): void {
    if (event.key !== 'Enter' || event.shiftKey || event.isComposing) return;
    event.preventDefault();
    void this.addComment(field);
  }
}
