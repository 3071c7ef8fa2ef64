/*
 * Draws the call held by the shared `calls` object and offers the button that fits its phase.
 * Template and buttons form a loop: a click passes `phone.host` to `calls`, which changes its
 * signal, and the new phase redraws face, status line and controls. Without a call the face is
 * that of `phone.state.talkTo`, so somebody can be looked at before anything has begun.
 */
import { Component, inject } from '@angular/core';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { TranslateModule } from '../../texts/translate.module';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';
import { CallClockComponent } from './call-clock.component';
import { callEnds } from './call-ends';
import { calls } from './calls';
import { WishesComponent } from './wishes.component';

/** Before, while and after one calls somebody. The pictures themselves are as large as the world. */
@Component({
  selector: 'videoconference-screen',
  imports: [
    AvatarComponent,
    CallClockComponent,
    IconComponent,
    PhonePageComponent,
    TranslateModule,
    WishesComponent,
  ],
  template: `
    <phone-page [heading]="'CALL' | translate">
      @let call = this.call();
      @let other = call?.other ?? phone.state.talkTo;
      <div class="face" [class.rings]="call?.phase === 'ringing'">
        <kit-avatar size="var(--face)" [src]="other?.profile_picture" [name]="other?.full_name" />
        <h3>{{ other?.full_name }}</h3>
        <p role="status">
          @switch (call?.phase) {
            @case ('ringing') {
              {{ 'CALL_RINGING' | translate }}
            }
            @case ('talking') {
              <call-clock [since]="call!.since!" />
            }
            @case ('over') {
              {{ ends[call!.end!] | translate }}
            }
            @default {
              {{ 'CALL_CHOOSE' | translate }}
            }
          }
        </p>
      </div>
      <div class="controls" foot>
        @if (call?.phase === 'ringing' || call?.phase === 'talking') {
          <button type="button" class="button danger large wide" (click)="calls.hangUp(phone.host)">
            <kit-icon name="hangUp" />{{ 'CALL_HANG_UP' | translate }}
          </button>
        } @else if (other) {
          <call-wishes />
          @if (phone.host.view.withoutWorld) {
            <p>{{ 'CALL_IN_ROOM' | translate }}</p>
          }
          <button type="button" class="button main large wide" (click)="ring()">
            <kit-icon name="call" />{{ (call?.phase === 'over' ? 'CALL_AGAIN' : 'CALL_RING') | translate }}
          </button>
        }
      </div>
    </phone-page>
  `,
  styles: `
    .face {
      --face: clamp(4rem, 18cqh, 9rem);

      flex: 1;
      display: grid;
      place-content: center;
      justify-items: center;
      gap: var(--gap-2);
      text-align: center;
    }

    h3 {
      margin-top: var(--gap-3);
      font-size: var(--size-title);
    }

    p {
      min-height: 1.5em;
      color: var(--muted);
    }

    .rings kit-avatar {
      animation: ringing 1.6s infinite;
    }

    @keyframes ringing {
      from {
        box-shadow: 0 0 0 0 color-mix(in srgb, var(--accent) 60%, transparent);
      }

      to {
        box-shadow: 0 0 0 2rem transparent;
      }
    }

    .controls {
      display: grid;
      gap: var(--gap-3);
      padding: var(--gap-2) var(--gap-4) var(--gap-4);
    }

    @container world (max-height: 30rem) {
      .face {
        grid-template-columns: auto 1fr;
        align-items: center;
        column-gap: var(--gap-4);
        text-align: left;
        justify-items: start;
      }

      kit-avatar {
        grid-row: span 2;
      }

      h3 {
        margin: 0;
      }
    }
  `,
})
export class CallScreenComponent {
  protected readonly phone = inject(Phone);
  /**
   * The template reaches only members of the class, so the shared object and the table of endings
   * are put on it as fields.
   */
  protected readonly calls = calls;
  /**
   * The template's `since!` and `end!` lean on `Calls`: `begin` sets `since` together with
   * `talking`, and `end` and `tellOver` set `end` together with `over`. A new way into either
   * phase has to do the same.
   */
  protected readonly call = calls.call;
  protected readonly ends = callEnds;

  protected ring(): void {
    // The person of the finished call comes before `talkTo`, so calling again reaches whoever the
    // screen shows. The button stands there only when one of the two exists, which is what the `!`
    // relies on.
    const other = calls.call()?.other ?? this.phone.state.talkTo!;
    // Must come before `ring`, which reads the person from the current call. After a finished call
    // it also stops the 5 second timer that would otherwise close the new one.
    calls.prepare(other, this.phone.host);
    calls.ring(this.phone.host);
  }
}
