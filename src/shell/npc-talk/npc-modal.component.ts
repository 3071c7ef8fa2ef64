/*
 * Leads one talk at a time in a dialog. The opener npcReload runs reload, which takes the
 * character from the shared state, reads its record and builds a Conversation. That object calls
 * back when the talk changes, when the user is to be moved and when a choice has effects on the
 * server; show copies its talk into the signals. The field conversation marks the talk on screen:
 * late changes and answers of another one are recognised by comparing with it and dropped.
 */
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  type OnDestroy,
  signal,
  viewChild,
} from '@angular/core';
import { deviceStorage } from '../../backend/storage';
import { askCharacter } from '../../backend/ask-character';
import { call, CallRefused } from '../../backend/call';
import { dialogOf } from '../../backend/dialog-of';
import { openOutside } from '../../backend/records/outside-links';
import { documents } from '../../catalogue';
import {
  Conversation,
  manners,
  spokenIn,
  type Choice,
  type Step,
  type OpenDialog,
} from '../../model/npc-dialog';
import type { NpcDialog } from '../../model/npc';
import { CurrentWorld } from '../host/core/current-world';
import type { Host } from '../host/core/host';
import { GAME_FRAME } from '../host/core/world-port';
import { IconComponent } from '../kit/icon/icon.component';
import { ModalComponent } from '../kit/modal/modal.component';
import { Page } from '../services/page';
import { unsent } from '../kit/forms/unsent';
import { TranslateModule } from '../texts/translate.module';
import { chooseNode } from './effects';
import './npc.texts';
import { TalkViewComponent } from './talk-view.component';
import { canListen, canSpeak, hush, listen, speak } from './voice';

const ALOUD = 'npcAloud';

/** The conversation with a character beside the world. One instance serves everybody the user talks to. */
@Component({
  selector: 'npc-modal-component',
  imports: [IconComponent, ModalComponent, TalkViewComponent, TranslateModule],
  templateUrl: './npc-modal.component.html',
  styleUrl: './npc-modal.component.css',
})
export class NpcModalComponent implements OnDestroy {
  protected readonly talk = signal<OpenDialog>({ line: '', choices: [] });
  protected readonly npc = signal<NpcDialog | undefined>(undefined);
  protected readonly pending = signal<Choice | undefined>(undefined);
  /** What the user said last, over the answer. */
  protected readonly said = signal('');
  protected readonly thinking = signal(false);
  protected readonly hearing = signal(false);
  /**
   * Only a stored 'yes' turns reading aloud on, and only where the browser can speak; with nothing
   * stored it stays off.
   */
  protected readonly aloud = signal(canSpeak() && deviceStorage.getItem(ALOUD) === 'yes');
  protected readonly asks = computed(() => this.npc()?.isAI === true);
  protected readonly canListen = canListen();
  protected readonly canSpeak = canSpeak();
  private conversation?: Conversation;
  /**
   * Settles the promise `over` of the running talk. It does nothing until a talk begins, so closed
   * may call it at any time.
   */
  private end = () => {};
  private readonly modal = viewChild.required(ModalComponent);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly page = inject(Page);
  private readonly current = inject(CurrentWorld);
  /**
   * Uses page while the fields are being set up, so it has to stay below that field. The result
   * takes the opener away again in ngOnDestroy.
   */
  private readonly unregister = this.page.open.register('npcReload', () => this.reload());

  ngOnDestroy(): void {
    this.unregister();
    hush();
  }

  /** Begins the talk with whom the shared state names, from the greeting on. */
  async reload(): Promise<void> {
    const { host } = this.current;
    // A character without a distance counts as within reach.
    const { npcId, company: named, distance = 0 } = this.page.state.npc ?? {};
    if (!host || !npcId) return;
    const record = await dialogOf(npcId, named).catch(() => undefined);
    // While the record was read the user may have turned to somebody else; that talk has its own
    // reload, so this one stops. A record that can't be read ends it just as quietly.
    if (!record || this.page.state.npc?.npcId !== npcId) return;
    // Checked before the modal is shown, so whoever is too far away sees only this message.
    if (distance > manners.dialog.reach) {
      await host.dialogs.ask({ title: host.text('NPC_FAR'), text: host.text('NPC_FAR_TEXT') });
      return;
    }
    const npc = spokenIn(record, this.page.language());
    const { company } = npc;
    // Settled by closed. chooseNode receives it so that a finished quest is celebrated after the
    // talk and not on top of it.
    const over = new Promise<void>((end) => (this.end = end));
    const conversation = new Conversation(npc, manners.dialog, {
      stream: this.page.state.stream,
      // Changes during lookBack reach show too early and are ignored there, because this
      // conversation is not the current one yet.
      changed: () => this.show(conversation),
      go: (step) => this.go(step, host),
      // A choice that fails on the server yields false after a toast, where success gives true or
      // a line for the character to say.
      effects: (node) =>
        chooseNode(host, { npc: npcId, node, company }, over).catch((fault: unknown) =>
          this.tellFailed(host, fault),
        ),
      settled: () => call('npcSettled', { npc: npcId, ...(company && { company }) }),
    });
    await conversation.lookBack();
    // Asked again, because looking back took time too.
    if (this.page.state.npc?.npcId !== npcId) return;
    // Has to come before show, which ignores any conversation but the current one. The character
    // is set before show as well, since reading aloud takes the voice from it.
    this.conversation = conversation;
    this.npc.set(npc);
    this.said.set('');
    // A question still open from an earlier talk returns without resetting this, which would leave
    // the new talk unable to ask.
    this.thinking.set(false);
    this.show(conversation);
    this.modal().show();
    // The answers are drawn only now, and the browser has chosen the way out.
    afterNextRender(
      { read: () => this.element.querySelector<HTMLElement>('.choice')?.focus() },
      { injector: this.injector },
    );
    // Only a test that has something to do on failure needs the user's quest record. It is read
    // once the modal is up, so the greeting doesn't wait for it.
    if (!npc.writTest?.onFail) return;
    const uid = this.page.state.instagramUser?.uid ?? '';
    conversation.admit(await host.backend.records.read(documents.userQuests(uid).at(npc.writTest.group)));
  }

