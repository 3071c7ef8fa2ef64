/*
 * Wires the own user's input to movement and view. Installing sets up the walker, keys, drags,
 * hover and both ways of looking; the step handler then drives them, asking anew each time which
 * ones the room needs. A flat room steps its own control and skips the rest, a headset takes the
 * place of keys and cameras, and a room for looking only leaves out the walk.
 */
import { DomInput } from '../../engine/render';
import type { WorldPart } from '../client/part';
import { FollowCamera } from './camera';
import { takeShellControls } from './from-shell';
import { WalkKeys } from './keys';
import { Hover } from './hover';
import { Look, turnView, type Steering } from './look';
import { isForLooking, LookAround } from './look-around';
import { Reports } from './reports';
import { offerSticks } from './sticks/sticks';
import { targetUnderPointer, type Target } from './target';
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
    const keys = new WalkKeys(engine.input, walk, client.view, () => {
      client.notices.putAway();
      client.panels.putAway();
    });
    offerSticks(client, walk, keys);
    const around = new LookAround(client);
    const looksOnly = () => isForLooking(client.room);
    const camera = new FollowCamera(client);
    const reports = new Reports(client);
    const deep: Steering = {
      drag: (x, y, byFinger) => (looksOnly() ? around.drag(x, y, byFinger) : turnView(client, x, y)),
      tapped: (byFinger) => looksOnly() && byFinger && around.touched(),
      // A getter, since a plain value would keep the answer for the room at install time.
      get zooms() {
        return !looksOnly();
      },
    };
    // Asked again for each gesture; a flat room without a control falls back to the deep steering.
    new Look(client, () => client.flat?.control ?? deep);
    const hover = new Hover(client);
    // Whatever else lies under the pointer comes before the floor.
    client.pointer.add<Target>('way', {
      // Finding out where a click would lead takes a while.
      ignoresRest: true,
      find: () => (client.flat || looksOnly() ? undefined : targetUnderPointer(client)),
      far: ({ far }) => far,
      click: ({ point, seat }) => walk.move(point, seat),
    });
    engine.on('stepped', (delta, time) => {
      // A delta of 20 gives 0.02 seconds; hover and reports get the time undivided.
      const seconds = delta / 1000;
      hover.step(time);
      if (client.flat) {
        client.flat.control?.step(seconds);
        reports.step(time);
        return;
      }
      const { headset } = client;
      // Input comes first, then the walk, then the view, so the camera reads the pose after this
      // step's walk.
      if (headset) headset.lead(walk);
      else keys.step(seconds, looksOnly());
      if (!looksOnly()) walk.step(seconds);
      if (headset) headset.follow(seconds);
      else if (looksOnly()) around.step(seconds);
      else camera.follow(seconds);
      reports.step(time);
    });
  },
};
