import { defineGrab, type GrabRun, type Grip } from '../actions/grab';
import { isForLooking } from '../control/look-around';
import type { End } from '../client/part';
import { showWay } from './arrow';
import { Carried } from './carried';
import { takeInHand } from './in-hand';
import { turnAbout } from './lever';
import { putDown, type Belongs } from './put-down';
import { alongRay, distanceAlongRay, placeUnderPointer } from './surface';

/** Milliseconds after which the list for taking a second thing runs. */
const SECOND_HAND = 3000;

defineGrab('movable', (param, run) => (param.staticRotate ? turnAbout(param, run) : carry(param, run)));
// What can be put into containers is carried there.
defineGrab('containable', (_param, run) => {
  const isCarried = run.target.triggers.onGrab?.some(({ kind }) => kind === 'movable');
  return isCarried ? undefined : carry({ end: NOWHERE, itens: [] }, run);
});

const NOWHERE = {
  xEnd: 0,
  yEnd: 0,
  zEnd: 0,
  rxEnd: 0,
  ryEnd: 0,
  rzEnd: 0,
  sxEnd: 0,
  syEnd: 0,
  szEnd: 0,
  distance: 2,
};

/** The thing goes where the pointer leads. A tap takes it into the hand, and it goes where the user goes. */
function carry(param: Belongs, run: GrabRun): Grip | undefined {
  const { client, target: thing, gesture } = run;
  const { hands } = client;
  if (hands.held && hands.held !== thing && run.action.triggers?.onDualWield?.length) {
    const { held } = hands;
    window.setTimeout(() => {
      hands.moving.get(held.objectId)?.();
      run.report('onDualWield');
    }, SECOND_HAND);
    return undefined;
  }
  const hangs = gesture.by === 'hand' || isForLooking(client.room);
  const far = hangs ? distanceAlongRay(client, thing) : 0;
  const carried = new Carried(client, thing, () => undefined);
  let isTaken = false;
  let hideWay: End | undefined;
  return {
    move() {
      const place = hangs ? alongRay(client, far) : placeUnderPointer(client, thing);
      if (!place || isTaken) return;
      hideWay ??= showWay(client, param);
      carried.moveTo(place);
    },
    tap() {
      isTaken = true;
      takeInHand(client, carried, param, () => run.report('onSuccess'));
    },
    release() {
      hideWay?.();
      if (isTaken || carried.isOver) return;
      if (putDown(client, carried, param)) run.report('onSuccess');
    },
  };
}
