import type { EventNotification, TalkMode, UserNotification } from '../../../model/notifications';
import type { Host } from '../core/host';

type Fields = Omit<EventNotification & UserNotification, 'kind' | 'subject' | 'link' | 'key'>;

/** A record of any of the three feeds: what it holds beside these depends on its kind. */
export interface Notice extends Partial<Fields> {
  key: string;
  kind: string;
  subject: string;
  link?: UserNotification['link'] | TalkMode;
}

export type Reaction = (notice: Notice, host: Host) => unknown;

/** What happens when a record of one feed arrives, by its kind. */
export class Reactions {
  private readonly known = new Map<string, Reaction>();

  /** `others` takes the kinds that nobody has named. */
  constructor(private readonly others?: Reaction) {}

  on(kind: string, reaction: Reaction): void {
    if (this.known.has(kind)) throw new Error(`"${kind}" already has a reaction.`);
    this.known.set(kind, reaction);
  }

  /** A record whose reaction fails leaves the others alone. */
  async take(notice: Notice, host: Host): Promise<void> {
    try {
      await (this.known.get(notice.kind) ?? this.others)?.(notice, host);
    } catch (error) {
      console.error(`The notification "${notice.kind}" could not be carried out.`, error);
    }
  }
}
