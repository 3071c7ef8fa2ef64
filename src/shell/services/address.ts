import { DEFAULT_WORLD } from '../../model/platform';

/** What the address of a world's page asks for. */
export interface HostAddress {
  room: string;
  /** An event's id or its code; the default world when empty. */
  event: string;
  /** Set: the page runs beside a server on the user's own machine. */
  runAndroid: boolean;
  /** For the dashboard and speaker screens. */
  evt: string;
  speaker: string;
  vr: boolean;
  photo: boolean;
  latLng?: { lat: number; lng: number };
  /** Asks for this account's fresh record, if it is signed in. */
  uid: string;
}

export function readAddress(query: URLSearchParams): HostAddress {
  const text = (key: string) => query.get(key) ?? '';
  return {
    room: text('room'),
    event: text('event') || DEFAULT_WORLD,
    runAndroid: text('runAndroid') !== '',
    evt: text('evt'),
    speaker: text('speaker'),
    vr: text('vr') !== '',
    photo: text('photo') !== '',
    ...(text('lat') && { latLng: { lat: Number(text('lat')), lng: Number(query.get('lng') ?? NaN) } }),
    uid: text('uid'),
  };
}

/** The address that opens exactly this room. Outside the default world it names the event too, so that people stay in it. */
export function roomAddress(event: string | number | undefined, room: string): string {
  return addressOf('gameevent', event, { room });
}

export function meetingAddress(event: string | number | undefined, room: string): string {
  return addressOf('meeting', event, { room });
}

/** What a company has planned: an event of its agenda. */
export function dashboardAddress(event: string | number | undefined, evt: string): string {
  return addressOf('eventdashboard', event, { evt });
}

/** One activity of it. */
export function speakerAddress(event: string | number | undefined, evt: string, speaker: string): string {
  return addressOf('speakerroom', event, { evt, speaker });
}

/** The event's map around a place. */
export function mapAddress(
  event: string | number | undefined,
  { lat, lng }: { lat: number; lng: number },
): string {
  return addressOf('map', event, { lat: String(lat), lng: String(lng) });
}

function addressOf(
  screen: string,
  event: string | number = DEFAULT_WORLD,
  query: Record<string, string>,
): string {
  const id = String(event);
  const asked = new URLSearchParams({ ...query, ...(id !== DEFAULT_WORLD && { event: id }) });
  return `/${screen}/${encodeURIComponent(id)}?${asked}`;
}
