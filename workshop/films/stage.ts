import type { Film } from './recorder';

/** A show without an end: the camera sways before the stage, lights wander, and what is played dances on the screen. */
export const stage: Film = {
  width: 854,
  height: 480,
  seconds: 24,
  pictures: 15,
  bitsPerSecond: 300_000,
  from: ['companies/square-stage.avif'],
  draw(context, [hall], time) {
    const { width, height } = context.canvas;
    const turn = (time / 24) * 2 * Math.PI;
    const scale = (width / 840) * (1.16 + 0.05 * Math.cos(turn));
    context.setTransform(
      scale,
      0,
      0,
      scale,
      (width - 840 * scale) * (0.32 + 0.3 * Math.sin(turn)),
      (height - 630 * scale) * 0.34,
    );
    context.globalCompositeOperation = 'source-over';
    context.globalAlpha = 1;
    context.drawImage(hall!, 0, 0, 840, 630);
    context.globalCompositeOperation = 'multiply';
    context.fillStyle = '#9d93c4';
    context.fillRect(0, 0, 840, 630);
    context.globalCompositeOperation = 'lighter';
    const colours = ['#ffb020', '#ff6a5b', '#37c8ff', '#b78cff'];
    // One bar for each note, above the heads of those who stand before the screen.
    for (let bar = 0; bar < 26; bar += 1) {
      const x = 182 + bar * 12.3;
      const loud = Math.abs(Math.sin(turn * 12 + bar * 0.9) * Math.sin(turn * 7 + bar * 0.37));
      context.globalAlpha = 0.85;
      context.fillStyle = colours[bar % 4]!;
      context.fillRect(x, 268 - 62 * loud, 8, 62 * loud + 3);
    }
    // The lamps hang from left to right below the ceiling.
    for (let lamp = 0; lamp < 6; lamp += 1) {
      const [x, y] = [130 + lamp * 88, 158 + lamp * 9];
      const aim = x + 150 * Math.sin(turn * (1 + (lamp % 3)) + lamp * 1.7);
      const light = context.createLinearGradient(x, y, aim, 440);
      light.addColorStop(0, colours[lamp % 4]!);
      light.addColorStop(1, '#000');
      context.globalAlpha = 0.32;
      context.fillStyle = light;
      context.beginPath();
      context.moveTo(x - 4, y);
      context.lineTo(x + 4, y);
      context.lineTo(aim + 60, 450);
      context.lineTo(aim - 60, 450);
      context.fill();
    }
    context.setTransform(1, 0, 0, 1, 0, 0);
  },
};
