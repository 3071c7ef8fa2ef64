/** In pixels. With both, the middle is cut out, and of an upright picture rather what is above: there are the faces. */
export interface Size {
  width: number;
  height?: number;
}

/** What a page asks of `pictureWorker`, and what it hears: the drawn pictures, or nothing when they can't be. */
export interface PictureTask {
  picture: Blob | ImageBitmap;
  sizes: readonly Size[];
}
export type PictureAnswer = Blob[] | undefined;
