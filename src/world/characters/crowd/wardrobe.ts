import { fileAddress } from '../../../catalogue';
import type { PlatformConfig } from '../../../backend/config';
import { Avatar } from './avatar';
import type { Stage } from './costume';

const DEFAULT = 'avatars/baseAvatar/model.glb';
/** An avatar that nobody wears is kept so long, in case they come back. */
const KEPT = 60_000;

/** A user record names its model by an address or by a list of which the first counts. */
export type AvatarReference = string | readonly string[] | null | undefined;

/** The address of a model to load; empty for the platform's own figure. */
export function getUrl(reference: AvatarReference): string {
  const url = typeof reference === 'string' ? reference : reference?.[0];
  return typeof url === 'string' ? url : '';
}

/** What is fetched to show it. */
export const modelOf = (reference: AvatarReference, config: Pick<PlatformConfig, 'storage'>): string =>
  getUrl(reference) || fileAddress(config, DEFAULT);

/** The platform's own figures lie beside a light version of themselves; others are the same from afar. */
export function farAddress(url: string): string {
  const own = /avatars(%2F|\/)(people|guests|neighbours|baseAvatar)(%2F|\/)[\w-]+\.glb/i;
  return own.test(url) && !url.includes('-low.glb') ? url.replace('.glb', '-low.glb') : url;
}

/** All avatars of the page, each loaded once however many wear it. */
export class Wardrobe {
  private readonly avatars = new Map<string, Avatar>();
  private readonly timers = new Map<Avatar, number>();

  constructor(
    private readonly config: Pick<PlatformConfig, 'storage'>,
    private readonly stage: Stage,
  ) {}

  take(reference: AvatarReference): Avatar {
    const url = modelOf(reference, this.config);
    let avatar = this.avatars.get(url);
    if (!avatar)
      this.avatars.set(url, (avatar = new Avatar({ near: url, far: farAddress(url) }, this.stage)));
    avatar.worn += 1;
    return avatar;
  }

  /** The platform's own figure, for whoever has none or a broken one. */
  isDefault(avatar: Avatar): boolean {
    return this.avatars.get(fileAddress(this.config, DEFAULT)) === avatar;
  }

  giveBack(avatar: Avatar): void {
    avatar.worn -= 1;
    window.clearTimeout(this.timers.get(avatar));
    this.timers.set(
      avatar,
      window.setTimeout(() => this.clear(avatar), KEPT),
    );
  }

  private clear(avatar: Avatar): void {
    this.timers.delete(avatar);
    if (avatar.worn > 0) return;
    for (const [url, kept] of this.avatars) if (kept === avatar) this.avatars.delete(url);
    avatar.dispose();
  }
}
