import { initialOf } from '../../../model/texts/letters';
import type { Label } from './label';

/** Pixels: drawn for twice the size at which labels are mostly seen. */
export const HEIGHT = 56;
const EDGE = 5;
const PHOTO = HEIGHT - 2 * EDGE;
const TEXT = EDGE + PHOTO + 12;
const LETTERS = 30;

const ruler = document.createElement('canvas').getContext('2d')!;
const fontOf = () => `600 ${LETTERS}px ${getComputedStyle(document.body).fontFamily}`;

export function labelWidth({ text }: Label): number {
  ruler.font = fontOf();
  return Math.ceil(TEXT + ruler.measureText(text).width + 20);
}

/** A pill with the round photo and the name, or the line just said, which stands out from the names. */
export function drawLabel(
  context: CanvasRenderingContext2D,
  { text, isSaid, name, photo }: Label,
  width: number,
) {
  context.fillStyle = isSaid ? 'rgb(255 255 255 / 95%)' : 'rgb(11 19 46 / 78%)';
  context.beginPath();
  context.roundRect(0, 0, width, HEIGHT, HEIGHT / 2);
  context.fill();
  context.font = fontOf();
  context.textBaseline = 'middle';
  context.fillStyle = isSaid ? '#1b2036' : '#ffffff';
  context.fillText(text, TEXT, HEIGHT / 2 + 2);
  context.beginPath();
  context.arc(HEIGHT / 2, HEIGHT / 2, PHOTO / 2, 0, 7);
  context.clip();
  if (photo) drawPhoto(context, photo as HTMLImageElement);
  else drawInitial(context, name);
}

function drawPhoto(context: CanvasRenderingContext2D, photo: HTMLImageElement): void {
  const { width, height } = photo;
  const side = Math.min(width, height);
  context.drawImage(photo, (width - side) / 2, (height - side) / 2, side, side, EDGE, EDGE, PHOTO, PHOTO);
}

/** On a colour that belongs to the name. */
function drawInitial(context: CanvasRenderingContext2D, name: string): void {
  let sum = 0;
  for (const letter of name) sum += letter.codePointAt(0)!;
  context.fillStyle = `hsl(${(sum * 47) % 360} 45% 52%)`;
  context.fillRect(0, 0, HEIGHT, HEIGHT);
  context.textAlign = 'center';
  context.fillStyle = '#ffffff';
  context.fillText(initialOf(name), HEIGHT / 2, HEIGHT / 2 + 2);
}

/** Around the photo of somebody who speaks. */
export function drawRing(context: CanvasRenderingContext2D): void {
  context.strokeStyle = '#4be08a';
  context.lineWidth = 5;
  context.beginPath();
  context.arc(HEIGHT / 2, HEIGHT / 2, HEIGHT / 2 - 3, 0, 7);
  context.stroke();
}
