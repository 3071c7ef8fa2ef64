/*
 * Draws a card for the current call according to its phase, and one for a missed call when there
 * is no other call to show. The state lives in the imported calls object; the buttons call its
 * methods with the phone's host, and the changed signal brings up the next card. An incoming call
 * is a dialog that comes above other open dialogs, while the rest are small panels, left out when
 * the phone already shows the same. An effect keeps the ringing and the notice on the tab in step
 * with the phase.
 */
import { Component, computed, effect, inject } from '@angular/core';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { IconComponent } from '../../kit/icon/icon.component';
import { ToldDirective } from '../../kit/toasts/told.directive';
import { TranslateModule } from '../../texts/translate.module';
import { Phone } from '../phone.service';
import { AboveDialogsDirective } from './above-dialogs.directive';
import { CallClockComponent } from './call-clock.component';
import { callEnds } from './call-ends';
import { calls } from './calls';
import { sayOnTab } from './on-tab';
import { ring } from './ringtone';
import { WishesComponent } from './wishes.component';

/** A phone that rings here or there, the call one is in, and how it ended. */
@Component({
  selector: 'call-card',
  imports: [
    AboveDialogsDirective,
    AvatarComponent,
    CallClockComponent,
    IconComponent,
    ToldDirective,
    TranslateModule,
    WishesComponent,
  ],
  template: `
    @if (call(); as call) {
      @switch (call.phase) {
        @case ('called') {
          <dialog
            aboveDialogs
            class="panel ringing"
            role="alertdialog"
            [attr.aria-label]="'CALL_INCOMING' | translate"
          >
            <div class="words">
              <kit-avatar size="3.25rem" [src]="call.other.profile_picture" [name]="call.other.full_name" />
              <span>
                <b>{{ call.other.full_name }}</b>
                <span>{{ 'CALL_INCOMING' | translate }}</span>
              </span>
            </div>
            <call-wishes />
            @if (phone.host.view.withoutWorld) {
              <p>{{ 'CALL_IN_ROOM' | translate }}</p>
            }
            <div class="answers">
              <button type="button" class="button danger" (click)="calls.decline(phone.host)">
                <kit-icon name="hangUp" />{{ 'CALL_DECLINE' | translate }}
              </button>
              <button type="button" class="button answer" (click)="calls.accept(phone.host)">
                <kit-icon name="call" />{{ 'CALL_ANSWER' | translate }}
              </button>
            </div>
          </dialog>
        }
        @case ('ringing') {
          @if (!isOnScreen()) {
            <div class="panel small">
              <div class="words">
                <kit-avatar size="2rem" [src]="call.other.profile_picture" [name]="call.other.full_name" />
                <span [told]="call.other.full_name + ': ' + ('CALL_RINGING' | translate)">
                  <b>{{ call.other.full_name }}</b>
                  <span>{{ 'CALL_RINGING' | translate }}</span>
                </span>
              </div>
              <button
                type="button"
                class="button danger icon"
                [attr.aria-label]="'CALL_HANG_UP' | translate"
                (click)="calls.hangUp(phone.host)"
              >
                <kit-icon name="hangUp" />
              </button>
            </div>
          }
        }
        @case ('talking') {
          @if (!phone.state.toggleCellPhone) {
            <div class="panel small">
              <div class="words">
                <kit-avatar size="2rem" [src]="call.other.profile_picture" [name]="call.other.full_name" />
                <b>{{ call.other.full_name }}</b>
              </div>
              <call-clock [since]="call.since!" />
            </div>
          }
        }
        @case ('over') {
          @if (call.end !== 'own' && !isOnScreen()) {
            <div class="panel small">
              <div class="words" [told]="call.other.full_name + ': ' + (ends[call.end!] | translate)">
                <kit-icon name="hangUp" />
                <b>{{ call.other.full_name }}</b>
                {{ ends[call.end!] | translate }}
              </div>
            </div>
          }
        }
      }
    }
    @if (missed(); as other) {
      <div class="panel small">
        <div class="words">
          <kit-avatar size="2rem" [src]="other.profile_picture" [name]="other.full_name" />
          <span [told]="other.full_name + ': ' + ('CALL_END_MISSED' | translate)">
            <b>{{ other.full_name }}</b>
            <span>{{ 'CALL_END_MISSED' | translate }}</span>
          </span>
        </div>
        <button
          type="button"
          class="button icon"
          [attr.aria-label]="'CALL_RING' | translate"
          (click)="phone.host.open.open('cellCallReload', { talkTo: other })"
        >
          <kit-icon name="call" />
        </button>
        <button
          type="button"
          class="button icon"
          [attr.aria-label]="'CLOSE' | translate"
          (click)="calls.noteMissed(other, phone.host)"
        >
          <kit-icon name="close" />
        </button>
      </div>
    }
  `,
  styleUrls: ['../talks/card.css', './call-card.component.css'],
})
export class CallCardComponent {
  /**
   * An object shared by whatever imports it, not an injected service, so the call outlives this
   * component. The field makes it reachable from the template.
   */
  protected readonly calls = calls;
  /**
   * Gives the text key for the way a call ended. The template looks it up only in the phase
   * 'over', and shows nothing there when the end is 'own'.
   */
  protected readonly ends = callEnds;
  protected readonly call = calls.call;
  protected readonly phone = inject(Phone);
  /** Told once the line is free. */
  protected readonly missed = computed(() => {
    // No call at all counts as 'choosing', so the line is free in both cases. During 'over' the
    // missed call still waits, and the two cards don't stand together.
    const phase = calls.call()?.phase ?? 'choosing';
    // One at a time, from the front of the list. Closing the card hands that person to noteMissed.
    return phase === 'choosing' ? calls.missed.list()[0] : undefined;
  });

  constructor() {
    // Angular runs the function given to ended before the effect's next run and when the component
    // is destroyed, so a sound can't go on after its phase.
    effect((ended) => {
      // Without a call both names are undefined and neither branch runs. Where a phase is known,
      // other comes from the same call, which is why it needs no test below.
      const { phase, other } = calls.call() ?? {};
      if (phase === 'called') {
        const quiet = ring(0.25);
        const clear = sayOnTab(`${other!.full_name}: ${this.phone.host.text('CALL_INCOMING')}`);
        // Both have to be undone together, whether the call is answered, declined or given up. A
        // new call object in the same phase also passes through here, and the ringing starts
        // afresh.
        ended(() => {
          quiet();
          clear();
        });
      } else if (phase === 'ringing') ended(ring(0.05));
    });
  }

  /**
   * Tells whether the phone is open at the call itself. The template asks this for 'ringing' and
   * 'over'; while talking, an open phone is enough to hide the card, whichever screen it shows.
   */
  protected isOnScreen(): boolean {
    const { toggleCellPhone, cellScreen } = this.phone.state;
    // The screen's name alone isn't enough, as it can still be 'videoconference' while the phone
    // is closed.
    return toggleCellPhone && cellScreen === 'videoconference';
  }
}
