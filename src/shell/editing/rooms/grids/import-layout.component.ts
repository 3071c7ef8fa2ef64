/*
 * Turns a chosen spreadsheet into a plan, shows it line by line, and writes it to the room only
 * when the plan is applied. Reading fills either the plan or the fault signal, and choosing a file
 * again clears both first. Applying merges the planned layout with the one the room had and the
 * one in the store, notes the edit so that it can be undone, and then tells the world to update
 * its background.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { copyOf, merge } from '../../../../model/merge';
import {
  asPicture,
  layoutExample,
  layoutOf,
  markOverflow,
  mergeGrids,
  missingColumns,
  picturesToSee,
  readLayout,
  viewOf,
  type LayoutFault,
  type LayoutLine,
} from '../../../../model/room';
import { IconComponent } from '../../../kit/icon/icon.component';
import { ExcelService } from '../../../services/excel.service';
import { Page } from '../../../services/page';
import { refusalText } from '../../../services/refusals.texts';
import { readCsv } from '../../../services/sheets/csv';
import { readWorkbook } from '../../../services/sheets/workbook';
import type { TextKey } from '../../../texts/keys';
import { TranslateModule } from '../../../texts/translate.module';
import { RoomDesk } from '../room-desk';
import { noteEdit } from '../edits';
import './import.texts';

/**
 * In bytes, 16,777,216 of them; a file of exactly this size is still read.
 */
const LARGEST = 16 * 1024 * 1024;
/** Lines shown at first, and more with every press. */
const SHOWN = 100;

interface Plan {
  file: string;
  lines: readonly LayoutLine[];
  /**
   * How many lines have at least one fault, not how many faults there are.
   */
  faulty: number;
  walls: number;
}

/** Builds the room anew from a spreadsheet. It first says what each line would do, and does nothing before one agrees. */
@Component({
  selector: 'import-layout',
  imports: [IconComponent, TranslateModule],
  templateUrl: './import-layout.component.html',
  styleUrl: './import-layout.component.css',
})
export class ImportLayoutComponent {
  protected readonly plan = signal<Plan | undefined>(undefined);
  protected readonly fault = signal('');
  protected readonly busy = signal(false);
  protected readonly most = signal(SHOWN);
  /** What must be put right comes first. */
  protected readonly shown = computed(() => {
    const lines = this.plan()?.lines ?? [];
    const wrong = lines.filter(({ faults }) => faults.length);
    // With 250 lines and no fault, 100 are shown, then 200, then all 250. With three faulty lines,
    // just those three are shown, until the file is chosen again.
    return (wrong.length ? wrong : lines).slice(0, this.most());
  });
  private readonly desk = inject(RoomDesk);
  private readonly page = inject(Page);
  private readonly excel = inject(ExcelService);

  protected get before() {
    const { background = [], collisions = [] } = this.desk.room;
    return { cells: background.length, walls: collisions.length };
  }

  protected async uploadExcel(event: Event): Promise<void> {
    const field = event.target as HTMLInputElement;
    // Copied into an array first, because clearing the field below empties its own list of files.
    const files = [...(field.files ?? [])];
    // The same file can be chosen again once it has been put right.
    field.value = '';
    // Comes before every check, so that an older plan can't be applied once another file was
    // refused.
    this.forget();
    const [file] = files;
    if (!file) return;
    if (files.length > 1) return this.refuse('SHEET_ONE_FILE');
    if (file.size > LARGEST) return this.refuse('SHEET_NOT_READ');
    try {
      // The ending of the name decides the reader; anything else is taken for a workbook, and what
      // can't be read as one ends in the catch below.
      const isText = /\.(csv|tsv|txt)$/i.test(file.name);
      const bytes = new Uint8Array(await file.arrayBuffer());
      const sheet = isText ? readCsv(bytes) : readWorkbook(bytes);
      // Checked before the lines are read, so that a sheet about something else gets one message
      // naming its missing columns instead of faults on every line.
      const missing = missingColumns(sheet.columns);
      if (missing.length) return this.refuse('SHEET_OTHER', missing.join(', '));
      const lines = readLayout(sheet.lines);
      // Works on the lines themselves and has to run before the faults are counted, or lines
      // without space would be missing from the number.
      markOverflow(this.desk.room, lines);
      const faulty = lines.filter(({ faults }) => faults.length).length;
      this.plan.set({ file: file.name, lines, faulty, walls: layoutOf(lines).collisions.length });
    } catch (error) {
      console.warn('The spreadsheet was not read.', error);
      this.refuse('SHEET_NOT_READ');
    }
  }

