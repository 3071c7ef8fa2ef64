/*
 * Edits a room's name, company, background video and server, and sets its entrance to where the
 * user stands. Typed values gather in typed; updateData checks them, compares them with the stored
 * room and saves the differences, while setPosition stores at once, apart from the form. Both go
 * through store, which shares the busy flag and reports failures. Undo is handed to the desk and
 * brings the form back in line with the room.
 */
import { Component, ElementRef, inject, type OnInit, signal } from '@angular/core';
import { documents } from '../../../../catalogue';
import { DEFAULT_WORLD } from '../../../../model/platform';
import { runsCompany, runsPlatform } from '../../../../model/rights';
import type { RoomRecord } from '../../../../model/room';
import { videoCode } from '../../../../model/typed-address';
import { focusFault } from '../../../kit/forms/field.component';
import { SelectComponent, type Option } from '../../../kit/forms/select.component';
import { TextComponent } from '../../../kit/forms/text.component';
import { Typed } from '../../../kit/forms/typed';
import { UnsavedComponent } from '../../../kit/forms/unsaved.component';
import { IconComponent } from '../../../kit/icon/icon.component';
import '../../../services/link-from';
import { Page } from '../../../services/page';
import { refusalText } from '../../../services/refusals.texts';
import type { TextKey } from '../../../texts/keys';
import { TranslateModule } from '../../../texts/translate.module';
import { PlotVisitsComponent } from '../plots/plot-visits.component';
import { updateMyItem } from '../plots/title';
import { RoomDesk } from '../room-desk';
import { undoingLook } from '../edits';
import './room-data.texts';

/**
 * The one list behind the form's type, the comparison on saving and the one after an undo. A field
 * added here takes part in all three, but needs its own input in the template and, if it can be
 * wrong, a check in checked.
 */
const FIELDS = ['roomName', 'company', 'gamepath', 'videoBackground'] as const;
/** What the world page reads only as it opens. */
const SEEN_LATE: Partial<Record<(typeof FIELDS)[number], TextKey>> = {
  company: 'ROOM_DATA_COMPANY',
  gamepath: 'ROOM_DATA_SERVER',
};
/**
 * Every field is text here; stored turns values missing from the room into ''.
 */
type Fields = Record<(typeof FIELDS)[number], string>;

/** What the room is called, whose it is, and where people arrive. Only what was changed is stored. */
@Component({
  selector: 'room-data',
  imports: [
    IconComponent,
    PlotVisitsComponent,
    SelectComponent,
    TextComponent,
    TranslateModule,
    UnsavedComponent,
  ],
  template: `
    <form class="sheet-body" novalidate (submit)="updateData($event)">
      <kit-text
        [label]="'ROOM_DATA_NAME' | translate"
        [maxLength]="80"
        [fault]="faults().roomName"
        [value]="typed.form().roomName"
        (valueChange)="write('roomName', $event)"
      />
      <kit-select
        [label]="'ROOM_DATA_COMPANY' | translate"
        [hint]="'ROOM_DATA_COMPANY_HINT' | translate"
        [options]="companies()"
        [value]="typed.form().company"
        (valueChange)="write('company', $event)"
      />
      <kit-text
        [label]="'ROOM_DATA_VIDEO' | translate"
        [hint]="'ROOM_DATA_VIDEO_HINT' | translate"
        [fault]="faults().videoBackground"
        [value]="typed.form().videoBackground"
        (valueChange)="write('videoBackground', $event)"
      />
      @if (runsPlatform) {
        <kit-text
          [label]="'ROOM_DATA_SERVER' | translate"
          [value]="typed.form().gamepath"
          (valueChange)="write('gamepath', $event)"
        />
      }
      <section>
        <h3>{{ 'ROOM_ENTRANCE' | translate }}</h3>
        <p>{{ 'ROOM_ENTRANCE_TEXT' | translate }}</p>
        <button type="button" class="button" [attr.aria-busy]="busy()" (click)="setPosition()">
          <kit-icon name="pin" />{{ 'ROOM_ENTRANCE_HERE' | translate }}
        </button>
      </section>
      <plot-visits />
      <div class="actions">
        <button type="submit" class="button main" [attr.aria-busy]="busy()">
          {{ 'SAVE' | translate }}
        </button>
        <kit-unsaved [typed]="typed" />
      </div>
    </form>
  `,
  styles: `
    section {
      display: grid;
      justify-items: start;
      gap: var(--gap-2);
    }

    h3,
    p {
      margin: 0;
    }

    h3 {
      font-size: var(--size-text);
    }

    p {
      color: var(--muted);
      font-size: var(--size-small);
    }
  `,
})
export class RoomDataComponent implements OnInit {
  protected readonly faults = signal<Partial<Fields>>({});
  protected readonly companies = signal<readonly Option<string>[]>([]);
  protected readonly busy = signal(false);
  private readonly desk = inject(RoomDesk);
  /**
   * The key carries the room's id, so the form of one room is told apart from that of another.
   * Both functions read the desk when called, not when the component is built.
   */
  protected readonly typed = new Typed(
    () => `room/${this.desk.room.id}/data`,
    () => this.stored(),
  );
  private readonly page = inject(Page);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /**
   * Must stay below page, since field initialisers run in order. It is worked out once, so a right
   * gained later shows only in a new component.
   */
  protected readonly runsPlatform = runsPlatform(this.page.state.instagramUser, this.page.state.grounds);

