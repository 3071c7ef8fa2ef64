/*
 * Asks for a password on a picture of a keyboard that hangs in the 3D scene. Keys come from the
 * pointer, by the place where its ray meets the picture, or from the real keyboard; both end in
 * press, which changes the Keypad and redraws the canvas behind the texture. Enter hands the input
 * to the question's check, and only an answer without fault closes the panel and then calls
 * opened. What the constructor hooks up is undone in close, where a second call does nothing.
 */
import {
  CanvasTexture,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
  Raycaster,
  SRGBColorSpace,
  type PerspectiveCamera,
} from 'three';
import type { Client } from '../../client/client';
import type { End } from '../../client/part';
import { disposeModel } from '../../rooms/model-loader';
import { Keypad, keyOf, type Key } from './keypad';
import { drawKeypad, keyAt, PICTURE, sameKey, type KeypadWords } from './keypad-picture';

/** In metres before the eyes. */
const FAR = 1.6;
/** Pixels at the lower edge where the shell has its buttons. */
const BAR = 84;
/** Parts of the picture that it may take up. */
const ROOM = { width: 0.94, height: 0.86 };
const IN_HEADSET = 1.1;
/**
 * In units of engine time, what a whole 1 of growth would take: from 0.6 to 1 is 72 of them, as 72
 * / 180 = 0.4.
 */
const GROWS = 180;

export interface DoorQuestion {
  longest?: number;
  /** What is wrong with the password; nothing when it opens the door. */
  check(password: string): Promise<string | undefined>;
  /**
   * Called after the panel has closed, and not at all if it was closed while the check ran.
   */
  opened(): void;
}

/** Before the eyes, over everything else: a field and a keyboard for the password of a door. */
export class DoorPanel {
  private readonly canvas = Object.assign(document.createElement('canvas'), PICTURE);
  private readonly texture = new CanvasTexture(this.canvas);
  private readonly mesh: Mesh;
  private readonly keypad: Keypad;
  /** Says the same to those who can't see it. */
  private readonly spoken = document.createElement('p');
  private readonly words: KeypadWords;
  private readonly ray = new Raycaster();
  private readonly ends: End[] = [];
  private over: Key | undefined;
  private pressed = false;
  private isChecking = false;
  private isOpen = true;
  /** A button among those of what stands near, which hide meanwhile. */
  private readonly before = document.hasFocus() ? document.activeElement?.closest('button') : undefined;

  constructor(
    private readonly client: Client,
    private readonly question: DoorQuestion,
  ) {
    const { notices, engine, pointer } = client;
    // What the shell has over the world would cover the keys.
    client.postMessage('panelOpen', { open: true });
    const { title, button = '' } = notices.words('doorPassword');
    this.words = { title, enter: button, cancel: notices.text('cancel') };
    this.keypad = new Keypad(question.longest);
    this.texture.colorSpace = SRGBColorSpace;
    // Being transparent it is drawn after solid things, and without a depth test, so a wall nearer
    // to the eye doesn't cover it.
    const look = { map: this.texture, transparent: true, depthTest: false, toneMapped: false } as const;
    this.mesh = new Mesh(new PlaneGeometry(1, PICTURE.height / PICTURE.width), new MeshBasicMaterial(look));
    this.mesh.renderOrder = 10_000;
    this.spoken.setAttribute('role', 'status');
    this.spoken.className = 'for-readers doorQuestion';
    document.body.append(this.spoken);
    this.place();
    this.draw();
    const leave = pointer.add<{ key?: Key }>('panel', {
      find: () => ({ key: this.keyUnderPointer() }),
      hover: (found) => this.hover(found?.key),
      press: ({ key }) => {
        this.hover(key, true);
        return { release: () => this.hover(this.over) };
      },
      // Beside it one means the world, and has enough of the door.
      click: ({ key }) => void (key ? this.press(key) : this.isHit() || this.close()),
    });
    const keyed = (event: KeyboardEvent) => {
      const key = keyOf(event);
      if (!key) return;
      event.preventDefault();
      // Keyup is held back as well, so that later listeners don't get half of a key press.
      event.stopImmediatePropagation();
      if (event.type === 'keydown') this.press(key);
    };
    window.addEventListener('keydown', keyed, true);
    window.addEventListener('keyup', keyed, true);
    window.focus();
    const leaving = client.once('leaving', () => this.close());
    this.ends.push(leave, () => {
      window.removeEventListener('keydown', keyed, true);
      window.removeEventListener('keyup', keyed, true);
      client.off(leaving);
    });
    const born = engine.time;
    // Read after place has set the full size, for the steps below overwrite the scale.
    const size = this.mesh.scale.x;
    const stepped = engine.on('stepped', (_delta, time) =>
      this.mesh.scale.setScalar(size * Math.min(1, 0.6 + (time - born) / GROWS)),
    );
    this.ends.push(() => engine.off(stepped));
  }

