import type { PageCommands } from '../../../src/game/commands';
import { DEFAULT_ROOM } from '../../../src/model/platform';
import type { Json } from '../../contracts';
import type { Stage } from '../stage';
import type { Chance } from '../chance';
import { idsIn } from '../there';
import type { Habit } from '.';

type Payload = (by: Chance, uid: string, room: string) => Json;

const turn: Payload = (by) => by.next() * 6;
const tile: Payload = (by) => ({
  x: by.below(60) - 10,
  y: by.below(60) - 10,
  sit: by.pick(['', 'sit']),
  r: true,
});
const thing: Payload = (by, _uid, room) => ({
  objectId: by.pick(idsIn(`roomObjects/${room}/itens`)) ?? 'x',
  name: 'x',
});

/** Each command of the game server, with something that it could mean. */
const commands: { [C in keyof PageCommands]: Payload } = {
  playerEntity: (_by, uid, room) => ({ uid, room, initPos: { x: 1, y: 1 }, tileSize: 40, iso: false }),
  updateCollisions: (_by, uid, room) => ({
    ...{ pos: [{ x: 0, y: 0, width: 50, height: 50 }], uid, room, tileSize: 40, force: true },
  }),
  npcEntity: (by, _uid, room) => ({
    nid: by.pick(idsIn('npcs')),
    room,
    initPos: { x: 1, y: 1 },
    hostile: true,
  }),
  ballEntity: (by, _uid, room) => ({
    bid: by.pick(['ball', 'x']),
    texture: '',
    initPos: { x: 1, y: 1 },
    room,
  }),
  touchMe: (by) => ({ bid: by.pick(['ball', 'x']), x: 1e6, y: -1, spd: 1e9 }),
  sendDamage: (by, uid) => ({ uid, hp: by.pick([1, 1e9]), stam: 1, foe: by.in100(50) }),
  updateUserStatus: (by, uid) => ({ uid, location: { x: by.below(50), y: by.below(50) }, state: 'sit' }),
  playerControlLeftDown: turn,
  playerControlLeftUp: turn,
  playerControlRightDown: turn,
  playerControlRightUp: turn,
  playerControlUpDown: turn,
  playerControlUpUp: turn,
  playerControlDownDown: turn,
  playerControlDownUp: turn,
  playerControlToTile: tile,
  onChangeStreamRoom: (by, _uid, room) => ({ room, roundX: by.below(1e6), roundY: 0 }),
  updateObjectParams: (by, uid, room) => ({ param: { objectId: 'x', param: thing(by, uid, room) } }),
  updateRoomVideo: (_by, _uid, room) => ({ video: 'https://x.example/film', room }),
  updateObject: (by, uid, room) => ({ object: thing(by, uid, room) }),
  muteAll: () => ({ all: true }),
  letIn: (_by, uid) => ({ uid }),
};
const names = Object.keys(commands) as (keyof PageCommands)[];

/** Walks about where a bystander is, and gives all commands there are, also in others' names. */
export const playing: Habit = function* (stage: Stage, by) {
  const who = by.pick(stage.strangers);
  // Whoever is seen in a room may stay when it is locked, and hears what is said then: `listening` does that.
  const room = by.pick([DEFAULT_ROOM, 'veraroom']);
  yield { who: 'vera', do: 'stand', room };
  for (const command of by.some(names, 12)) {
    const uid = by.in100(50) ? 'vera' : by.pick([...stage.visitors.values()]).uid;
    const payload = commands[command](by, uid, room);
    yield { who: who.name, do: 'play', room, command, payload };
  }
  yield { who: 'vera', do: 'stand', room };
};
