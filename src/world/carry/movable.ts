import { defineGrab, type GrabRun, type Grip } from '../actions/grab';
import { isForLooking } from '../control/look-around';
import type { End } from '../client/part';
import type { ItemEntity } from '../items/item-entity';
import { showWay } from './arrow';
import { Carried } from './carried';
import { takeInHand } from './in-hand';
import { turnAbout } from './lever';
import { NOWHERE, putDown, type Belongs } from './put-down';
import { alongRay, distanceAlongRay, placeUnderPointer } from './surface';

/** Milliseconds after which the list for taking a second thing runs. */
const SECOND_HAND = 3000;

defineGrab('movable', (param, run) => (param.staticRotate ? turnAbout(param, run) : carry(param, run)));
// What can be put into containers is carried there.
defineGrab('containable', (_param, run) => {
  const isCarried = run.target.triggers.onGrab?.some(({ kind }) => kind === 'movable');
  return isCarried ? undefined : carry({ end: NOWHERE, itens: [] }, run);
});

/** How far off the wheel brings what hangs in the air, in metres. */
const NEAREST = 0.5;
const FURTHEST = 100;

/** Taken while another thing was in the hand: what comes of the two is on its way. */
const combining = new WeakSet<ItemEntity>();

/** The thing goes where the pointer leads. A tap takes it into the hand, and it goes where the user goes. */
function carry(param: Belongs, run: GrabRun): Grip | undefined {
  const { client, target: thing, gesture } = run;
  const { hands } = client;
  if (combining.has(thing)) return undefined;
  if (hands.held && hands.held !== thing && run.action.triggers?.onDualWield?.length) {
    const { held } = hands;
    combining.add(thing);
    window.setTimeout(() => {
      combining.delete(thing);
      hands.moving.get(held.objectId)?.();
      run.report('onDualWield');
    }, SECOND_HAND);
    return undefined;
  }
  const hangs = gesture.by === 'hand' || isForLooking(client.room);
  let far = hangs ? distanceAlongRay(client, thing) : 0;
  const carried = new Carried(client, thing, () => undefined);
  let isTaken = false;
  let hideWay: End | undefined;
  const move = () => {
    const place = hangs ? alongRay(client, far) : placeUnderPointer(client, thing);
    if (!place || isTaken) return;
    hideWay ??= showWay(client, param);
    carried.moveTo(place);
  };
  const endWheel = hangs
    ? onWheel((notches) => {
        far = Math.min(FURTHEST, Math.max(NEAREST, far * 1.15 ** notches));
        move();
      })
    : () => undefined;
  return {
    move,
    tap() {
      isTaken = true;
      takeInHand(client, carried, param, () => run.report('onSuccess'));
    },
    release() {
      endWheel();
      hideWay?.();
      if (isTaken || carried.isOver) return;
      if (putDown(client, carried, param)) run.report('onSuccess');
    },
  };
}

/** Turned away from the user it counts up. Meanwhile it doesn't zoom. */
function onWheel(turned: (notches: number) => void): End {
  const wheel = (event: WheelEvent) => {
    event.preventDefault();
    event.stopImmediatePropagation();
    turned(-Math.sign(event.deltaY));
  };
  const options = { capture: true, passive: false };
  window.addEventListener('wheel', wheel, options);
  return () => window.removeEventListener('wheel', wheel, options);
}
