import type { WebSocket } from 'ws';

const EVERY = 15_000;

/** Ends connections whose other side has vanished without a word, as a phone does in a tunnel. Returns its own end. */
export function keepAlive(sockets: Iterable<WebSocket>): () => void {
  const silent = new WeakSet<WebSocket>();
  const timer = setInterval(() => {
    for (const socket of sockets) {
      if (silent.has(socket)) socket.terminate();
      else {
        silent.add(socket);
        socket.once('pong', () => silent.delete(socket));
        socket.ping();
      }
    }
  }, EVERY);
  return () => clearInterval(timer);
}
