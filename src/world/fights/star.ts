/** A cartoon's burst about the pen's middle, so many pixels wide. */
export function drawStar(pen: CanvasRenderingContext2D, width: number, colour: string): void {
  pen.beginPath();
  for (let point = 0; point < 20; point += 1) {
    const far = (point % 2 ? 0.32 : 0.46) * width;
    pen.lineTo(Math.cos((point * Math.PI) / 10) * far, Math.sin((point * Math.PI) / 10) * far);
  }
  pen.closePath();
  Object.assign(pen, { fillStyle: colour, strokeStyle: '#fff', lineWidth: width / 28, lineJoin: 'round' });
  pen.fill();
  pen.stroke();
}
