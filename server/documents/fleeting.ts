import { collectionOf } from './paths';
import type { Version } from './version';

const places = /^userPosition\/[^/]+\/position$/;

/** Where people stand: worth nothing after a restart, so it needn't wait for the disk, nor wear it out. */
export const isFleeting = (collection: string) => places.test(collection);

/** Documents that live in memory only. */
export class FleetingDocuments {
  private readonly collections = new Map<string, Map<string, Version>>();

  get(path: string): Version | undefined {
    return this.collections.get(collectionOf(path))?.get(path);
  }

  /** In the order of their names, as stored ones are. */
  list(collection: string): Version[] {
    const there = this.collections.get(collection);
    return there ? [...there.keys()].sort().map((path) => there.get(path)!) : [];
  }

  put(path: string, version: Version | undefined): void {
    const collection = collectionOf(path);
    const there = this.collections.get(collection);
    if (version) {
      if (there) there.set(path, version);
      else this.collections.set(collection, new Map([[path, version]]));
    } else if (there?.delete(path) && !there.size) this.collections.delete(collection);
  }
}
