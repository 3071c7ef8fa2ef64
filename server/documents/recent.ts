import type { Version } from './version';

/** How much is kept, in characters of the documents' fields. */
const MOST = 8 * 2 ** 20;

/**
 * Documents that were read lately: access rules ask for the same rooms, worlds and companies all the time. Who has not
 * been asked for the longest goes first.
 */
export class Recent {
  private readonly versions = new Map<string, Version>();
  private weight = 0;

  get(path: string): Version | undefined {
    const version = this.versions.get(path);
    if (version) {
      this.versions.delete(path);
      this.versions.set(path, version);
    }
    return version;
  }

  add(version: Version): Version {
    this.versions.set(version.path, version);
    this.weight += version.weight;
    for (const path of this.versions.keys()) {
      if (this.weight <= MOST) break;
      this.forget(path);
    }
    return version;
  }

  forget(path: string): void {
    const version = this.versions.get(path);
    if (version && this.versions.delete(path)) this.weight -= version.weight;
  }
}
