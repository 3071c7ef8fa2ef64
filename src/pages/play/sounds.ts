/*
 * Plays the short sounds of a game and lets the player mute them. The first touch or key press
 * creates the audio context and starts loading the named files; until a file is decoded, play
 * passes over its name in silence. The muted setting is kept in device storage and read when a
 * Sounds object is made.
 */
import { Volume2, VolumeX } from 'lucide';
import { deviceStorage } from '../../backend/storage';
import { textsIn } from '../../model/texts/texts-in';
import { icon, iconButton, type Shapes } from './elements';
import { language } from './language';

/** One setting for all games of a browser. */
const MUTED = 'muted';
const texts = textsIn(language, {
  silence: { pt: 'Tirar o som', es: 'Quitar el sonido', en: 'Mute' },
  sound: { pt: 'Ligar o som', es: 'Activar el sonido', en: 'Unmute' },
});

/** The noises of a game. Browsers let a page sound once somebody has touched it. */
export class Sounds<Name extends string> {
  private muted = deviceStorage.getItem(MUTED) === 'true';
  private context?: AudioContext;
  private readonly loaded = new Map<Name, AudioBuffer>();

  constructor(private readonly names: readonly Name[]) {
    const begin = () => void this.load();
    // Each of the two events fires once on its own, so load can be called twice: by a touch, and
    // later by a key.
    for (const touch of ['pointerdown', 'keydown']) addEventListener(touch, begin, { once: true });
  }

  play(name: Name, { loud = 1, speed = 1 } = {}): void {
    const sound = this.loaded.get(name);
    // A sound that can't be heard now is dropped, not kept for later.
    if (this.muted || !sound || this.context?.state !== 'running') return;
    // A source node can start only once, so each call builds a new one around the shared buffer.
    const source = new AudioBufferSourceNode(this.context, { buffer: sound, playbackRate: speed });
    source.connect(new GainNode(this.context, { gain: loud })).connect(this.context.destination);
    source.start();
  }

  /** Turns them off and on. */
  button(): HTMLButtonElement {
    // Label and icon stay empty until show fills them below.
    const element = iconButton('', [], () => {
      this.muted = !this.muted;
      deviceStorage.setItem(MUTED, String(this.muted));
      show();
    });
    const show = () => {
      element.replaceChildren(icon((this.muted ? VolumeX : Volume2) as Shapes));
      element.title = this.muted ? texts.sound : texts.silence;
      element.setAttribute('aria-label', element.title);
      element.classList.toggle('on', this.muted);
    };
    show();
    return element;
  }

  private async load(): Promise<void> {
    if (this.context) return;
    // Set before the first await, so that a second call finds it and doesn't load everything
    // again.
    this.context = new AudioContext();
    // One file after the other, in the order of names: a sound can play as soon as its own file is
    // decoded, even while later ones still load.
    for (const name of this.names) {
      const answer = await fetch(`/assets/party/${name}.mp3`);
      this.loaded.set(name, await this.context.decodeAudioData(await answer.arrayBuffer()));
    }
  }
}
