import type { Duplex } from 'node:stream';
import type { WebSocket } from 'ws';
import { overSocket, type Transport, type TransportEvents } from '../../src/engine/core/network/transport';

/** A message with the web socket's few bytes before it, made once for all who get it. */
export type Frame = Buffer;

export interface Line extends Transport {
  sendFrame(frame: Frame): void;
}

const WHOLE_AND_BINARY = 0x82;

export function frameOf(message: Uint8Array): Frame {
  const { length } = message;
  const header = length < 126 ? 2 : length < 65_536 ? 4 : 10;
  const frame = Buffer.allocUnsafe(header + length);
  frame[0] = WHOLE_AND_BINARY;
  frame[1] = header === 2 ? length : header === 4 ? 126 : 127;
  if (header === 4) frame.writeUInt16BE(length, 2);
  if (header === 10) frame.writeBigUInt64BE(BigInt(length), 2);
  frame.set(message, header);
  return frame;
}

/**
 * A connection to a page. What is sent goes past the socket library, which would hand on each message in two pieces
 * and look up much that is the same for all.
 */
export function lineOver(socket: WebSocket, stream: Duplex, events: TransportEvents): Line {
  const transport = overSocket(socket, events);
  const sendFrame = (frame: Frame) => {
    if (socket.readyState === socket.OPEN) stream.write(frame);
  };
  return {
    sendFrame,
    send: (message) => sendFrame(frameOf(message)),
    close: () => transport.close(),
    get waiting() {
      return stream.writableLength;
    },
  };
}
