import type { Texture } from '../../../engine/core';

/** A picture that takes longer than this comes when it comes: the room doesn't wait. */
const PATIENCE = 12_000;

/** Resolves when a picture is there, could not be had, or takes too long. */
export const settled = (texture: Texture): Promise<void> =>
  new Promise((resolve) => {
    const timer = window.setTimeout(resolve, PATIENCE);
    texture.whenLoaded(() => {
      window.clearTimeout(timer);
      resolve();
    });
  });
