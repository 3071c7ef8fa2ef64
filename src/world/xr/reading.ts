import type { FromWorldKind } from '../../bridge/messages';
import { Entity, Text } from '../../engine/core';
import { textsIn } from '../../model/texts/texts-in';
import type { Client } from '../client/client';
import { forward } from '../control/yaw';

/** Metres before the user, and the size of a letter's pixel there. */
const AWAY = 1.5;
const EYES = 1.45;
const PIXEL = 0.0014;
/** A dialog's letters wrap at this width, in such pixels. */
const WIDTH = 780;
/** Milliseconds. */
const PASSING = 6000;
const LOOK = {
  font: '500 34px "Gabarito Variable", sans-serif',
  colour: '#fff',
  backgroundColour: '#101b40f2',
  padding: 36,
  radius: 28,
  wrap: true,
};
const WORDS = {
  aside: {
    pt: 'Isto abriu na tela. Tire o headset para ver.',
    en: 'This opened on the screen. Take off the headset to see it.',
    es: 'Esto se abrió en la pantalla. Quítate el visor para verlo.',
  },
  lost: {
    pt: 'O headset perdeu você de vista. Você continua de onde estava.',
    en: 'The headset has lost sight of you. You go on from where you were.',
    es: 'El visor te perdió de vista. Sigues desde donde estabas.',
  },
  bareHands: {
    pt: 'Aponte e junte o polegar e o indicador para escolher. No chão, isso leva você até lá.',
    en: 'Point, and pinch thumb and forefinger to choose. On the floor, that takes you there.',
    es: 'Apunta y junta el pulgar y el índice para elegir. En el suelo, eso te lleva hasta allí.',
  },
};
/** What the shell around the world answers with a window of its own. */
const WINDOWS: readonly FromWorldKind[] = [
  'embed', 'npcTalk', 'vendorTalk', 'collect', 'container', 'recipe', 'writable', 'insideGame', 'mouseFollow',
  'showVideo', 'dresser', 'clickedMe', 'needLogin',
]; // prettier-ignore

/** Who wears a headset doesn't see the page: what dialogs say hangs in the world before them, until a click. */
export class Reading {
  private readonly board = new Entity();
  private readonly text = new Text('', LOOK).size(WIDTH, 0);
  private readonly watcher = new MutationObserver((changes) => {
    this.read();
    for (const { addedNodes } of changes) addedNodes.forEach(this.readNote);
  });
  private readonly listening = new AbortController();
  private dialog: HTMLDialogElement | undefined;
  private passing = 0;
  private readonly told = new Set<keyof typeof WORDS>();

  constructor(private readonly client: Client) {
    this.board.paint = this.text;
    this.board.mount(client.mainScene).scaleTo(PIXEL, PIXEL, 1).hide();
    this.watcher.observe(document.body, { childList: true });
    const { signal } = this.listening;
    for (const kind of WINDOWS) window.addEventListener(kind, this.pointAside, { signal });
    // A link leads away from the world.
    window.addEventListener('openLink', () => client.headset?.takeOff(), { signal });
    this.read();
  }

  /** True if there was something to put away. */
  putAway(): boolean {
    if (this.board.hidden) return false;
    this.dialog?.close();
    this.hide();
    return true;
  }

  dispose(): void {
    this.watcher.disconnect();
    this.listening.abort();
    window.clearTimeout(this.passing);
    this.board.destroy();
  }

  private read(): void {
    const dialog = [...document.querySelectorAll<HTMLDialogElement>('dialog[open]')].at(-1);
    if (dialog === this.dialog) return;
    this.dialog = dialog;
    const parts = [...(dialog?.querySelectorAll('h2, p') ?? [])].map(({ textContent }) => textContent);
    if (parts.length) this.show(parts.join('\n\n'));
    else this.hide();
  }

  /** In passing, and not again while this headset is worn. */
  tellOnce(name: keyof typeof WORDS): void {
    if (this.told.has(name)) return;
    this.told.add(name);
    this.pass(this.words(name));
  }

  private readonly pointAside = () => this.pass(this.words('aside'));

  /** What the page says in passing. */
  private readonly readNote = (node: Node) => {
    if (node instanceof Element && node.matches('.toast')) this.pass(node.textContent);
  };

  private words(name: keyof typeof WORDS): string {
    return textsIn(this.client.page.lg, WORDS)[name];
  }

  private pass(words: string): void {
    // A dialog waits for its click, and isn't to be lost under this.
    if (this.dialog) return;
    this.show(words);
    this.passing = window.setTimeout(() => this.hide(), PASSING);
  }

  private show(words: string): void {
    const { pose, view } = this.client;
    const { x, y } = forward(view.cameraAngleX, { x: 0, y: 0, z: 0 });
    window.clearTimeout(this.passing);
    this.text.text = words;
    this.board.translateTo(pose.at.x + x * AWAY, pose.at.y + y * AWAY, pose.at.z + EYES);
    this.board.show();
  }

  private hide(): void {
    window.clearTimeout(this.passing);
    this.board.hide();
  }
}
