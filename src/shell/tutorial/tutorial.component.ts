/*
 * Shows a newcomer a small card beside the world after 15 seconds and leads through its steps,
 * with shortcuts to chat, camera, profile and walking that vanish once used. The signal at decides
 * whether there is a card and which step it has; said, while set, replaces the step's text. After
 * a view check the component tells the world which area the card covers, and marks the device as
 * no longer new once the card could be seen. It ends by the cross or by the last OK, which also
 * offers guests an account.
 */
import {
  type AfterViewChecked,
  Component,
  ElementRef,
  inject,
  input,
  type OnDestroy,
  signal,
  viewChild,
} from '@angular/core';
import { deviceStorage } from '../../backend/storage';
import type { Covered } from '../../bridge/to-world';
import { isGuest } from '../../model/ids';
import type { Host } from '../host/core/host';
import { onceItStands } from '../host/feeds/latecomer';
import { IconComponent } from '../kit/icon/icon.component';
import { ACCOUNT_OFFERED, offerAccount } from '../services/offer-account';
import { openContacts } from '../services/open-contacts';
import type { TextKey } from '../texts/keys';
import { TranslateModule } from '../texts/translate.module';
import { hearsVoice } from './microphone-test';
import './tutorial.texts';

/** First one looks around. */
const ARRIVAL = 15_000;
/** The card covers nothing. */
const NOWHERE: Covered = { left: 0, right: 0, bottom: 0 };

/**
 * text is a key of the dictionary, not the words themselves; without an image the card shows text
 * alone.
 */
interface Step {
  text: TextKey;
  image?: string;
}

/**
 * The order counts: the template offers the microphone test at index 1, and step() may swap the
 * last entry for a text on moving. The template also compares at with 2 to label its button, so a
 * further step needs a change there.
 */
const steps: Step[] = [
  { text: 'TUTORIAL_COMPONENT_1', image: '/assets/gifs/videoconf.gif' },
  { text: 'TUTORIAL_COMPONENT_2', image: '/assets/gifs/headphone.gif' },
  { text: 'TUTORIAL_COMPONENT_3', image: '/assets/gifs/rotate.gif' },
];

