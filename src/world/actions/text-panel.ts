import type { Entity } from '../../engine/core';
import type { ParamOf } from '../../model/actions';
import type { Client } from '../client/client';
import { LETTER, makePanel } from './panel';

/** Above a thing whose text says nothing of its place, in metres. */
const ABOVE = 2;
/** On tiles the name of who says it, or the hand and name of what is pointed at, have their place below what is to be read. */
const OVER_HEAD = 2.05;
const FOR_NAME = 1;
const FOR_HAND = 1.7;
/** A short text isn't written larger than this part of its panel's width. */
const LARGEST = 0.16;
/** Lines with more letters need a panel to read, unless their action gives it another width. */
const LONG = 24;
const WIDE = 4;
/** Everything on tiles is seen from afar. */
const TO_READ = { flat: 0.19, deep: 0.12 } as const;
/** Nobody reads smaller letters there. */
const SMALLEST_FLAT = 0.15;

const DOWN = {
  center: 'middle',
  'flex-start': 'top',
  'flex-end': 'bottom',
  'space-between': 'spread',
} as const;
const ACROSS = { center: 'center', 'flex-start': 'left', 'flex-end': 'right' } as const;

/** What an action writes over a thing, in its own colours, size and place. */
export function textPanel(client: Client, target: Entity, param: ParamOf<'text'>): Entity {
  const { text, color, backgroundColor, backgroundOpacity, textAlign, height, billboard } = param;
  const longest = Math.max(1, ...text.split('\n').map(({ length }) => length));
  const isLong = param.width === undefined && longest > LONG;
  const { width = isLong ? WIDE : 1.5 } = param;
  const usual = isLong
    ? TO_READ[client.flat ? 'flat' : 'deep']
    : width * Math.max(0.045, Math.min(LARGEST, 1.5 / longest));
  const size = param.fontSize ?? Math.max(usual, client.flat ? SMALLEST_FLAT : 0);
  // A sign that is only larger to be read stays on one line.
  const mayBreak = isLong || param.width !== undefined || param.fontSize !== undefined;
  const isSomebody = 'label' in target;
  const overName = client.flat && !param.offset && (isLong || isSomebody);
  const alpha = Math.round(backgroundOpacity * 255)
    .toString(16)
    .padStart(2, '0');
  return makePanel(client, target, {
    text,
    size,
    padding: Math.max(param.padding * width, size * 0.5),
    place: param.offset ?? { x: 0, y: 0, z: overName ? OVER_HEAD : ABOVE },
    ...(overName && { over: isSomebody ? FOR_NAME : FOR_HAND }),
    standing: isLong || overName,
    fixed: !billboard,
    // Lines that are too long for it are broken. Short ones have a panel of their own size, unless it is given a height.
    ...((height || (mayBreak && longest * size * LETTER.width > width)) && { width }),
    ...(height && { height }),
    look: {
      colour: color,
      backgroundColour: backgroundColor.length === 7 ? backgroundColor + alpha : backgroundColor,
      align: textAlign === 'center' ? ACROSS[param.alignItems] : textAlign,
      verticalAlign: DOWN[param.justifyContent],
    },
  });
}