  protected forget(): void {
    this.plan.set(undefined);
    this.fault.set('');
    this.most.set(SHOWN);
  }

  protected more(): void {
    this.most.update((most) => most + SHOWN);
  }

  protected example(): void {
    this.excel.exportAsExcelFile(layoutExample, 'room');
  }

  protected faultText({ is }: LayoutFault): TextKey {
    return FAULTS[is];
  }

  /** Takes the place of the layout that was there; what others have added meanwhile stays. */
  protected async apply({ lines }: Plan): Promise<void> {
    const { host, room } = this.desk;
    const next = layoutOf(lines);
    // The starting point for both merges. It is taken before the question below is asked, since
    // the room may change while the user thinks about it.
    const { background = [], collisions = [] } = copyOf({
      background: room.background,
      collisions: room.collisions,
    });
    const scenery = next.background.map(asPicture);
    const hasPictures = picturesToSee({ backgroundPhoto: scenery }).length > 0;
    // True just when a room now seen flat would become one of pictures. A room that is already
    // seen otherwise is changed without asking.
    const turnsRound = viewOf(room) === 'flat' && viewOf({ ...room, backgroundPhoto: scenery }) === 'photo';
    if (turnsRound && !(await this.agrees())) return;
    this.busy.set(true);
    try {
      // Each merge gets the layout from before, the new one and the stored one, in this order. The
      // callback reads `stored` rather than `room`, so that it sees what others have saved by
      // then.
      const storing = host.backend.rooms.edit(room, (stored) => ({
        background: merge(background, next.background, stored.background ?? []),
        collisions: mergeGrids(collisions, next.collisions, stored.collisions ?? []),
        // The new ones would lie unseen behind those that are there.
        ...(hasPictures &&
          !stored.background3d?.length && { backgroundPhoto: undefined, defaultSpace: undefined }),
      }));
      // Gets the promise before it is awaited, as saveGrid does it.
      noteEdit(room.id, storing);
      await storing;
      // Sent after the store has accepted the edit; a failed one skips this and leaves the plan in
      // place for another try.
      host.world.send('updateBackground', { data: false });
      this.forget();
      await this.page.dialogs.ask({
        title: this.page.text('SHEET_DONE'),
        text: this.page.text('SHEET_DONE_TEXT'),
      });
    } catch (error) {
      console.error('The imported layout was not stored.', error);
      this.fault.set(refusalText(error, this.page, 'SHEET_NOT_SAVED'));
    } finally {
      this.busy.set(false);
    }
  }

  private async agrees(): Promise<boolean> {
    const { confirmed } = await this.page.dialogs.ask({
      title: this.page.text('SHEET_ROUND'),
      text: this.page.text('SHEET_ROUND_TEXT'),
      confirm: this.page.text('SHEET_APPLY'),
      cancel: this.page.text('CANCEL'),
      danger: true,
      focusConfirm: false,
    });
    return confirmed;
  }

  private refuse(why: TextKey, detail = ''): void {
    // An empty detail is filtered out, so no space trails behind the message.
    this.fault.set([this.page.text(why), detail].filter(Boolean).join(' '));
  }
}

/**
 * The Record type demands a text for each kind of fault, so a new kind doesn't compile until it
 * has one here.
 */
const FAULTS: Record<LayoutFault['is'], TextKey> = {
  noNumber: 'SHEET_NO_NUMBER',
  noSize: 'SHEET_NO_SIZE',
  noAddress: 'SHEET_NO_ADDRESS',
  missing: 'SHEET_MISSING',
  noSpace: 'SHEET_NO_SPACE',
};
