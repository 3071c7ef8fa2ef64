/*
 * Runs painting sessions on the floor, steered by messages from the shell. A setRoomGrid message
 * opens a session or changes its tool, and pointer and keys then feed one Painter until a value of
 * 0, another grid or the end of the part closes it. Closing posts the result, writes it into the
 * room and emits 'edited', the same event through which grids stored by others reach a running
 * session.
 */
import type { ToWorldMessage } from '../../bridge/messages';
import type { DeliveredRoom, GridName } from '../../model/room';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { FloorMarks, PaintedFloor } from './floor';
import { Painter } from './painter';
import { pointByKeys } from './point-by-keys';

/**
 * The room's editor has the user paint the room's grids onto its floor. What is painted goes to the shell when the
 * user is done, or leaves; it stores it, and tells everybody who is here.
 */
export function offerPainting(client: Client, room: DeliveredRoom, floor: PaintedFloor): End {
  const { inbox, visit, editing } = client;
  let session: { painter: Painter; end: End } | undefined;

  const close = () => {
    if (!session) return;
    const { painter, end } = session;
    // Cleared before 'edited' is emitted below: the listener for it would otherwise merge the
    // painter's own result into the painter again.
    session = undefined;
    end();
    const { grid: type, before, rectangles: data } = painter;
    client.postMessage('saveGrid', { data, type, before: [...before], room: room.id });
    room[type] = data;
    visit.emit('edited', { [type]: data });
    floor.painted?.(type);
  };
  const open = (grid: GridName) => {
    const marks = floor.mark(grid);
    const painter = new Painter(grid, room[grid] ?? [], marks);
    const ends = [
      floor.open?.(),
      takePointer(client, floor, painter, marks.point?.bind(marks)),
      pointByKeys(client, floor, painter),
      () => marks.remove(),
    ];
    session = { painter, end: () => ends.forEach((end) => end?.()) };
  };
  const paint = ({ gridEditValue: value, type, tool, size }: ToWorldMessage<'setRoomGrid'>) => {
    // Another grid closes the running session first, so its tiles are saved before the new one
    // opens. A value of 0 closes and opens nothing.
    if (value === 0 || (session && session.painter.grid !== type)) close();
    if (value === 0) return;
    if (!session) open(type);
    const { painter } = session!;
    // As 0 means the end, wiping arrives as a negative value: -1 becomes 0 here, and the painter
    // then clears tiles.
    painter.value = Math.max(0, value);
    painter.tool = tool ?? 'brush';
    painter.size = size ?? 1;
  };
  const ends = [
    inbox.take('setRoomGrid', (_client, message) => paint(message)),
    inbox.take('undoGrid', () => session?.painter.undo()),
  ];
  const edited = visit.on('edited', (fields) => {
    const grid = session?.painter.grid;
    if (grid && grid in fields) session!.painter.take(fields[grid] ?? []);
  });
  // The panel that shows the tools takes another one.
  const brush = editing.on('brush', (paints) => {
    if (session) client.postMessage('arranged', { param: { does: 'brush', paints } });
  });
  return () => {
    // Leaving in the middle of a session saves it as well.
    close();
    visit.off(edited);
    editing.off(brush);
    ends.forEach((end) => end());
  };
}

/** The floor has the pointer, whatever stands there, unless the user wants to walk meanwhile. */
function takePointer(
  client: Client,
  floor: PaintedFloor,
  painter: Painter,
  point?: FloorMarks['point'],
): End {
  return client.pointer.add('handles', {
    find() {
      const tile = painter.tool === 'walk' ? undefined : floor.tile();
      point?.(tile && painter.under(tile));
      return tile;
    },
    cursor: 'crosshair',
    press(tile, { shiftKey }) {
      point?.(undefined);
      painter.press(tile, shiftKey);
      let last = tile;
      return {
        move() {
          const next = floor.tile();
          // Moves within one tile are dropped, so the painter hears of a tile once as the pointer
          // enters it.
          if (!next || (next.x === last.x && next.y === last.y)) return;
          painter.drag((last = next));
        },
        release: () => painter.release(),
        // A pinch takes back the whole stroke that its first press began.
        pinched: () => painter.undo(),
      };
    },
  });
}
