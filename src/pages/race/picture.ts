/*
 * Turns the state of the race into one frame on a canvas. A first pass projects the segments ahead
 * and writes their screen points, fog and clip line into them; the painting passes read these, so
 * it has to come first. Backdrop, road and things are then laid over one another in that order.
 * The base segment and the height of the road under the car are set anew before the projection,
 * which depends on both.
 */
import { Backdrop } from './backdrop';
import { maxSpeed } from './player';
import { Pieces } from './pieces';
import type { Race } from './race';
import { Render } from './render';
import type { Segment } from './segment';
import type { Box, Sheet } from './sheets';
import { Util } from './util';

const { interpolate } = Util;

/** Draws the race as the camera behind the car sees it. Nothing is kept but what is written into the segments. */
export class Picture {
  private readonly ctx: CanvasRenderingContext2D;
  private readonly backdrop: Backdrop;
  private readonly sprites: Pieces;
  /** The user wants less to move: the car doesn't shake with its speed. */
  private readonly still = matchMedia('(prefers-reduced-motion: reduce)');
  private base = 0;
  private playerY = 0;
  /** Which segments are not behind a hill. */
  private seen: boolean[] = [];

  constructor(
    canvas: HTMLCanvasElement,
    private readonly race: Race,
    background: Sheet,
    sprites: Sheet,
  ) {
    this.ctx = canvas.getContext('2d')!;
    this.backdrop = new Backdrop(race, background);
    this.sprites = new Pieces(sprites);
  }

  render(): void {
    const { player, settings, track } = this.race;
    // A stop just before the start line leaves the car beyond the track until it goes on.
    const position = player.position % track.trackLength;
    const playerZ = position + settings.playerZ;
    const playerSegment = track.findSegment(playerZ);
    const playerPercent = Util.percentRemaining(playerZ, settings.segmentLength);
    this.base = track.findSegment(position).index;
    this.playerY = interpolate(playerSegment.p1.world.y, playerSegment.p2.world.y, playerPercent);
    this.ctx.clearRect(0, 0, settings.width, settings.height);
    // The argument is worked out before the call, so the road is projected by the time the
    // backdrop is painted.
    this.backdrop.draw(this.ctx, this.playerY, this.placeRoad(position));
    this.drawRoad();
    this.drawThings(playerSegment, playerPercent);
  }

  /** The nth segment from the camera on. */
  private ahead(n: number): Segment {
    const { segments } = this.race.track;
    // Wraps at the end of the track: with 1000 segments and a base of 998, n = 5 gives segment 3.
    // The track must have been built.
    return segments[(this.base + n) % segments.length]!;
  }

  /**
   * Finds where each segment lies, from near to far, so that each knows what hides it. Bends add up on the way. Says at
   * which line of the canvas the land ends.
   */
  private placeRoad(position: number): number {
    const { player, settings, track } = this.race;
    const { cameraDepth, cameraHeight, drawDistance, fogDensity, roadWidth, width, height } = settings;
    const basePercent = Util.percentRemaining(position, settings.segmentLength);
    const cameraX = player.playerX * roadWidth;
    const cameraY = this.playerY + cameraHeight;
    let maxy = height;
    let horizon = height;
    let x = 0;
    // Takes off the part of the bend that the camera has already gone through. With curves of 2
    // and a basePercent of 0.5, dx starts at −1: the first segment's edges are shifted by 0 and
    // −1, the next one's by −1 and 0. Neighbours share the value at their common edge, so the road
    // has no gaps.
    let dx = -(this.ahead(0).curve * basePercent);
    for (let n = 0; n < drawDistance; n++) {
      const segment = this.ahead(n);
      const { p1, p2 } = segment;
      segment.looped = segment.index < this.base;
      segment.fog = Util.exponentialFog(n / drawDistance, fogDensity);
      // Taken before this segment can change maxy, so its things are cut by nearer land and not by
      // its own.
      segment.clip = maxy;
      // Beyond the start line z begins again at the bottom, so the camera is set back by a whole
      // track to have those segments ahead of it.
      const cameraZ = position - (segment.looped ? track.trackLength : 0);
      Util.project(p1, cameraX - x, cameraY, cameraZ, cameraDepth, width, height, roadWidth);
      Util.project(p2, cameraX - x - dx, cameraY, cameraZ, cameraDepth, width, height, roadWidth);
      // Has to come before hidden segments are skipped: their bends still shift what follows.
      x += dx;
      dx += segment.curve;
      const far = p2.screen.y;
      // In front of the camera, not tilted away from it, and reaching higher on the canvas than
      // maxy.
      const isSeen = p1.camera.z > cameraDepth && far < p1.screen.y && far < maxy;
      this.seen[n] = isSeen;
      if (!isSeen) continue;
      maxy = p1.screen.y;
      horizon = Math.min(horizon, far);
    }
    return horizon;
  }

