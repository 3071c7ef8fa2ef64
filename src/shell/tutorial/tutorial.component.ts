import { Component, input, type OnDestroy, type OnInit, signal } from '@angular/core';
import type { Host } from '../host/core/host';
import { IconComponent } from '../kit/icon/icon.component';
import type { TextKey } from '../texts/keys';
import { TranslateModule } from '../texts/translate.module';
import { hearsVoice } from './microphone-test';
import './tutorial.texts';

/** First one looks around. */
const ARRIVAL = 15_000;

interface Step {
  text: TextKey;
  image?: string;
}

const steps: Step[] = [
  { text: 'TUTORIAL_COMPONENT_1', image: '/assets/gifs/videoconf.gif' },
  { text: 'TUTORIAL_COMPONENT_2', image: '/assets/gifs/headphone.gif' },
  { text: 'TUTORIAL_COMPONENT_3', image: '/assets/gifs/rotate.gif' },
];

/** Three steps beside the world, and a test of the microphone on the user's own device. */
@Component({
  selector: 'tutorial-modal',
  imports: [IconComponent, TranslateModule],
  template: `
    @if (step(); as step) {
      <section class="panel" role="dialog" [attr.aria-label]="'TUTORIAL' | translate">
        @if (step.image) {
          <img [src]="step.image" alt="" />
        }
        <div>
          <p role="status">{{ test() ?? step.text | translate }}</p>
          <div class="buttons">
            @if (test() === 'TUTORIAL_FAULT') {
              <button type="button" class="button main" (click)="fix()">
                {{ 'TUTORIAL_FIX' | translate }}
              </button>
            } @else if (at() === 0) {
              <button type="button" class="button" (click)="clickChat()">
                {{ 'TUTORIAL_WRITE' | translate }}
              </button>
            } @else if (at() === 1 && test() !== 'TUTORIAL_HEARD') {
              <button
                type="button"
                class="button"
                [attr.aria-busy]="test() === 'TUTORIAL_SPEAK'"
                (click)="testMicrophone()"
              >
                {{ 'TUTORIAL_TEST' | translate }}
              </button>
            }
            <button
              type="button"
              class="button"
              [class.main]="test() !== 'TUTORIAL_FAULT'"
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
    section {
      position: absolute;
      z-index: 4;
      top: max(var(--gap-4), env(safe-area-inset-top));
      left: calc(50% - var(--phone-width, 0px) / 2);
      display: flex;
      align-items: start;
      gap: var(--gap-3);
      width: min(29rem, calc(100% - var(--phone-width, 0px) - 22rem));
      padding: var(--gap-3);
      transform: translateX(-50%);
      background: var(--solid);
      color: var(--text);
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

    /* The next task, and what plays in the room, stand in the other corner. */
    @container world (min-width: 47rem) {
      section {
        right: calc(var(--gap-4) + var(--phone-width, 0px));
        left: auto;
        transform: none;
      }
    }

    @container world (max-width: 47rem) {
      section {
        top: calc(max(4.5rem, var(--task-height, 0px) + 1.5rem) + env(safe-area-inset-top));
        width: min(29rem, calc(100% - 2rem));
      }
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

    /* On a phone held sideways a thumb lies on either side. */
    @container world (min-width: 30rem) and (max-height: 30rem) {
      section {
        right: auto;
        left: calc(50% - var(--phone-width, 0px) / 2);
        width: min(21rem, calc(100% - var(--phone-width, 0px) - 24rem));
        transform: translateX(-50%);
      }
    }

    /* A window as low as this shows little beside it. */
    @container world (max-height: 20rem) or ((max-width: 47rem) and (max-height: 26rem)) {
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
  `,
})
export class TutorialComponent implements OnInit, OnDestroy {
  readonly host = input.required<Host>();
  protected readonly at = signal(-1);
  protected readonly test = signal<TextKey | undefined>(undefined);
  private timer?: ReturnType<typeof setTimeout>;

  ngOnInit(): void {
    this.timer = setTimeout(() => {
      this.host().state.tutorial = true;
      // Whoever has seen the first step is not new any more.
      localStorage.setItem('tutorial', 'seen');
      this.at.set(0);
    }, ARRIVAL);
  }

  ngOnDestroy(): void {
    clearTimeout(this.timer);
  }

  /** Whoever is talking needs to see the others, whose pictures stand in the same corner. */
  protected step(): Step | undefined {
    const { microphone, camera } = this.host().talk;
    if (microphone() || camera()) return undefined;
    const isLast = this.at() === steps.length - 1;
    const { state, view } = this.host();
    if (isLast && view.looksAbout()) return { text: 'COVER_LOOK' };
    if (isLast && !state.isMobile) return { text: 'TUTORIAL_WALK' };
    // Whoever holds the phone sideways already needs to know the rest.
    return isLast && innerWidth > innerHeight ? { text: 'TUTORIAL_THUMBS' } : steps[this.at()];
  }

  protected clickOk(): void {
    this.test.set(undefined);
    if (this.at() < steps.length - 1) this.at.update((at) => at + 1);
    else this.end();
  }

  protected end(): void {
    this.at.set(-1);
    this.host().state.tutorial = false;
  }

  protected clickChat(): void {
    document.getElementById('chatMessageInput')?.focus();
  }

  protected async testMicrophone(): Promise<void> {
    if (this.test() === 'TUTORIAL_SPEAK') return;
    this.test.set('TUTORIAL_SPEAK');
    try {
      this.test.set((await hearsVoice()) ? 'TUTORIAL_HEARD' : 'TUTORIAL_SILENT');
    } catch (error) {
      console.warn('The microphone could not be tested.', error);
      this.test.set('TUTORIAL_FAULT');
    }
  }

  /** The page where devices are put in order, and from there back into this room. */
  protected fix(): void {
    const { state, go } = this.host();
    go.link(`/welcome?${new URLSearchParams({ event: String(state.event?.id), room: state.room!.id })}`);
  }
}
