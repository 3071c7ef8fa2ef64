import { Emitter } from '../emitter';
import type { Engine } from '../engine';
import type { Entity } from '../entity';
import type { Follower } from './stream-view';
import { TRANSFORM, type Announced, type Pose } from './streamed';

/** An entity class that the stream can make: its constructor takes the create data, the entity's id first. */
export interface StreamedEntity extends Entity {
  readonly streamSections?: readonly string[];
  streamSectionData?(section: string, data: string): void;
}

/**
 * Makes streamed entities from the classes that an engine knows and mounts them where the server says:
 * `new NetworkClient({ stream: { create: new EntityStream(engine).create, … } })`. One whose parent this page
 * doesn't have is left out. A class nobody defined means that page and server don't belong together, and throws.
 */
export class EntityStream extends Emitter<{ entityCreated: [entity: Entity] }> {
  constructor(private readonly engine: Engine) {
    super();
  }

  readonly create = (announced: Announced): Follower | undefined => {
    const parent = this.engine.find(announced.parentId);
    if (!parent) {
      console.warn(`"${announced.id}" has nothing to stand on: there is no "${announced.parentId}".`);
      return undefined;
    }
    const entity = this.engine.create(announced.classId, announced.createData) as StreamedEntity;
    entity.mount(parent);
    follow(entity, announced);
    this.emit('entityCreated', entity);
    return {
      streamSections: entity.streamSections ?? [TRANSFORM],
      place: (pose) => follow(entity, pose),
      streamSectionData: (section, data) => entity.streamSectionData?.(section, data),
      destroy: () => entity.destroy(),
    };
  };
}

function follow(entity: Entity, { translation, rotation, scale }: Pose): void {
  entity.translateTo(translation.x, translation.y, translation.z);
  entity.rotateTo(rotation.x, rotation.y, rotation.z);
  entity.scaleTo(scale.x, scale.y, scale.z);
}
