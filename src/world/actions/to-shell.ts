import { goToRoom } from '../entry/go';
import { playSound } from '../notices/sounds';
import { defineAction } from './registry';
import { distanceTo, formOf } from './form';

// What the shell around the world carries out.
defineAction('openLink', (param, run) => run.client.postMessage('openLink', formOf(param, run)));
defineAction('embed', (param, run) => run.client.postMessage('embed', formOf(param, run)));
defineAction('door', (param, run) => {
  const { client } = run;
  playSound('door');
  const { roomToGo, password, locked, writ, writTest } = param;
  // Without a shell nobody can be asked for a key or a quest: only open doors to other rooms lead anywhere.
  if (client.hasShell) client.postMessage('door', formOf({ ...param }, run));
  else if (roomToGo && !password && !locked && !writ && !writTest) goToRoom(client, roomToGo);
});
defineAction('writAction', (param, run) => {
  const { client, target, trigger, action } = run;
  const entity = { kind: 'item', id: target.objectId };
  client.postMessage('itemWrit', {
    param: {
      ...action.param,
      ...param,
      triggerKind: trigger,
      entity,
      equip: client.hands.equipment,
      distance: distanceTo(run),
    },
  });
});
