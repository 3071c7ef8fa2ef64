/*
 * Runs one open conversation: it shows its messages, takes text, files and voice notes, and looks
 * after the scroll position. `Messages` holds the list and `rowsOf` turns it into rows, on which
 * both the spoken announcements and the scrolling depend. What the user sends goes through
 * `Letters`, which writes into the same `Messages`, so it comes back as a row. Scrolling, sending
 * and drawing share `isAtEnd` and `isSettling`. Both helpers are made in `ngOnInit` for one
 * contact, and `ngOnDestroy` stops the feed and the recorder.
 */
import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  type DoCheck,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  type OnDestroy,
  type OnInit,
  signal,
  viewChild,
} from '@angular/core';
import { chatLink } from '../../../model/chat';
import { timeNow } from '../../../model/time-now';
import type { Contact } from '../../services/app-data.service';
import { Typed } from '../../kit/forms/typed';
import { IconComponent } from '../../kit/icon/icon.component';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { sayAloud } from '../../kit/toasts/say-aloud';
import { TranslateModule } from '../../texts/translate.module';
import { TranslationService } from '../../texts/translation.service';
import { clock } from '../../services/clock';
import { followLink } from '../../services/follow-link';
import { Page } from '../../services/page';
import { CallClockComponent } from '../calls/call-clock.component';
import { PhonePageComponent } from '../page.component';
import { PersonMenuComponent } from '../people/person-menu.component';
import { Phone } from '../phone.service';
import { conversations } from '../talks/conversations';
import { inShort } from '../talks/in-short';
import { Letters } from './letters';
import { MessageListComponent } from './message-list.component';
import { Messages, type Shown } from './messages';
import { rowsOf } from './rows';
import { VoiceRecorder } from './voice-recorder';

/** So near the end the list follows what comes. */
const NEAR = 90;
/** What is older is fetched before the reader gets there. */
const AHEAD = 3000;