/** Three steps beside the world, a test of the microphone on the user's own device, and hints that go once used. */
@Component({
  selector: 'tutorial-modal',
  imports: [IconComponent, TranslateModule],
  template: `
    @if (step(); as step) {
      <section #card class="panel" role="dialog" [attr.aria-label]="'TUTORIAL' | translate">
        @if (step.image) {
          <img [src]="step.image" alt="" />
        }
        <div>
          <p role="status">{{ said() ?? step.text | translate }}</p>
          <div class="buttons">
            <span>
              @for (hint of hints; track hint) {
                @if (this[hint.isNew] && !(hint.icon === 'video' && host().view.menu().noVideo)) {
                  <button
                    type="button"
                    class="button icon"
                    [title]="hint.text | translate"
                    [attr.aria-label]="hint.text | translate"
                    (click)="hint.use()"
                  >
                    <kit-icon [name]="hint.icon" />
                  </button>
                }
              }
            </span>
            @if (said() === 'TUTORIAL_FAULT') {
              <button type="button" class="button main" (click)="fix()">
                {{ 'TUTORIAL_FIX' | translate }}
              </button>
            } @else if (at() === 1 && said() !== 'TUTORIAL_HEARD') {
              <button
                type="button"
                class="button"
                [attr.aria-busy]="said() === 'TUTORIAL_SPEAK'"
                (click)="testMicrophone()"
              >
                {{ 'TUTORIAL_TEST' | translate }}
              </button>
            }
            <button
              type="button"
              class="button"
              [class.main]="said() !== 'TUTORIAL_FAULT'"
              (click)="clickOk()"
            >
              {{ (at() < 2 ? 'TUTORIAL_NEXT' : 'OK') | translate }}
            </button>
          </div>
        </div>
        <button type="button" class="button icon" [attr.aria-label]="'CLOSE' | translate" (click)="end()">
          <kit-icon name="close" />
        </button>
      </section>
    }
  `,
  styles: `
    /* The place that the next task, films and those who talk leave. It takes no clicks from the world. */
    :host {
      position: absolute;
      z-index: 4;
      inset: max(var(--gap-4), env(safe-area-inset-top))
        calc(max(var(--faces), env(safe-area-inset-right)) + var(--gap-4) + var(--phone-width, 0px))
        calc(6rem + env(safe-area-inset-bottom)) 21rem;
      container: free / size;
      pointer-events: none;
    }

    section {
      position: absolute;
      top: 0;
      right: 0;
      box-sizing: border-box;
      display: flex;
      align-items: start;
      gap: var(--gap-3);
      width: min(29rem, 100%);
      padding: var(--gap-3);
      background: var(--solid);
      color: var(--text);
      pointer-events: auto;
    }

    img {
      width: 7.5rem;
      border-radius: var(--radius);
    }

    div {
      flex: 1;
    }

    p {
      min-height: 3.9em;
      padding-inline-end: 2.5rem;
      line-height: 1.3;
    }

    /* Both buttons need the whole line. */
    section > .icon {
      position: absolute;
      top: var(--gap-2);
      right: var(--gap-2);
    }

    /* In a small window the world is what one has come to see. */
    @container world (max-width: 47rem) or (max-height: 38rem) {
      section {
        gap: var(--gap-2);
        padding: var(--gap-2);
        font-size: 0.875rem;
      }

      img {
        width: 3.25rem;
        height: 3.25rem;
      }

      /* The cross stands beside it, not under the buttons. */
      p {
        min-height: 2.25rem;
      }

      .buttons .button {
        padding-inline: var(--gap-2);
      }
    }

    /* Below the next task. */
    @container world (max-width: 47rem) and (min-height: 30.01rem) {
      :host {
        top: calc(max(4.5rem, var(--task-height, 0px) + 1.5rem) + env(safe-area-inset-top));
        left: var(--gap-4);
      }

      section {
        right: auto;
        left: 0;
      }
    }

    /* The task is narrower meanwhile, and on a phone held sideways a thumb lies on either side. */
    @container world (max-height: 30rem) {
      :host {
        left: 12.5rem;
      }

      section {
        width: min(21rem, 100%);
      }
    }

    @media (pointer: coarse) {
      @container world (max-height: 30rem) {
        :host {
          right: calc(max(var(--faces), 7.25rem) + var(--gap-2) + var(--phone-width, 0px));
        }
      }
    }

    /* In a picture the list of places stands at the top, and its ways on keep below the card. */
    @container world (min-width: 47.01rem) and (min-height: 30.01rem) {
      :host(.looks) {
        top: 4.75rem;
      }
    }

    @container world (max-height: 30rem) {
      :host(.looks) {
        right: max(100% - 20.5rem, var(--faces) + var(--gap-2));
        left: var(--gap-4);
      }
    }

    /* The buttons need the whole card. */
    @container free (max-width: 18rem) {
      img {
        display: none;
      }
    }

    /* It waits until there is room. */
    @container free (max-width: 14.5rem) or (max-height: 11rem) {
      section {
        display: none;
      }
    }

    .buttons {
      display: flex;
      flex-wrap: wrap;
      justify-content: end;
      gap: var(--gap-2);
      margin-top: var(--gap-2);
    }

    span {
      display: flex;
      flex: 1;
      gap: var(--gap-1);
    }
  `,
  host: { '[class.looks]': 'host().view.looksAbout()', '[style.--faces.px]': 'host().talk.faces()' },
})
export class TutorialComponent implements AfterViewChecked, OnDestroy {
  readonly host = input.required<Host>();
  /**
   * -1 means no card, before the arrival time is over as well as after end(), since steps[-1] is
   * undefined; 0 to 2 are the steps.
   */
  protected readonly at = signal(-1);
  /** In place of the step's own text: how the test of the microphone goes, or how one moves. */
  protected readonly said = signal<TextKey | undefined>(undefined);
  /**
   * True until the hint is used. The template looks these flags up by the names in hints, so
   * renaming one means changing its isNew as well.
   */
  protected chatTutorial = true;
  protected videoTutorial = true;
  protected controlsTutorial = true;
  protected moveTutorial = true;
  /**
   * as const keeps isNew a literal type, with which the template can index the component.
   */
  protected readonly hints = [
    { isNew: 'chatTutorial', icon: 'chat', text: 'TUTORIAL_WRITE', use: () => this.clickChat() },
    { isNew: 'videoTutorial', icon: 'video', text: 'TUTORIAL_CAMERA', use: () => this.clickVideo() },
    { isNew: 'controlsTutorial', icon: 'user', text: 'TUTORIAL_PROFILE', use: () => this.clickControls() },
    { isNew: 'moveTutorial', icon: 'walkTo', text: 'TUTORIAL_MOVE', use: () => this.clickMove() },
  ] as const;
  /** Also of tablets that don't call themselves mobile. */
  private readonly isTouched = () => matchMedia('(pointer: coarse)').matches;
  /**
   * Undefined while step() gives nothing, as the section is not rendered then.
   */
  private readonly card = viewChild<ElementRef<HTMLElement>>('card');
  /**
   * Keeps the storage from being written again at later view checks.
   */
  private isSeen = false;
  /**
   * What the world was last told, kept to send changes alone.
   */
  private place = NOWHERE;
  /** The names of the next picture know nothing of it yet. */
  private readonly forget = onceItStands(() => {
    // Forgetting the last report makes tellPlace find a difference and send the same place again;
    // without a card there is nothing to repeat.
    this.place = NOWHERE;
    this.tellPlace();
  });
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /**
   * host is a required input and not bound yet while fields are initialised; the callback reads it
   * later.
   */
  private readonly timer = setTimeout(() => {
    // Holds the tutorial open: the condition in feature.ts asks for state.tutorial or an unmarked
    // device, and the mark is set as soon as the card is seen.
    this.host().state.tutorial = true;
    this.at.set(0);
  }, ARRIVAL);

