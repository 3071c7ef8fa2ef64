/*
 * Plays tables of access cases against the realtime store and the file storage, first directly
 * through a signed-in page's SDK and then, where it applies, through the door's own functions. Two
 * generators yield what was expected beside what happened, and `differencesBesideDoor` turns each
 * mismatch into a sentence. The cases share the same stores, so they run one after another, and
 * what a case may have changed is put back before the next depends on it.
 */
import { get, ref, set, type Database } from 'firebase/database';
import { getMetadata, list, ref as fileRef, uploadBytes, type FirebaseStorage } from 'firebase/storage';
import { folders, isReadAtDoor, isWrittenAtDoor } from '../../../src/catalogue';
import type { Platform } from '../../contracts';
import { fileFor } from '../../door/files';
import { valuesFor } from '../../door/values';
import { fileLists, fileReads, fileWrites } from './files';
import { realtimeReads, realtimeTooHeavy, realtimeWrites, type RealtimeWrite } from './realtime';
import { callerOf, filesThere, realtimeThere } from './world';

/** The realtime store and the file storage of the hosted form, and the documents in which the small world stands. */
export interface BesideDoor extends Pick<Platform, 'documents' | 'realtime' | 'files'> {
  /** The SDK as somebody's page has it; '' is nobody signed in. */
  pageOf(uid: string): Promise<{ realtime: Database; files: FirebaseStorage }>;
}

type Outcome = [what: string, who: string, should: boolean, is: boolean];

/**
 * Plays the cases of values and files, on the stores themselves and at the door, and leaves both stores empty. Gives those
 * that end otherwise, in words.
 */
export async function differencesBesideDoor(stores: BesideDoor): Promise<string[]> {
  const found: string[] = [];
  // A generator's body starts only when it is iterated, so the file cases begin after the last
  // value case has cleaned up.
  for (const outcomes of [valuesIn(stores), filesIn(stores)])
    for await (const [what, who, should, is] of outcomes)
      if (is !== should) found.push(`${what}: "${who}" ${is ? 'may' : 'may not'}`);
  return found;
}

async function* valuesIn(stores: BesideDoor): AsyncGenerator<Outcome> {
  // A family that the small world lacks is set to null, which deletes whatever a case wrote there.
  const restore = (family: string) => stores.realtime.set(family, realtimeThere[family] ?? null);
  const placeOf = async (who: string, path: string) => ref((await stores.pageOf(who)).realtime, path || '/');
  const door = (who: string, wish: object) => succeeds(valuesFor(stores, callerOf(who), wish));
  await Promise.all(Object.keys(realtimeThere).map(restore));
  // `alone` is what the page may do without the door, and equals `may` unless the case says
  // otherwise. For a path read at the door, the direct try must fail even if `may` is true; the
  // second try must then match `may`.
  for (const [who, path, may, alone = may] of realtimeReads) {
    const atDoor = isReadAtDoor(path);
    yield [`read ${path}`, who, alone && !atDoor, await succeeds(get(await placeOf(who, path)))];
    if (atDoor) yield [`read ${path} at the door`, who, may, await door(who, { path })];
  }
  // The added false becomes `may`, and through the default `alone` too: a value that is too heavy
  // must be refused on both ways.
  const heavy = realtimeTooHeavy.map((one): RealtimeWrite => [...one, false]);
  for (const [who, path, value, may, alone = may] of [...realtimeWrites, ...heavy]) {
    const [what, atDoor] = [`write ${JSON.stringify(value).slice(0, 100)} to ${path}`, isWrittenAtDoor(path)];
    yield [what, who, alone && !atDoor, await succeeds(set(await placeOf(who, path), value))];
    if (atDoor) yield [`${what} at the door`, who, may, await door(who, { path, set: value })];
    // A write that went through would change what later cases find, so the whole top-level family
    // is put back, not just the path.
    await restore(path.split('/')[0]!);
  }
  for (const family of Object.keys(realtimeThere)) await stores.realtime.remove(family);
}

async function* filesIn(stores: BesideDoor): AsyncGenerator<Outcome> {
  const placeOf = async (who: string, path: string) => fileRef((await stores.pageOf(who)).files, path);
  const upload = async (owner: string, path: string) =>
    uploadBytes(await placeOf(owner, path), new Uint8Array(1), { customMetadata: { owner } });
  // The file is uploaded as its owner rather than put there by the platform, so that it carries
  // the owner in its metadata. A path that the small world lacks stays empty.
  const restore = async (path: string) => {
    await stores.files.remove(path);
    if (filesThere[path]) await upload(filesThere[path].owner, path);
  };
  for (const [path, may, mayNot, alone = may] of fileWrites) {
    for (const who of [...may, ...mayNot]) {
      await restore(path);
      const is = await succeeds(upload(who, path));
      yield [`store ${path}`, who, alone.includes(who), is];
      // The door is tried only for somebody signed in whose direct upload was refused; the target
      // is then still as `restore` left it.
      if (is || !who) continue;
      const from = `${folders.arriving(who)}/tried`;
      // This upload isn't wrapped in `succeeds`: if it is refused, the run ends with an error
      // instead of counting as a refusal at the door.
      await upload(who, from);
      const atDoor = await succeeds(fileFor(stores, callerOf(who), { path, from }));
      yield [`store ${path} at the door`, who, may.includes(who), atDoor];
    }
    await stores.files.remove(path);
  }
  for (const [path, may, mayNot] of fileReads) {
    await stores.files.put(path, new Uint8Array(1), 'image/png');
    for (const who of [...may, ...mayNot])
      yield [`read ${path}`, who, may.includes(who), await succeeds(getMetadata(await placeOf(who, path)))];
    await stores.files.remove(path);
  }
  for (const [path, may, mayNot] of fileLists)
    for (const who of [...may, ...mayNot])
      yield [`list ${path}`, who, may.includes(who), await succeeds(list(await placeOf(who, path)))];
}

/** A refusal is an answer; anything else that goes wrong is a fault of the case or the store. */
const succeeds = (trying: Promise<unknown>): Promise<boolean> =>
  trying.then(
    () => true,
    (error: Error & { code?: unknown }) => {
      const said = `${String(error.code)}: ${error.message}`;
      // The dot matches any separator, so `permission-denied` and `PERMISSION_DENIED` both count,
      // and `storage/unauth` covers both `unauthorized` and `unauthenticated`.
      if (/permission.denied|storage\/unauth|too large/i.test(said)) return false;
      throw error;
    },
  );
