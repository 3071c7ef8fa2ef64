import { SpotLight, type ColorRepresentation, type Vector3 } from 'three';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';

interface Shine {
  at: Vector3;
  colour: ColorRepresentation;
  intensity: number;
}

/**
 * The one lamplight that falls on people and things. Every further light makes the graphics card work on each of their
 * pixels, and a new one holds up the picture while all materials are made ready: so it is there from the first lamp on,
 * and belongs to the lamp that was lit last.
 */
class RoomLight {
  private readonly light = new SpotLight('#ffffff', 0, 0, Math.PI / 3, 0.7);
  private readonly lit: Shine[] = [];

  constructor(client: Client) {
    const { light } = this;
    client.mainScene.model()!.add(light, light.target);
    client.once('leaving', () => {
      light.removeFromParent();
      light.target.removeFromParent();
      light.dispose();
      lights.delete(client);
    });
  }

  add(shine: Shine): End {
    this.lit.push(shine);
    this.show();
    return () => {
      const at = this.lit.indexOf(shine);
      if (at >= 0) this.lit.splice(at, 1);
      this.show();
    };
  }

  private show(): void {
    const { light } = this;
    const last = this.lit.at(-1);
    light.intensity = last?.intensity ?? 0;
    if (!last) return;
    light.color.set(last.colour);
    light.position.copy(last.at);
    light.target.position.copy(last.at).setZ(last.at.z - 1);
  }
}

const lights = new WeakMap<Client, RoomLight>();

export function roomLight(client: Client): RoomLight {
  let light = lights.get(client);
  if (!light) lights.set(client, (light = new RoomLight(client)));
  return light;
}
