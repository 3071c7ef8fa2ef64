/*
 * Shows or hides a panel of live figures, together with outlines and the debugging switches of
 * page and input. Whether the panel is in the document is the only record of being on, so toggling
 * reads it there. While on, a timer rewrites the text.
 */
import { Outlines } from '../../engine/render';
import type { Client } from '../client/client';

const EVERY = 500;

/** What can't be seen, figures about the drawing and the line, and what is pressed: for whoever builds rooms. */
export class DebugView {
  private readonly panel = document.createElement('pre');
  private timer = 0;
  private steps = 0;

  constructor(private readonly client: Client) {
    this.panel.className = 'debugView';
  }

  toggle(): void {
    const { page, engine, display } = this.client;
    // On the first call the timer is still 0, which clears nothing.
    window.clearInterval(this.timer);
    const shows = !this.panel.isConnected;
    page.debugging = engine.input.debug = shows;
    if (shows) {
      engine.addComponent(Outlines, display);
      document.body.append(this.panel);
      this.timer = window.setInterval(() => this.show(), EVERY);
    } else {
      engine.removeComponent(Outlines);
      this.panel.remove();
    }
  }

  private show(): void {
    const { engine, display, people, pose, visit } = this.client;
    const { render, memory } = display.renderer.info;
    // Steps since the last reading, scaled to a second: 30 steps in 500 ms give 60.
    const frames = ((engine.steps - this.steps) * 1000) / EVERY;
    this.steps = engine.steps;
    this.panel.textContent = [
      `${frames} fps, ${render.calls} calls, ${render.triangles} triangles`,
      `${memory.geometries} geometries, ${memory.textures} textures`,
      `${people.count} people, ${visit.userItens.length} things`,
      `${pose.at.x.toFixed(2)} ${pose.at.y.toFixed(2)} ${pose.at.z.toFixed(2)}, space ${visit.mySpace}`,
    ].join('\n');
  }
}
