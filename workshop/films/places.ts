import type { Film } from './recorder';

/** For the screens of the demo world: a walk through its places. The end fades into the beginning. */
export const places: Film = {
  width: 640,
  height: 360,
  seconds: 12,
  pictures: 24,
  bitsPerSecond: 330_000,
  wholeEvery: 6,
  from: ['rooms/plaza/thumbnail.jpg', 'rooms/lounge/thumbnail.jpg', 'rooms/workshop/thumbnail.jpg'],
  draw(context, images, time) {
    const { width, height } = context.canvas;
    const show = (image: HTMLImageElement, part: number, opacity: number, leftwards: boolean) => {
      const scale = Math.max(width / image.width, height / image.height) * (1.12 + part * 0.1);
      const spare = image.width * scale - width;
      context.globalAlpha = opacity;
      context.drawImage(
        image,
        -spare * (leftwards ? 1 - part : part),
        (height - image.height * scale) / 2,
        image.width * scale,
        image.height * scale,
      );
    };
    const each = 12 / images.length;
    const at = Math.floor(time / each) % images.length;
    const part = (time % each) / each;
    show(images[at]!, part, 1, at % 2 === 0);
    const next = (at + 1) % images.length;
    if (part > 0.85) show(images[next]!, 0, (part - 0.85) / 0.15, next % 2 === 0);
  },
};

/** The same behind the first words of the public pages, as wide as they are. */
export const stroll: Film = {
  ...places,
  width: 1120,
  height: 630,
  pictures: 20,
  bitsPerSecond: 340_000,
  from: ['companies/all-square.avif', 'companies/all-stage.avif', 'companies/bench-room.avif'],
};
