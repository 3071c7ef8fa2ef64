/*
 * Chooses the editor that fits the open room: pictures for 'photo', the floor for 'flat', and for
 * 'deep' the scenes, or a notice when there are none. The room is read from the desk on every
 * change detection pass and boiled down to two signals, which are all that the template looks at.
 */
import { Component, type DoCheck, inject, signal } from '@angular/core';
import { viewOf, type RoomView } from '../../../../model/room';
import { EmptyComponent } from '../../../kit/states/empty.component';
import { TranslateModule } from '../../../texts/translate.module';
import { RoomDesk } from '../room-desk';
import { undoingLook } from '../edits';
import { RoomFloorComponent } from './floor/room-floor.component';
import { RoomPicturesComponent } from './pictures/room-pictures.component';
import { RoomScenesComponent } from './scenes/room-scenes.component';
import './spaces.texts';

/** What surrounds people in the room: 360-degree pictures and the ways between them, or areas and backgrounds. */
@Component({
  selector: 'room-spaces',
  imports: [EmptyComponent, RoomFloorComponent, RoomPicturesComponent, RoomScenesComponent, TranslateModule],
  template: `
    @switch (view()) {
      @case ('photo') {
        <room-pictures />
      }
      @case ('flat') {
        <room-floor />
      }
      @case ('deep') {
        @if (hasScenes()) {
          <room-scenes />
        } @else {
          <kit-empty icon="cube" [heading]="'SPACES_3D' | translate" [text]="'SPACES_3D_TEXT' | translate" />
        }
      }
    }
  `,
})
export class RoomSpacesComponent implements DoCheck {
  /**
   * Undefined as long as the desk has no room; then no case matches and nothing is shown.
   */
  protected readonly view = signal<RoomView | undefined>(undefined);
  protected readonly hasScenes = signal(false);
  private readonly desk = inject(RoomDesk);

  constructor() {
    // A parent's constructor runs before its template creates the children, so the desk has its
    // undo before one of the editors below starts.
    this.desk.undoing.set(undoingLook(this.desk));
  }

  /** Others edit the room too, and the user may go to another one. */
  ngDoCheck(): void {
    const { room } = this.desk;
    // Setting a signal to an equal value wakes nobody, so doing this on every pass costs little.
    this.view.set(room && viewOf(room));
    // A missing list and an empty one both count as no scenes.
    this.hasScenes.set(Boolean(room?.background3d?.length));
  }
}
