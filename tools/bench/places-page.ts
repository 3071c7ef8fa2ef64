/** The browser's half of the bench of places. */
import type { Client } from '../../src/world/client/client';
import { drawNothing } from './people-page';

declare global {
  interface Window {
    worldClient: Client;
    /** Lets so many people stroll before the user, and takes over the clock. */
    gather(count: number): Promise<void>;
    /** Draws the next frame of 60 a second, and tells what that took. */
    nextFrame(): Promise<{ calls: number; triangles: number }>;
  }
}

const LOOKS = ['leo', 'maya', 'kenji', 'amara', 'malik', 'sofia', 'noor', 'rui', 'ingrid', 'bruno'];
const ABREAST = 7;
/** Frames between two reports of those who walk. */
const REPORTS = 6;

window.gather = async (count) => {
  const { engine, display, people, pose, ground, visit, page, flat } = window.worldClient;
  const placeOf = (nth: number, time: number) => {
    const turn = nth + (nth % 2) * (time / 2000);
    const [aside, ahead] = [((nth % ABREAST) - 3) * 0.7, 0.6 + Math.floor(nth / ABREAST) * 0.65];
    // Into a room of tiles one looks along x.
    const x = pose.at.x + (flat ? -ahead : aside) + Math.cos(turn) * 0.4;
    const y = pose.at.y + (flat ? aside : -ahead) + Math.sin(turn) * 0.4;
    const z = ground.floor?.(x, y, pose.at.z)?.z ?? 0;
    return { uid: `stroller-${nth}`, x, y, z, sp: visit.mySpace, o: turn };
  };
  const stored = (file: string) => `${page.config.storage}${encodeURIComponent(`avatars/${file}`)}?alt=media`;
  for (let nth = 0; nth < count; nth += 1) {
    const [look, place] = [LOOKS[nth % LOOKS.length]!, placeOf(nth, 0)];
    const figure = {
      avatarUrl: stored(`people/${look}.glb`),
      avatar: stored(`guests/${nth % LOOKS.length}.png`),
    };
    people.meet(
      { uid: place.uid, full_name: look, profile_picture: `/assets/people/${look}.jpg`, ...figure },
      place,
    );
  }

  engine.stop();
  display.renderer.info.autoReset = false;
  drawNothing(display.renderer.getContext());
  let [time, frame] = [engine.time, 0];
  const draw = () => {
    time += 1000 / 60;
    if (frame++ % REPORTS === 0) for (let nth = 1; nth < count; nth += 2) people.move(placeOf(nth, time));
    display.renderer.info.reset();
    engine.step(time);
    return { ...display.renderer.info.render };
  };
  // In a task of its own, as the browser counts script.
  window.nextFrame = () => new Promise((resolve) => setTimeout(() => resolve(draw())));
  // Models and photos arrive, and names are drawn two at a time.
  for (let waited = 0; waited < 2 * count; waited += 1) {
    await window.nextFrame();
    await new Promise((resolve) => setTimeout(resolve, 50));
  }
};
