/*
 * Draws a ring with lamps and a pointer as SVG, turned into pictures at one pixel a unit. Both are
 * see-through where nothing is drawn, as in the ring's opening. The band and the lamps share the
 * radius 418, which has to change in all those places together.
 */
import type { Sharp } from 'sharp';
import { drawn, INK } from '../kit/draw';

const SIZE = 900;
/**
 * An even number, so the two tones still take turns where the last lamp meets the first.
 */
const LAMPS = 24;

/** A brass ring with lamps. Its opening is where the page puts the wheel. */
export function drawRing(): Sharp {
  const middle = SIZE / 2;
  const lamps = Array.from({ length: LAMPS }, (_, i) => {
    // Lamps are 15° apart; the half step puts the first at 7.5°, so none lies exactly at the
    // right.
    const angle = ((i + 0.5) / LAMPS) * 2 * Math.PI;
    const [x, y] = [middle + Math.cos(angle) * 418, middle + Math.sin(angle) * 418];
    return `<circle cx="${x}" cy="${y}" r="26" fill="url(#glow)"/>
      <circle cx="${x}" cy="${y}" r="11" fill="${i % 2 ? '#fff6d8' : '#ffe08a'}" stroke="#8a4b00" stroke-width="2"/>
      <circle cx="${x - 3}" cy="${y - 4}" r="3.5" fill="#fff"/>`;
  });
  // The widest band reaches from 387 to 449, just within the 450 from the middle to the side.
  return drawn(
    SIZE,
    SIZE,
    `<defs>
      <linearGradient id="brass" x1="0.15" y1="0" x2="0.85" y2="1">
        <stop offset="0" stop-color="#ffe9ae"/><stop offset="0.35" stop-color="${INK.manga}"/>
        <stop offset="0.7" stop-color="#c77a08"/><stop offset="1" stop-color="#ffd573"/>
      </linearGradient>
      <radialGradient id="glow"><stop offset="0.3" stop-color="#fff2c2" stop-opacity="0.95"/><stop offset="1" stop-color="#ffcf5a" stop-opacity="0"/></radialGradient>
    </defs>
    <circle cx="${middle}" cy="${middle}" r="418" fill="none" stroke="#6b3a02" stroke-width="62"/>
    <circle cx="${middle}" cy="${middle}" r="418" fill="none" stroke="url(#brass)" stroke-width="56"/>
    <circle cx="${middle}" cy="${middle}" r="438" fill="none" stroke="#fff3cd" stroke-opacity="0.55" stroke-width="3"/>
    <circle cx="${middle}" cy="${middle}" r="396" fill="none" stroke="#5a3000" stroke-opacity="0.55" stroke-width="7"/>
    ${lamps.join('')}`,
  );
}

/** Shows to the right, where the drawn option comes to rest. */
export function drawPointer(): Sharp {
  // The shadow comes first, its tip 4 units further right and 6 further down. Each round back is
  // an exact half circle: the radius 58 is half of the 116 between its ends.
  return drawn(
    200,
    200,
    `<defs><linearGradient id="red" x1="0" y1="0" x2="0" y2="1">
      <stop offset="0" stop-color="#ff6a4d"/><stop offset="1" stop-color="#a81f0c"/>
    </linearGradient></defs>
    <path d="M188 104 78 166a62 62 0 1 1 0-124z" fill="#0b1533" fill-opacity="0.35"/>
    <path d="M184 98 78 156a58 58 0 1 1 0-116z" fill="url(#red)" stroke="#fff" stroke-width="8" stroke-linejoin="round"/>
    <circle cx="56" cy="98" r="19" fill="#ffe9ae" stroke="#8a4b00" stroke-width="4"/>`,
  );
}
