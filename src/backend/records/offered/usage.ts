/*
 * Builds usage reports for rooms and events, and can fill a room with invented people. An event's
 * report takes two steps: `prepareEventReport` renews each room's report, then `doEventReport`
 * copies the event's days out of those reports. The second step renews nothing, so its figures are
 * as old as the last renewal.
 */
import { query, where, writeBatch } from 'firebase/firestore';
import type { EventDocument } from '../../../model/event';
import { daysBetween } from '../../../model/reports';
import type { PositionDocument } from '../../../model/position';
import { documents, realtimePaths } from '../../../catalogue';
import { formsOfId } from '../../../model/past';
import { timeNow } from '../../../model/time-now';
import { collectionRef, documentRef } from '../../references';
import { readValue, setValue } from '../../values';
import type { Context } from '../context';
import { read } from '../live';
import { renewDailyPresence, renewReport } from '../usage';

/**
 * Caps the invented people whatever is asked for: a request for 200 writes 50.
 */
const LARGEST_TEST = 50;
const TEST_SPACE = '1773330971498';

/** Reports made from the log that the backend keeps of every room. */
export function usageOperations(context: Context) {
  const { backend, tell } = context;
  const roomsOf = ({ id }: EventDocument) => {
    // Firestore keeps the number 12 and the text '12' apart, so the query asks for each form the
    // id may have, or for its text alone when `formsOfId` gives nothing.
    const forms = formsOfId(String(id)) ?? [String(id)];
    return read(query(collectionRef(backend, documents.rooms()), where('event', 'in', forms)));
  };

  return {
    roomReport: (room: string) => renewReport(context, room),
    roomUserDailyPresence: (room: string) => renewDailyPresence(context, room),
    /** Makes the reports of all the event's rooms anew. */
    async prepareEventReport(event: EventDocument): Promise<void> {
      const rooms = await roomsOf(event);
      // The rooms run side by side. One failure rejects the whole call, and the message below is
      // then not shown.
      await Promise.all(rooms.map(({ id }) => renewReport(context, id)));
      tell('Relatorio de Evento', 'Salas preparadas');
    },

    /** Copies the rooms' reports of the event's days. */
    async doEventReport(event: EventDocument): Promise<void> {
      const days = daysBetween(event.dateStart ?? 0, event.dateEnd ?? 0);
      const rooms = await roomsOf(event);
      await Promise.all(
        rooms.map(async ({ id }) => {
          // A room without a report counts as an empty one, so its days are still gone through.
          const reports = (await readValue(backend, realtimePaths.roomReport(id))) ?? {};
          // A day that the room's report lacks is written as null, which clears any copy left from
          // an earlier run.
          const copy = (day: string) =>
            setValue(backend, realtimePaths.eventReport(event.id!, id, day), reports[day] ?? null);
          await Promise.all(days.map(copy));
        }),
      );
      tell('Relatorio de Evento', 'Relatorio concluido');
    },

    /** Puts people made of air into a 3D room, to try how it bears a crowd. Only the room's administrators may. */
    async test3dUserQuantity(concentration: number, roomId: string): Promise<void> {
      // A batch is written whole or not at all, so a refused write leaves no partial crowd.
      const batch = writeBatch(backend.documents);
      const places = documents.positions(roomId);
      const now = timeNow();
      for (let person = 0; person < Math.min(concentration, LARGEST_TEST); person++) {
        // The uids are the same in each run, so a second test overwrites the first one's people
        // instead of adding more. A smaller second test leaves the surplus standing.
        const uid = `AVATARTESTE${person}`;
        batch.set(documentRef(backend, places.at(uid)), testPlace(uid, now));
      }
      await batch.commit();
    },
  };
}

function testPlace(uid: string, t: number): PositionDocument {
  // Both ends are included: for -68 to -31 there are 38 values, where a random 0 gives -68 and
  // 0.999 gives -31.
  const whole = (from: number, to: number) => from + Math.floor(Math.random() * (to - from + 1));
  const [x, y, o] = [whole(-68, -31), whole(-57, -21), Math.random() * 6.28];
  return { uid, x, y, z: 0, o, s: '', ch: 0, a: 15, t, sp: TEST_SPACE, spa: [TEST_SPACE] };
}
