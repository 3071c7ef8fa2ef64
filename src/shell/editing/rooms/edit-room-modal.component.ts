/*
 * Shows a side panel that holds either the list of sections or one tool. Choosing a row loads that
 * section's component and puts its class into `tool`, which the template renders; going back
 * empties the signal, and the list returns. The RoomDesk provided here is also what a tool
 * injects: the tool sets `undoing` and `pointing` on it, and the panel reads them for its undo
 * button and its `aside` input. Opening switches edit mode on in the page state and the world, and
 * closing switches it off.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, inject, type OnDestroy, type OnInit, signal, type Type, viewChild } from '@angular/core';
import { CurrentWorld } from '../../host/core/current-world';
import { IconComponent } from '../../kit/icon/icon.component';
import { RowComponent } from '../../kit/lists/row.component';
import type { Screens } from '../../kit/openers/screens';
import { SidePanelComponent } from '../../kit/panel/side-panel.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import { Page } from '../../services/page';
import { RoomDesk } from './room-desk';
import './room-editor.texts';
import { sections, type RoomSection } from './sections';
import { takeUndoKey } from './undo';

/** The room editor: stands beside the world, with one tool at a time. */
@Component({
  selector: 'edit-room-modal',
  imports: [IconComponent, NgComponentOutlet, RowComponent, SidePanelComponent, TranslateModule],
  providers: [RoomDesk],
  template: `
    <kit-side-panel
      id="editRoomModal"
      width="25rem"
      [heading]="heading() | translate"
      [aside]="desk.pointing()"
      (opened)="opened()"
      (closed)="closed()"
    >
      @if (tool()) {
        <div class="steps" steps>
          <button type="button" class="button back" (click)="back()">
            <kit-icon name="left" /><span>{{ 'ROOM_EDITOR_BACK' | translate }}</span>
          </button>
          @if (desk.undoing(); as undoing) {
            <button
              type="button"
              class="button"
              title="Ctrl+Z"
              [disabled]="!undoing.can()"
              data-quick
              (click)="undoing.undo()"
            >
              <kit-icon name="undo" /><span>{{ 'ROOM_EDITOR_UNDO' | translate }}</span>
            </button>
          }
        </div>
      }
      @if (tool(); as tool) {
        <ng-container *ngComponentOutlet="tool" />
      } @else {
        <ul class="sheet-body">
          @for (section of sections; track section.id) {
            <li
              kit-row
              [icon]="section.icon"
              [heading]="section.text | translate"
              [detail]="section.hint | translate"
              (chosen)="show(section)"
            ></li>
          }
        </ul>
      }
    </kit-side-panel>
  `,
  styleUrl: './edit-room-modal.component.css',
})
export class EditRoomComponent implements OnInit, OnDestroy {
  protected readonly sections = sections;
  protected readonly tool = signal<Type<unknown> | undefined>(undefined);
  protected readonly heading = signal<TextKey>('ROOM_EDITOR');
  protected readonly desk = inject(RoomDesk);
  private readonly page = inject(Page);
  private readonly current = inject(CurrentWorld);
  private readonly panel = viewChild.required(SidePanelComponent);
  /**
   * The section asked for last, so that a slow load can't replace a later choice.
   */
  private wanted?: RoomSection;
  /**
   * Both start as functions that do nothing, so they can be called before anything was registered
   * or opened.
   */
  private end = () => {};
  private leaveKey = () => {};

  ngOnInit(): void {
    this.end = this.page.open.register('editRoomModalClick', ({ param }) => this.reloadData(param));
  }

  ngOnDestroy(): void {
    this.end();
    this.leaveKey();
  }

  /** Opens with what was handed over. */
  reloadData(place?: Screens['editRoomModal']['param']): void {
    const { object } = this.page.state;
    // Taken once: left in place, it would turn up again at the next opening.
    this.page.state.object = null;
    // Without a `tokenId` the object doesn't count as an item, and one from an earlier opening is
    // cleared.
    this.desk.item.set(object && 'tokenId' in object ? object : undefined);
    // The world's map opens the editor to lay out a plot where somebody has pointed.
    this.desk.mapPoint.set(place?.kind === 'editMap' ? place.position : undefined);
    // Comes before `show`, which swaps the tool only after its load: the former tool would stay
    // visible until then.
    this.back();
    // 'editMap' leads to the section 'plots'; other kinds are section ids themselves. Without a
    // place or a matching section, the list stays.
    const first = place && (place.kind === 'editMap' ? 'plots' : place.kind);
    const section = sections.find(({ id }) => id === first);
    if (section) void this.show(section);
  }

  /** In the world, the room's things can be moved and opened; on the map, plots can be laid out. */
  protected toggleEditing(editing: boolean): void {
    this.page.state.edit = editing;
    this.current.host?.world.send('roomEdit', { object: editing });
  }

  protected opened(): void {
    this.toggleEditing(true);
    // Lets go of an earlier key handler, should the panel open twice without closing.
    this.leaveKey();
    this.leaveKey = takeUndoKey(() => {
      // Read at each key press, because the undo steps change with the tool.
      const undoing = this.desk.undoing();
      if (undoing?.can()) undoing.undo();
    });
  }

  protected closed(): void {
    this.leaveKey();
    this.toggleEditing(false);
    // Also clears `wanted`, so a load still under way no longer brings up its tool.
    this.back();
  }

  protected async show(section: RoomSection): Promise<void> {
    this.wanted = section;
    const tool = await section.load();
    // The user may have chosen another one meanwhile, or closed the editor.
    if (this.wanted !== section) return;
    this.tool.set(tool);
    this.heading.set(section.text);
    this.panel().toTop();
  }

  protected back(): void {
    this.wanted = undefined;
    this.tool.set(undefined);
    // The desk outlives the tool, so its undo steps and pointing must be cleared by hand.
    this.desk.undoing.set(undefined);
    this.desk.pointing.set(false);
    this.heading.set('ROOM_EDITOR');
  }
}
