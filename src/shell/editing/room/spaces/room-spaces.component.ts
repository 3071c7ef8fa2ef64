/*
 * Chooses what the room's surroundings are edited with, by the kind of view the room has, and
 * offers to take the last change back. Both signals are refreshed from the desk on every change
 * detection pass, so the template follows the room without a subscription.
 */
import { Component, type DoCheck, inject, signal } from '@angular/core';
import { viewOf, type RoomView } from '../../../../model/room';
import { IconComponent } from '../../../kit/icon/icon.component';
import { EmptyComponent } from '../../../kit/states/empty.component';
import { TranslateModule } from '../../../texts/translate.module';
import { RoomDesk } from '../room-desk';
import { canUndo, undoLook } from './edits';
import { RoomFloorComponent } from './floor/room-floor.component';
import { RoomPicturesComponent } from './pictures/room-pictures.component';
import './spaces.texts';

/** What surrounds people in the room: 360-degree pictures and the ways between them, or areas and backgrounds. */
@Component({
  selector: 'room-spaces',
  imports: [EmptyComponent, IconComponent, RoomFloorComponent, RoomPicturesComponent, TranslateModule],
  template: `
    @if (undoable()) {
      <div class="undo">
        <button type="button" class="button" (click)="undo()">
          <kit-icon name="undo" />{{ 'SPACES_UNDO' | translate }}
        </button>
      </div>
    }
    @switch (view()) {
      @case ('photo') {
        <room-pictures />
      }
      @case ('flat') {
        <room-floor />
      }
      @case ('deep') {
        <kit-empty icon="cube" [heading]="'SPACES_3D' | translate" [text]="'SPACES_3D_TEXT' | translate" />
      }
    }
  `,
  styles: `
    .undo {
      padding: 0 var(--gap-4) var(--gap-2);
    }
  `,
})
export class RoomSpacesComponent implements DoCheck {
  /**
   * Undefined while there is no room; no case of the template matches then, and no editor is
   * shown.
   */
  protected readonly view = signal<RoomView | undefined>(undefined);
  protected readonly undoable = signal(false);
  private readonly desk = inject(RoomDesk);

  /** Others edit the room too, and the user may go to another one. */
  ngDoCheck(): void {
    const { room } = this.desk;
    // Runs before this component's own template is refreshed, so the new value shows in the same
    // pass. Setting an equal value notifies nobody, which keeps the repeated calls cheap.
    this.view.set(room && viewOf(room));
    this.undoable.set(canUndo(room?.id));
  }

  /**
   * The promise is not awaited; whether the button stays is settled by the next ngDoCheck.
   */
  protected undo(): void {
    void undoLook(this.desk.host);
  }
}
