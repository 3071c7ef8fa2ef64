/*
 * Puts the screen of a meeting together from a world, a panel and a bar. The panel and the bar
 * appear once the world screen hands out a host, and both work on that same host. While the user
 * reads or is in a call the panel is only hidden, not destroyed, so its registrations and typed
 * text live on.
 */
import { Component } from '@angular/core';
import { postingScreen, type WorldScreen } from '../../host/core/world-screen';
import { WorldScreenComponent } from '../../host/screen/world-screen.component';
import { WorldBarComponent } from '../../host/toolbar/world-bar.component';
import { leave } from './leave';
import { getLink, MeetingPanelComponent } from './meeting-panel.component';

/** The screen of a room in which people meet: its world, what the meeting is about, and its door. */
@Component({
  selector: 'meetingEvent',
  imports: [MeetingPanelComponent, WorldBarComponent, WorldScreenComponent],
  template: `
    <world-screen #screen class="fills-window" [screen]="meeting">
      @if (screen.seen(); as host) {
        <meeting-panel [hidden]="host.view.reading() || host.talk.inCall()" [host]="host" />
        <world-bar [host]="host" [invites]="getLink" [leaves]="leave" />
      }
    </world-screen>
  `,
})
export class MeetingEventComponent {
  /**
   * ownDoor stands after the spread, so it wins over whatever the common settings say.
   */
  protected readonly meeting: WorldScreen = { ...postingScreen('meeting'), ownDoor: true };
  /**
   * A template reaches only members of its class, hence these two fields for imported functions.
   */
  protected readonly getLink = getLink;
  protected readonly leave = leave;
}
