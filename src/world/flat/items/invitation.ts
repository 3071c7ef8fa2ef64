import { Animation, Entity, placeOnScreen, Sprite, vector } from '../../../engine/core';
import type { Client } from '../../client/client';
import { use } from '../../items/use';
import { shortened } from '../../characters/labels/label';
import { cover } from '../../characters/labels/layout';
import { cardsSeen } from '../cards';
import type { FlatStage } from '../stage';
import { standingUnderPointer } from '../under-pointer';
import { pressFlatThing } from './drag';
import { FlatThing } from './flat-thing';
import { NPCContainer2D } from '../npcs/npc-2d';
import { Item2D } from './item-2d';

/** Milliseconds between two looks at what the user means. */
const EVERY = 90;
/** From so near, in tiles, one can use a thing without pointing at it. */
const REACH = 2;
/** Before people and things, and before the pictures that stand before them. */
const ON_TOP = 5;
/** Pixels of a name's height. */
const NAME = 28;
/** Pixels between a thing's foot and its name, where that stands below. */
const BELOW = 12;
const HAND = { size: 40, cells: Array.from({ length: 14 }, (_, cell) => cell + 1), rate: 12 } as const;

/**
 * Shows what can be used: the thing under the pointer, else the nearest one. A click or the key U uses it. While the
 * editor of things is open it is the one in edit.
 */
export class Invitation {
  private readonly tag = document.createElement('div');
  private readonly hand = new Entity();
  private readonly spot = vector();
  private pointed: FlatThing | undefined;
  private meant: FlatThing | undefined;
  private lookedAt = 0;
  private wide = 0;
  private pressed = false;

  constructor(
    private readonly client: Client,
    private readonly stage: FlatStage,
  ) {
    const { engine, pointer } = client;
    const { tag, hand } = this;
    tag.className = 'thingName above';
    document.body.append(tag);
    hand.paint = new Sprite(stage.gameTexture.get('clickme') ?? null).size(HAND.size, HAND.size);
    hand.addComponent(Animation).define('run', HAND.cells, HAND.rate).select('run');
    hand.layer = ON_TOP;
    hand.hide();
    hand.mount(stage.scene);
    engine.input.define('use', 'KeyU');
    const stepped = engine.on('stepped', (_delta, time) => this.step(time));
    const leave = pointer.add<FlatThing>('thing', {
      find: () => this.underPointer(),
      hover: (thing) => (this.pointed = thing),
      press: (thing) => pressFlatThing(client, stage, thing),
      click: (thing, { ctrlKey }) => this.click(thing, ctrlKey),
    });
    stage.keep(() => {
      engine.off(stepped);
      leave();
      tag.remove();
    });
  }

  private step(time: number): void {
    const { client, stage } = this;
    if (time - this.lookedAt >= EVERY) {
      this.lookedAt = time;
      this.mean(this.choice());
    }
    this.follow();
    const pressed = client.engine.input.state('use');
    if (pressed && !this.pressed && this.meant && !stage.picks) use(client, this.meant);
    this.pressed = pressed;
  }

  private choice(): FlatThing | undefined {
    const { client, pointed, stage } = this;
    if (stage.picks) {
      const picked = client.things.find(stage.picked ?? '');
      return picked instanceof FlatThing ? picked : undefined;
    }
    if (stage.edits || stage.paints) return undefined;
    return pointed && !pointed.destroyed && pointed.invites ? pointed : this.nearest();
  }

  private click(thing: FlatThing, isForCollecting: boolean): void {
    // Fixed things are picked up for a closer look.
    if (thing.record.static && isForCollecting)
      this.client.postMessage('collect', { param: { obj: thing.dbObject, distance: 0 } });
    else use(this.client, thing);
  }

  private underPointer(): FlatThing | undefined {
    const found = standingUnderPointer(this.client, this.stage);
    return found instanceof FlatThing && found.isUseful ? found : undefined;
  }

  private nearest(): FlatThing | undefined {
    const { at, clip } = this.client.pose;
    const sits = clip.startsWith('sit');
    let found: FlatThing | undefined;
    let shortest = REACH;
    for (const thing of this.client.things.all) {
      if (!(thing instanceof FlatThing)) continue;
      const { x, y } = thing.place;
      const far = Math.max(Math.abs(x - at.x), Math.abs(y - at.y));
      if (far >= shortest || !thing.invites || (sits && far < 0.5)) continue;
      found = thing;
      shortest = far;
    }
    return found;
  }

  private mean(thing: FlatThing | undefined): void {
    // It may have been renamed meanwhile.
    const sign = this.sign(thing);
    if (sign !== this.tag.textContent) {
      this.tag.textContent = sign;
      this.wide = this.tag.offsetWidth;
    }
    if (thing === this.meant) return;
    if (this.meant instanceof Item2D && !this.meant.destroyed) this.meant.shine(false);
    if (thing instanceof Item2D) thing.shine(true);
    this.meant = thing;
    if (thing) this.hand.show();
    else this.hand.hide();
  }

  private sign(thing: FlatThing | undefined): string {
    // Characters have their names over their heads already.
    const isNamed = thing instanceof NPCContainer2D && !this.stage.picks;
    const name = shortened((!isNamed && thing?.name) || '');
    // Whoever doesn't point at it learns which key it is.
    const byKey =
      thing && thing !== this.pointed && !this.stage.picks && matchMedia('(pointer: fine)').matches;
    return !byKey ? name : name ? `${name} (U)` : 'U';
  }

  /** Name and hand stay over the thing, which may walk away. */
  private follow(): void {
    const { client, meant, spot, hand, tag, stage } = this;
    if (!meant || meant.destroyed) return this.mean(undefined);
    const { camera, width, height } = stage.view;
    const zoom = camera.scale.x;
    placeOnScreen(meant, spot);
    spot.y -= meant.height;
    hand.translateTo(spot.x, spot.y - HAND.size / 2 / zoom);
    hand.scaleTo(1 / zoom, 1 / zoom, 1);
    const x = (spot.x - camera.translation.x) * zoom + width / 2;
    const over = (spot.y - camera.translation.y) * zoom + height / 2 - HAND.size;
    // Whoever stands there keeps their name and words: the thing's own goes below it.
    const above = (wide: number, high: number, from: number) => ({
      x: x - width / 2 - wide / 2,
      y: height / 2 - from,
      width: wide,
      height: high,
    });
    const own = [above(this.wide, NAME, over), above(HAND.size / 2, HAND.size, over + HAND.size)];
    const isUnder = stage.labels.some((label) => own.some((box) => cover(box, label, 0)));
    const y = isUnder ? over + HAND.size + meant.height * zoom + NAME + BELOW : over;
    // At the window's side the name stays whole, as long as one sees what it is about.
    const isSeen = x > 0 && x < width;
    const across = isSeen ? `clamp(4px, ${x}px - 50%, ${width - 4}px - 100%)` : `calc(${x}px - 50%)`;
    tag.style.translate = `${across} calc(${y}px - 100%)`;
    // Near the upper edge the text over a thing comes down to them.
    const middle = { x: x - width / 2, y: height / 2 - y - HAND.size, width: 1, height: HAND.size + NAME };
    const isInWay = cardsSeen(client, stage).some((card) => cover(middle, card, 0));
    tag.style.visibility = isInWay ? 'hidden' : '';
    if (isInWay || isUnder) hand.hide();
    else hand.show();
  }
}
