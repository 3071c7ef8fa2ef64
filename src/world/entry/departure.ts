import { BY_SCRIPT, functionAddress } from '../../catalogue';
import type { Client } from '../client/client';

/**
 * Tells the backend that the user leaves, each time the page is put aside: on phones nothing tells the end apart
 * from that. One stay makes one entry however often it is told.
 */
export function reportDepartures(client: Client): void {
  const report = () => {
    const { uid, people, room, page, visit, notices } = client;
    if (!people.self || people.alone || !room.id || room.noWalk) return;
    const { trelloObject, activeObject } = visit;
    const isBoard = activeObject?.objectId === trelloObject?.objectId;
    const used = [trelloObject, isBoard ? undefined : activeObject].filter((each) => each !== undefined);
    const address = functionAddress(page.config, 'userLoggedOff', {
      uid,
      roomId: room.id,
      activeItens: used,
      logged: room.start,
    });
    // Goes on when the page has gone.
    fetch(address, { headers: BY_SCRIPT, keepalive: true }).then(
      ({ ok }) => ok || void notices.tell('saveFailed'),
      () => undefined,
    );
  };
  document.addEventListener('visibilitychange', () => document.visibilityState === 'hidden' && report());
  window.addEventListener('pagehide', report);
  client.on('leaving', () => {
    report();
    client.visit.trelloObject = client.visit.activeObject = undefined;
  });
}
