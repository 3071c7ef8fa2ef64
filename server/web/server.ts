import type { RequestListener, Server } from 'node:http';
import type { RequestHandler } from '../contracts';
import { sendJson } from './http';

/** Thrown when an address cannot be listened on, with words for whoever started the server. */
export class PortFault extends Error {}

/**
 * Milliseconds that an idle connection stays open. A browser that uses one again just as it is closed loses what it
 * sends: so they last longer than its pauses.
 */
export const keptOpen = 65_000;

export async function listen(server: Server, port: number, host: string): Promise<number> {
  server.keepAliveTimeout = keptOpen;
  await new Promise<void>((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      if (error.code === 'EADDRINUSE')
        reject(
          new PortFault(`Port ${port} is taken by another program. Close it, or choose another with PORT.`),
        );
      else if (error.code === 'EACCES')
        reject(new PortFault(`This user may not open port ${port}. Choose one above 1023 with PORT.`));
      else if (error.code === 'EADDRNOTAVAIL')
        reject(new PortFault(`This machine has no address ${host}. Choose another with HOST.`));
      else reject(error);
    });
    server.listen(port, host, resolve);
  });
  const address = server.address();
  return typeof address === 'object' && address ? address.port : port;
}

export async function stop(server: Server): Promise<void> {
  const closed = new Promise((resolve) => server.close(resolve));
  // Live queries hold their requests open for as long as they can.
  server.closeAllConnections();
  await closed;
}

/** Offers a request to each service in turn. */
export function dispatch(handlers: RequestHandler[]): RequestListener {
  return (request, response) => {
    response.setHeader('X-Content-Type-Options', 'nosniff');
    response.setHeader('Referrer-Policy', 'strict-origin-when-cross-origin');
    const url = parseAddress(request.url ?? '/');
    try {
      if (url && handlers.some((handle) => handle(request, response, url))) return;
      sendJson(response, { error: 'Not Found.' }, 404);
    } catch (error) {
      // One bad request must not end the server.
      console.error('A request failed:', error);
      if (response.headersSent) response.destroy();
      else sendJson(response, { error: 'Server Error' }, 500);
    }
  };
}

/** Two slashes at the start would read as another host's address. */
const parseAddress = (address: string) => {
  const path = address.replace(/^\/+/, '/');
  return URL.canParse(path, 'http://localhost') ? new URL(path, 'http://localhost') : undefined;
};
