import type { Client } from '../client/client';
import type { Run } from '../client/editing';
import { showMission } from '../panels/mission';
import { DebugView } from './debug-view';

const KEYS = {
  minus: [109, 189],
  plus: [107, 187],
  D: 68,
  E: 69,
  I: 73,
  M: 77,
  Q: 81,
  R: 82,
  T: 84,
  W: 87,
  Z: 90,
} as const;
/** Radians a tick, and how long the view goes on tilting after one press. */
const NUDGE = 0.01;
const NUDGED = 500;

/** The key commands of one kind of page. */
export type KeyTable = (client: Client) => void;

export const zoomKeys: KeyTable = ({ keys, view }) => {
  for (const code of KEYS.minus) keys.define(code, () => view.zoomBy(0.9));
  for (const code of KEYS.plus) keys.define(code, () => view.zoomBy(1.1));
};

export const debugKey: KeyTable = (client) => {
  const debugView = new DebugView(client);
  client.keys.define(KEYS.M, () => debugView.toggle());
};

/** The usual page. */
export const everyKey: KeyTable = (client) => {
  const { keys, view, editing, notices } = client;
  zoomKeys(client);
  debugKey(client);
  keys.define(KEYS.I, () => (view.instagram = !view.instagram));
  const nudge = (angle: number) => () => {
    view.cameraAngleYDelta = angle;
    window.setTimeout(() => (view.cameraAngleYDelta = 0), NUDGED);
  };
  keys.define(KEYS.Q, nudge(NUDGE));
  keys.define(KEYS.Z, nudge(-NUDGE));
  const gizmo = (run: Run) => () => (editing.run = run);
  keys.define(KEYS.T, gizmo(0));
  keys.define(KEYS.E, gizmo(2));
  keys.define(KEYS.R, () => {
    editing.run = 1;
    if (editing.handles.size) return;
    if (client.flat) notices.toast('mission');
    else showMission(client, { text: notices.text('mission') });
  });
  keys.define(KEYS.T, () => recordAngle(client), true);
};

/** Pages that show rooms of tiles only: here one runs or strolls by key. */
export const paceKeys: KeyTable = ({ keys, pose }) => {
  keys.define(KEYS.R, () => (pose.hurries = true));
  keys.define(KEYS.Q, () => (pose.hurries = false));
};

/** Letters are commands on some pages, or mean nothing. */
export const arrowsWalk: KeyTable = ({ engine }) => {
  for (const direction of ['Left', 'Right', 'Up', 'Down'])
    engine.input.define(direction.toLowerCase(), `Arrow${direction}`);
};

export const danceKey: KeyTable = (client) => {
  const { keys } = client;
  const dance = { action: 'laughclosed', keepit: true };
  keys.define(KEYS.D, () => client.game?.send('updateUserStatus', dance));
  arrowsWalk(client);
};

/** Whoever comes out of the panorama by the way last taken will look as the user looks now. */
function recordAngle(client: Client): void {
  const { lastTransition } = client.visit;
  if (!lastTransition || !client.room.mayEdit) return;
  const { space, transition } = lastTransition;
  const angle = client.view.cameraAngleX;
  client.postMessage('recordAngle', { params: { space, transition: transition.idx, angle } });
  transition.nextAngle = angle;
}
