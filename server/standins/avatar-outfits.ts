import type { Documents } from '../contracts';

/** More than anybody wears. */
const MOST = 40;

/** Plays the part of the avatar service that knows what each avatar wears. The last thing put on lies on top. */
export async function putOn(documents: Documents, avatar: string, asset: string): Promise<void> {
  await documents.step(async (step) => {
    const place = `avatarOutfits/${avatar}`;
    const worn = ((await step.get(place))?.assets ?? []) as string[];
    step.set(place, { assets: [...worn.filter((one) => one !== asset), asset].slice(-MOST) });
  });
}
