import { AdditiveBlending, Color, Mesh, MeshBasicMaterial, type Object3D } from 'three';
import { mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import type { Client } from '../client/client';
import type { ItemEntity } from '../items/item-entity';
import { lastingActions } from './near';
import { defineNear, type NearAction } from './registry';

const GLOW = '#ffc24d';
const BRIGHT = 0.35;
const POP = '/assets/sounds/pop.mp3';

// Its name stands beside the pointer: that is so for everything that can be pointed at.
defineNear('tooltip', () => ({ enter: () => undefined, leave: () => undefined }));

defineNear('shine', (param, _client, target) => {
  const colour = (param as { color?: unknown }).color;
  let shells: Mesh[] = [];
  return {
    enter() {
      const material = new MeshBasicMaterial({
        color: new Color(typeof colour === 'string' && /^#[\da-f]{6}$/i.test(colour) ? colour : GLOW),
        transparent: true,
        opacity: BRIGHT,
        blending: AdditiveBlending,
        depthWrite: false,
        polygonOffset: true,
        polygonOffsetFactor: -1,
      });
      shells = meshesOf(target.model() as Object3D | null).map((mesh) => {
        const shell = new Mesh(mesh.geometry, material);
        // The pointer is on the thing, not on its shine.
        shell.raycast = () => undefined;
        mesh.add(shell);
        return shell;
      });
    },
    leave() {
      (shells[0]?.material as MeshBasicMaterial | undefined)?.dispose();
      for (const shell of shells) shell.removeFromParent();
      shells = [];
    },
  };
});

defineNear('sound', (param, client) => {
  const { url } = param as { url?: string };
  // Nobody is asked which sound it is: most have the platform's own.
  const sound = new Audio(safeUrl(mediaAddress(client.room, url, 'audios')) ?? POP);
  return { enter: () => void sound.play().catch(() => undefined), leave: () => sound.pause() };
});

function meshesOf(object: Object3D | null): Mesh[] {
  const meshes: Mesh[] = [];
  object?.traverse((node) => {
    if ((node as Mesh).isMesh) meshes.push(node as Mesh);
  });
  return meshes;
}

/** Lets the thing that the pointer rests on do what it does for that. Nobody gets it while they walk. */
export function pointerOver(client: Client): (thing: ItemEntity | undefined) => void {
  let ends: NearAction[] = [];
  return (thing) => {
    for (const action of ends) action.leave();
    ends = [];
    if (!thing || thing.destroyed || thing.isLifted || client.pose.walking) return;
    ends = lastingActions(client, thing, 'onOver').map(({ action }) => action);
    for (const action of ends) action.enter();
  };
}
