/*
 * Lays out a row of things as cards and opens the one that is chosen. The pictures start loading
 * in the constructor and each draws the panel again when it arrives, while a drag only changes the
 * shift that lay then bounds and applies. A choice closes the row and goes to showThing, which
 * picks a film, a picture or a model from the thing's click action and record.
 */
import { mediaAddress } from '../../model/media-reference';
import { clickAction, type ItemAction } from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import { safeUrl } from '../../model/safe-url';
import type { Client } from '../client/client';
import type { Gesture, Hold } from '../client/pointer';
import { RoomModels } from '../items/room-models';
import { MediaPanel } from './media-panel';
import { ModelPanel } from './model-panel';
import { Panel, type Frame } from './panel';
import { glass } from './parts';
import { COLOURS, write } from './writing';

const GAP = 18;
const CAPTION = 40;

/** Several things side by side. A drag moves the row, a tap shows one of them. */
export class Carousel extends Panel {
  private readonly pictures: HTMLImageElement[];
  private shift = 0;

  constructor(
    client: Client,
    private readonly items: readonly ItemDocument[],
  ) {
    super(client);
    this.pictures = items.map(({ thumbnail }) => {
      const image = new Image();
      // Has to be set before the source: a picture fetched without it from another origin would
      // taint the canvas, which could then not be used as a texture.
      image.crossOrigin = 'anonymous';
      image.addEventListener('load', () => this.draw());
      image.src = safeUrl(mediaAddress(client.room, thumbnail, 'icons')) ?? '';
      return image;
    });
  }

  protected lay(frame: Frame): void {
    const tile = Math.min(260, frame.width * 0.62);
    const all = this.items.length * (tile + GAP) - GAP;
    // How far the row may move to either side. Five tiles of 260 take 1372 pixels, so in a frame
    // of 1000 this is 204, and the first tile then stops 18 from the left edge. Two tiles take
    // 538, which fits, and the row stays centred.
    const most = Math.max(0, (all - frame.width) / 2 + GAP);
    // Bounded here and not in the drag, so that a frame that has become narrower or wider is
    // respected too.
    this.shift = Math.min(most, Math.max(-most, this.shift));
    const y = (frame.height - tile - CAPTION) / 2 - 20;
    // The closing control ends where the row does, or a gap before the frame's edge if the row is
    // wider.
    const right = Math.min(frame.width - GAP, (frame.width + all) / 2);
    this.closing({ x: 0, y: Math.max(12, y - 64), width: right });
    this.items.forEach((item, at) => {
      const x = (frame.width - all) / 2 + at * (tile + GAP) + this.shift;
      // Tiles wholly outside the frame get no card. They keep their number in the row, so the
      // others don't move.
      if (x > frame.width || x + tile < 0) return;
      const area = { x, y, width: tile, height: tile + CAPTION };
      const { name = '' } = item;
      const image = this.pictures[at]!;
      this.card({
        area,
        name,
        act: () => this.open(item),
        draw(context, isHot) {
          glass(area).draw(context, false);
          // A picture that failed to load is complete as well, but has no width.
          if (image.complete && image.naturalWidth) {
            const size = tile - 28;
            // The longer side fills the square: 800 by 400 in a tile of 260 becomes 232 by 116,
            // drawn 14 from the left and 72 from the top.
            const part = size / Math.max(image.naturalWidth, image.naturalHeight);
            const [width, height] = [image.naturalWidth * part, image.naturalHeight * part];
            context.drawImage(image, (tile - width) / 2, 14 + (size - height) / 2, width, height);
          }
          const colour = isHot ? COLOURS.accent : COLOURS.text;
          write(
            context,
            [name],
            { x: 8, y: tile + 4, width: tile - 16 },
            { size: 17, weight: 600, colour, align: 'center' },
          );
        },
      });
    });
  }

  protected override press(_gesture: Gesture): Hold {
    return {
      move: (_moved, x) => {
        this.shift += x;
        this.draw();
      },
    };
  }

  private open(item: ItemDocument): void {
    const { client, items } = this;
    this.close();
    // This panel is closed by now, so the way back is a new row, which starts unshifted.
    showThing(client, item, () => new Carousel(client, items));
  }
}

/** A film or picture where the thing is one, else its model. */
export function showThing(client: Client, item: ItemDocument, afterwards?: () => void): void {
  const { name = '', model, thumbnail } = item;
  const { kind, param }: Partial<ItemAction> = clickAction(item) ?? {};
  const isVideo = kind === 'videoShow';
  // The address falls back to the action's video and the text to the thing's name, each only where
  // the field is undefined.
  const { url = param?.['video'], text = name } = (param ?? {}) as { url?: unknown; text?: string };
  const address = safeUrl(mediaAddress(client.room, String(url ?? ''), isVideo ? 'videos' : 'images'));
  if (address && (isVideo || kind === 'imageShow')) {
    new MediaPanel(client, { [isVideo ? 'video' : 'image']: address, text, afterwards });
    return;
  }
  const picture = safeUrl(mediaAddress(client.room, thumbnail, 'icons'));
  // Serves things without a model and those whose model fails to load. Without a usable thumbnail
  // it opens nothing.
  const showPicture = () => picture && new MediaPanel(client, { image: picture, text: name, afterwards });
  if (!model) return void showPicture();
  const models = new RoomModels(client.room);
  models.model(model).then((made) => new ModelPanel(client, { name, model: made }), showPicture);
}
