/*
 * Throws a burst of coloured pieces across the window. One layer holds the pieces, each piece
 * flies on an animation of its own, and the layer removes itself once the last flight has
 * finished.
 */
import { make } from './elements';

const COLOURS = ['#ffb61e', '#e5177b', '#169ed8', '#60b236', '#f7a416', '#fff'];
const PIECES = 70;

/** Thrown up from a point of the window, in pixels. */
export function throwConfetti(x: number, y: number): void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const cloud = make('div', 'confetti');
  // Above dialogs, which are layers of their own.
  cloud.popover = 'manual';
  document.body.append(cloud);
  // showPopover throws on an element outside the document, so the layer is appended first.
  cloud.showPopover();
  const flights = Array.from({ length: PIECES }, (_, i) => {
    const piece = make('i', '');
    // The colours go round: with six of them, piece 6 takes the first again.
    piece.style.cssText = `left:${x}px;top:${y}px;background:${COLOURS[i % COLOURS.length]}`;
    cloud.append(piece);
    return fly(piece).finished;
  });
  void Promise.all(flights).then(() => cloud.remove());
}

function fly(piece: HTMLElement): Animation {
  // In a window of 1000 by 800 pixels a piece drifts up to 450 to either side and rises 160 to
  // 480.
  const [aside, up] = [(Math.random() - 0.5) * innerWidth * 0.9, innerHeight * (0.2 + Math.random() * 0.4)];
  const spin = Math.random() * 1440 - 720;
  const at = (x: number, y: number, turned: number) => `translate(${x}px, ${y}px) rotate(${turned}deg)`;
  // Flights last 1.8 to 3 seconds. The fill holds a landed piece at its end; without it the piece
  // would jump back to the start while slower ones still fly.
  return piece.animate(
    [
      { transform: at(0, 0, 0), easing: 'cubic-bezier(0.1, 0.7, 0.4, 1)' },
      { transform: at(aside * 0.8, -up, spin / 2), easing: 'cubic-bezier(0.5, 0, 0.9, 0.6)', offset: 0.4 },
      { transform: at(aside, innerHeight * 0.9, spin) },
    ],
    { duration: 1800 + Math.random() * 1200, fill: 'forwards' },
  );
}
