/*
 * Shows a model, film or picture on a printed marker, as the item kind `AR`. A record sets where
 * `content` lies relative to the marker, which marker is watched and what is loaded. Sightings
 * arrive in `follow`, which moves `markerRoot1` and hangs `content` on it while the marker is
 * seen. Loading and sighting may finish in either order, so both of them start the film once the
 * other is there.
 */
import { Group, Mesh, Quaternion, Vector3, VideoTexture, type Matrix4, type Object3D } from 'three';
import type { ItemDocument } from '../../model/item';
import { mediaAddress } from '../../model/media-reference';
import { safeUrl } from '../../model/safe-url';
import { pointOf } from '../../model/spacial';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { ItemEntity } from '../items/item-entity';
import { defineItemKind } from '../items/kinds';
import type { RoomModels } from '../items/room-models';
import { disposeModel } from '../rooms/model-loader';
import { markersOf } from './markers';
import { createPlate } from './plate';

/** Milliseconds in which it comes half the way to where the marker is now: steady hands aren't. */
const HALFWAY = 33;
const { PI } = Math;

/** A model, film or picture on a printed marker. */
export class ArObject extends ItemEntity {
  static override readonly classId: string = 'ArObject';
  /** What the marker carries. Only while the marker is seen does it hang on it. */
  readonly content = new Group();
  private readonly markerRoot1 = new Group();
  /**
   * Filled anew at each sighting instead of making new objects. `decompose` needs somewhere to put
   * the scale, but it isn't applied.
   */
  private readonly spot = { at: new Vector3(), turn: new Quaternion(), scale: new Vector3() };
  private made: Object3D | undefined;
  private film: HTMLVideoElement | undefined;
  /**
   * What was last asked for, as a key. A load that ends under another key is dropped.
   */
  private shown = '';
  private pattern = '';
  private leaveMarker: End | undefined;
  private seenAt = 0;

  constructor(
    private readonly client: Client,
    private readonly models: RoomModels,
    record: ItemDocument,
  ) {
    super();
    // The marker moves it, not the entity's own place.
    this.model(Object.assign(this.markerRoot1, { overridePosition: true }));
    this.updateItemFromDb(record);
  }

  override updateItemFromDb(record: ItemDocument): void {
    super.updateItemFromDb(record);
    const { content } = this;
    const at = pointOf(record.position);
    const turn = pointOf(record.rotation);
    const scale = pointOf(record.scale);
    content.position.set(at.x, at.y, at.z);
    content.rotation.set(turn.x, turn.y, turn.z);
    // An x of zero counts as no scale: all three axes become 1, whatever y and z say.
    if (scale.x) content.scale.set(scale.x, scale.y, scale.z);
    else content.scale.setScalar(1);
    this.watchMarker(safeUrl(record.pattern) ?? '');
    void this.setupModel(record);
  }

  override destroy(): void {
    super.destroy();
    this.leaveMarker?.();
    // No load has an empty key, so one that is still under way finds itself outdated.
    this.shown = '';
    this.clear();
  }

  private watchMarker(pattern: string): void {
    // An update that leaves the pattern alone keeps the watch, and the content stays in sight.
    if (pattern === this.pattern) return;
    this.pattern = pattern;
    this.leaveMarker?.();
    // Ending a watch doesn't call `follow` a last time, so the content must be taken off here.
    this.content.removeFromParent();
    this.leaveMarker = pattern ? markersOf(this.client).watch(pattern, this.follow) : undefined;
  }

  /**
   * An arrow function, since `watch` gets it bare and it still needs `this`.
   */
  private readonly follow = (place: Matrix4 | undefined) => {
    const { markerRoot1: root, content, spot, film } = this;
    const wasSeen = content.parent !== null;
    if (!place) {
      content.removeFromParent();
      film?.pause();
      return;
    }
    place.decompose(spot.at, spot.turn, spot.scale);
    // By the clock: where pictures are few, it would stay behind the marker otherwise.
    const now = performance.now();
    // After 33 milliseconds it goes half the way, after 66 three quarters (1 - 0.5²). On coming
    // into sight it jumps there at once, rather than gliding from where the marker was lost.
    const part = wasSeen ? 1 - 0.5 ** ((now - this.seenAt) / HALFWAY) : 1;
    this.seenAt = now;
    root.position.lerp(spot.at, part);
    root.quaternion.slerp(spot.turn, part);
    // Hanging up and playing belong to the moment of coming into sight, not to each sighting.
    if (wasSeen) return;
    root.add(content);
    this.play();
  };

  /** A model if there is one, else a film, else a picture. */
  private async setupModel(record: ItemDocument): Promise<void> {
    const { model, video, thumbnail } = record;
    const shown = JSON.stringify([model, video, thumbnail]);
    if (shown === this.shown) return;
    // Set before anything is awaited, so a second update with the same three references returns
    // above.
    this.shown = shown;
    let made: Object3D | undefined;
    let film: HTMLVideoElement | undefined;
    try {
      if (model) made = await this.fetchModel(model);
      else if (video) made = createPlate(new VideoTexture((film = this.openFilm(video))));
      else if (thumbnail) made = createPlate((await this.models.picture(thumbnail, record)).texture);
    } catch (error) {
      console.warn(`"${this.name}" (${this.objectId}) has nothing to show.`, error);
    }
    // Another record or `destroy` may have come during the wait; what is on show then isn't this
    // load's to replace.
    if (this.shown !== shown || this.destroyed) return;
    // Comes before the new values are set, because it empties both fields. After a failed load the
    // old content goes too.
    this.clear();
    this.made = made;
    this.film = film;
    if (made) this.content.add(made);
    // If the marker was seen before the film was there, `follow` had nothing to play and won't try
    // again while it stays in sight.
    if (this.content.parent) this.play();
  }

  /** Models of the older format are large, and stand on their heads. */
  private async fetchModel(reference: string): Promise<Object3D> {
    const model = await this.models.model(reference);
    if (!reference.includes('.fbx')) return model;
    // The scale is multiplied onto the model's own, while the rotation replaces whatever it had.
    model.scale.multiplyScalar(0.1);
    model.rotation.set(PI, 0, PI);
    return model;
  }

  private openFilm(reference: string): HTMLVideoElement {
    const address = safeUrl(mediaAddress(this.client.room, reference, 'videos'));
    // Caught in `setupModel`, which warns and shows nothing.
    if (!address) throw new Error(`There is no video "${reference}".`);
    const film = document.createElement('video');
    // `crossOrigin` is assigned before `src`, as it has to hold for the request: WebGL refuses
    // pictures from other origins that came without permission.
    return Object.assign(film, { crossOrigin: 'anonymous', playsInline: true, loop: true, src: address });
  }

  private play(): void {
    // Browsers reject this when they don't allow playing without a gesture, or when a pause comes
    // before the start.
    this.film?.play().catch((error: unknown) => console.warn(`"${this.name}" does not play.`, error));
  }

  /** Models are the room's; plates are made for this thing alone. */
  private clear(): void {
    const { made, film } = this;
    this.made = this.film = undefined;
    film?.pause();
    film?.removeAttribute('src');
    if (made instanceof Mesh) disposeModel(made);
    else made?.removeFromParent();
  }
}

defineItemKind('AR', (client, models, record) => new ArObject(client, models, record));
