/*
 * Runs streamed entities from a source through its bytes into a view that builds them in a real
 * engine, with no connection in between. One message carries an entity whose parent exists and one
 * whose parent doesn't; a second names a class the engine lacks.
 */
import { expect, test, vi } from 'vitest';
import { Engine } from '../engine';
import { Entity } from '../entity';
import { ByteReader } from './bytes';
import { EntityStream } from './entity-stream';
import { StreamSource } from './stream-source';
import { StreamView } from './stream-view';
import type { Streamed } from './streamed';

class Visitor extends Entity {
  static override readonly classId = 'Visitor';
  readonly streamSections = ['transform', 'direction'];
  direction = '';
  constructor([id]: [string]) {
    super(id);
  }
  streamSectionData = (_section: string, data: string) => (this.direction = data);
}

const streamed = (id: string, parentId: string, classId = 'Visitor'): Streamed => ({
  id,
  parentId,
  classId,
  translation: { x: 8, y: 4, z: 2 },
  rotation: { x: 0, y: 0, z: 0.5 },
  scale: { x: 2, y: 2, z: 2 },
  streamSections: ['transform', 'direction'],
  streamCreateData: () => [id],
  streamSectionData: () => 'SE',
});

test("streamed entities become the page's own and stand where the server says", () => {
  const engine = new Engine();
  engine.define(Visitor);
  const map = new Entity('map').mount(engine);
  const stream = new EntityStream(engine);
  const view = new StreamView({ create: stream.create, renderLatency: 80 });
  const source = new StreamSource(1);
  // The view hands over section texts only after `create` has returned, so listeners still see the
  // empty direction here.
  const created = vi.fn(({ id }: Entity) => expect((engine.find(id) as Visitor).direction).toBe(''));
  stream.on('entityCreated', created);
  const warning = vi.spyOn(console, 'warn').mockReturnValue();
  const hear = () => {
    // `changes` returns undefined when there is no news, so each call here needs an `add` before
    // it.
    const reader = new ByteReader(source.changes(0)!);
    // Skips the kind, which `readChanges` expects to be consumed already.
    reader.byte();
    view.readChanges(reader);
  };

  source.add(streamed('seen', 'map'));
  source.add(streamed('elsewhere', 'another map'));
  hear();
  expect(created).toHaveBeenCalledOnce();
  expect(warning).toHaveBeenCalledOnce();
  expect(map.children).toEqual([engine.find('seen')]);
  // No `update` has run: the pose comes from `create` itself.
  expect(engine.find('seen')).toMatchObject({
    direction: 'SE',
    translation: { x: 8, y: 4, z: 2 },
    rotation: { z: 0.5 },
    scale: { x: 2 },
  });

  source.add(streamed('stranger', 'map', 'Unheard'));
  expect(hear).toThrow('"Unheard" is not defined');
});
