/*
 * Paints fireworks over a still panorama. Each call lays the street down afresh and adds the
 * rockets that burn at that moment, with sparks that brighten what is beneath them instead of
 * covering it.
 */
import type { Film } from './recorder';

/** A street at night, all around, with fireworks over its roofs. */
export const dusk: Film = {
  width: 3072,
  height: 1536,
  seconds: 24,
  pictures: 12,
  coarseness: 40,
  wholeEvery: 12,
  from: ['rooms/market/lane-4096.webp'],
  draw(context, [lane], time) {
    const { width, height } = context.canvas;
    // Stands in for chance: the same seed gives the same fraction each time, so rockets and sparks
    // keep their places from picture to picture.
    const any = (seed: number) => Math.abs(Math.sin(seed * 127.1) * 43758.5) % 1;
    context.globalCompositeOperation = 'source-over';
    context.globalAlpha = 1;
    context.drawImage(lane!, 0, 0, width, height);
    context.globalCompositeOperation = 'lighter';
    context.lineCap = 'round';
    for (let rocket = 1; rocket <= 16; rocket += 1) {
      // Rocket 1 bursts at 8 and rocket 16 at 20, gone by 22.4, so the film begins and ends with
      // the bare street.
      const age = time - 7.2 - rocket * 0.8;
      if (age < 0 || age > 2.4) continue;
      // Most of them over the far end of the street, where one looks first; the others over the gate behind.
      const isAhead = rocket % 3 > 0;
      const x = ((isAhead ? 0.25 : 0.75) + (any(rocket * 7.7) - 0.5) * 0.05) * width;
      const y = ((isAhead ? 0.335 : 0.2) + 0.02 * any(rocket * 2.9)) * height;
      const fade = 1 - age / 2.4;
      context.strokeStyle = ['#ffd23f', '#ff6a4d', '#5fd6ff', '#ff7ad9', '#8cf07a'][rocket % 5]!;
      for (let spark = 0; spark < 60; spark += 1) {
        const angle = ((spark + any(spark)) / 60) * 2 * Math.PI;
        const reach = height * (0.018 + 0.03 * any(spark * 5.1 + rocket));
        // Sparks slow down towards `reach` while they sink ever faster. The limit at 0 keeps a
        // streak's tail at the centre during its first 0.22 seconds.
        const at = (moment: number) => {
          const far = (1 - Math.exp(-2.6 * Math.max(0, moment))) * reach;
          return [x + Math.cos(angle) * far * 1.2, y + Math.sin(angle) * far + 5 * moment * moment] as const;
        };
        context.globalAlpha = Math.min(1, fade * 2.4);
        context.lineWidth = 2.5 + 2.5 * fade;
        context.beginPath();
        context.moveTo(...at(age - 0.22));
        context.lineTo(...at(age));
        context.stroke();
      }
    }
  },
};
