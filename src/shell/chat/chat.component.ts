/*
 * Shows the conversation and takes what the user types, while RoomChat does the reading and
 * sending. ngOnInit() creates the RoomChat and starts it. From then on effects tell it when the
 * user is admitted or the call changes, and another scrolls to the end after rendering and may
 * offer a transcription. On destruction the opener is taken back and the chat and any recording
 * are stopped.
 */
import {
  afterRenderEffect,
  Component,
  type ElementRef,
  inject,
  input,
  type OnDestroy,
  type OnInit,
  signal,
  viewChild,
  effect,
  untracked,
} from '@angular/core';
import type { RoomLine } from '../../model/chat';
import { followLink } from '../services/follow-link';
import type { Host } from '../host/core/host';
import { GAME_FRAME } from '../host/core/world-port';
import { asksAtDoor } from '../host/cover/entry-choice.component';
import { seeProfile } from '../host/requests/meet';
import { IconComponent } from '../kit/icon/icon.component';
import { Openers } from '../kit/openers/openers.service';
import '../texts/chat.texts';
import { said } from '../texts/said';
import { TranslateModule } from '../texts/translate.module';
import { RoomChat } from './room-chat';
import { newRecognizer, Transcription } from './transcription';

/** The room's chat. Lines that are written near the user stand here for a while; all of them while somebody writes. */
@Component({
  selector: 'chat-component',
  imports: [IconComponent, TranslateModule],
  templateUrl: './chat.component.html',
  styleUrl: './chat.component.css',
  host: {
    '[class.calling]': 'host().talk.inCall()',
    '[class.open]': 'isOpen()',
    '[class.reading]': 'host().view.withoutWorld',
    '[class.low]': 'host().view.looksAbout() && host().talk.admitted()',
    '[class.raised]': '!host().view.withoutWorld && (asks(host()) || !host().talk.admitted())',
  },
})
export class ChatComponent implements OnInit, OnDestroy {
  readonly host = input.required<Host>();
  protected chat!: RoomChat;
  protected transcription?: Transcription;
  protected readonly asks = asksAtDoor;
  protected readonly isOpen = signal(false);
  private readonly content = viewChild.required<ElementRef<HTMLElement>>('content');
  private readonly message = viewChild.required<ElementRef<HTMLInputElement>>('message');
  private readonly openers = inject(Openers);
  private unregister = () => {};
  /** The user is asked once in each chat. */
  private recordRequested = false;

  constructor() {
    effect(() => {
      // The chat exists by now, since ngOnInit() comes before the first run of this effect.
      // untracked() keeps the signals that admit() reads from becoming reasons to run again.
      if (this.host().talk.admitted()) untracked(() => this.chat.admit());
    });
    effect(() => {
      // Read for the dependency alone. On the first run follow() finds the chat already in the
      // right place and does nothing.
      this.host().talk.callName();
      untracked(() => this.chat.follow());
    });
    afterRenderEffect(() => {
      // This reads the messages too, so the effect runs again for each line added to them. It does
      // so after rendering, when scrollHeight already includes the new line.
      const isTranscribed = this.chat.isTranscribed();
      const content = this.content().nativeElement;
      content.scrollTo({ top: content.scrollHeight, behavior: 'smooth' });
      if (isTranscribed) void this.offerTranscription();
    });
  }

  ngOnInit(): void {
    const host = this.host();
    this.chat = new RoomChat(host);
    const recognizer = newRecognizer();
    // Without a recognizer there is no transcription, and offerTranscription() returns at once.
    if (recognizer)
      this.transcription = new Transcription(
        this.chat,
        host.state.instagramUser?.full_name ?? '',
        recognizer,
      );
    // Lets the chat be started anew by name from elsewhere; the returned function takes the
    // registration back in ngOnDestroy().
    this.unregister = this.openers.register('chatReload', () => this.reloadChat());
    this.reloadChat();
  }

  ngOnDestroy(): void {
    this.unregister();
    this.chat.stop();
    if (this.transcription?.isRecording()) this.transcription.stopRecording();
  }

  /** While the user writes, keys are letters and not steps. */
  protected userTiping(flag: boolean): void {
    this.host().state.tiping = flag;
    this.isOpen.set(flag);
  }

  protected write(): void {
    this.message().nativeElement.focus();
  }

  protected newMessage(event: Event): void {
    event.preventDefault();
    const field = this.message().nativeElement;
    const { text, toasts } = this.host();
    // A refused text stays in the field and can be sent later. say() is also false for a blank
    // text, so the toast asks for more than blanks and for a shut conversation.
    if (this.chat.say(field.value)) field.value = '';
    else if (field.value.trim() && this.chat.isOutside) toasts.show(text('CHAT_OUTSIDE'), 'key');
  }

  protected backToWorld(): void {
    this.message().nativeElement.blur();
    // The keys go to the world again only when its frame has the focus; leaving the field is not
    // enough.
    document.getElementById(GAME_FRAME)?.focus();
  }

  protected gotoUser({ _id: uid, name: full_name }: RoomLine['user']): void {
    void seeProfile({ uid, full_name, profile_picture: '' }, this.host());
  }

  protected follow({ text }: RoomLine): void {
    followLink(text, this.host());
  }

  protected exportRecording(): void {
    // One row for each line that could be read from here, such as "Ana:Oi".
    const lines = this.chat.messages().map(({ user, text }) => `${user.name}:${text}\n`);
    const link = document.createElement('a');
    link.href = URL.createObjectURL(new Blob(lines, { type: 'text/plain' }));
    link.download = 'sample.txt';
    link.click();
    // The URL would otherwise keep the text in memory as long as the page lives.
    URL.revokeObjectURL(link.href);
  }

  private reloadChat(): void {
    // After a reload the question may be asked once more, even if it was declined before.
    this.recordRequested = false;
    this.chat.start();
  }

  private async offerTranscription(): Promise<void> {
    const { transcription } = this;
    if (!transcription || transcription.isRecording() || this.recordRequested) return;
    // Set before the dialog is awaited, since further lines can arrive while it is open and would
    // ask again.
    this.recordRequested = true;
    const { dialogs } = this.host();
    const { confirmed } = await dialogs.ask({
      title: said('Você foi convidado a iniciar transcrição'),
      text: said('Você aceita iniciar transcrição?'),
      confirm: said('Sim'),
      second: said('Não'),
    });
    // The flag stays set after a refusal, so new lines do not bring the question back.
    if (!confirmed) return;
    transcription.startRecording();
    // From here isRecording() holds back further questions; once a recording has ended, a new one
    // can be offered.
    this.recordRequested = false;
    await dialogs.ask({ title: said('Sucesso'), text: said('Seu audio está sendo gravado.') });
  }
}