  ngOnInit(): void {
    const { can, undo } = undoingLook(this.desk);
    this.desk.undoing.set({
      can,
      // Only the fields that the undo really changed lose their typed value. If it turns roomName
      // from 'Hall' back to 'Lobby', roomName is dropped, while a company typed but not saved
      // stays. The stored values must therefore be read both before and after the undo.
      undo: async () => {
        const before = this.stored();
        await undo();
        const now = this.stored();
        this.typed.drop(FIELDS.filter((field) => now[field] !== before[field]));
        this.nameTitle();
      },
    });
    void this.readCompanies();
  }

  /**
   * Takes away the fault of this field alone; the others keep theirs until they are edited or
   * checked again.
   */
  protected write(field: keyof Fields, value: string): void {
    this.typed.type({ [field]: value });
    this.faults.update((faults) => ({ ...faults, [field]: undefined }));
  }

  /**
   * The browser's own submit is stopped before anything else, as it would load the page anew.
   * Faults are marked even while another save is running, but nothing is stored then.
   */
  protected async updateData(event?: Event): Promise<void> {
    event?.preventDefault();
    const fields = this.checked();
    if (!fields || this.busy()) return;
    const before = this.stored();
    // Compares the checked values, so 'Hall ' typed over a stored 'Hall' is no change. A company
    // missing from the room equals an empty choice.
    const changed = FIELDS.filter((field) => fields[field] !== before[field]);
    const changes: Partial<RoomRecord> = Object.fromEntries(changed.map((field) => [field, fields[field]]));
    // With no changes the save counts as done without a call to the backend. If store gives false,
    // this ends before the title and the message.
    if (!(await this.typed.save(async () => !changed.length || this.store(changes)))) return;
    this.nameTitle();
    const { dialogs, text } = this.page;
    // Fields without an entry in SEEN_LATE vanish through the empty list. A changed company and
    // gamepath give both labels joined by a comma, followed by the reload text; a changed name
    // alone gives no text.
    const late = changed.flatMap((field) => SEEN_LATE[field] ?? []).map((name) => text(name));
    await dialogs.ask({
      title: text('ROOM_DATA_SAVED'),
      text: late.length ? late.join(', ') + text('ROOM_DATA_RELOAD') : '',
    });
  }

