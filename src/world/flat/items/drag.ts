import type { ItemDocument } from '../../../model/item';
import { distanceTo } from '../../actions/form';
import { Carried } from '../../carry/carried';
import { isTaken } from '../../carry/press';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import type { Hold } from '../../client/pointer';
import type { FlatStage } from '../stage';
import { standingUnderPointer, tileUnderPointer } from '../under-pointer';
import { FlatThing } from './flat-thing';
import { putDown } from './put-down';

/** Milliseconds for which a thing is pressed before it goes along. */
const HELD = 1000;
/** In an editor the drag alone says it. */
const PRESSED = 200;
/** What the shell counts a step of a thing's reach as, and how many steps one without any has. */
const STEP = 150;
const REACH = 2;

/** Loose things can be moved by those who stand near; in a room that is being edited all can. */
export function pressFlatThing(client: Client, stage: FlatStage, thing: FlatThing): Hold | undefined {
  const { record } = thing;
  if (!stage.edits) {
    if (record.static || record.kind === 'npc' || record.kind === 'ball') return undefined;
    const isFar = distanceTo({ client, target: thing }) > (record.reach || REACH) * STEP;
    if (isFar && client.game?.connected) return undefined;
  }
  return drag(client, stage, thing);
}

function drag(client: Client, stage: FlatStage, thing: FlatThing, after = HELD): Hold {
  const { engine } = client;
  let carried: Carried | undefined;
  let isOthers = false;
  const begin = performance.now();
  const stepped = engine.on('stepped', () => {
    if (isOthers || performance.now() - begin <= after) return;
    // Somebody else may have taken it since it was pressed.
    isOthers = !carried && isTaken(client, thing);
    if (isOthers) return;
    carried ??= new Carried(client, thing, () => undefined);
    if (carried.isOver) return;
    const { x, y } = tileUnderPointer(client, stage);
    thing.opacity = 0.5;
    carried.moveTo({ x, y, z: 0 });
  });
  return {
    release() {
      engine.off(stepped);
      thing.opacity = 1;
      if (!carried || carried.isOver) return;
      carried.moveTo(putDown(client, stage, thing.record as ItemDocument, thing.placeNow));
      carried.keep();
    },
  };
}

/** In a room that is being edited: Ctrl and a press open a thing's editor, a long press moves it. */
export function editThings(client: Client, stage: FlatStage): End {
  return client.pointer.add<FlatThing>('handles', {
    find({ shiftKey, altKey }) {
      // Those lay the room's pictures anew, and put new things there.
      if (shiftKey || altKey) return undefined;
      const found = standingUnderPointer(client, stage);
      return found instanceof FlatThing && found.record.kind !== 'npc' ? found : undefined;
    },
    press(thing, { ctrlKey }) {
      if (!ctrlKey) return pressFlatThing(client, stage, thing);
      openEditor(client, thing);
      return undefined;
    },
  });
}

/** While the editor of things is open: a click opens the next one in it, a drag moves it. */
export function chooseThings(client: Client, stage: FlatStage): End {
  return client.pointer.add<FlatThing>('held', {
    find() {
      const found = standingUnderPointer(client, stage);
      return found instanceof FlatThing ? found : undefined;
    },
    name: ({ name }) => name,
    press: (thing) => drag(client, stage, thing, PRESSED),
    click: (thing) => openEditor(client, thing),
  });
}

function openEditor(client: Client, thing: FlatThing): void {
  const { x, y, z } = thing.placeNow;
  client.postMessage('editObject', {
    object: { ...thing.dbObject, position: { x, y, z }, static: true },
  });
}
