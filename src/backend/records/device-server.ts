import { deviceServerOf, loadConfig } from '../config';

const fileAt = async (path: string): Promise<Response> =>
  fetch(`${deviceServerOf(await loadConfig())}/${path}`);

/** A room as the server on the user's own machine keeps it. */
export const fetchLocalRoom = (room: string): Promise<Response> =>
  fileAt(`rooms/${encodeURIComponent(room)}/room.json`);

/** The same for a company. */
export const fetchLocalCompany = (company: string): Promise<Response> =>
  fileAt(`companies/${encodeURIComponent(company)}/company.json`);
