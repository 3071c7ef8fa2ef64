import { Component } from '@angular/core';
import { EmptyComponent } from '../../../kit/states/empty.component';
import { TranslateModule } from '../../../texts/translate.module';
import '../room-editor.texts';

@Component({
  selector: 'room-spaces',
  imports: [EmptyComponent, TranslateModule],
  template: `<kit-empty icon="edit" [heading]="'ROOM_SPACES' | translate" />`,
})
export class RoomSpacesComponent {}
