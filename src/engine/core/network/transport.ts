/** One line between a page and a server. Both halves of the network talk through it and know nothing of sockets. */
export interface Transport {
  send(message: Uint8Array<ArrayBuffer>): void;
  close(): void;
  /** Bytes that were sent but have not left this machine yet: how far the other side lags behind. */
  readonly waiting: number;
}

export interface TransportEvents {
  opened?(): void;
  received(message: Uint8Array): void;
  /** The line is gone, whoever closed it. Comes once, also when it never opened. */
  closed(): void;
}

export type Connect = (address: string, events: TransportEvents) => Transport;

/** What the browser's web socket and the one of the server's library have in common. */
export interface SocketLike {
  binaryType: string;
  readonly readyState: number;
  readonly bufferedAmount: number;
  send(data: Uint8Array<ArrayBuffer>): void;
  close(): void;
  onopen: unknown;
  onmessage: unknown;
  onclose: unknown;
  onerror: unknown;
}

const OPEN = 1;

/** Carries messages over a web socket; text frames are nobody's message and are dropped. */
export function overSocket(socket: SocketLike, events: TransportEvents): Transport {
  socket.binaryType = 'arraybuffer';
  socket.onopen = () => events.opened?.();
  socket.onmessage = ({ data }: { data: unknown }) => {
    if (data instanceof ArrayBuffer) events.received(new Uint8Array(data));
  };
  socket.onclose = () => events.closed();
  // A socket that fails also closes; without a listener the server's library would throw.
  socket.onerror = () => undefined;
  return {
    send: (message) => {
      if (socket.readyState === OPEN) socket.send(message);
    },
    close: () => socket.close(),
    get waiting() {
      return socket.bufferedAmount;
    },
  };
}
