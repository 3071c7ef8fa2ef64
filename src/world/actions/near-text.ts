import { Entity, Text } from '../../engine/core';
import { defineNear } from './near';

/** Texts are drawn in pixels: so many to a metre. */
const PIXELS = 160;
/** Above a thing whose text says nothing of its place, in metres. */
const ABOVE = 2;
/** A short text isn't written larger than this part of its panel's width. */
const LARGEST = 0.16;
const FROM_AFAR = 1.8;

// A panel over the thing for those who come near. It faces whoever looks.
defineNear('text', (param, client, target) => {
  const { text, color, backgroundColor, backgroundOpacity, textAlign, width = 1.5, fontSize } = param;
  const longest = Math.max(1, ...text.split('\n').map(({ length }) => length));
  const size = fontSize ?? width * Math.max(0.045, Math.min(LARGEST, 1.5 / longest));
  const padding = Math.max(param.padding * width, size * 0.5);
  const alpha = Math.round(backgroundOpacity * 255)
    .toString(16)
    .padStart(2, '0');
  const panel = new Entity();
  const { x, y, z } = param.offset ?? { x: 0, y: 0, z: ABOVE };
  // On tiles a metre is one of them, and everything is seen from afar.
  const metre = client.flat?.tile ?? 1;
  const scale = ((client.flat ? FROM_AFAR : 1) * metre) / PIXELS;
  panel.translateTo(x * metre, y * metre, z * metre);
  panel.scaleTo(scale / target.scale.x, scale / target.scale.y, 1);
  panel.paint = new Text(text, {
    font: `600 ${size * PIXELS}px 'Gabarito Variable', sans-serif`,
    colour: color,
    backgroundColour: backgroundColor.length === 7 ? backgroundColor + alpha : backgroundColor,
    align: textAlign,
    padding: padding * PIXELS,
    radius: size * 0.6 * PIXELS,
  });
  return { enter: () => void panel.mount(target), leave: () => void panel.unMount() };
});
