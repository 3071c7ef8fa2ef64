import { defineNear } from './near';
import { hang, readOut } from './panel';
import { textPanel } from './text-panel';

// A panel over the thing for those who come near.
defineNear('text', (param, client, target) => {
  let takeDown = () => {};
  return {
    enter() {
      takeDown = hang(textPanel(client, target, param), target);
      readOut(client, target, param.text);
    },
    leave: () => takeDown(),
  };
});
