import type { ChildProcess } from 'node:child_process';
import { IncomingMessage, type IncomingHttpHeaders } from 'node:http';
import { Socket } from 'node:net';
import type { Duplex } from 'node:stream';

/** Where the platform's own address leads to its game server: pages need no other port than the one they came by. */
export const ROOMS_PATH = '/rooms';

/** Takes a web-socket upgrade with its connection. */
export type TakeUpgrade = (request: IncomingMessage, socket: Duplex, head: Buffer) => void;

/** What the process of the rooms is told of a connection that comes with it. */
export interface Handed {
  handed: { url: string; headers: IncomingHttpHeaders; head: string };
}

/** The address as the game server knows it; undefined for what is meant for others. */
export const behindFrontDoor = (url = ''): string | undefined =>
  /^\/rooms(?=[/?]|$)/.test(url) ? url.slice(ROOMS_PATH.length).replace(/^\/?/, '/') : undefined;

/**
 * Gives a connection to the process of the rooms for good: nothing that is said on it passes through this one. Nothing
 * is on its way yet, since a client waits for the answer to its upgrade.
 */
export function handOver(to: ChildProcess, request: IncomingMessage, socket: Duplex, head: Buffer): void {
  if (!to.connected || !(socket instanceof Socket)) return void socket.destroy();
  const { url = '/', headers } = request;
  // Until the other process says that it has the connection this one would go on reading: now and then it swallowed the
  // first words of a client who had been answered there.
  (socket as { _handle?: { readStop?(): void } })._handle?.readStop?.();
  const handed: Handed = { handed: { url, headers, head: head.toString('base64') } };
  // Else the web server waits at its end for processes that have long gone.
  Object.assign(socket, { server: null });
  to.send(handed, socket, () => socket.destroy());
}

/** The other end of {@link handOver}. The connection is missing when its client has left meanwhile. */
export function takeHanded(message: unknown, socket: unknown, take: TakeUpgrade): void {
  const { handed } = (message ?? {}) as Partial<Handed>;
  if (!handed || !(socket instanceof Socket)) return;
  const { url, headers, head } = handed;
  const request = Object.assign(new IncomingMessage(socket), { method: 'GET', url, headers });
  take(request, socket, Buffer.from(head, 'base64'));
}