/** One conversation between two people. */
@Component({
  selector: 'phone-conversation',
  imports: [
    AvatarComponent,
    CallClockComponent,
    IconComponent,
    MessageListComponent,
    PersonMenuComponent,
    PhonePageComponent,
    TranslateModule,
  ],
  templateUrl: './conversation.component.html',
  styleUrl: './conversation.component.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ConversationComponent implements DoCheck, OnDestroy, OnInit {
  readonly other = input.required<Contact>();
  protected readonly phone = inject(Phone);
  protected readonly failed = signal(false);
  /** What was begun and not sent. */
  private readonly typed = new Typed(
    () => `letter/${this.other().uid}`,
    () => ({ text: '' }),
  );
  protected readonly text = () => this.typed.form().text;
  protected readonly recorder = new VoiceRecorder();
  protected readonly name = computed(() => this.phone.nameOf(this.other()));
  protected messages!: Messages;
  private readonly now = clock();
  /**
   * Midnight in local time. The clock may tick often, but this value stays equal until the day
   * changes, so the rows are not worked out again with each tick.
   */
  private readonly today = computed(() => new Date(this.now()).setHours(0, 0, 0, 0));
  protected readonly rows = computed(() =>
    rowsOf(this.messages.list(), this.phone.uid, this.page.language(), this.today()),
  );
  private letters!: Letters;
  private readonly page = inject(Page);
  private readonly texts = inject(TranslationService);
  private readonly list = viewChild.required<string, ElementRef<HTMLElement>>('list', { read: ElementRef });
  private readonly field = viewChild.required<ElementRef<HTMLTextAreaElement>>('field');
  private readonly injector = inject(Injector);
  /** What was written before is there to be read, and isn't said. */
  private latest = timeNow();
  /**
   * Sending sets this too, so that the user's own message comes into view even after reading far
   * back.
   */
  private isAtEnd = true;
  /**
   * True while `toEnd` still corrects the position; `scrolled` then ignores the scroll events this
   * causes.
   */
  private isSettling = false;

  constructor() {
    effect(() => this.tell());
    afterRenderEffect(() => {
      // Read only to run again when the rows change. It has to be after drawing, since the height
      // must already include the new rows.
      this.rows();
      if (this.isAtEnd) this.toEnd();
    });
    // The rest of the page has no part in it.
    afterNextRender(() =>
      this.phone.host.quietly(() =>
        this.list().nativeElement.addEventListener('scroll', () => void this.scrolled()),
      ),
    );
  }

  ngOnInit(): void {
    const { host, uid } = this.phone;
    // The contact is an input, which has no value yet in the constructor.
    this.messages = new Messages(host.backend.feeds, chatLink(uid, this.other().uid), () =>
      this.failed.set(true),
    );
    this.letters = new Letters(this.messages, host, this.other());
  }

  ngOnDestroy(): void {
    this.messages.stop();
    // Gives the microphone back and throws the recording away. A permission that is granted only
    // after this is dropped as well.
    void this.recorder.end();
    this.phone.state.tiping = false;
  }

  /**
   * Angular calls this hook even when an OnPush component is not redrawn itself, so opening the
   * phone is noticed here.
   */
  ngDoCheck(): void {
    if (this.phone.state.toggleCellPhone && !document.hidden) conversations.markRead(this.other());
  }

  protected write(event: Event): void {
    const { value } = event.target as HTMLTextAreaElement;
    this.typed.type({ text: value });
  }

  /** On a real phone the key makes a new line, as its keyboard says. */
  protected enter(event: Event): void {
    // Returning before `preventDefault` leaves the key its usual effect, a line break.
    if ((event as KeyboardEvent).shiftKey || matchMedia('(pointer: coarse)').matches) return;
    event.preventDefault();
    this.send();
  }

  protected send(): void {
    const text = this.text();
    if (!text.trim()) return;
    this.typed.drop();
    this.isAtEnd = true;
    void this.letters.write(text);
    const field = this.field().nativeElement;
    field.value = '';
    field.focus();
  }

  protected choose(field: HTMLInputElement): void {
    this.isAtEnd = true;
    for (const file of field.files ?? []) void this.letters.attach(file);
    // Comes after the loop, because it empties `files`. Without it, choosing the same file again
    // would fire no change event.
    field.value = '';
  }

  /** A picture that was copied is sent like one that was chosen. */
  protected paste(event: ClipboardEvent): void {
    const files = [...(event.clipboardData?.files ?? [])];
    // Copied text brings no files and is pasted into the field as usual.
    if (!files.length) return;
    event.preventDefault();
    for (const file of files) void this.letters.attach(file);
  }

  protected again(message: Shown): void {
    void this.letters.again(message);
  }

  protected async record(): Promise<void> {
    try {
      await this.recorder.start();
    } catch (error) {
      console.warn('No voice note without a microphone.', error);
      this.page.toasts.show(this.page.text('VOICE_NO_MICROPHONE'), 'microphoneOff');
    }
  }

  protected async sendVoice(): Promise<void> {
    const note = await this.recorder.stop();
    this.isAtEnd = true;
    if (note) void this.letters.attach(note, 'wav');
    else this.page.toasts.show(this.page.text('VOICE_TOO_SHORT'), 'microphone');
  }

  protected follow(address: string): void {
    followLink(address, this.phone.host);
  }

  protected see(address: string): void {
    void this.phone.host.dialogs.ask({
      picture: { src: address },
      width: '40rem',
      confirm: null,
      close: true,
    });
  }

  protected tiping(flag: boolean): void {
    this.phone.state.tiping = flag;
  }

  /** The list fills with older messages too, which nobody wants to hear all at once: only a new one is said. */
  private tell(): void {
    const newest = this.rows().at(-1);
    // Older pages are put in front and leave the last row as it is, so they end here. So does a
    // message whose state alone changed, as its time equals `latest`.
    if (!newest || newest.message.createdAt <= this.latest) return;
    this.latest = newest.message.createdAt;
    if (!newest.isOwn) sayAloud(`${this.name()}: ${inShort(newest.message, this.texts)}`);
  }

  private async scrolled(): Promise<void> {
    const list = this.list().nativeElement;
    if (this.isSettling) return;
    // With a height of 5000, 600 of it visible and `scrollTop` at 4350, 50 remain and the list
    // follows; at 4300 it is 100 and the reader is left alone.
    this.isAtEnd = list.scrollHeight - list.scrollTop - list.clientHeight < NEAR;
    if (list.scrollTop > AHEAD) return;
    // A failed fetch counts as nothing added, and the next scroll near the top tries again.
    if (!(await this.messages.loadOlder().catch(() => false))) return;
    // What is read stays where it is.
    const below = list.scrollHeight - list.scrollTop;
    // At 1000 of 6000, `below` is 5000; once older messages make it 10000 high, `scrollTop`
    // becomes 5000 and the same message is in view. The injector is passed because nothing can be
    // injected implicitly after an await.
    afterNextRender(() => (list.scrollTop = list.scrollHeight - below), { injector: this.injector });
  }

  /** The list guesses the height of what it has not drawn yet: the end is where it is after a few frames. */
  private toEnd(frames = 6): void {
    const list = this.list().nativeElement;
    list.scrollTop = list.scrollHeight;
    this.isSettling = frames > 0;
    // Counts from 6 down to 0, so the position is set seven times, and the last one ends the
    // settling.
    if (frames) requestAnimationFrame(() => this.isAtEnd && this.toEnd(frames - 1));
  }
}