  protected choose(choice: Choice): void {
    // The question of the chosen node stands over the answer as the user's words; a node with id
    // -1 leaves that place empty.
    this.said.set(choice.node.id === -1 ? '' : choice.node.question);
    void this.conversation?.choose(choice);
  }

  protected async ask(event: Event, field: HTMLInputElement): Promise<void> {
    event.preventDefault();
    // Kept as typed, beside the trimmed question, because unsent is given the field's present text
    // together with the text that was sent.
    const asked = field.value;
    const question = asked.trim();
    const { conversation } = this;
    // One question at a time: while an answer is awaited, a further one is ignored and stays in
    // the field.
    if (!question || !conversation || this.thinking()) return;
    this.said.set(question);
    this.thinking.set(true);
    const answer = await askCharacter(conversation.npc, question).catch((fault: unknown) => {
      console.error('The character could not be asked.', fault);
      // Status 429 means too many requests. The character then asks the user to try again in a
      // moment; after any other fault it says it didn't understand.
      return fault instanceof CallRefused && fault.status === 429 ? this.page.text('NPC_FAILED') : undefined;
    });
    // The user may talk to somebody else by now.
    if (conversation !== this.conversation) return;
    this.thinking.set(false);
    // Without an answer the field keeps the question, so it can be sent again without typing.
    if (answer) field.value = unsent(field.value, asked);
    conversation.say(answer ?? this.page.text('NPC_NOT_UNDERSTOOD'));
  }

  protected async hear(field: HTMLInputElement): Promise<void> {
    // Stops reading aloud first, so that the page isn't speaking while it listens.
    hush();
    this.hearing.set(true);
    const heard = await listen(this.page.language());
    this.hearing.set(false);
    if (!heard) return;
    // What was heard goes through the field because ask takes its question from there; the event
    // only serves its preventDefault. If nothing was heard, the typed text stays.
    field.value = heard;
    await this.ask(new Event('submit'), field);
  }

  protected toggleAloud(): void {
    this.aloud.update((aloud) => !aloud);
    deviceStorage.setItem(ALOUD, this.aloud() ? 'yes' : 'no');
    // show reads only lines that are new, so the one already on screen has to be read here.
    if (this.aloud()) this.read(this.talk().line);
    else hush();
  }

  protected expandLink(): void {
    const { video } = this.talk();
    const { host } = this.current;
    if (video && host) openOutside(video, host);
  }

  /** Whoever is in the middle of a task is asked to finish it, and may still go. */
  protected async leave(): Promise<void> {
    const { host } = this.current;
    // Only a plain false holds the user back; without a conversation the modal just closes.
    if (this.conversation?.mayLeave === false && host) {
      const { by } = await host.dialogs.ask({
        title: host.text('NPC_TIED'),
        text: host.text('NPC_TIED_TEXT'),
        confirm: host.text('NPC_TIED_STAY'),
        cancel: host.text('NPC_TIED_LATER'),
        locked: true,
      });
      // The cancel button is the one that says "leave it for later", so cancel means going. Any
      // other way out of the question begins the talk again through reload.
      if (by !== 'cancel') return this.reload();
    }
    this.modal().hide();
  }

  protected closed(): void {
    hush();
    this.end();
    // From here on, an answer still under way no longer matches and is dropped.
    this.conversation = undefined;
    // Emptied so that the next greeting counts as new: the same character met twice says the same
    // line, and it is read aloud both times.
    this.talk.set({ line: '', choices: [] });
    // Gives the keyboard back to the world.
    document.getElementById(GAME_FRAME)?.focus();
  }

  private show(conversation: Conversation): void {
    if (conversation !== this.conversation) return;
    // Compared before talk is set; afterwards the two lines would always be equal and nothing
    // would be read aloud.
    const isNew = conversation.talk.line !== this.talk().line;
    this.talk.set(conversation.talk);
    this.pending.set(conversation.pending);
    if (isNew && this.aloud()) this.read(conversation.talk.line);
  }

  private read(line: string): void {
    speak(line, this.page.language(), this.npc()?.voice);
  }

  private tellFailed({ text, toasts }: Host, fault: unknown): false {
    console.error('A choice could not be carried out.', fault);
    toasts.show(text('NPC_FAILED'), 'warning');
    return false;
  }

  private go(step: Step, { go, state, world }: Host): void {
    const uid = state.instagramUser?.uid ?? '';
    // A place moves the user within this world: the world is told to stop them at x, y, and the
    // talk stays open.
    if (step.to === 'place') {
      const { x, y } = step;
      world.send('updateUserStatus', { params: { uid, state: 'stop', location: { x, y } } });
    }
    if (step.to !== 'room') return;
    // The dialog is hidden before the user is sent to another room.
    this.modal().hide();
    go.room(step.room);
  }
}
