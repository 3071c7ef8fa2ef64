/*
 * Puts an emulated headset into the browser and drives its controllers from the test, while the
 * client in the page tells where people and things are. The first test opens the world's page
 * alone and walks with the stick. The second has a partner on an ordinary page, who shows that
 * arms and carried things reach others, and then goes on to wearing, pointing and climbing. After
 * moving a controller the tests let the engine run a few steps, because input is read as it runs.
 */
import { readFileSync } from 'node:fs';
import type { XRDevice } from 'iwer';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DEFAULT_ROOM } from '../../src/model/platform';
import { boneOf } from '../../src/world/characters/body/bones';
import type { Client } from '../../src/world/client/client';
import { openSite, type Site } from '../support/site';
import { visit, wait } from '../support/visit';
import { Visitor } from '../support/world';

declare const worldClient: Client;
declare const device: XRDevice;

const WORKSHOP = '1644803653160';
/**
 * Read as text, to be put into the page ahead of its own scripts.
 */
const emulator = readFileSync(new URL('../../node_modules/iwer/build/iwer.min.js', import.meta.url), 'utf8');

let site: Site;
beforeAll(async () => {
  site = await openSite();
});
afterAll(() => site.close());

/** A page whose browser has a headset. */
async function withHeadset(): Promise<Page> {
  const page = await visit(site, '/config.json', { width: 400, height: 260 });
  await page.addInitScript(
    `${emulator};window.device = new IWER.XRDevice(IWER.metaQuest3);device.installRuntime({ forceInstall: true });`,
  );
  return page;
}

test('somebody puts on a headset, walks ahead, and is back on the page where they went', async () => {
  const page = await withHeadset();
  // Opened without the shell around it, so evaluate on the page itself reaches the client.
  await page.goto(`/gamephoto.html?room=${DEFAULT_ROOM}`);
  await page.locator('#loader-overlay.done').waitFor({ state: 'attached', ...wait });
  const place = () => page.evaluate(() => ({ x: worldClient.pose.at.x, y: worldClient.pose.at.y }));
  const from = await place();
  await page.getByRole('button', { name: 'Entrar em VR' }).click(wait);
  await expect.poll(() => page.evaluate(() => Boolean(worldClient.headset)), wait).toBe(true);
  // On a thumbstick, -1 on the second axis is a push forward. It leads towards smaller y here, so
  // the distance is the start minus the present place.
  await page.evaluate(() => device.controllers.left!.updateAxes('thumbstick', 0, -1));
  await expect.poll(async () => from.y - (await place()).y, wait).toBeGreaterThan(1);
  // The stick is not let go before this, as the last check depends on it.
  await page.evaluate(() => worldClient.headset!.takeOff());
  await page.getByRole('button', { name: 'Entrar em VR' }).waitFor(wait);
  const gone = await place();
  // One digit allows a difference below 0.05: the way led straight ahead, not sideways.
  expect(gone.x).toBeCloseTo(from.x, 1);
  // The stick was still pushed when the headset was taken off: nobody walks on by that.
  await page.waitForFunction(
    (step) => worldClient.engine.steps > step + 5,
    await page.evaluate(() => worldClient.engine.steps),
    wait,
  );
  expect((await place()).y).toBeCloseTo(gone.y, 1);
});

