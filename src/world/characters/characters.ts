/*
 * Keeps one set of characters per client and takes it through every step and every picture.
 * `charactersOf` loads the clips once and hands the same promise to whoever asks. After that
 * `meet` and `part` keep `containers` and `labelled` holding the same people. `step` moves the
 * bodies on in time, and `draw` shows where they have got to: first the figures, then the labels
 * over them.
 */
import type { PerspectiveCamera, Scene } from 'three';
import { fileAddress } from '../../catalogue';
import { CLIPS } from '../../model/figures';
import type { Client } from '../client/client';
import type { Person } from '../client/people';
import { loadGltf } from '../rooms/model-loader';
import { Attention } from './attention';
import { Motions } from './body/motions';
import { CharacterContainer3D } from './container-3d';
import { Crowd } from './crowd/crowd';
import { cardsSeen } from './labels/cards';
import { Labels, type Labelled } from './labels/labels';

const everybody = new WeakMap<Client, Promise<Characters>>();

/** The page's characters, loaded when a room first needs them. */
export function charactersOf(client: Client): Promise<Characters> {
  let characters = everybody.get(client);
  if (!characters) {
    characters = Characters.load(client);
    everybody.set(client, characters);
    // A failed load is forgotten, so that the next call tries again. Whoever already holds the
    // promise still gets the failure.
    characters.catch(() => everybody.delete(client));
  }
  return characters;
}

/** Everybody's figures in a 3D room, by user id. */
export class Characters {
  readonly containers = new Map<string, CharacterContainer3D>();
  readonly crowd: Crowd;
  /** Whoever has something over the head. */
  readonly labelled = new Set<Labelled>();
  private readonly labels: Labels;
  private readonly attention = new Attention();

  private constructor(
    private readonly client: Client,
    motions: Motions,
  ) {
    const world = client.mainScene.model() as Scene;
    this.crowd = new Crowd(
      world,
      motions,
      (from, way, far) => client.ground.clear(from, way, far, true),
      client.page.config,
      (drawing) => client.display.prepare(drawing),
    );
    this.labels = new Labels(client.display.renderer, world);
    client.display.on('restored', () => this.labels.clear());
  }

  static async load(client: Client): Promise<Characters> {
    const motions = new Motions(await loadGltf(fileAddress(client.page.config, CLIPS)));
    // The timeout lets whatever else listens to 'entered' finish before the steps are read.
    client.once('entered', () => window.setTimeout(() => motions.readSteps()));
    return new Characters(client, motions);
  }

  meet(person: Person): void {
    // Meeting somebody twice changes nothing: a second container would leave the first in the
    // scene with nobody to destroy it.
    if (this.containers.has(person.uid)) return;
    const container = new CharacterContainer3D(this.client, this.crowd, person).mount(this.client.mainScene);
    this.containers.set(person.uid, container);
    this.labelled.add(container);
    // The own one appears with the room, and is fetched before there is a picture.
    if (container.isSelf) container.figure.dressing?.look('near');
  }

  part(uid: string): void {
    const container = this.containers.get(uid);
    if (!container) return;
    container.destroy();
    this.containers.delete(uid);
    this.labelled.delete(container);
  }

  step(seconds: number): void {
    for (const container of this.containers.values()) container.step(seconds);
    // Comes after the loop, so that attention finds everybody where this step has put them.
    this.attention.step(this.containers, seconds);
  }

  draw(seconds: number): void {
    const { vp1, engine, people } = this.client;
    const camera = vp1.camera.model() as PerspectiveCamera;
    // The order matters: 'posed' is emitted once the crowd has been drawn with this camera, and
    // the labels come after its listeners. Zero seconds are allowed, as when a room is left.
    this.crowd.draw(camera, seconds);
    people.emit('posed');
    this.labels.draw(this.labelled, camera, vp1, engine.time, cardsSeen(this.client, camera));
  }
}
