import { createElement, Mic, MicOff, PhoneOff, Video, VideoOff, type IconNode } from 'lucide';
import type { Notices } from '../notices/notices';
import type { MediaKind, OwnMedia } from './own-media';
import type { TalkService } from './talk-service';

const ICONS: Record<MediaKind, [on: IconNode, off: IconNode]> = { audio: [Mic, MicOff], video: [Video, VideoOff] };

/** A private call takes the whole page: everybody's picture, and the buttons that a call needs. */
export class CallScreen {
  private readonly bar = document.createElement('div');

  constructor(
    private readonly tiles: HTMLElement,
    private readonly talk: TalkService,
    media: OwnMedia,
    notices: Notices,
  ) {
    this.bar.className = 'callBar';
    this.addSwitch('audio', media, notices.text('microphone'));
    this.addSwitch('video', media, notices.text('camera'));
    const leave = this.addButton(notices.text('hangUp'), () => talk.leaveLocal());
    leave.id = 'hangupMeet';
    leave.append(createElement(PhoneOff));
    talk.on('apart', (apart) => !apart && this.close());
  }

  open(): void {
    this.tiles.classList.add('call');
    document.body.append(this.bar);
  }

  private close(): void {
    this.tiles.classList.remove('call');
    this.bar.remove();
  }

  private addSwitch(kind: MediaKind, media: OwnMedia, name: string): void {
    const button = this.addButton(name, () => void this.talk.turn(kind, !media.wanted[kind]));
    const show = () => {
      const on = media.isOn(kind);
      button.setAttribute('aria-pressed', String(on));
      button.replaceChildren(createElement(ICONS[kind][on ? 0 : 1]));
    };
    media.on('changed', show);
    show();
  }

  private addButton(name: string, act: () => void): HTMLButtonElement {
    const button = document.createElement('button');
    button.type = 'button';
    button.title = name;
    button.setAttribute('aria-label', name);
    button.addEventListener('click', act);
    this.bar.append(button);
    return button;
  }
}
