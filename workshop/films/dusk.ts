import type { Film } from './recorder';

/** All around the fountain: night falls, fireworks rise, and it is afternoon again. */
export const dusk: Film = {
  width: 1536,
  height: 768,
  seconds: 24,
  pictures: 15,
  bitsPerSecond: 560_000,
  from: ['rooms/plaza/fountain-2048.jpg'],
  draw(context, [square], time) {
    const { width, height } = context.canvas;
    const between = (from: number, to: number) => Math.min(1, Math.max(0, (time - from) / (to - from)));
    const night = between(1, 7) * (1 - between(20.5, 23.5));
    context.globalCompositeOperation = 'source-over';
    context.globalAlpha = 1;
    context.drawImage(square!, 0, 0, width, height);
    // Nothing of what is bright in the afternoon is so at night, but for the lower sky.
    context.globalCompositeOperation = 'multiply';
    const shade = context.createLinearGradient(0, 0, 0, height);
    const tint = (day: number, dark: number) => Math.round(day + (dark - day) * night);
    const colour = (red: number, green: number, blue: number) =>
      `rgb(${tint(255, red)} ${tint(255, green)} ${tint(255, blue)})`;
    shade.addColorStop(0, colour(18, 24, 70));
    shade.addColorStop(0.42, colour(58, 46, 104));
    shade.addColorStop(0.5, colour(120, 84, 118));
    shade.addColorStop(1, colour(70, 66, 120));
    context.fillStyle = shade;
    context.fillRect(0, 0, width, height);
    context.globalCompositeOperation = 'lighter';
    const any = (seed: number) => Math.abs(Math.sin(seed * 127.1) * 43758.5) % 1;
    for (let star = 1; star < 220; star += 1) {
      context.globalAlpha = night * night * (0.35 + 0.5 * any(star * 3.3));
      context.fillStyle = '#fff6dd';
      context.fillRect(any(star) * width, any(star * 1.7) * height * 0.24, 1.6, 1.6);
    }
    for (let rocket = 1; rocket <= 9; rocket += 1) {
      const age = time - 8 - rocket * 1.05;
      if (age < 0 || age > 2.4) continue;
      const x = (0.06 + 0.88 * any(rocket * 7.7)) * width;
      const y = (0.15 + 0.12 * any(rocket * 2.9)) * height;
      context.fillStyle = ['#ffd23f', '#ff7a59', '#8fe3ff', '#c9a2ff', '#9df08a'][rocket % 5]!;
      for (let spark = 0; spark < 64; spark += 1) {
        const far = (1 - Math.exp(-2.4 * age)) * height * (0.05 + 0.07 * any(spark * 5.1 + rocket));
        const angle = (spark / 64) * 2 * Math.PI;
        context.globalAlpha = Math.max(0, 1 - age / 2.4);
        context.beginPath();
        context.arc(x + Math.cos(angle) * far, y + Math.sin(angle) * far + 9 * age * age, 2.4, 0, 7);
        context.fill();
      }
    }
  },
};
