import { clock } from '../clock';
import type { Deed, Write } from '../deeds';
import { samples } from '../there';
import { familyOf } from '../told';
import { witness } from '../witness';
import type { Habit } from '.';

const room = 'veraopen';
const talks = [`chatOnRoom/${room}`, `talk/room/${room}`, `topics/${room}`];

/** What belongs to the room: its records, and what lies in its safe. */
const isOfRoom = (path: string) => path.split('/').some((part) => part === room || part === `${room}safe`);

/** Takes part in all that an open room has, and stays while its owner locks it, talks on, and takes it away. */
export const listening: Habit = function* (stage, by) {
  const who = by.pick(stage.strangers).name;
  yield { who, do: 'come', room };
  if (by.in100(60)) yield { who, do: 'join', conference: by.pick([room, `${room}-x`, `${room}-0@common`]) };
  for (const path of by.some(talks, 2)) yield { who, do: 'follow', path, values: true };
  const records = samples([...witness.documents.keys()].filter(isOfRoom), familyOf, by);
  for (const path of by.some(records, 4)) yield { who, do: 'follow', path: path.replace(/\/[^/]+$/, '') };
  const hearAll = talks.map((path): Deed => ({ do: 'hear', path }));

  yield { who: 'vera', do: 'lock', room };
  yield { who: 'vera', do: 'come', room };
  for (const path of talks.slice(0, 2)) {
    // Under a key of the past: what is to be heard tomorrow is refused. Anybody may call something of their own by it.
    const text = secret();
    const line = { _id: 1, text, createdAt: clock.now, user: { _id: 'vera', name: 'vera' } };
    yield { who: 'vera', do: 'tell', by: 'p', path: `${path}/${text.replace('MARK', '-N')}`, value: line };
  }
  for (const path of records) {
    const changed: Write = { path, change: { description: secret() } };
    yield { who: 'vera', do: 'write', writes: [changed] };
  }
  for (const deed of hearAll) yield { who, ...deed };
  if (by.in100(50)) return;
  yield { who: 'vera', do: 'write', writes: [{ path: `rooms/${room}` }] };
  for (const deed of hearAll) yield { who, ...deed };
};

let said = 0;
const secret = () => `MARKsaid${++said}z`;
