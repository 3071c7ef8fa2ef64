import { Component, input } from '@angular/core';
import { WorldScreenComponent } from './screen/world-screen.component';
import { WorldBarComponent } from './toolbar/world-bar.component';

/** The screen of one world. */
@Component({
  selector: 'gameEvent',
  imports: [WorldBarComponent, WorldScreenComponent],
  template: `
    <world-screen #screen [room]="myRoom()">
      @if (screen.seen(); as host) {
        <world-bar [host]="host" />
      }
    </world-screen>
  `,
})
export class GameEventComponent {
  /** The room to open where the address names none. */
  readonly myRoom = input('');
}
