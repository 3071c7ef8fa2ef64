/*
 * Shows an empty-state panel with the translated ROOM_GRIDS heading; it holds no state and does
 * not touch the room.
 */
import { Component } from '@angular/core';
import { EmptyComponent } from '../../../kit/states/empty.component';
import { TranslateModule } from '../../../texts/translate.module';
import '../room-editor.texts';

@Component({
  selector: 'room-grids',
  imports: [EmptyComponent, TranslateModule],
  template: `<kit-empty icon="edit" [heading]="'ROOM_GRIDS' | translate" />`,
})
export class RoomGridsComponent {}
