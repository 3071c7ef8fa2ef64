/*
 * Holds the phone's panel, the message and call cards beside it, and what must run while the phone
 * is put away. Whether it is open and which screen it shows stand in the shared state, so
 * `ngDoCheck` compares that state with what it last saw and acts on the difference. `ngOnInit`
 * starts the conversations, the missed calls and the openers that other code can use, and gathers
 * a function to end each of them. `ngOnDestroy` calls them all.
 */
import { NgComponentOutlet } from '@angular/common';
import {
  afterNextRender,
  Component,
  type DoCheck,
  effect,
  type ElementRef,
  inject,
  Injector,
  input,
  type OnDestroy,
  type OnInit,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import type { Host } from '../host/core/host';
import { GAME_FRAME } from '../host/core/world-port';
import { IconComponent } from '../kit/icon/icon.component';
import { panelOpenings } from '../kit/panel/beside';
import { KeepFocusDirective } from '../kit/panel/keep-focus.directive';
import { Openers } from '../kit/openers/openers.service';
import { TranslateModule } from '../texts/translate.module';
import { calls } from './calls/calls';
import { CallCardComponent } from './calls/call-card.component';
import '../texts/chat.texts';
import './phone.texts';
import { Phone } from './phone.service';
import { screenOf } from './screens';
import './screens.texts';
import { conversations } from './talks/conversations';
import { MessageCardComponent } from './talks/message-card.component';
import { whenIdle } from './when-idle';

/** The phone in one's hand, and what it announces while it is away. Closed, it keeps the screen it showed. */
@Component({
  selector: 'cellphone-modal',
  imports: [
    CallCardComponent,
    IconComponent,
    KeepFocusDirective,
    MessageCardComponent,
    NgComponentOutlet,
    TranslateModule,
  ],
  template: `
    @if (isBuilt()) {
      <section
        #panel
        keepFocus
        id="cellphone"
        role="dialog"
        tabindex="-1"
        [hidden]="!state.toggleCellPhone"
        [attr.aria-label]="'PHONE' | translate"
        (keydown)="press($event)"
        (keyup)="$event.stopPropagation()"
      >
        <div class="screen"><ng-container *ngComponentOutlet="screenOf(state.cellScreen)" /></div>
        <nav [attr.aria-label]="'PHONE' | translate">
          <button
            type="button"
            [disabled]="state.cellScreen === 'main'"
            [attr.aria-label]="'PHONE_BACK' | translate"
            (click)="phone.back()"
          >
            <kit-icon name="left" />
          </button>
          <button type="button" [attr.aria-label]="'PHONE_HOME' | translate" (click)="phone.go('main')">
            <kit-icon name="home" />
          </button>
          <button type="button" [attr.aria-label]="'CLOSE' | translate" (click)="phone.close()">
            <kit-icon name="down" />
          </button>
        </nav>
      </section>
    }
    <message-card />
    <call-card />
  `,
  styleUrl: './phone.component.css',
})
export class CellphoneModalComponent implements DoCheck, OnInit, OnDestroy {
  readonly host = input.required<Host>();
  protected readonly phone = inject(Phone);
  protected readonly state = this.phone.state;
  protected readonly screenOf = screenOf;
  /** It is built once the page has nothing else to do, and is there at once when it is taken out. */
  protected readonly isBuilt = signal(false);
  /**
   * What the last check saw, not the state itself: the difference between the two tells that the
   * phone has just opened or closed.
   */
  private isOpen = false;
  /** Of panels beside the world, when it was last looked at. */
  private openings = 0;
  private readonly section = viewChild<ElementRef<HTMLElement>>('panel');
  private readonly openers = inject(Openers);
  private readonly injector = inject(Injector);
  /**
   * Whatever is started in `ngOnInit` must leave its ending here, or it outlives the component.
   */
  private ends: (() => void)[] = [];

  constructor() {
    // Runs again when the host, the call or its members change. `heed` is called untracked, so
    // that signals it reads don't set the effect off too.
    effect(() => {
      const host = this.host();
      const members = host.talk.inCall() ? host.talk.members() : null;
      untracked(() => calls.heed(members, host));
    });
    effect(() => (this.state.cellCount = conversations.unread()));
  }

  ngOnInit(): void {
    const { openers, phone, state } = this;
    this.ends = [
      whenIdle(() => this.isBuilt.set(true)),
      conversations.start(phone.uid, this.host().backend),
      calls.missed.start(phone.uid),
      openers.registerModal(
        'cellphoneModal',
        () => (state.toggleCellPhone = true),
        () => phone.close(),
      ),
      openers.register('cellChatReload', () => state.talkTo && phone.go('chat')),
      openers.register('cellCallReload', () => {
        // Without somebody to call there is nothing to prepare, and the phone stays as it is.
        if (!state.talkTo) return;
        calls.prepare(state.talkTo, this.host());
        phone.go('videoconference');
      }),
    ];
    // Kept in a constant because removing a listener takes the very same function that was added.
    const leave = () => calls.leavePage(this.host());
    addEventListener('pagehide', leave);
    this.ends.push(() => removeEventListener('pagehide', leave));
    calls.arrive(this.host());
  }

  ngOnDestroy(): void {
    for (const end of this.ends) end();
    // Only a call in the talking phase is hung up here.
    if (calls.call()?.phase === 'talking') calls.hangUp(this.host());
  }

  ngDoCheck(): void {
    // Must come before the state is read below, as `follow` may itself close the phone when the
    // room editor was asked for.
    this.phone.follow();
    const openings = panelOpenings();
    // A panel opened beside the world puts an open phone away. The number is noted while the phone
    // is closed too, so only later openings count: taken out at 3, it stays until the number
    // changes. `close` changes the shared state, which is read just below, so the closing is
    // handled in this same pass.
    if (this.isOpen && openings !== this.openings) this.phone.close();
    this.openings = openings;
    const isOpen = this.state.toggleCellPhone;
    // Angular calls this hook at every check, and the focus may move only when the phone really
    // opens or closes.
    if (isOpen === this.isOpen) return;
    this.isOpen = isOpen;
    // It also goes by itself, as when a call begins.
    if (!isOpen && this.section()?.nativeElement.contains(document.activeElement))
      document.getElementById(GAME_FRAME)?.focus();
    if (!isOpen) return;
    // Taken out before the page was idle, the phone is built now.
    this.isBuilt.set(true);
    // The section may not exist yet, or may still be hidden, and a hidden element can't take the
    // focus; so this waits for the next render.
    afterNextRender(() => this.section()?.nativeElement.focus({ preventScroll: true }), {
      injector: this.injector,
    });
  }

  /** What is typed here must not walk a figure about in the world. */
  protected press(event: KeyboardEvent): void {
    // An Escape that something inside has already used, marked by `defaultPrevented`, does not
    // close the phone as well.
    event.stopPropagation();
    if (event.key === 'Escape' && !event.defaultPrevented) this.phone.close();
  }
}