  /** Whoever has seen the first step is not new any more. It may have to wait until there is room for it. */
  ngAfterViewChecked(): void {
    // Stands before the early return, since the card can move or vanish long after it was first
    // seen.
    this.tellPlace();
    // The styles set the card to display: none where room is short; checkVisibility is false then,
    // and the next view check tries again.
    if (this.isSeen || !this.card()?.nativeElement.checkVisibility()) return;
    this.isSeen = true;
    deviceStorage.setItem('tutorial', 'seen');
  }

  ngOnDestroy(): void {
    // Without this the timer could fire after the component is gone and turn state.tutorial on
    // again.
    clearTimeout(this.timer);
    this.forget();
    // Reports an empty area, or the world would be left with the last one.
    this.tellPlace(true);
  }

  /** The names in a picture keep clear of the card. */
  private tellPlace(isGone = false): void {
    // isGone comes first, so that nothing is measured on the way out. Where looksAbout() does not
    // hold, the area is reported as empty.
    const card = !isGone && this.host().view.looksAbout() ? this.card()?.nativeElement : undefined;
    // A card with display: none has height 0 and counts as covering nothing.
    const place = card?.offsetHeight ? this.placeOf(card) : NOWHERE;
    if (place.bottom === this.place.bottom && place.left === this.place.left) return;
    this.place = place;
    this.host().world.send('covered', place);
  }

  private placeOf({ offsetLeft, offsetTop, offsetWidth, offsetHeight }: HTMLElement): Covered {
    // The host element is positioned, so the card's offsets count from it and its own are added:
    // 100 + 5 gives left 105, and with a width of 300 right is 405.
    const left = this.element.offsetLeft + offsetLeft;
    const bottom = this.element.offsetTop + offsetTop + offsetHeight;
    return { left, right: left + offsetWidth, bottom };
  }

