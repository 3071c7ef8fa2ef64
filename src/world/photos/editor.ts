/*
 * Carries out commands that show, change and photograph a figure or an item, and tells the parent
 * window what came of them. Commands pass through `take` into one chain of promises, so each finds
 * the state its forerunner left; `showUser` joins the same chain, while `turn` acts at once. One
 * studio serves both subjects, and `load` says which of them is drawn. Figures wait for the shared
 * motion clips, which start loading in the constructor.
 */
import type { EditorCommand, EditorCommands, EditorMessage } from '../../bridge/editor';
import { call } from '../../backend/call';
import { fileAddress } from '../../catalogue';
import { loadConfig, type PlatformConfig } from '../../backend/config';
import { CLIPS } from '../../model/figures';
import { Motions } from '../characters/body/motions';
import { loadGltf } from '../rooms/model-loader';
import { ItemPhoto } from './item';
import { drawPortrait, drawSheet } from './sheet';
import { StillFigure } from './still-figure';
import { pngOf, Studio, TILE_RISE } from './studio';
import { storePictures } from './upload';
import { Vector3 } from 'three';

const PORTRAIT = 512;
/** The page is opened for this one before anybody's figure is known. */
const NOBODY = '1';
const VIEW = 640;

/**
 * Keyed by the command kinds, so a new kind doesn't compile until it has an answer.
 */
type Answers = { [K in keyof EditorCommands]: (command: EditorCommands[K]) => Promise<void> | void };

export function tellParent(message: EditorMessage): void {
  // A page that isn't framed is its own parent and would only talk to itself. The target origin
  // lets none but a parent of the same origin receive the message.
  if (window.parent !== window) window.parent.postMessage(message, location.origin);
}

/** Does what the page around this one asks, one thing after the other. */
export class Editor {
  private readonly studio: Studio;
  private readonly item: ItemPhoto;
  private readonly figure: Promise<StillFigure>;
  private load: 'avatar' | 'item' = 'avatar';
  private uid = '';
  private yaw = 0;
  private work = Promise.resolve();

  private constructor(place: HTMLElement, config: PlatformConfig) {
    this.studio = new Studio(place);
    this.item = new ItemPhoto(this.studio);
    this.figure = loadGltf(fileAddress(config, CLIPS)).then(
      (clips) => new StillFigure(new Motions(clips), this.studio.scene),
    );
    // This only logs. Whoever awaits `figure` still gets the rejection, so an avatar command fails
    // and is reported, while items go on working.
    this.figure.catch((error: unknown) => console.error('Figures can’t be moved.', error));
  }

  static async open(place: HTMLElement): Promise<Editor> {
    return new Editor(place, await loadConfig());
  }

  private readonly answers: Answers = {
    loadAvatar: ({ url, uid = '' }) => this.showFigure(url, uid),
    saveAvatar: () => this.photographFigure(),
    loadItem: async ({ url, size }) => {
      this.load = 'item';
      const value = await this.item.load(url, size);
      tellParent({ message: 'colours', value, box: this.item.box });
      this.draw();
    },
    saveItem: async ({ pixels }) => {
      const value = await pngOf(this.item.photograph(pixels));
      tellParent({ message: 'sendBlob', value, kind: 'item', angle: this.item.angle });
      this.draw();
    },
    rotateItem: ({ angle }) => {
      this.item.angle = angle;
      this.draw();
    },
    changeColour: ({ colours }) => {
      this.item.paint(colours);
      this.draw();
    },
  };

  /** Commands wait for those before them. What fails is told, and the next one goes on. */
  take(command: EditorCommand): void {
    const answer = this.answers[command.kind] as ((command: unknown) => Promise<void> | void) | undefined;
    if (!answer) return;
    // The catch belongs to the chain itself: without it one failure would leave `work` rejected,
    // and no later command would run.
    this.work = this.work.then(() => answer(command)).catch(report);
  }

  /** Shows and photographs the figure that a user's record names. */
  async showUser(uid: string): Promise<void> {
    if (!uid || uid === NOBODY) return;
    // A failed call and a record without an address end alike, in the `failed` message below.
    const { avatarUrl } = (await call('getUser', { uid }).catch(() => undefined)) ?? {};
    if (avatarUrl) this.take({ kind: 'loadAvatar', url: avatarUrl, uid });
    else tellParent({ message: 'failed', value: 'model' });
  }

  turn(by: number): void {
    // The two count in opposite directions: turning by 0.2 takes 0.2 from the item's angle but
    // adds it to the figure's yaw.
    if (this.load === 'item') this.item.angle -= by;
    else this.yaw += by;
    this.draw();
  }

  private async showFigure(url: string, uid: string): Promise<void> {
    this.load = 'avatar';
    this.uid = uid;
    await (await this.figure).wear(url);
    await this.photographFigure();
  }

  private async photographFigure(): Promise<void> {
    const figure = await this.figure;
    const sheet = await drawSheet(figure, this.studio, (value) => tellParent({ message: 'warn', value }));
    // Without a user id there is nowhere to store the pictures, so the sheet itself goes to the
    // parent. With one, sheet and portrait are stored and the parent only hears that it is done.
    if (!this.uid) {
      tellParent({ message: 'sendBlob', value: await pngOf(sheet), kind: 'avatar', angle: 0 });
    } else {
      await storePictures(this.uid, sheet, drawPortrait(figure, this.studio, PORTRAIT)).catch(
        (cause: unknown) => {
          // Wrapped so that `report` can tell a failed upload from a figure that couldn't be
          // loaded or drawn.
          throw new UploadFault('The pictures could not be stored.', { cause });
        },
      );
      tellParent({ message: 'avatarUploadDone', value: 'sent' });
    }
    figure.hold('stop', 1, this.yaw);
    this.draw();
  }

  private draw(): void {
    if (this.load === 'item') return this.item.draw(VIEW);
    // The yaw is read once the figure is there, so turns made while it loads count too.
    void this.figure.then((figure) => {
      figure.hold('stop', 1, this.yaw);
      this.studio.draw({ middle: new Vector3(0, 0, 0.92), span: 2.1, angle: 0, rise: TILE_RISE / 4 }, VIEW);
    });
  }
}

class UploadFault extends Error {}

function report(error: unknown): void {
  console.error(error);
  tellParent({ message: 'failed', value: error instanceof UploadFault ? 'upload' : 'model' });
}
