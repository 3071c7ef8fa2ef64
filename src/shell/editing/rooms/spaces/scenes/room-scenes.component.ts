/*
 * Lists the 3D backgrounds of a room and moves the chosen one, either by typed numbers or by
 * positions that the world reports. Both ways end in the same move, which stores through tryEdit,
 * while the list is read from the desk's room again each time. The world hears of the choice
 * through 'arrange' messages, from the first one at the start to an empty one at the end. Scenes
 * have no id here: their index in the stored list tells them apart.
 */
import { Component, inject, type OnDestroy, type OnInit, signal } from '@angular/core';
import { isFilled } from '../../../../../model/entries';
import type { Point3 } from '../../../../../model/geometry';
import type { Background3D } from '../../../../../model/room';
import { pointOf } from '../../../../../model/spacial';
import { RowComponent } from '../../../../kit/lists/row.component';
import { TranslateModule } from '../../../../texts/translate.module';
import { RoomDesk } from '../../room-desk';
import { hearWorld } from '../heard';
import { NumbersComponent } from '../numbers.component';
import '../spaces.texts';
import { tryEdit } from '../try-edit';

/** Where the scenes of a 3D room lie. Handles in the world move the chosen one. */
@Component({
  selector: 'room-scenes',
  imports: [NumbersComponent, RowComponent, TranslateModule],
  template: `
    <div class="sheet-body">
      <p class="hint">{{ (chosen() === undefined ? 'SCENES_TEXT' : 'SCENES_MOVE') | translate }}</p>
      <ul>
        @for (scene of scenes; track $index; let place = $index) {
          @if (isFilled(scene)) {
            <li
              kit-row
              icon="cube"
              [heading]="('SCENE' | translate) + ' ' + (place + 1)"
              [picture]="scene.img"
              [current]="chosen() === place"
              (chosen)="choose(chosen() === place ? undefined : place)"
            ></li>
          }
          @if (chosen() === place) {
            <li class="more">
              <room-numbers
                unit="m"
                [step]="0.1"
                [of]="at(scene)"
                [names]="axes"
                (typed)="move(place, $event)"
              />
            </li>
          }
        }
      </ul>
    </div>
  `,
  styleUrl: '../spaces.css',
})
export class RoomScenesComponent implements OnInit, OnDestroy {
  /**
   * Index in background3d, not in the visible rows. An entry that isn't filled gets no row but
   * keeps its number: if entry 0 is unfilled, the first row is index 1 and reads "Scene 2".
   */
  protected readonly chosen = signal<number | undefined>(undefined);
  protected readonly axes = ['x', 'y', 'z'] as const;
  protected readonly at = pointOf;
  protected readonly isFilled = isFilled;
  private readonly desk = inject(RoomDesk);
  private end = () => {};

  protected get scenes(): readonly Background3D[] {
    return this.desk.room.background3d ?? [];
  }

  ngOnInit(): void {
    // Listening starts before the world is told that scenes are being arranged, so no answer can
    // come too early.
    this.end = hearWorld((told) => {
      if (told.does === 'scene') this.move(told.place, told.position);
    });
    this.choose(undefined);
  }

  ngOnDestroy(): void {
    this.end();
    // Without a task, unlike the message in choose. The host may be missing at this point, and the
    // component must still end.
    this.desk.host?.world.send('arrange', {});
  }

  protected choose(place: number | undefined): void {
    this.chosen.set(place);
    this.desk.host.world.send('arrange', { task: { does: 'choose', of: 'scenes', chosen: place } });
  }

  protected move(place: number, to: Partial<Point3>): void {
    // Nobody waits for the result: tryEdit catches a failed edit and reports it itself.
    void tryEdit(this.desk.host, ({ background3d = [] }) => {
      // Looked up in the record that is handed in, not in the desk's room. If the place is no
      // longer there, undefined is returned instead of a change; with() would throw for an index
      // outside the list.
      const scene = background3d[place];
      // Makes a new list and a new scene. Only the axes that were given change: { x: 1.5 } on a
      // scene at x 1, y 0, z 2 gives x 1.5, y 0, z 2.
      return scene && { background3d: background3d.with(place, { ...scene, ...to }) };
    });
  }
}
