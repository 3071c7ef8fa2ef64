import type { Client } from '../../src/world/client/client';
import type { Visitor } from './world';

declare const worldClient: Client;

interface Point {
  x: number;
  y: number;
  z: number;
}

/** What a visitor does with the things in a room of three dimensions, by mouse. */
export class Hand {
  constructor(private readonly visitor: Visitor) {}

  /** Puts the user somewhere, looking a way. */
  async stand(x: number, y: number, yaw: number): Promise<void> {
    await this.visitor.world().evaluate(
      async ([x, y, yaw]) => {
        worldClient.pose.jump(x, y, 0, yaw);
        worldClient.view.cameraAngleX = yaw;
        // The camera comes after, in as many pictures as a busy computer may take its time for.
        const camera = worldClient.vp1.camera.model() as unknown as { position: ThreeVector };
        const picture = () => new Promise((drawn) => requestAnimationFrame(drawn));
        let before = camera.position.clone();
        for (let still = 0; still < 4; before = camera.position.clone()) {
          await picture();
          const { x, y, z } = camera.position;
          still = Math.hypot(x - before.x, y - before.y, z - before.z) < 0.002 ? still + 1 : 0;
        }
      },
      [x, y, yaw] as const,
    );
  }

  /** Where this visitor sees a thing. */
  where(name: string): Promise<Point> {
    return this.visitor.world().evaluate((name) => {
      const { x, y, z } = [...worldClient.things.all].find((thing) => thing.name === name)!.place;
      return { x, y, z };
    }, name);
  }

  /** Takes hold of a thing by a point so far above its foot. */
  async take(name: string, above = 0.05): Promise<void> {
    const { x, y } = await this.seen(name, above);
    await this.visitor.page.mouse.move(x, y);
    await this.visitor.page.mouse.down();
  }

  async pull(x: number, y: number): Promise<void> {
    const { mouse } = this.visitor.page;
    const from = this.at;
    for (const part of [0.25, 0.5, 0.75, 1]) await mouse.move(from.x + x * part, from.y + y * part);
    this.at = { x: from.x + x, y: from.y + y };
  }

  letGo(): Promise<void> {
    return this.visitor.page.mouse.up();
  }

  async click(name: string, above = 0.05): Promise<void> {
    await this.take(name, above);
    await this.letGo();
  }

  private at = { x: 0, y: 0 };

  /** Where on the page a thing is seen. */
  private async seen(name: string, above: number): Promise<{ x: number; y: number }> {
    const place = await this.where(name);
    this.at = await this.visitor.world().evaluate(
      ({ x, y, z }) => {
        const camera = worldClient.vp1.camera.model() as unknown as { position: ThreeVector };
        const seen = camera.position.clone().set(x, y, z).project(camera);
        const { left, top, width, height } = worldClient.display.canvas.getBoundingClientRect();
        return { x: left + ((seen.x + 1) / 2) * width, y: top + ((1 - seen.y) / 2) * height };
      },
      { ...place, z: place.z + above },
    );
    return this.at;
  }
}

interface ThreeVector extends Point {
  clone(): ThreeVector;
  set(x: number, y: number, z: number): ThreeVector;
  project(camera: unknown): ThreeVector;
}
