/*
 * Turns a recipe's face and print into a canvas twice as wide as it is high, by way of an SVG
 * drawing. The drawing's text is the key under which the promise is kept, so recipes that give the
 * same drawing share one canvas.
 */
import { drawTexture, SIDE } from '../../model/wardrobe/face';
import { faceOf, printOf, type Recipe } from '../../model/wardrobe/recipe';

const KEPT = 24;
const painted = new Map<string, Promise<HTMLCanvasElement>>();

/** The painted face and print of somebody. The last few are kept: people go back and forth. */
export function paintSkin(recipe: Recipe): Promise<HTMLCanvasElement> {
  const drawing = drawTexture(faceOf(recipe), printOf(recipe));
  let canvas = painted.get(drawing);
  if (!canvas) {
    canvas = paint(drawing);
    painted.set(drawing, canvas);
    const [oldest] = painted.keys();
    // A Map lists its keys in the order they were first set: the 25th drawing pushes out the one
    // painted first, even if that was asked for again lately.
    if (painted.size > KEPT) painted.delete(oldest!);
  }
  return canvas;
}

async function paint(drawing: string): Promise<HTMLCanvasElement> {
  const image = new Image();
  image.src = `data:image/svg+xml,${encodeURIComponent(drawing)}`;
  await image.decode();
  const canvas = document.createElement('canvas');
  canvas.width = SIDE * 2;
  canvas.height = SIDE;
  canvas.getContext('2d')!.drawImage(image, 0, 0);
  return canvas;
}
