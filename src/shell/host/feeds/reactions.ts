import type { EventNotification, TalkMode, UserNotification } from '../../../model/notifications';
import type { Host } from '../core/host';
import type { Page } from '../../services/page';
import { loadAnswer, type Source } from '../core/late';
import { nameFor } from '../../services/names';

type Fields = Omit<EventNotification & UserNotification, 'kind' | 'subject' | 'link' | 'key'>;

/** A record of any of the three feeds: what it holds beside these depends on its kind. */
export interface Notice extends Partial<Fields> {
  key: string;
  kind: string;
  subject: string;
  link?: UserNotification['link'] | TalkMode;
}

/** The record with its sender's name as the user reads it. */
function asRead(notice: Notice, host: Pick<Page, 'text'>): Notice {
  const { senderUid, senderName = '', message } = notice;
  const name = nameFor(senderUid, senderName, host);
  if (!senderName) return { ...notice, senderName: name };
  return { ...notice, senderName: name, message: message?.replace(senderName, () => name) };
}

export type Reaction = (notice: Notice, host: Host) => unknown;

/** Words that were lost: an empty dialog would only stand in everybody's way. */
const saysNothing = ({ kind, subject, message, image }: Notice) =>
  kind === 'text' && !subject && !message && !image;

/** What happens when a record of one feed arrives, by its kind. */
export class Reactions {
  private readonly known = new Map<string, Reaction>();

  /** `others` takes the kinds that nobody has named. */
  constructor(
    private readonly feed: Source,
    private readonly others?: Reaction,
  ) {}

  on(kind: string, reaction: Reaction): void {
    if (this.known.has(kind)) throw new Error(`"${kind}" already has a reaction.`);
    this.known.set(kind, reaction);
  }

  /** A record whose reaction fails leaves the others alone. */
  async take(notice: Notice, host: Host): Promise<void> {
    if (saysNothing(notice)) return;
    try {
      if (!this.known.has(notice.kind)) await loadAnswer(this.feed, notice.kind);
      await (this.known.get(notice.kind) ?? this.others)?.(asRead(notice, host), host);
    } catch (error) {
      console.error(`The notification "${notice.kind}" could not be carried out.`, error);
    }
  }
}
