import type { Notices } from '../notices/notices';
import type { TalkService } from './talk-service';

/** A private call covers the world with everybody's pictures. Microphone and camera are the shell's buttons, as always. */
export class CallScreen {
  private readonly hangUp = document.createElement('button');

  constructor(
    private readonly tiles: HTMLElement,
    talk: TalkService,
    private readonly notices: Notices,
  ) {
    this.hangUp.type = 'button';
    this.hangUp.id = 'hangupMeet';
    this.hangUp.addEventListener('click', () => talk.hangUpCall());
    talk.on('apart', () => talk.inCall || this.close());
  }

  open(): void {
    this.tiles.dataset.waiting = this.notices.text('callWaiting');
    this.hangUp.textContent = this.notices.text('hangUp');
    this.tiles.classList.add('call');
    document.body.append(this.hangUp);
  }

  private close(): void {
    this.tiles.classList.remove('call');
    this.hangUp.remove();
  }
}
