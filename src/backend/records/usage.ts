import { get, set } from 'firebase/database';
import { query, where } from 'firebase/firestore';
import type { EventDocument } from '../../model/event';
import { dailyPresence, daysBetween, roomReports, type RoomLog } from '../../model/reports';
import { documents, realtimePaths } from '../catalogue';
import { collectionRef, realtimeRef } from '../references';
import type { Context } from './context';
import { read } from './live';

/** Reports made from the log that the backend keeps of every room. */
export function usageOperations({ backend, tell }: Context) {
  const logOf = async (room: string) =>
    ((await get(realtimeRef(backend, realtimePaths.roomLog(room)))).val() ?? {}) as RoomLog;
  const roomsOf = ({ id }: EventDocument) =>
    read(query(collectionRef(backend, documents.rooms()), where('event', '==', String(id))));

  async function roomReport(room: string): Promise<void> {
    await set(realtimeRef(backend, realtimePaths.roomReport(room)), roomReports(await logOf(room)));
  }

  return {
    roomReport,
    async roomUserDailyPresence(room: string): Promise<void> {
      await set(realtimeRef(backend, realtimePaths.dailyPresence(room)), dailyPresence(await logOf(room)));
    },

    /** Makes the reports of all the event's rooms anew. */
    async prepareEventReport(event: EventDocument): Promise<void> {
      const rooms = await roomsOf(event);
      await Promise.all(rooms.map(({ id }) => roomReport(id)));
      tell('Relatorio de Evento', 'Salas preparadas');
    },

    /** Copies the rooms' reports of the event's days. */
    async doEventReport(event: EventDocument): Promise<void> {
      const days = daysBetween(event.dateStart ?? 0, event.dateEnd ?? 0);
      const rooms = await roomsOf(event);
      await Promise.all(
        rooms.map(async ({ id }) => {
          const reports = (await get(realtimeRef(backend, realtimePaths.roomReport(id)))).val() ?? {};
          const copy = (day: string) =>
            set(realtimeRef(backend, realtimePaths.eventReport(event.id!, id, day)), reports[day] ?? null);
          await Promise.all(days.map(copy));
        }),
      );
      tell('Relatorio de Evento', 'Relatorio concluido');
    },
  };
}