test('with real hands one takes, gives and wears things and climbs, and others see the arms', async () => {
  const [ana, ben] = await Promise.all([
    Visitor.enter(site, WORKSHOP, await withHeadset()),
    Visitor.enter(site, WORKSHOP),
  ]);
  const [here, there] = [ana.world(), ben.world()];
  await here.getByRole('button', { name: 'Entrar em VR' }).click(wait);
  await expect.poll(() => here.evaluate(() => Boolean(worldClient.headset?.hands.right)), wait).toBe(true);
  await here.evaluate(() => {
    // Without stereo there is one view to draw instead of two.
    device.stereoEnabled = false;
    worldClient.pose.jump(6.3, -2.85, 0, 0);
  });
  await there.evaluate(() => {
    worldClient.pose.jump(6.3, -0.6, 0, 0);
    worldClient.view.cameraAngleX = 0;
  });

  /** The right hand goes above a thing and points down at it. */
  const reachFor = async (name: string, above = 0.35) => {
    await here.evaluate(
      ([name, above]) => {
        const { x, y, z } = [...worldClient.things.all].find((thing) => thing.name === name)!.place;
        const room = (worldClient.vp1.camera.model() as unknown as { parent: Space }).parent;
        // Controllers are placed in the user's own room, so the point above the thing is turned
        // from world coordinates into that room's. Cloning a position is just a way to get a
        // vector.
        const at = room.worldToLocal(room.position.clone().set(x, y, z + above));
        const { right } = device.controllers;
        right!.position.set(at.x, at.y, at.z);
        // A quarter turn about the x axis: what pointed ahead along negative z now points down
        // along negative y.
        right!.quaternion.set(-Math.SQRT1_2, 0, 0, Math.SQRT1_2);
      },
      [name, above] as const,
    );
    await steps();
  };
  // Lets the engine go more than two steps beyond the present one, so that a changed controller
  // has been noticed before anything is checked.
  const steps = async () => {
    const from = await here.evaluate(() => worldClient.engine.steps);
    await here.waitForFunction((from) => worldClient.engine.steps > from + 2, from, wait);
  };
  const trigger = async (value: number) => {
    await here.evaluate((value) => device.controllers.right!.updateButtonValue('trigger', value), value);
    await steps();
  };
  const worn = () => here.evaluate(() => [...worldClient.hands.worn].map(({ name }) => name));

  // Places in the world are found from the user's room, which comes after the jump with the next picture.
  await steps();
  await reachFor('Xícara azul');
  const apart = async () => {
    const hand = await here.evaluate(() => worldClient.headset!.hands.right!);
    // Asks Ben's page for the wrist of Ana's figure. While it has none, the far point 9, 9, 9
    // keeps the poll waiting.
    const seen = await there.evaluate(
      ([uid, joint]) =>
        worldClient.people.find(uid)?.figure?.jointAt(joint, { x: 0, y: 0, z: 0 }) ?? { x: 9, y: 9, z: 9 },
      [ana.uid, boneOf('RightHand')] as const,
    );
    return Math.hypot(hand.x - seen.x, hand.y - seen.y, hand.z - seen.z);
  };
  await expect.poll(apart, wait).toBeLessThan(0.1);

  // The trigger stays pressed while the hand moves, so the cup travels along until it is released
  // over the tray.
  await trigger(1);
  await reachFor('Bandeja (clique: arrumar)', 0.5);
  const far = () =>
    there.evaluate(() => {
      const place = (name: string) => [...worldClient.things.all].find((thing) => thing.name === name)!.place;
      const [cup, tray] = [place('Xícara azul'), place('Bandeja (clique: arrumar)')];
      return Math.hypot(cup.x - tray.x, cup.y - tray.y);
    });
  // Measured on Ben's page and across the floor alone; height is left out.
  await expect.poll(far, wait).toBeLessThan(0.4);
  await trigger(0);
  // The rest goes sooner with one world to draw.
  await ben.page.close();

  await reachFor('Boné vermelho');
  await trigger(1);
  // Taking the cap and letting go without carrying it anywhere puts it on.
  await trigger(0);
  expect(await worn()).toEqual(['Boné vermelho']);
  // At the own head the hand feels the cap, and takes it off.
  await here.evaluate(() => {
    const { position, controllers } = device;
    const [felt] = controllers.right!.inputSource.gamepad!.hapticActuators;
    // The emulated motor's pulse is replaced by one that notes its arguments on the window:
    // strength 1 for 200 milliseconds is expected below.
    Object.assign(felt!, { pulse: (...told: number[]) => Object.assign(window, { told }) });
    controllers.right!.position.set(position.x + 0.1, position.y + 0.1, position.z);
  });
  await steps();
  expect(await here.evaluate(() => (window as unknown as { told: number[] }).told)).toEqual([1, 200]);
  // The same press that put the cap on takes it off, now that the hand is at the head.
  await trigger(1);
  await trigger(0);
  expect(await worn()).toEqual([]);

  /** The right hand is before the body, so high, and points ahead and so far down. */
  const point = async (height: number, down: number) => {
    await here.evaluate(
      ([height, down]) => {
        const { right } = device.controllers;
        right!.position.set(0.1, height, -0.35);
        // A quaternion holds half the angle: 0 points straight ahead, and 1 tilts the hand one
        // radian down. From height 1 that ray meets the floor 1 / tan(1), about 0.64, ahead of the
        // hand.
        right!.quaternion.set(-Math.sin(down / 2), 0, 0, Math.cos(down / 2));
      },
      [height, down] as const,
    );
    await steps();
  };
  // A click on the floor before one's feet leads there, and pulling at the ladder leads up.
  await here.evaluate(() => {
    worldClient.pose.jump(7.1, 0.4, 0, Math.PI);
    worldClient.view.cameraAngleX = Math.PI;
  });
  await point(1, 1);
  await trigger(1);
  await trigger(0);
  // She started at 0.4, so a place beyond 1 where she stands still means that the click has led
  // her there.
  await expect.poll(async () => (await ana.place()).y > 1 && !(await ana.walks()), wait).toBe(true);
  await point(1.5, 0);
  await trigger(1);
  // Still gripping, the hand sinks from 1.5 to 1, and the body must rise by that 0.5.
  await point(1, 0);
  await trigger(0);
  expect(await here.evaluate(() => worldClient.pose.at.z)).toBeCloseTo(0.5, 1);
});

/**
 * As much of the camera's parent as reachFor uses: a position to clone and set, and the way from
 * world coordinates into its own.
 */
interface Space {
  position: { clone(): Space['position']; set(x: number, y: number, z: number): Space['position'] };
  worldToLocal(at: Space['position']): { x: number; y: number; z: number };
}
