/*
 * Hands three kinds of action over as messages: `openLink` and `embed` send the common form,
 * `writAction` a message of its own.
 */
import { defineAction } from './registry';
import { distanceTo, formOf } from './form';

// What the shell around the world carries out.
defineAction('openLink', (param, run) => run.client.postMessage('openLink', formOf(param, run)));
defineAction('embed', (param, run) => run.client.postMessage('embed', formOf(param, run)));
defineAction('writAction', (param, run) => {
  const { client, target, trigger, action } = run;
  const entity = { kind: 'item', id: target.objectId };
  // Parameters as read win over the stored ones, and the fields after them win over both.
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