  protected step(): Step | undefined {
    const isLast = this.at() === steps.length - 1;
    const { talk, view } = this.host();
    // A private call covers the world, and the way out of it stands there.
    if (talk.inCall()) return undefined;
    // Whoever holds the phone sideways already needs to know the rest.
    const isUpright = this.isTouched() && innerWidth <= innerHeight && !view.looksAbout();
    // On the last step a touch screen of 390 by 844 gets the advice to turn it, while one of 844
    // by 390 or a desktop with a mouse gets how to move, without an image.
    return isLast && !isUpright ? { text: this.howToMove() } : steps[this.at()];
  }

  private howToMove(): TextKey {
    // Asked before the kind of pointer, since this text goes for touch and mouse alike.
    if (this.host().view.looksAbout()) return 'COVER_LOOK';
    return this.isTouched() ? 'TUTORIAL_THUMBS' : 'TUTORIAL_WALK';
  }

  protected clickOk(): void {
    // Brings back the step's own text and also tells a running microphone test that its outcome is
    // no longer wanted.
    this.said.set(undefined);
    // With three steps at goes 0, 1, 2; the next click closes the card.
    if (this.at() < steps.length - 1) this.at.update((at) => at + 1);
    else void this.closeTutorial1();
  }

  /**
   * Shared by the cross and the last OK. The cross leaves it at that, without the account offer.
   */
  protected end(): void {
    this.at.set(-1);
    this.host().state.tutorial = false;
  }

  /** Whoever knows their way about is asked to stay. */
  private async closeTutorial1(): Promise<void> {
    // Stands before the check for guests, so the card closes for those with an account too.
    this.end();
    const host = this.host();
    if (!isGuest(host.state.user?.uid)) return;
    // Written before waiting, so the mark stands however the offer ends.
    deviceStorage.setItem(ACCOUNT_OFFERED, 'true');
    await offerAccount(host, 'TUTORIAL_COMPONENT_4', 'REGISTER');
  }

  protected clickChat(): void {
    this.chatTutorial = false;
    // The field is not part of this template and may be missing; then the hint just goes.
    document.getElementById('chatMessageInput')?.focus();
  }

  protected clickVideo(): void {
    this.videoTutorial = false;
    this.host().talk.toggleCamera();
  }

  protected clickControls(): void {
    this.controlsTutorial = false;
    void openContacts(this.host());
  }

  protected clickMove(): void {
    this.moveTutorial = false;
    // Stays in place of the step's text until clickOk clears it or a microphone test writes over
    // it.
    this.said.set(this.howToMove());
  }

  protected async testMicrophone(): Promise<void> {
    // The button is marked busy but not disabled, so a second click is dropped here and the
    // microphone is not opened twice.
    if (this.said() === 'TUTORIAL_SPEAK') return;
    this.said.set('TUTORIAL_SPEAK');
    // Both ends become a text key, so the await does not throw when the microphone is refused.
    // TUTORIAL_FAULT makes the template show the button for fix().
    const outcome = await hearsVoice().then(
      (heard) => (heard ? 'TUTORIAL_HEARD' : 'TUTORIAL_SILENT'),
      (error: unknown) => {
        console.warn('The microphone could not be tested.', error);
        return 'TUTORIAL_FAULT' as const;
      },
    );
    // Whoever has gone on meanwhile reads the next step.
    if (this.said() === 'TUTORIAL_SPEAK') this.said.set(outcome);
  }

  /** The page where devices are put in order, and from there back into this room. */
  protected fix(): void {
    const { state, go } = this.host();
    // Needs a room in the state, as its id is read without a check. URLSearchParams escapes both
    // values: event 12 and room "a b" become event=12&room=a+b.
    go.link(`/welcome?${new URLSearchParams({ event: String(state.event?.id), room: state.room!.id })}`);
  }
}
