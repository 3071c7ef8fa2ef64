import type { Platform } from '../contracts';
import { outsideFile } from '../functions/outside-file';
import { madeHere } from '../standins/avatar-creator';
import { HttpFault } from '../web/http';

/** More than any figure needs: everybody in a room has to load it. */
const LARGEST = 15 * 2 ** 20;

/** A figure from the service where people make theirs, and from nowhere else. */
async function fetchFigure(platform: Platform, address: string): Promise<Uint8Array> {
  const { avatarCreator } = platform.settings;
  if (!avatarCreator) {
    const figure = madeHere(platform, address);
    if (figure) return figure;
    throw new HttpFault(404, 'There is no such figure.');
  }
  if (!URL.canParse(address) || new URL(address).origin !== new URL(avatarCreator).origin)
    throw new HttpFault(400, 'Figures come from the avatar service only.');
  return (await outsideFile(address)).bytes;
}

/** Copies somebody's new figure to the platform and names it in their record. */
export async function takeFigure(
  platform: Platform,
  uid: string,
  address: string,
  avatarId = '',
): Promise<string> {
  const bytes = await fetchFigure(platform, address);
  if (bytes.length > LARGEST || Buffer.from(bytes.subarray(0, 4)).toString('latin1') !== 'glTF')
    throw new HttpFault(400, 'This is no figure.');
  const { documents, files } = platform;
  // A name of its own for each: others may still be loading the one before.
  const stored = await files.put(`userprofile/${uid}/avatar/${Date.now()}.glb`, bytes, 'model/gltf-binary');
  if (await documents.get(`users/${uid}`))
    await documents.update(`users/${uid}`, { avatarUrl: stored, ...(avatarId && { avatarId }) });
  return stored;
}
