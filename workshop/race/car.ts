/*
 * Builds the race's vehicles as SVG text, without a document around it, for the sheet and the
 * poster to place. The small helpers return parts in a space of 80 by 36, and `open` joins them
 * from back to front, so the order of its lines decides what hides what. `car` then moves the
 * result down to the foot of a taller place and chooses whether the underside shows. The van has a
 * fixed drawing and takes no colours.
 */
import { INK } from '../kit/draw';

/**
 * Three shades of one car: `open` uses `dark` for the lower edge, the wing and the helmet's stripe
 * too, so it must stand out from both `body` and the helmet.
 */
interface Paint {
  body: string;
  /** Where light falls on it, and where none does. */
  light: string;
  dark: string;
}

const paint = (body: string, light: string, dark: string): Paint => ({ body, light, dark });

/**
 * The poster and the sprite sheet both take their colours from here, so a change shows in both.
 */
export const paints = {
  manga: paint(INK.manga, '#ffd873', '#c97f00'),
  caju: paint('#ef4136', '#ff8a75', '#a81d17'),
  menta: paint('#18c29c', '#7ff0d0', '#0b7f66'),
  uva: paint('#a05cf2', '#cfa4ff', '#6a2db8'),
  nuvem: paint('#f7f8fc', '#ffffff', '#a9b3cc'),
};

/**
 * Its foot is at 22 + 14 = 36, the car's lower edge. Steering moves just the pale line on the
 * tyre, by one unit to either side.
 */
const wheel = (x: number, turn: number) => `
  <rect x="${x}" y="22" width="15" height="14" rx="3.6" fill="#14141c"/>
  <rect x="${x + 2 + turn}" y="30" width="11" height="1.4" rx="0.7" fill="#3a3a48"/>`;

/**
 * Three bars on top of one another: a dark rim, the lit glass and a small glint. The calls at 8
 * and 56 mirror each other about the middle, 40.
 */
const tail = (x: number) => `
  <rect x="${x}" y="16.4" width="16" height="5.6" rx="2.8" fill="#7c0f16"/>
  <rect x="${x + 1}" y="17.2" width="14" height="3.4" rx="1.7" fill="#ff4b3e"/>
  <rect x="${x + 2.4}" y="17.8" width="5" height="1.3" rx="0.65" fill="#ffd0c4"/>`;

/** Whoever sits in it looks where the car goes. */
const driver = (turn: number, helmet: string, stripe: string) => `
  <g transform="translate(${40 + turn * 3} 4.6)">
    <ellipse cx="0" cy="6.6" rx="10" ry="4.4" fill="#232a44"/>
    <circle r="6.4" fill="${helmet}"/><path d="M-6.2 1.6a6.4 6.4 0 0 0 12.4 0z" fill="#000" opacity="0.16"/>
    <rect x="${-1.5 + turn * 1.6}" y="-6.3" width="3" height="12.6" rx="1" fill="${stripe}"/>
  </g>`;

/**
 * An open car from behind, 80 by 36 and standing on its lower edge. `turn` −1 or 1 shows it steering. Uphill one sees
 * what is under it.
 */
