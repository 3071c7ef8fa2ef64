import type { DocumentPath } from '../../../catalogue';
import type { RecordStore } from '../../../backend/stores';
import { PRESENCE, writtenAt, type PositionDocument } from '../../../model/position';
import { sameSpace } from '../../../model/same-space';
import { timeNow } from '../../../model/time-now';

interface Write {
  whole: boolean;
  fields: Partial<PositionDocument>;
}

/**
 * The own position document, which nobody else on this page writes. One write is under way at a time: what comes
 * meanwhile goes out together, so that a slow line shows the latest place and not a queue of old ones.
 */
export class OwnPlace {
  private last?: PositionDocument;
  private next?: Write;
  private writing = false;
  /** The user has walked on another of their pages. What this one says of their place is old until they walk here. */
  private isElsewhere = false;
  private stop = () => {};

  constructor(
    private readonly records: RecordStore,
    private readonly place: DocumentPath<PositionDocument>,
    /** How the user is, as this page sees it. */
    private readonly mood: () => number,
  ) {}

  /**
   * Puts the document back if others took it for one that was left behind, and tells them when they ask whether
   * somebody is still here.
   */
  guard(): void {
    this.stop = this.records.watchStored(
      this.place,
      (stored) => {
        if (!stored) return this.restore();
        if (this.last && writtenAt(stored) > writtenAt(this.last))
          this.isElsewhere = !isSameSpot(stored, this.last);
        const mood = this.mood();
        // Another of their pages, which was closed or covered, doesn't know that they look at this one.
        const isWrong = stored.a === PRESENCE.away && mood !== PRESENCE.away;
        if (stored.a === PRESENCE.probed || isWrong) this.patch({ a: mood, t: timeNow() });
      },
      (error) => console.warn('The own place is not watched.', error),
    );
  }

  replace(place: PositionDocument): void {
    if (this.isElsewhere && this.last && isSameSpot(place, this.last)) return;
    this.isElsewhere = false;
    const jumped = this.next?.whole && this.next.fields.f;
    this.last = place;
    this.write({ whole: true, fields: { ...place, ...(jumped && { f: true }) } });
  }

  /** Changes single fields; without a document nothing happens. */
  patch(fields: Partial<PositionDocument>): void {
    if (!this.last) return;
    Object.assign(this.last, fields);
    this.write({ whole: this.next?.whole ?? false, fields: { ...this.next?.fields, ...fields } });
  }

  async remove(): Promise<void> {
    this.stop();
    this.last = this.next = undefined;
    await this.records.remove(this.place);
  }

  private restore(): void {
    this.isElsewhere = false;
    // Also while another write is under way: a change to a document that is gone doesn't bring it back.
    if (this.last) this.replace(this.last);
  }

  private write(write: Write): void {
    this.next = write;
    if (!this.writing) void this.send();
  }

  private async send(): Promise<void> {
    this.writing = true;
    while (this.next) {
      const { whole, fields } = this.next;
      this.next = undefined;
      const sent = whole
        ? this.records.put(this.place, fields as PositionDocument)
        : this.records.patch(this.place, fields);
      await sent.catch((error: unknown) => console.warn('The own place was not stored.', error));
    }
    this.writing = false;
  }
}

const isSameSpot = (one: PositionDocument, other: PositionDocument) =>
  one.x === other.x && one.y === other.y && sameSpace(one.sp, other.sp);
