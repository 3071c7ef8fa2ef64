import type { PageCommands } from '../../game/commands';
import type { Client } from '../client/client';
import type { WorldPart } from '../client/part';
import { arrowsWalk } from '../keys/tables';
import { bootWorld } from './boot';
import { flatParts } from './flat-parts';
import { newGuest } from '../../backend/guest-session';
import { tipsPart } from './tips';

/** Where the bot walks unless the address names another room. */
const ROOM = '1644803653161';
/** Milliseconds between two presses of each key. */
const RIGHT = 5000;
const LEFT = 6000;

const press = ({ game }: Client, key: 'Left' | 'Right') => {
  const other = key === 'Left' ? 'Right' : 'Left';
  game?.send(`playerControl${other}Up` satisfies keyof PageCommands, undefined);
  game?.send(`playerControl${key}Down` satisfies keyof PageCommands, undefined);
};

/** Walks up and down without a person, so that whoever tests a room isn't alone in it. */
const botPart: WorldPart = {
  name: 'bot',
  install: arrowsWalk,
  enter(client) {
    const timers = [
      window.setInterval(() => press(client, 'Right'), RIGHT),
      window.setInterval(() => press(client, 'Left'), LEFT),
    ];
    return () => timers.forEach((timer) => window.clearInterval(timer));
  },
};

void bootWorld({
  parts: [tipsPart, ...flatParts, botPart],
  async prepare(page) {
    page.room ||= ROOM;
    Object.assign(page, await newGuest(page.config));
  },
});
