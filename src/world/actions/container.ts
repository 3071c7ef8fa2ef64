import { Popup } from '../shell/popup';
import type { Client } from '../client/client';
import { formOf } from './form';
import { defineAction } from './registry';
import { timeNow } from '../../model/time-now';

const popups = new WeakMap<Client, Popup>();

// Shops open over the world. All other containers are the shell's: it knows the user's bag.
defineAction('container', (param, run) => {
  const { client, target } = run;
  if (param.isShopify && !client.flat) {
    // With a headset on nobody sees pages.
    if (client.display.renderer.xr.isPresenting) return;
    let popup = popups.get(client);
    if (!popup) popups.set(client, (popup = new Popup(client)));
    void popup.showShop(param.shopifyBoardId ?? '');
    return;
  }
  const { objectId = '', name = '' } = target;
  if (param.isTrello) client.visit.trelloObject = { objectId, start: timeNow(), name };
  client.postMessage('container', formOf({ ...param }, run));
});
