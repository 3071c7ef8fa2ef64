/*
 * Lists the background scenes of a room and moves the chosen one, either by handles in the world
 * or by typed numbers. Choosing a scene tells the world which one is to be arranged. Positions
 * from both sources end in move, which stores them through the desk. The world is told when
 * arranging starts and when it ends, so init and destroy belong together.
 */
import { Component, inject, type OnDestroy, type OnInit, signal } from '@angular/core';
import type { Point3 } from '../../../../../model/geometry';
import type { Background3D } from '../../../../../model/room';
import { pointOf } from '../../../../../model/spacial';
import { NumberComponent } from '../../../../kit/forms/number.component';
import { RowComponent } from '../../../../kit/lists/row.component';
import { TranslateModule } from '../../../../texts/translate.module';
import { RoomDesk } from '../../room-desk';
import { hearWorld } from '../heard';
import '../spaces.texts';

/** Milliseconds after which a typed number is complete. */
const TYPED = 700;

/** Where the scenes of a 3D room lie. Handles in the world move the chosen one. */
@Component({
  selector: 'room-scenes',
  imports: [NumberComponent, RowComponent, TranslateModule],
  template: `
    <div class="sheet-body">
      <p class="hint">{{ (chosen() === undefined ? 'SCENES_TEXT' : 'SCENES_MOVE') | translate }}</p>
      <ul>
        @for (scene of scenes; track $index; let place = $index) {
          <li
            kit-row
            icon="cube"
            [heading]="('SCENE' | translate) + ' ' + (place + 1)"
            [picture]="scene.img"
            [current]="chosen() === place"
            (chosen)="choose(chosen() === place ? undefined : place)"
          ></li>
          @if (chosen() === place) {
            <details>
              <summary>{{ 'SPACES_NUMBERS' | translate }}</summary>
              <div>
                @for (axis of axes; track axis) {
                  <kit-number
                    unit="m"
                    [label]="axis.toUpperCase()"
                    [step]="0.1"
                    [value]="at(scene)[axis]"
                    (valueChange)="type(place, axis, $event)"
                  />
                }
              </div>
            </details>
          }
        }
      </ul>
    </div>
  `,
  styleUrl: '../spaces.css',
})
export class RoomScenesComponent implements OnInit, OnDestroy {
  protected readonly chosen = signal<number | undefined>(undefined);
  protected readonly axes = ['x', 'y', 'z'] as const;
  protected readonly at = pointOf;
  private readonly desk = inject(RoomDesk);
  private end = () => {};
  /**
   * Timer of the number being typed; typed beside it gathers the axes not stored yet.
   */
  private typing = 0;
  private typed: Partial<Point3> = {};

  /**
   * Read from the desk each time, so stored moves and changes by others show without a copy to
   * keep in step.
   */
  protected get scenes(): readonly Background3D[] {
    return this.desk.room.background3d ?? [];
  }

  ngOnInit(): void {
    this.end = hearWorld((told) => {
      if (told.does === 'scene') void this.move(told.place, told.position);
    });
    // Listening comes first, then the world learns that scenes are being arranged, with none
    // chosen yet.
    this.choose(undefined);
  }

  ngOnDestroy(): void {
    this.end();
    // A message without a task ends the arranging. The host may already be gone at this point,
    // hence the optional access.
    this.desk.host?.world.send('arrange', {});
  }

  protected choose(place: number | undefined): void {
    this.chosen.set(place);
    this.desk.host.world.send('arrange', { task: { does: 'choose', of: 'scenes', chosen: place } });
  }

  /**
   * Each input restarts the wait, so quick changes are stored as one move: x = 1 and then y = 2
   * within 700 ms give { x: 1, y: 2 }.
   */
  protected type(place: number, axis: keyof Point3, value: number): void {
    window.clearTimeout(this.typing);
    this.typed[axis] = value;
    this.typing = window.setTimeout(() => {
      const { typed } = this;
      // Emptied before the move starts, so that numbers typed while it is being stored gather in a
      // new object.
      this.typed = {};
      void this.move(place, typed);
    }, TYPED);
  }

  private async move(place: number, to: Partial<Point3>): Promise<void> {
    // Held from before the await, so that a failure is reported to the host on which the move
    // began.
    const { host } = this.desk;
    try {
      await this.desk.edit(({ background3d = [] }) => {
        // The place may no longer exist in the stored list, and with() throws on an index out of
        // range; undefined is given instead. Otherwise the list is copied, and axes missing from
        // the new position keep their values.
        const scene = background3d[place];
        return scene && { background3d: background3d.with(place, { ...scene, ...to }) };
      });
    } catch (error) {
      console.error('The scene was not moved.', error);
      await host.dialogs.fail(host.text('SPACES_FAILED'));
    }
  }
}
