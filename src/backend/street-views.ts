import { type PlatformConfig } from './config';

export type MapTiles = NonNullable<PlatformConfig['mapTiles']>;

/** What opens a session for street views. */
export const streetSession = { mapType: 'streetview', language: 'en-US', region: 'US' };

/** The address of what one sees all around at a street view. */
export function streetPicture({ address, key }: MapTiles, session: string, panoId: string): string {
  const query = new URLSearchParams({ panoId, session, key });
  return `${address}/v1/streetview/tiles/0/0/0?${query}`;
}

/** A page's own session with the outside service. Throws when that gives none. */
export async function openStreetSession({ address, key }: MapTiles): Promise<string> {
  const answer = await fetch(`${address}/v1/createSession?${new URLSearchParams({ key })}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(streetSession),
  });
  if (!answer.ok) throw new Error(`No session for street views: ${answer.status}`);
  return ((await answer.json()) as { session: string }).session;
}