  close(): void {
    if (!this.isOpen) return;
    this.isOpen = false;
    if (!this.client.panels.open) this.client.postMessage('panelOpen', { open: false });
    for (const end of this.ends) end();
    disposeModel(this.mesh);
    this.spoken.remove();
    this.before?.focus();
  }

  /** It stays where it was opened, whichever way one looks then. */
  private place(): void {
    const { vp1, display, mainScene, hasShell } = this.client;
    const eye = vp1.camera.model() as PerspectiveCamera;
    const { mesh } = this;
    eye.updateWorldMatrix(true, false);
    mesh.quaternion.setFromRotationMatrix(eye.matrixWorld);
    // Height of what the eye sees at that distance: with fov 60 and zoom 1 it is 2 * 1.6 *
    // tan(30°) = 1.85 m.
    const high = (2 * FAR * Math.tan((eye.fov * Math.PI) / 360)) / eye.zoom;
    const bar = hasShell && !display.renderer.xr.isPresenting ? BAR / display.canvas.clientHeight : 0;
    mesh.position.set(0, (high * bar) / 2, -FAR).applyMatrix4(eye.matrixWorld);
    // The plane is 1 wide, so its scale is its width in metres, and the limit in height is turned
    // into a width by 1000 / 860. With high 1.85, a bar of 0.1 and an aspect of 1.78 the two are
    // about 3.1 and 1.7: the smaller one counts.
    const fits = Math.min(
      ROOM.width * high * eye.aspect,
      (ROOM.height * (1 - bar) * high * PICTURE.width) / PICTURE.height,
    );
    mesh.scale.setScalar(display.renderer.xr.isPresenting ? IN_HEADSET : fits);
    mainScene.model()!.add(mesh);
  }

  private hit() {
    const { display } = this.client;
    if (!display.picker.aim(this.ray)) return undefined;
    return this.ray.intersectObject(this.mesh, false)[0]?.uv;
  }

  private isHit(): boolean {
    return this.hit() !== undefined;
  }

  private keyUnderPointer(): Key | undefined {
    const uv = this.hit();
    // uv counts up from the lower edge, the picture down from the upper one: a v of 0.63 gives
    // 0.37 * 860 = 318, in the first row of keys.
    return uv && keyAt(this.keypad, uv.x * PICTURE.width, (1 - uv.y) * PICTURE.height);
  }

  private hover(key: Key | undefined, pressed = false): void {
    if (sameKey(key, this.over) && pressed === this.pressed) return;
    this.over = key;
    this.pressed = pressed;
    this.draw();
  }

  private press(key: Key): void {
    if (key === 'cancel') return this.close();
    if (key === 'enter') return void this.submit();
    // Stands below cancel, so that one can still leave while an answer is awaited.
    if (this.isChecking) return;
    this.keypad.press(key);
    this.draw();
  }

  private async submit(): Promise<void> {
    if (this.isChecking || !this.keypad.input) return;
    this.isChecking = true;
    // check has to turn its own failures into a text: typing and Enter stay blocked until it
    // resolves.
    const fault = await this.question.check(this.keypad.input);
    this.isChecking = false;
    // Closed while waiting: the answer no longer counts, and opened is not called.
    if (!this.isOpen) return;
    if (!fault) {
      this.close();
      return this.question.opened();
    }
    // Set directly and not through the keypad's press, which would wipe the fault.
    this.keypad.input = '';
    this.keypad.fault = fault;
    this.draw();
  }

  private draw(): void {
    if (!this.isOpen) return;
    const { keypad, words, over, pressed } = this;
    drawKeypad(this.canvas.getContext('2d')!, keypad, words, { over, pressed });
    this.texture.needsUpdate = true;
    const says = [words.title, keypad.fault].filter(Boolean).join('. ');
    // Written only on change, so a key that leaves title and fault as they are isn't announced
    // anew.
    if (this.spoken.textContent !== says) this.spoken.textContent = says;
  }
}
