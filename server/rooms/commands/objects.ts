/*
 * Answers pages that ask for an NPC or a ball, lets users kick balls, and takes over or passes on
 * changes to a room's things. The two lookups go through `visitor.visit` and send to the asking
 * page alone. Kicks and walls act on the room the visitor is already in, while `passOn` wraps the
 * commands that are told to the whole room.
 */
import type { PageCommands } from '../../../src/game/commands';
import type { ObjectData, TileArea } from '../../../src/game/records';
import { Payload } from '../payload';
import type { Visitor } from '../visitor';
import { onCommand } from './registry';

/** How far off a kick may be from what the server sees, in tiles: the page shows everybody a little late. */
const KICK_SLACK = 1;
const MOST_AREAS = 5000;

// An unknown room or NPC gets no answer at all.
onCommand('npcEntity', async (visitor, payload) => {
  const wish = new Payload(payload);
  const nid = wish.text('nid');
  const npc = (await visitor.visit(wish.text('room')))?.npc(nid);
  if (npc) visitor.send('npcEntity', { nid, avatar: npc.avatar, skills: npc.skills, abilities: [] });
});

onCommand('ballEntity', async (visitor, payload) => {
  const wish = new Payload(payload);
  const bid = wish.text('bid');
  if ((await visitor.visit(wish.text('room')))?.ball(bid)) visitor.send('ballEntity', { nid: bid });
});

// The kick is judged by where the server has the ball and the user, not by anything the page says
// about them.
onCommand('touchMe', ({ room, user, now }, payload) => {
  const kick = new Payload(payload);
  const ball = room?.balls.get(kick.text('bid'));
  const to = { x: kick.number('x'), y: kick.number('y') };
  if (!ball || !user) return;
  // The larger of the two differences counts, so a diagonal step is as long as a straight one.
  const apart = (a: { x: number; y: number }, b: { x: number; y: number }) =>
    Math.max(Math.abs(a.x - b.x), Math.abs(a.y - b.y));
  // With the slack, the kicker may be 2 tiles away and the target 3. A user at (7, 6) may kick a
  // ball at (5, 5), since the distance is 2, but one at (8, 5) may not.
  if (apart(ball.place, user.place) > 1 + KICK_SLACK || apart(ball.place, to) > 2 + KICK_SLACK) return;
  ball.roll(to, user.person.uid, now);
});

/** Walls are read from the stored room. Only who may edit it can show new ones before they are stored. */
onCommand('updateCollisions', (visitor, payload) => {
  const { room } = visitor;
  const change = new Payload(payload);
  if (!room || !change.flag('force') || change.text('room') !== room.id || !visitor.mayEdit) return;
  room.replaceGround(change.list('pos', MOST_AREAS).map(areaOf));
});

function areaOf(area: Payload): TileArea {
  // The long name wins when both are given; the short one is read when the long one is absent.
  const size = (name: string, short: string) => (area.has(name) ? area.number(name) : area.number(short));
  return {
    x: area.number('x'),
    y: area.number('y'),
    width: size('width', 'w'),
    height: size('height', 'h'),
    v: area.has('v') ? area.number('v') : 1,
  };
}

/** Passed on to everybody in the room, when it comes from somebody who may change things there. */
function passOn(
  name: keyof PageCommands,
  pass: (visitor: Visitor, change: Payload, payload: never) => void,
): void {
  // `payload: never` lets each caller below declare its own payload type. That is a cast with no
  // check at run time, so a field read straight from the payload is still whatever the page sent.
  onCommand(name, (visitor, payload) => {
    const change = new Payload(payload);
    if (visitor.mayEdit && visitor.notices.allows(visitor.now)) pass(visitor, change, payload as never);
  });
}

passOn('updateObjectParams', ({ room }, change, { param }: PageCommands['updateObjectParams']) => {
  const objectId = change.inner('param').text('objectId');
  room?.tell('updateObjectParams', { param: { objectId, param: param.param } });
});
passOn('updateObject', ({ room }, change, { object }: PageCommands['updateObject']) => {
  change.inner('object');
  room?.tell('updateObject', { object });
});
passOn('updateRoomVideo', ({ room }, change) =>
  room?.tell('updateRoomVideo', { video: change.text('video', 2000) }),
);
passOn('muteAll', ({ room }, _change, payload: ObjectData) => room?.tell('muteAll', payload));
