import type { Client } from '../client/client';

/** Takes the user to another room. A shell goes along, and has this page change then; without one the page does it. */
export function goToRoom(client: Client, room: string): void {
  const message = { kind: 'restartRoom', param: { room } } as const;
  if (!client.hasShell) client.inbox.processEvent(client, message);
  else client.postMessage('restartRoom', { param: message.param });
}