  /** People arrive where the user stands, in the same space and on the same floor. */
  protected async setPosition(): Promise<void> {
    if (this.busy()) return;
    // A missing position or coordinate counts as 0.
    const { position: { x = 0, y = 0, z = 0 } = {}, space } = this.page.state.instagramUser!;
    const { defaultPlace, defaultPlaceVec } = this.desk.room;
    // Other fields of defaultPlace are kept, and the coordinates are stored as numbers. The space
    // is compared with undefined and '' instead of being tested for truth, because 0 has to be
    // stored too.
    const changes: Partial<RoomRecord> = {
      defaultPlace: { ...defaultPlace, x: Number(x), y: Number(y), z: Number(z) },
      ...(space !== undefined && space !== '' && { defaultSpace: space }),
      // Several entrances would win over the new one.
      ...(defaultPlaceVec?.length && { defaultPlaceVec: [] }),
    };
    if (await this.store(changes)) await this.tell('ROOM_ENTRANCE_TITLE', 'ROOM_ENTRANCE_SAVED');
  }

  /** The room's title in the owner's bag is called as the room is. */
  private nameTitle(): void {
    // Called after a save or an undo, so the room already has its new name. The item's update is
    // not awaited, and its failure is only logged: the room itself is stored by then.
    const { host, room } = this.desk;
    host.view.showRoom(room, this.page.state.admin);
    updateMyItem(room, host).catch((error: unknown) => console.warn('The title keeps its name.', error));
  }

  private stored(): Fields {
    const { room } = this.desk;
    return Object.fromEntries(FIELDS.map((field) => [field, room[field] ?? ''])) as Fields;
  }

  /**
   * Gives the values ready to store, or undefined after marking what is wrong. The name is trimmed
   * and must not be empty; the video is replaced by what videoCode makes of it, where only
   * undefined counts as wrong.
   */
  private checked(): Fields | undefined {
    const fields = this.typed.form();
    const roomName = fields.roomName.trim();
    const videoBackground = videoCode(fields.videoBackground);
    if (roomName && videoBackground !== undefined) return { ...fields, roomName, videoBackground };
    // Replaces all earlier faults, and names both if both fields are wrong, so the user sees them
    // together.
    this.faults.set({
      ...(!roomName && { roomName: this.page.text('ROOM_DATA_NAMELESS') }),
      ...(videoBackground === undefined && { videoBackground: this.page.text('FILM_WRONG') }),
    });
    focusFault(this.element);
    return undefined;
  }

  /**
   * Turns a failure into false instead of throwing, so callers only have to test the result. The
   * flag is lowered in finally, after the failure dialog has been awaited, so the buttons stay
   * busy until then.
   */
  private async store(changes: Partial<RoomRecord>): Promise<boolean> {
    this.busy.set(true);
    try {
      await this.desk.change(changes);
      return true;
    } catch (error) {
      console.error('The room could not be saved.', error);
      await this.page.dialogs.fail(refusalText(error, this.page, 'ROOM_DATA_FAILED'));
      return false;
    } finally {
      this.busy.set(false);
    }
  }

  private async tell(title: TextKey, text: TextKey): Promise<void> {
    await this.page.dialogs.ask({ title: this.page.text(title), text: this.page.text(text) });
  }

  /** Those that the user runs, and the one that it belongs to. */
  private async readCompanies(): Promise<void> {
    const { instagramUser, grounds } = this.page.state;
    const own = this.desk.room.company ?? '';
    const none = { value: '', label: this.page.text('ROOM_DATA_NO_COMPANY') };
    // A first list for the time of loading: the select already has an option for the room's
    // company, labelled by its id until the names arrive.
    this.companies.set(own ? [none, { value: own, label: own }] : [none]);
    const { records } = this.desk.host.backend;
    // Read from the backend only if the state does not hold it; runsCompany needs it for the
    // filter below.
    const home = grounds?.home ?? (await records.read(documents.events().at(DEFAULT_WORLD)));
    const all = await records.list(documents.companies());
    // The room's own company is offered even to somebody who does not run it, so that the present
    // value stays among the options.
    const offered = all.filter(
      (company) => company.dbId === own || runsCompany(instagramUser, { company, home }),
    );
    this.companies.set([
      none,
      ...offered.map(({ dbId = '', name }) => ({ value: dbId, label: name || dbId })),
    ]);
  }
}
