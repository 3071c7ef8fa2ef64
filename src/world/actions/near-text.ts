import { defineNear } from './near';
import { hang, makePanel } from './panel';

/** Above a thing whose text says nothing of its place, in metres. */
const ABOVE = 2;
/** A short text isn't written larger than this part of its panel's width. */
const LARGEST = 0.16;

// A panel over the thing for those who come near.
defineNear('text', (param, client, target) => {
  const { text, color, backgroundColor, backgroundOpacity, textAlign, width = 1.5, fontSize } = param;
  const longest = Math.max(1, ...text.split('\n').map(({ length }) => length));
  const size = fontSize ?? width * Math.max(0.045, Math.min(LARGEST, 1.5 / longest));
  const alpha = Math.round(backgroundOpacity * 255)
    .toString(16)
    .padStart(2, '0');
  const panel = makePanel(client, target, {
    text,
    size,
    padding: Math.max(param.padding * width, size * 0.5),
    place: param.offset ?? { x: 0, y: 0, z: ABOVE },
    look: {
      colour: color,
      backgroundColour: backgroundColor.length === 7 ? backgroundColor + alpha : backgroundColor,
      align: textAlign,
    },
  });
  let takeDown = () => {};
  return { enter: () => (takeDown = hang(panel, target)), leave: () => takeDown() };
});
