import type { Documents } from '../contracts';

/** More than anybody wears. */
const MOST = 40;

type Change = (documents: Documents, avatar: string, asset: string) => Promise<void>;

const changing =
  (change: (others: string[], asset: string) => string[]): Change =>
  (documents, avatar, asset) =>
    documents.step(async (step) => {
      const place = `avatarOutfits/${avatar}`;
      const worn = ((await step.get(place))?.assets ?? []) as string[];
      const others = worn.filter((one) => one !== asset);
      step.set(place, { assets: change(others, asset).slice(-MOST) });
    });

/** Plays the part of the avatar service that knows what each avatar wears. The last thing put on lies on top. */
export const putOn = changing((others, asset) => [...others, asset]);
export const takeOff = changing((others) => others);
