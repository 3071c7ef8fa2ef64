/**
 * Paints a sign on a canvas of its own, back to front: posts, two nested boards, then both texts,
 * each shrunk to fit.
 */
const WIDTH = 640;
const HEIGHT = 380;
const BOARD = 270;
const FONT = "'Gabarito Variable', sans-serif";

/** A wooden sign with a name and a line below it. One that doesn't stand on its posts hangs. */
export function paintSign(name: string, line: string, stands: boolean): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = WIDTH;
  canvas.height = stands ? HEIGHT : BOARD;
  const pen = canvas.getContext('2d')!;
  pen.fillStyle = '#8a5a3b';
  // The posts start behind the board and run to 380. On a hanging sign the canvas ends at 270, the
  // board's lower edge, so nothing of them shows.
  for (const x of [110, WIDTH - 134]) pen.fillRect(x, 40, 24, HEIGHT - 40);
  board(pen, 0, '#b57b4f');
  board(pen, 14, '#fff4dd');
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = '#3a2a1e';
  write(pen, name, 700, 58, name ? 100 : 0);
  pen.fillStyle = '#6b4a33';
  write(pen, line, 500, 38, name ? 182 : BOARD / 2);
  return canvas;
}

function board(pen: CanvasRenderingContext2D, inset: number, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.roundRect(inset, inset, WIDTH - 2 * inset, BOARD - 2 * inset, 28 - inset / 2);
  pen.fill();
}

/** As large as the board allows. */
function write(pen: CanvasRenderingContext2D, text: string, weight: number, size: number, y: number): void {
  pen.font = `${weight} ${size}px ${FONT}`;
  // Measured at full size first: a text 1100 wide gets 550 / 1100 = 0.5, so size 58 becomes 29.
  // Short texts are never enlarged.
  const fits = Math.min(1, (WIDTH - 90) / (pen.measureText(text).width || 1));
  pen.font = `${weight} ${size * fits}px ${FONT}`;
  pen.fillText(text, WIDTH / 2, y);
}
