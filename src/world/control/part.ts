/*
 * Wires pointer, keys, headset, walk, camera and position reports together at install. Clicks and
 * drags go to `deep` unless a flat room brings its own control. In deep rooms each 'stepped' event
 * takes input first, then walks, then moves the view and reports last, so that view and report
 * have the new position.
 */
import { DomInput } from '../../engine/render';
import type { WorldPart } from '../client/part';
import { FollowCamera } from './camera';
import { takeShellControls } from './from-shell';
import { WalkKeys } from './keys';
import { Look, turnView, type Pointing } from './look';
import { isForLooking, LookAround } from './look-around';
import { Reports } from './reports';
import { targetUnderPointer } from './target';
import { Walk } from './walk';

/** The own user's legs and eyes. In rooms without a figure there are only the eyes. */
export const controlPart: WorldPart = {
  name: 'control',
  install(client) {
    const { engine } = client;
    engine.addComponent(DomInput, client.display);
    const walk = new Walk(client);
    client.walk = walk;
    takeShellControls(client);
    const keys = new WalkKeys(engine.input, walk, client.view, () => client.notices.putAway());
    const around = new LookAround(client);
    const looksOnly = () => isForLooking(client.room);
    const camera = new FollowCamera(client);
    const reports = new Reports(client);
    const deep: Pointing = {
      drag: (x, y, byFinger) => (looksOnly() ? around.drag(x, y, byFinger) : turnView(client, x, y)),
      click(byFinger) {
        // Has to come before the return below, which ends every click in a room for looking.
        if (looksOnly() && byFinger) around.touched();
        if (client.clickTaken() || looksOnly()) return;
        const target = targetUnderPointer(client);
        if (target) walk.move(target.point, target.seat);
      },
      get zooms() {
        return !looksOnly();
      },
    };
    // Passed as a function, so a flat room entered later can take over without a new `Look`.
    new Look(client, () => client.flat?.control ?? deep);
    engine.on('stepped', (delta, time) => {
      const seconds = delta / 1000;
      if (client.flat) {
        client.flat.control?.step(seconds);
        reports.step(time);
        return;
      }
      const { headset } = client;
      if (headset) headset.lead(walk);
      else keys.step(seconds, looksOnly());
      // After keys or headset, so that what they set on `walk` counts in this same step.
      if (!looksOnly()) walk.step(seconds);
      if (headset) headset.follow(seconds);
      else if (looksOnly()) around.step(seconds);
      else camera.follow(seconds);
      reports.step(time);
    });
  },
};
