/*
 * Fetches the JSON files of rooms and companies from the device server that the settings name.
 */
import { deviceServerOf } from '../config';
import { type Context } from './context';

export function companyOperations(context: Context) {
  const { backend } = context;
  const deviceServer = deviceServerOf(backend.config);

  return {
    // Encoding keeps an id one path segment: `a/b` becomes `a%2Fb`.
    getLocalRoom: (roomId: string) => fetch(`${deviceServer}/rooms/${encodeURIComponent(roomId)}/room.json`),
    getLocalCompany: (dbId: string) =>
      fetch(`${deviceServer}/companies/${encodeURIComponent(dbId)}/company.json`),
  };
}
