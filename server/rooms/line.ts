import { writeSync } from 'node:fs';
import type { Duplex } from 'node:stream';
import { TLSSocket } from 'node:tls';
import type { WebSocket } from 'ws';
import { overSocket, type Transport, type TransportEvents } from '../../src/engine/core/network/transport';

/** A message with the web socket's few bytes before it, made once for all who get it. */
export type Frame = Buffer;

const WHOLE_AND_BINARY = 0x82;
/** The socket library's word for a connection that may be written to. */
const OPEN = 1;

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

/** Takes messages that were packed once for many. */
export interface FrameTransport extends Transport {
  sendFrame(frame: Frame): void;
}

/**
 * A connection to a page. What is sent goes past the socket library and, while nothing waits, past the stream as well:
 * in a full house their bookkeeping for each message is a good part of a step.
 */
export class Line implements FrameTransport {
  private readonly descriptor: number;
  private readonly transport: Transport;

  constructor(
    private readonly socket: WebSocket,
    private readonly stream: Duplex,
    events: TransportEvents,
  ) {
    this.transport = overSocket(socket, events);
    this.descriptor = descriptorOf(stream);
  }

  get waiting(): number {
    return this.stream.writableLength;
  }

  send(message: Uint8Array): void {
    this.sendFrame(frameOf(message));
  }

  sendFrame(frame: Frame): void {
    const { socket, stream, descriptor } = this;
    if (socket.readyState !== OPEN) return;
    // The number of a stream that was destroyed may be another page's by now.
    const direct = descriptor >= 0 && stream.writableLength === 0 && !stream.destroyed;
    const sent = direct ? writeNow(descriptor, frame) : 0;
    if (sent < frame.length) stream.write(frame.subarray(sent));
  }

  close(): void {
    this.transport.close();
  }
}

/** The system's number of the connection; -1 where there is none to write to, as under encryption. */
function descriptorOf(stream: Duplex): number {
  const { _handle: handle } = stream as Duplex & { _handle?: { fd?: number } | null };
  return stream instanceof TLSSocket ? -1 : (handle?.fd ?? -1);
}

/** Returns how much the system took. The rest waits in the stream, which also hears of failures. */
function writeNow(descriptor: number, frame: Frame): number {
  try {
    return writeSync(descriptor, frame, 0, frame.length, null);
  } catch {
    return 0;
  }
}