function open({ body, light, dark }: Paint, turn: number, uphill: boolean, helmet: string): string {
  // The cabin and the window's frame shift by 2.4 when steering, and the driver by 3, while the
  // body's own outline stays the same.
  const lean = turn * 2.4;
  // Shadow and wheels stay outside the turned group, so they keep level on the road while the rest
  // tips by 1.6 degrees. The body ends at 28.6; the floor shows beneath it down to 31, or 33.4
  // uphill, which makes room for the two grey pieces from 29 to 33.
  return `
  <ellipse cx="40" cy="34.6" rx="38" ry="1.4" fill="#000" opacity="0.35"/>
  ${wheel(3, turn)}${wheel(62, turn)}
  <g transform="rotate(${turn * 1.6} 40 30)">
    <path d="M12 ${uphill ? 33.4 : 31}h56l3-6H9z" fill="#1b1f33"/>
    ${uphill ? '<rect x="27" y="29" width="7" height="4" rx="2" fill="#8d97b5"/><rect x="46" y="29" width="7" height="4" rx="2" fill="#8d97b5"/>' : ''}
    <path d="M${17 + lean} 14l${6 + lean * 0.4}-8.4q1-1.6 3-1.6h${28}q2 0 3 1.6l${6 + lean * 0.4} 8.4z" fill="#232a44"/>
    <path d="M${24.5 + lean} 4.8q.8-1.2 2.4-1.2h26.2q1.6 0 2.4 1.2" fill="none" stroke="#c8dcf5" stroke-width="1.5"/>
    ${driver(turn, helmet, dark)}
    <path d="M4 20q0-8 9-8.6l27-1 27 1q9 .6 9 8.6v5q0 3.6-4 3.6H8q-4 0-4-3.6z" fill="${body}"/>
    <path d="M7 14.8q2-2.6 7-2.8l26-.9 26 .9q5 .2 7 2.8-3-1-8-1.1l-25-.6-25 .6q-5 .1-8 1.1z" fill="${light}"/>
    <path d="M4.2 23.5h71.6v1.5q0 3.6-4 3.6H8.2q-4 0-4-3.6z" fill="${dark}"/>
    ${tail(8)}${tail(56)}
    <rect x="31" y="16.6" width="18" height="6.4" rx="1.4" fill="#fff"/><rect x="33.5" y="18.6" width="13" height="2.2" rx="1.1" fill="#9aa4bf"/>
    <path d="M14 12.5v-3M66 12.5v-3" stroke="${dark}" stroke-width="2.6"/>
    <rect x="7" y="6.8" width="66" height="3.4" rx="1.7" fill="${dark}"/><rect x="7" y="6.5" width="66" height="1.7" rx="0.85" fill="${light}"/>
  </g>`;
}

/** Fills a place of that height: what is above 36 lifts the car, or shows more below it. */
export function car(height: number, colours: Paint, turn: -1 | 0 | 1 = 0, helmet = '#f7f8fc'): string {
  // 36 and 41 show the car from its usual side, and 45 shows the underside. The shift is 0, 5 or
  // 9, which puts the wheels on the place's lower edge; less than 36 would push the top out of it.
  const uphill = height > 41;
  return `<g transform="translate(0 ${height - 36})">${open(colours, turn, uphill, helmet)}</g>`;
}

/** A delivery van: slow, broad, and with a face for whoever follows it. */
export const truck = `
  <ellipse cx="40" cy="34.6" rx="36" ry="1.4" fill="#000" opacity="0.35"/>
  <rect x="9" y="25" width="14" height="11" rx="3" fill="#14141c"/><rect x="57" y="25" width="14" height="11" rx="3" fill="#14141c"/>
  <rect x="6" y="0.4" width="68" height="29" rx="3.6" fill="#1f6fe0"/><rect x="6" y="0.4" width="68" height="3" rx="1.5" fill="#8cc0ff"/>
  <rect x="10" y="5" width="29" height="18" rx="1.6" fill="#eaf3ff"/><rect x="41" y="5" width="29" height="18" rx="1.6" fill="#eaf3ff"/>
  <circle cx="25" cy="12" r="2.4" fill="#1b2440"/><circle cx="55" cy="12" r="2.4" fill="#1b2440"/>
  <path d="M33 16.5q7 5 14 0" fill="none" stroke="#1b2440" stroke-width="2" stroke-linecap="round"/>
  <rect x="6" y="24.5" width="68" height="5.2" rx="2" fill="#123f86"/>
  <rect x="9" y="25.4" width="9" height="3" rx="1.5" fill="#ff4b3e"/><rect x="62" y="25.4" width="9" height="3" rx="1.5" fill="#ff4b3e"/>`;
