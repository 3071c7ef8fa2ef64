import { DomInput } from '../../engine/render';
import type { WorldPart } from '../client/part';
import { FollowCamera } from './camera';
import { takeShellControls } from './from-shell';
import { WalkKeys } from './keys';
import { Look } from './look';
import { Reports } from './reports';
import { targetUnderPointer } from './target';
import { Walk } from './walk';

/** The own user's legs and eyes in 3D rooms. */
export const controlPart: WorldPart = {
  name: 'control',
  install(client) {
    const { engine } = client;
    engine.addComponent(DomInput, client.display);
    const walk = new Walk(client);
    client.walk = walk;
    takeShellControls(client, walk);
    const keys = new WalkKeys(engine.input, walk, client.view);
    const camera = new FollowCamera(client);
    const reports = new Reports(client);
    new Look(client, () => {
      if (client.clickTaken()) return;
      const target = targetUnderPointer(client);
      if (target) walk.move(target.point, target.seat);
    });
    engine.on('stepped', (delta, time) => {
      const seconds = delta / 1000;
      keys.step(seconds);
      walk.step(seconds);
      camera.follow(seconds);
      reports.step(time);
    });
  },
};
