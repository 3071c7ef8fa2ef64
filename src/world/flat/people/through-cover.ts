import { Entity, placeOnScreen, Sprite, vector } from '../../../engine/core';
import type { Client } from '../../client/client';
import type { FlatStage } from '../stage';
import { coversFigure } from '../under-pointer';
import type { CharacterContainer2D } from './container-2d';

/** Before the pictures that stand before people. */
const ABOVE_ALL = 4;
/** How much of the figure shows through what covers it. */
const SHOWS = 0.5;
/** Milliseconds between two looks, and how quickly it appears, a second. */
const EVERY = 120;
const EASE = 9;
/** Above the soles, in tiles: breast and head. */
const BODY = [0.9, 1.7];

/** Lets the user see the own figure through trees, umbrellas and whatever else stands before it. */
export class ThroughCover {
  private readonly ghost = new Entity();
  private readonly sprite = new Sprite(null);
  private readonly spot = vector();
  private lookedAt = 0;
  private isCovered = false;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
  ) {
    this.ghost.layer = ABOVE_ALL;
    this.ghost.paint = this.sprite;
    this.ghost.opacity = 0;
    this.ghost.mount(stage.scene);
  }

  step(self: CharacterContainer2D | undefined, seconds: number): void {
    const { ghost, client } = this;
    const { time } = client.engine;
    if (time - this.lookedAt > EVERY) {
      this.lookedAt = time;
      this.isCovered = Boolean(self && !self.hidden && this.hides(self));
    }
    const wanted = this.isCovered ? SHOWS : 0;
    ghost.opacity += (wanted - ghost.opacity) * (1 - Math.exp(-EASE * seconds));
    if (!self || ghost.opacity < 0.02) ghost.hide();
    else this.follow(self);
  }

  private hides(self: CharacterContainer2D): boolean {
    const { stage, client, spot } = this;
    const { camera, width, height } = stage.view;
    const zoom = camera.scale.x || 1;
    placeOnScreen(self.character, spot);
    return BODY.every((above) => {
      const x = ((spot.x - camera.translation.x) * zoom * 2) / width;
      const y = ((camera.translation.y - spot.y + above * stage.tile) * zoom * 2) / height;
      return coversFigure(client, stage, self, x, y);
    });
  }

  private follow({ character }: CharacterContainer2D): void {
    const { ghost, sprite, spot } = this;
    const { figure, picture } = character;
    sprite.texture = picture.texture;
    sprite.cell = picture.cell;
    sprite.size(picture.width, picture.height).origin(picture.originX, picture.originY);
    placeOnScreen(figure, spot);
    ghost.translateTo(spot.x, spot.y);
    ghost.scaleTo(figure.scale.x, 1, 1);
    ghost.show();
  }
}
