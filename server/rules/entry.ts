import { isAdHoc } from '../../src/model/ad-hoc-room';
import type { Entry } from '../../src/model/entry';
import type { Fields } from '../contracts';
import { groundsOf, runsRoomAt } from './documents/roles';
import type { Request } from './documents/types';

/** The caller, on the way into a room. Looked up only when a rule asks (`src/model/entry.ts`). */
export class ComesIn implements Entry {
  constructor(
    protected readonly request: Request,
    protected readonly id: string,
  ) {}

  get person() {
    return this.request.caller;
  }
  /** What was said in a room stays behind its door when it is no more: one that is missing isn't open. */
  get room(): Fields | undefined {
    return this.request.lookUp(`rooms/${this.id}`) ?? (isAdHoc(this.id) ? {} : undefined);
  }
  get grounds() {
    return groundsOf(this.request, this.room);
  }
  get runsIt() {
    return runsRoomAt(this.request, this.id);
  }
  get passesLock() {
    return Number(this.request.read(['letIn', this.id, this.request.caller!.uid])) > Date.now();
  }
}

/** The same for whoever comes only as far as the door, where they ring. Pages show rooms of their own, too. */
export class ComesToDoor extends ComesIn {
  override get room(): Fields {
    return super.room ?? {};
  }
  override get passesLock() {
    return true;
  }
}
