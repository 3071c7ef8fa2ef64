/** Dots a side of a pattern. */
const DOTS = 16;
/** In dots: the black frame around the picture, and the white around that. */
const FRAME = 8;
const MARGIN = 4;
const SIDE = DOTS + 2 * (FRAME + MARGIN);
/** Pixels a dot, so that it is sharp on paper too. */
const SHARP = 16;

/** A marker as cameras look for it. Its pattern begins with the picture's own brightness, line by line. */
export function paintMarker(pattern: string): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = SIDE * SHARP;
  const pen = canvas.getContext('2d')!;
  const square = (x: number, y: number, side: number, light: number) => {
    pen.fillStyle = `rgb(${light} ${light} ${light})`;
    pen.fillRect(x * SHARP, y * SHARP, side * SHARP, side * SHARP);
  };
  square(0, 0, SIDE, 255);
  square(MARGIN, MARGIN, SIDE - 2 * MARGIN, 0);
  const dots = pattern.trim().split(/\s+/, DOTS * DOTS);
  dots.forEach((light, at) =>
    square(MARGIN + FRAME + (at % DOTS), MARGIN + FRAME + Math.floor(at / DOTS), 1, Number(light)),
  );
  return canvas;
}
