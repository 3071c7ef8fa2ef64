import { type Backend, connectBackend } from '../../backend/connect';
import { watchLine } from '../../backend/silent-line';

let connected: Backend | undefined;
let watching: Promise<never> | undefined;

/** Opens the page's connection, after which `CompanyService` can be asked for. */
export async function connectPage(): Promise<Backend> {
  connected = await connectBackend();
  watching ??= watchLine(connected);
  return connected;
}

/** The page's connection, for services whose operations cannot wait for it. */
export function connectedBackend(): Backend {
  if (!connected)
    throw new Error('This screen opens before the page is connected: its route lacks `backendReady`.');
  return connected;
}
