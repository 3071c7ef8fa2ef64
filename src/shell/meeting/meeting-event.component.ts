/*
 * Lays the name and objective of a meeting over the world of its room. The panel and the bar wait
 * until the world screen hands out its host through seen(), since the bar needs that host. The
 * panel also needs a meeting name in the shared state; without one, only the bar is drawn over the
 * world.
 */
import { Component, inject } from '@angular/core';
import { postingScreen } from '../host/core/world-screen';
import { WorldScreenComponent } from '../host/screen/world-screen.component';
import { WorldBarComponent } from '../host/toolbar/world-bar.component';
import { AppDataService } from '../services/app-data.service';
import { TranslateModule } from '../texts/translate.module';
import './meeting.texts';

/** The screen of a room in which people meet: its world, and what the meeting is about. */
@Component({
  selector: 'meetingEvent',
  imports: [TranslateModule, WorldBarComponent, WorldScreenComponent],
  template: `
    <world-screen #screen class="fills-window" [screen]="posting">
      @if (screen.seen(); as host) {
        @if (state.room?.meetingName; as name) {
          <section class="panel meeting">
            <p class="small">{{ 'MEETING' | translate }}</p>
            <h1>{{ name }}</h1>
            <p>{{ state.room?.meetingObjective }}</p>
          </section>
        }
        <world-bar [host]="host" />
      }
    </world-screen>
  `,
  styles: `
    section {
      position: absolute;
      top: max(var(--gap-4), env(safe-area-inset-top));
      left: max(var(--gap-4), env(safe-area-inset-left));
      display: grid;
      gap: var(--gap-1);
      max-width: min(20rem, calc(100cqw - 2rem));
      padding: var(--gap-3) var(--gap-4);
      overflow-wrap: anywhere;
    }

    h1 {
      font-size: 1.125rem;
    }

    .small {
      color: var(--muted);
      font-size: var(--size-small);
    }
  `,
})
export class MeetingEventComponent {
  /**
   * Read by the template alone, which allows for there being no room yet.
   */
  protected readonly state = inject(AppDataService);
  /**
   * Made once with the component, so the world screen keeps the same object as its input for as
   * long as this screen lives.
   */
  protected readonly posting = postingScreen('meeting');
}
