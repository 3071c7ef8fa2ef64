import { randomBytes } from 'node:crypto';
import { checkCount, Counted, MOST } from '../fairness/many';
import { machineOf } from '../web/http';
import { Channel, heartbeat, type Stream, type Wake } from './channel';
import { framed } from './numbered';
import { checkStranger, decoded, nextTurn, parse, readText, type Answering, type Asked } from './requests';

/** Makes the stream of a new channel; the token is the one its client signed in with, on that machine. */
export type OpenStream = (token: string | undefined, wake: Wake, machine: string) => Stream;

/** A client that has not been heard of for so long is gone, in milliseconds. */
const patience = 60_000;
/**
 * Unless it may be asleep and have missed what became of its last writes. If its channel were gone, it would send
 * them again, over what others wrote meanwhile, and what it added would count twice.
 */
const longPatience = 30 * patience;
/** For how many the server waits so long. */
const mostAsleep = 1000;

/** The open channels of all clients. */
export class Channels {
  private readonly open = new Map<string, Channel>();
  private readonly sweeper = setInterval(() => this.sweep(), 2000).unref();

  constructor(private readonly streams: Record<string, OpenStream>) {}

  async serve(kind: string, request: Asked, response: Answering, url: URL): Promise<void> {
    const query = url.searchParams;
    const id = query.get('SID');
    const channel = id === null ? undefined : this.open.get(id);
    if (id !== null && !channel) return void response.writeHead(400).end('Unknown SID');
    if (query.get('TYPE') === 'terminate') {
      if (channel) this.close(channel);
      return void response.end();
    }
    const confirmed = Number(query.get('AID'));
    if (channel && request.method === 'GET') {
      // Proxies that gather answers are asked to leave this one alone.
      response.setHeader('X-Accel-Buffering', 'no');
      response.setHeader('Content-Type', 'text/plain; charset=utf-8');
      return channel.fetch(response, confirmed, query.get('CI') === '0');
    }
    const read = readText(request);
    const text = typeof read === 'string' ? read : await read;
    const form = formOf(text);
    const token = () => bearerOf(form.get('headers') ?? query.get('$httpHeaders'));
    const speaking = channel ?? this.create(kind, token(), machineOf(request));
    checkStranger(speaking.share.isKnown, text);
    const { offset, messages } = messagesOf(form);
    const turn = nextTurn(text, speaking.share);
    if (turn) await turn;
    // Nobody would end what a page asks for that has gone meanwhile.
    if (channel && !this.open.has(channel.id)) return void response.writeHead(400).end('Unknown SID');
    if (channel) {
      channel.confirm(confirmed);
      channel.receive(offset, messages);
      return void response.end(framed(JSON.stringify(channel.state)));
    }
    this.open.set(speaking.id, speaking);
    response.setHeader('X-HTTP-Session-Id', speaking.id);
    response.end(framed(JSON.stringify([[0, ['c', speaking.id, '', 8, 12, heartbeat]]])));
    speaking.receive(offset, messages);
  }

  closeAll(): void {
    clearInterval(this.sweeper);
    for (const channel of this.open.values()) this.close(channel);
  }

  private create(kind: string, token: string | undefined, machine: string): Channel {
    const channel: Channel = new Channel(
      randomBytes(12).toString('base64url'),
      (wake) => this.streams[kind]!(token, wake, machine),
      () => this.close(channel),
    );
    return channel;
  }

  private close(channel: Channel): void {
    this.open.delete(channel.id);
    channel.end();
  }

  private sweep(): void {
    const asleep: Channel[] = [];
    for (const channel of this.open.values()) {
      const silence = performance.now() - channel.lastSeen;
      if (silence <= patience) channel.tend();
      else if (silence <= longPatience && channel.owes()) asleep.push(channel);
      else this.close(channel);
    }
    if (asleep.length <= mostAsleep) return;
    asleep.sort((one, other) => other.lastSeen - one.lastSeen);
    for (const channel of asleep.slice(mostAsleep)) this.close(channel);
  }
}

/** So much may stand in a request beside its messages. */
const BESIDE = 6;

type Form = ReadonlyMap<string, string>;

/** Everybody's steps come as forms, and a reader for all that addresses may hold takes four times as long. */
function formOf(text: string): Form {
  // One more than there may be tells that there are too many.
  const parts = text.split('&', MOST.messages + BESIDE + 1);
  checkCount('messages', parts.length - BESIDE);
  const form = new Map<string, string>();
  for (const part of parts) {
    const end = part.indexOf('=');
    form.set(part.slice(0, end), decoded(part.slice(end + 1).replaceAll('+', ' ')));
  }
  return form;
}

function messagesOf(form: Form): { offset: number; messages: object[] } {
  const count = Number(form.get('count') ?? 0);
  checkCount('messages', count);
  const counted = new Counted();
  const messages = Array.from({ length: count }, (_, i) =>
    parse(form.get(`req${i}___data__`) ?? '', counted),
  );
  return { offset: Number(form.get('ofs') ?? 0), messages };
}

export const bearerOf = (headers: string | null | undefined) =>
  /authorization:\s*bearer\s+(\S+)/i.exec(headers ?? '')?.[1];