  private drawRoad(): void {
    const { drawDistance, lanes, width } = this.race.settings;
    for (let n = 0; n < drawDistance; n++) {
      if (!this.seen[n]) continue;
      const { p1, p2, fog, color } = this.ahead(n);
      const [near, far] = [p1.screen, p2.screen];
      Render.segment(this.ctx, width, lanes, near.x, near.y, near.w, far.x, far.y, far.w, fog, color);
    }
  }

  /** From far to near, so that what is near stands before the rest. */
  private drawThings(playerSegment: Segment, playerPercent: number): void {
    // Unlike the road, this takes hidden segments too: something tall may stand out above the
    // hill, and clip cuts off the rest. The camera's own segment is left out.
    for (let n = this.race.settings.drawDistance - 1; n > 0; n--) {
      const segment = this.ahead(n);
      this.drawCars(segment);
      this.drawSprites(segment);
      // With the defaults the car is 4 or 5 segments ahead (playerZ is about 839), so drawDistance
      // has to be greater than that.
      if (segment === playerSegment) this.drawPlayer(segment, playerPercent);
    }
  }

  private drawCars({ cars, clip, p1, p2 }: Segment): void {
    for (const { offset, percent, sprite } of cars) {
      const scale = interpolate(p1.screen.scale, p2.screen.scale, percent);
      const x = interpolate(p1.screen.x, p2.screen.x, percent);
      const y = interpolate(p1.screen.y, p2.screen.y, percent);
      this.drawSprite(sprite, scale, x, y, offset, -0.5, clip);
    }
  }

  private drawSprites({ clip, p1: { screen }, sprites }: Segment): void {
    for (const { source, offset } of sprites)
      this.drawSprite(source, screen.scale, screen.x, screen.y, offset, offset < 0 ? -1 : 0, clip);
  }

  private drawSprite(
    source: Box,
    scale: number,
    roadX: number,
    y: number,
    offset: number,
    hangs: number,
    clip: number,
  ): void {
    const { width, height, resolution, roadWidth } = this.race.settings;
    const x = roadX + (scale * offset * roadWidth * width) / 2;
    const { ctx, sprites } = this;
    Render.sprite(ctx, width, height, resolution, roadWidth, sprites, source, scale, x, y, hangs, -1, clip);
  }

  private drawPlayer({ p1, p2 }: Segment, percent: number): void {
    const { player, settings } = this.race;
    const { cameraDepth, playerZ, width, height, resolution, roadWidth } = settings;
    // This comes to 1 / cameraHeight. By default it is 1/1000, which makes the car 80 × 3.84,
    // about 307 pixels wide, on a canvas of 1024.
    const scale = cameraDepth / playerZ;
    const ground = interpolate(p1.camera.y, p2.camera.y, percent);
    Render.player(
      this.ctx,
      width,
      height,
      resolution,
      roadWidth,
      this.sprites,
      this.still.matches ? 0 : player.speed / maxSpeed,
      scale,
      width / 2,
      height / 2 - (scale * ground * height) / 2,
      player.speed * (player.keyLeft ? -1 : player.keyRight ? 1 : 0),
      p2.world.y - p1.world.y,
    );
  }
}
