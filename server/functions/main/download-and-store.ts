/*
 * Copies a file from a given address into the icons folder of a room and answers with a list of
 * one: what the store gives back for it. The target folder is checked before anything is read,
 * then the file is looked for among the server's own and only after that fetched from outside. Its
 * content type decides whether it is stored.
 */
import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { newId } from '../../../src/model/ids';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import type { Platform } from '../../contracts';
import { storagePath } from '../../files/names';
import { onShelf } from '../../standins/media/shelf';
import { contentTypeOf } from '../../web/content-types';
import { HttpFault } from '../../web/http';
import { outsideFile, type OutsideFile } from '../outside-file';
import { defineFunction } from '../registry';

/** Rooms keep such files among their icons, in a folder for each field that they fill. */
const folder = new RegExp(`^events/${DEFAULT_WORLD}/rooms/[\\w-]+/media/icons/\\w+$`);
const media = /^(image|audio|video|model)\/|^application\/octet-stream\b/;

defineFunction('downloadAndStore', async ({ externalLink, path }, { platform, signedIn }) => {
  // Called for its check alone: who is signed in plays no part below.
  signedIn();
  const place = storagePath(path);
  // The test is made on what storagePath returns, since that is what the file is stored under.
  if (!folder.test(place)) throw new HttpFault(403, 'Files from outside go into a room’s icons only.');
  const file = (await ownFile(platform, externalLink)) ?? (await outsideFile(externalLink));
  if (!media.test(file.contentType))
    throw new HttpFault(415, 'Only pictures, sounds, films and models are copied.');
  // A fresh id each time, so copying the same address twice overwrites nothing.
  const name = `${newId()}${endingOf(externalLink)}`;
  return [await platform.files.put(`${place}/${name}`, file.bytes, file.contentType)];
});

/** What the stand-ins offer lies on this machine, which nobody may ask from outside. */
async function ownFile(platform: Platform, address: string): Promise<OutsideFile | undefined> {
  if (onShelf(address)) {
    const file = fileURLToPath(
      new URL(`../../../assets/public/${address.slice('/assets/'.length)}`, import.meta.url),
    );
    return { bytes: await readFile(file), contentType: contentTypeOf(file) };
  }
  // An address such as /v0/b/x/o/generated%2Fab%2Fc.png?alt=media leads to generated/ab/c.png.
  // Where nothing matches, place stays undefined and the caller turns to outsideFile.
  const [, place] = /^\/v0\/b\/[\w-]+\/o\/generated%2F(\w+%2F[\w-]+\.png)\?/.exec(address) ?? [];
  return place ? platform.files.read(`generated/${decodeURIComponent(place)}`) : undefined;
}

function endingOf(address: string): string {
  // The base lets addresses without a host be parsed too. A query doesn't count: /a/b.png?x=1
  // gives .png, and an ending longer than five characters gives none.
  return /^\.\w{1,5}$/.exec(extname(new URL(address, 'http://own').pathname))?.[0] ?? '';
}
