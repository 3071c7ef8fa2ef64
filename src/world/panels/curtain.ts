import { Color, type Camera, type Scene } from 'three';
import { charactersOf } from '../characters/characters';
import type { Figure } from '../characters/crowd/figure';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { keepBefore } from './before';
import { frostOf } from './frost';

const NIGHT = new Color('#141c3d');

/**
 * Hides the world but for one figure, until the end is called. Nothing in it is touched, so that whatever comes, goes
 * or hides meanwhile is right afterwards.
 */
export function hideWorld(client: Client, figure: Figure | undefined, hidden: () => void): End {
  const { display, mainScene, vp1 } = client;
  const scene = mainScene.model() as Scene;
  const { layers } = vp1.camera.model() as Camera;
  let background = scene.background;
  let hides = false;
  const crowd = charactersOf(client).then((characters) => characters.crowd);
  const only = (one: Figure | null | undefined) =>
    void crowd.then(
      (all) => (all.only = one),
      () => undefined,
    );
  const hide = () => {
    background = scene.background;
    scene.background = client.headset ? NIGHT : frostOf(display.canvas);
    scene.traverse((node) => {
      if ('isLight' in node) keepBefore(node);
    });
    // The hands that point go on being seen.
    if (client.headset) vp1.camera.model()?.parent?.traverse(keepBefore);
    layers.disable(0);
    only(figure ?? null);
    hides = true;
    hidden();
  };
  const drawn = display.once('drawn', hide);
  return () => {
    display.off(drawn);
    if (!hides) return;
    layers.enable(0);
    if (scene.background !== background && scene.background && 'dispose' in scene.background)
      scene.background.dispose();
    scene.background = background;
    only(undefined);
  };
}
