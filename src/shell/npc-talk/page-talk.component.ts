/*
 * Runs a conversation with a character inside a modal, started through the 'npcReload' call that
 * is registered with the page. reload takes the character's id from the shared state, fetches the
 * record, wraps it in a Conversation and copies what that says into the talk and pending signals,
 * from which talk-view draws. Choices go back through choose to the Conversation, whose callbacks
 * run effects, report a settled talk and leave for links or rooms. The turn counter and the
 * current conversation decide whether a late answer may still touch the screen.
 */
import {
  afterNextRender,
  Component,
  ElementRef,
  inject,
  Injector,
  input,
  type OnDestroy,
  signal,
  viewChild,
} from '@angular/core';
import { call } from '../../backend/call';
import { dialogOf } from '../../backend/dialog-of';
import { openOutside } from '../../backend/records/outside-links';
import { documents } from '../../catalogue';
import {
  Conversation,
  spokenIn,
  type Choice,
  type Manner,
  type OpenDialog,
  type Step,
} from '../../model/npc-dialog';
import { ModalComponent } from '../kit/modal/modal.component';
import { Page } from '../services/page';
import { TranslateModule } from '../texts/translate.module';
import { chooseNode } from './effects';
import './npc.texts';
import { TalkViewComponent } from './talk-view.component';

/** The conversation with a character on a page without a world. */
@Component({
  selector: 'page-talk',
  imports: [ModalComponent, TalkViewComponent, TranslateModule],
  template: `
    <kit-modal id="npcModal" width="36rem" [locked]="true" [label]="name()" (closed)="over()">
      <div class="sheet-body">
        <talk-view
          [talk]="talk()"
          [name]="name()"
          [pending]="pending()"
          (chosen)="choose($event)"
          (expanded)="expandLink()"
        />
        <div class="actions">
          <button type="button" class="button" (click)="leave()">{{ 'NPC_LEAVE' | translate }}</button>
        </div>
      </div>
    </kit-modal>
  `,
})
export class PageTalkComponent implements OnDestroy {
  readonly manner = input.required<Manner>();
  readonly talk = signal<OpenDialog>({ line: '', choices: [] });
  readonly name = signal('');
  protected readonly pending = signal<Choice | undefined>(undefined);
  /**
   * Does nothing until reload puts the resolver of its promise here; the modal's closed event
   * calls whatever stands here by then.
   */
  protected over = () => {};
  private conversation?: Conversation;
  /** Counts what was asked for: a late answer must not cover something newer. */
  private turn = 0;
  private readonly modal = viewChild.required(ModalComponent);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly page = inject(Page);
  private readonly unregister = this.page.open.register('npcReload', () => this.reload());

  ngOnDestroy(): void {
    this.unregister();
  }

  /** Begins the talk with whom the shared state names. False when nobody of that name speaks. */
  async reload(): Promise<boolean> {
    const { state, backend, dialogs, text } = this.page;
    const { npcId, company: named, distance = 0 } = state.npc ?? {};
    if (!npcId) return false;
    // Taken before the first wait and compared again after dialogOf and lookBack. If turn was 3,
    // this call holds 4; another reload or a drop makes it 5, and this call then gives up with
    // false.
    const turn = ++this.turn;
    const record = await dialogOf(npcId, named).catch(() => undefined);
    if (!record || turn !== this.turn) return false;
    // A distance missing from the state counts as 0. With a reach of 5, a distance of 5 still
    // talks and 6 gets the notice. The answer is true even so, because the character was found.
    if (distance > this.manner().reach) {
      await dialogs.ask({ title: text('NPC_FAR'), text: text('NPC_FAR_TEXT') });
      return true;
    }
    // Handed to chooseNode with the chosen node, and settled when the modal closes. A promise
    // settles only once, so a new talk needs a new one.
    const over = new Promise<void>((end) => (this.over = end));
    const npc = spokenIn({ ...record, questions: record.questions ?? [] }, this.page.language());
    const { company } = npc;
    const conversation = new Conversation(npc, this.manner(), {
      effects: (node) => chooseNode(this.page, { npc: npcId, node, company }, over),
      settled: () => call('npcSettled', { npc: npcId, ...(company && { company }) }),
      go: (step) => this.go(step),
      changed: () => this.show(conversation),
    });
    // The conversation is not the current one yet, so changes it reports while looking back are
    // dropped by show. That is why show is called directly once it has been made current.
    await conversation.lookBack();
    if (turn !== this.turn) return false;
    this.conversation = conversation;
    this.name.set(npc.name ?? '');
    this.show(conversation);
    this.modal().show();
    // The answers are drawn only now, and the browser has chosen the way out.
    afterNextRender(
      { read: () => this.element.querySelector<HTMLElement>('.choice')?.focus() },
      { injector: this.injector },
    );
    if (!npc.writTest?.onFail) return true;
    const { uid } = state.instagramUser!;
    conversation.admit(await backend.records.read(documents.userQuests(uid).at(npc.writTest.group)));
    return true;
  }

  /** Something else is shown from now on. */
  drop(): void {
    this.turn += 1;
    this.conversation = undefined;
    this.modal().hide();
  }

  protected choose(choice: Choice): void {
    void this.conversation?.choose(choice);
  }

  protected expandLink(): void {
    const { video } = this.talk();
    if (video) openOutside(video, this.page);
  }

  protected async leave(): Promise<void> {
    // Only an explicit false holds the user back: without a conversation the value is undefined
    // and the modal closes. Any answer but 'cancel' begins the talk anew.
    if (this.conversation?.mayLeave === false) {
      const { by } = await this.page.dialogs.ask({
        title: this.page.text('NPC_TIED'),
        text: this.page.text('NPC_TIED_TEXT'),
        confirm: this.page.text('NPC_TIED_STAY'),
        cancel: this.page.text('NPC_TIED_LATER'),
        locked: true,
      });
      if (by !== 'cancel') return void this.reload();
    }
    this.modal().hide();
  }

  private show(conversation: Conversation): void {
    if (conversation !== this.conversation) return;
    this.talk.set(conversation.talk);
    this.pending.set(conversation.pending);
  }

  private go(step: Step): void {
    if (step.to === 'link') this.page.go.link(step.link, 'window');
    if (step.to === 'room') this.page.go.room(step.room);
  }
}
