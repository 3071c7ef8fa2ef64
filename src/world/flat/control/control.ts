import type { Tile } from '../../../engine/core';
import { CONTROLS, released } from '../../../game/controls';
import type { RoomRecord } from '../../../model/room';
import type { Client } from '../../client/client';
import { shiftView, type Steering } from '../../control/look';
import type { FlatStage } from '../stage';
import { tileUnderPointer } from '../under-pointer';
import { FlatCamera } from './camera';
import { FlatLegs } from './legs';

/** Pointer and keys in a room of tiles: a click walks there, a drag leads the user along, and so do the keys. */
export class FlatControl implements Steering {
  readonly zooms = true;
  readonly legs: FlatLegs;
  private readonly camera: FlatCamera;
  private readonly controls = released();
  private target: Tile | undefined;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
    private readonly room: RoomRecord,
  ) {
    this.legs = new FlatLegs(client, stage);
    this.camera = new FlatCamera(client, stage, room);
    const leave = client.pointer.add<Tile>('way', {
      ignoresRest: true,
      find: () => (this.staysPut ? undefined : tileUnderPointer(client, stage)),
      click: ({ x, y }) => {
        // Guests sit down too, but not whoever has no id of their own.
        if (client.uid === '1' && stage.seatAt({ x, y })) return client.postMessage('needLogin');
        client.postMessage('walking', { x, y });
        this.go({ x, y });
      },
    });
    stage.keep(leave);
  }

  drag(x: number, y: number): void {
    if (this.staysPut) {
      shiftView(this.client.view, x, y);
      return;
    }
    const tile = tileUnderPointer(this.client, this.stage);
    if (tile.x !== this.target?.x || tile.y !== this.target.y) this.go(tile);
  }

  step(seconds: number): void {
    const { engine, notices } = this.client;
    const { controls, legs } = this;
    legs.runs = engine.input.state('run');
    for (const control of CONTROLS) {
      const held = engine.input.state(control) && !this.staysPut;
      if (held && !controls[control]) notices.putAway();
      controls[control] = held;
    }
    legs.steer(controls);
    legs.step();
    this.camera.follow(seconds);
  }

  /** In rooms without figures, and in those where nobody walks, a drag shifts the view. */
  private get staysPut(): boolean {
    return this.room.menuConfig?.noAvatar === true || this.room.noWalk === true;
  }

  private go(tile: Tile): void {
    this.target = tile;
    this.legs.move(tile);
  }
}
