import type { Member } from '../../game/signalling';
import type { OwnMedia } from './own-media';
import type { Signals } from './signals';

/** What one of the user's pages tells the others in the conversation. */
const SPEAKS = 'I speak here now';

/**
 * Somebody who has a conversation open on several pages or devices speaks on one of them: the others would repeat every
 * word, also after this one was muted.
 */
export class OneVoice {
  /** The user was heard on another page last. */
  isElsewhere = false;
  /** The user's other pages, by their ids in the conversation. */
  private readonly others = new Set<string>();

  constructor(
    private readonly signals: Signals,
    private readonly media: OwnMedia,
    private readonly uid: () => string,
    /** Closes the microphone here, and gives it back. */
    silence = () => media.turnOff('audio', true),
  ) {
    signals.on('joined', (_id, members) => {
      this.others.clear();
      members.forEach((member) => this.meet(member));
      this.tell();
    });
    signals.on('came', (member) => this.meet(member));
    signals.on('left', ({ id }) => void this.others.delete(id));
    signals.on('heard', (from, data) => {
      if (data !== SPEAKS || from.uid !== uid()) return;
      this.isElsewhere = true;
      silence();
    });
    media.on('changed', (kind) => kind === 'audio' && this.tell());
  }

  private meet({ id, uid }: Member): void {
    if (uid === this.uid()) this.others.add(id);
  }

  private tell(): void {
    if (!this.media.isOn('audio')) return;
    this.isElsewhere = false;
    for (const id of this.others) this.signals.tell(id, SPEAKS);
  }
}
