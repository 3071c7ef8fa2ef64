/*
 * Measures how many frames a second go by and shows the number with a verdict in words. Calling
 * update once a frame feeds the meter, and a slower timer words whatever it measured last.
 */
import { Dom } from './dom';
import { texts } from './texts';
import { Util } from './util';

const SECOND = 1000;
const VERDICT = 5 * SECOND;

/** Counts frames, and shows how many there are in a second. */
export class Meter {
  readonly domElement = document.createElement('output');
  current = 0;
  private frames = 0;
  private since = Util.timestamp();

  update(): void {
    this.frames += 1;
    const now = Util.timestamp();
    const passed = now - this.since;
    if (passed < SECOND) return;
    // The span is seldom exactly a second: 62 frames in 1040 ms give 59.6, shown as 60.
    this.current = Math.round((this.frames * SECOND) / passed);
    this.domElement.textContent = `${this.current} fps`;
    this.frames = 0;
    this.since = now;
  }
}

/**
 * Exactly 50 and exactly 30 both count as ok.
 */
function judge(fps: number): { word: 'good' | 'ok' | 'bad'; colour: string } {
  if (fps > 50) return { word: 'good', colour: 'green' };
  return fps < 30 ? { word: 'bad', colour: 'red' } : { word: 'ok', colour: 'gray' };
}

/** The panel that says how many frames there are, and whether that is enough. */
export function stats(parentId: string, id: string): Meter {
  const meter = new Meter();
  meter.domElement.id = id;
  const verdict = document.createElement('b');
  verdict.textContent = '...';
  const box = document.createElement('p');
  box.append(texts().performance, verdict);
  Dom.get(parentId).append(meter.domElement, box);
  window.setInterval(() => {
    const { word, colour } = judge(meter.current);
    // The word is looked up at every tick, so a change of language shows by the next one.
    verdict.textContent = texts()[word];
    verdict.style.color = box.style.borderColor = colour;
  }, VERDICT);
  return meter;
}
