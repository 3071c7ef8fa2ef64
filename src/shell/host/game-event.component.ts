import { Component, computed, input } from '@angular/core';
import { WorldScreenComponent } from './screen/world-screen.component';
import { WorldBarComponent } from './toolbar/world-bar.component';

/** The screen of one world. */
@Component({
  selector: 'gameEvent',
  imports: [WorldBarComponent, WorldScreenComponent],
  template: `
    <world-screen #screen class="fills-window" [room]="room()">
      @if (screen.seen(); as host) {
        <world-bar [host]="host" />
      }
    </world-screen>
  `,
})
export class GameEventComponent {
  /** The room to open where the address names none. */
  readonly myRoom = input('');

  /** The address comes first: it is how people invite each other. It goes with the user, and is asked once. */
  protected readonly room = computed(() => new URLSearchParams(location.search).get('room') || this.myRoom());
}
