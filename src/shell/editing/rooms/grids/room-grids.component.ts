/*
 * Lets the user choose a grid, a value, a tool and a size, and sends that choice to the world,
 * where the painting itself takes place. The signals hold the choice, and every change of tool,
 * size or colour ends in one message built from all of them. No grid chosen means that nobody is
 * painting: nothing is sent then, and undo turns from single strokes to stored edits. Leaving the
 * component ends the painting.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, effect, inject, type OnDestroy, signal } from '@angular/core';
import type { GridTool } from '../../../../bridge/to-world';
import { SILENT_ZONE, STREAM_ZONE, viewOf, ZONE_COLOURS, type GridName } from '../../../../model/room';
import { GAME_FRAME } from '../../../host/core/world-port';
import { IconComponent } from '../../../kit/icon/icon.component';
import type { IconName } from '../../../kit/icon/icons';
import { RowComponent } from '../../../kit/lists/row.component';
import { refusalText } from '../../../services/refusals.texts';
import type { TextKey } from '../../../texts/keys';
import { TranslateModule } from '../../../texts/translate.module';
import { RoomDesk } from '../room-desk';
import { undoingLook } from '../edits';
import { hearWorld } from '../spaces/heard';
import { Page } from '../../../services/page';
import { ImportLayoutComponent } from './import-layout.component';
import './grids.texts';

/**
 * The world has no rubber of its own: it is sent as a brush with the value -1.
 */
type Tool = GridTool | 'rubber';

/** Has the user paint onto the room's floor where nobody walks, where one is hardly seen, and where people talk apart. */
@Component({
  selector: 'room-grids',
  imports: [IconComponent, ImportLayoutComponent, NgTemplateOutlet, RowComponent, TranslateModule],
  templateUrl: './room-grids.component.html',
  styleUrl: './room-grids.component.css',
})
export class RoomGridsComponent implements OnDestroy {
  protected readonly kinds: readonly { grid: GridName; icon: IconName; text: TextKey }[] = [
    { grid: 'collisions', icon: 'ban', text: 'GRID_WALLS' },
    { grid: 'transparencies', icon: 'hide', text: 'GRID_FAINT' },
  ];
  protected readonly tools: readonly { id: Tool; icon: IconName; text: TextKey }[] = [
    { id: 'brush', icon: 'brush', text: 'GRID_BRUSH' },
    { id: 'box', icon: 'square', text: 'GRID_BOX' },
    { id: 'rubber', icon: 'eraser', text: 'GRID_RUBBER' },
    { id: 'walk', icon: 'walkTo', text: 'GRID_WALK' },
  ];
  protected readonly sizes = [1, 3, 5];
  /**
   * Zone values start at 1, so the first colour has the value 1. Zones without an entry in SIGNS
   * get the plain name and no icon.
   */
  protected readonly zones = ZONE_COLOURS.map((colour, at) => ({
    value: at + 1,
    colour,
    icon: SIGNS[at + 1]?.icon,
    text: SIGNS[at + 1]?.text ?? ('GRID_ZONE' as const),
  }));

  protected readonly grid = signal<GridName | undefined>(undefined);
  protected readonly color = signal(1);
  protected readonly tool = signal<Tool>('brush');
  protected readonly size = signal(1);
  /**
   * Talk zones aren't among the kinds, so they get their heading from the fallback, as does the
   * state with no grid chosen.
   */
  protected readonly heading = computed<TextKey>(
    () => this.kinds.find(({ grid }) => grid === this.grid())?.text ?? 'GRID_TALKS',
  );
  private readonly desk = inject(RoomDesk);
  private readonly page = inject(Page);
  /** Insert and Delete, pressed in the world, choose between brush and rubber. */
  private readonly end = hearWorld((told) => {
    // Acts only if the wish differs from the tool in use. With the rubber, a wish to paint brings
    // the brush; with the box, the same wish changes nothing, and the box stays.
    if (told.does === 'brush' && told.paints === (this.tool() === 'rubber'))
      this.use(told.paints ? 'brush' : 'rubber');
  });

  /** Stroke by stroke while one paints, and what was stored afterwards. */
  constructor() {
    effect(() => this.desk.pointing.set(this.grid() !== undefined));
    const stored = undoingLook(this.desk);
    // The grid is looked at on each call, not once here, so the same undo button changes its
    // meaning as soon as painting starts or ends.
    this.desk.undoing.set({
      can: () => this.grid() !== undefined || stored.can(),
      undo: () => (this.grid() ? this.desk.host.world.send('undoGrid') : stored.undo()),
    });
  }

  /** A spreadsheet can make a room of pictures out of one with a floor. */
  protected get hasFloor(): boolean {
    return viewOf(this.desk.room) !== 'photo';
  }

  /** Whoever turns to something else keeps what they have painted. */
  ngOnDestroy(): void {
    this.end();
    this.done();
  }

  protected paint(grid: GridName): void {
    // Has to be set before the tool, because `tell` sends nothing without a grid.
    this.grid.set(grid);
    this.use('brush');
  }

  protected chooseColor(color: number): void {
    this.color.set(color);
    this.grid.set('localTalks');
    // The box is kept, so that several zones can be drawn with it in a row; the rubber and walking
    // give way to the brush, since choosing a colour means painting.
    this.use(this.tool() === 'box' ? 'box' : 'brush');
  }

  protected use(tool: Tool): void {
    this.tool.set(tool);
    this.tell();
  }

  protected widen(size: number): void {
    this.size.set(size);
    this.tell();
  }

  protected paintByKeys(): void {
    // Walking doesn't paint, so the keys would have nothing to do with it.
    if (this.tool() === 'walk') this.use('brush');
    this.desk.host.toasts.show(this.page.text('GRID_KEYS'), 'brush');
    // Key presses reach the world only while its frame has the focus.
    document.getElementById(GAME_FRAME)?.focus();
  }

  protected done(): void {
    // Read before it is cleared, as the closing message still has to name the grid.
    const type = this.grid();
    this.grid.set(undefined);
    this.tool.set('brush');
    // The value 0 ends the painting. Without a grid nothing is sent, so calling this twice does no
    // harm.
    if (type) this.desk.host?.world.send('setRoomGrid', { gridEditValue: 0, type });
  }

  protected async eraseCollision(): Promise<void> {
    const { confirmed } = await this.page.dialogs.ask({
      title: this.page.text('GRID_WALLS'),
      text: this.page.text('GRID_ERASE_ASK'),
      confirm: this.page.text('GRID_REMOVE'),
      cancel: this.page.text('CANCEL'),
      danger: true,
    });
    if (!confirmed) return;
    // Goes through the desk and not through the world, so it works with no grid open.
    await this.desk
      .change({ collisions: [] })
      .catch((error: unknown) => this.page.dialogs.fail(refusalText(error, this.page, 'GRID_NOT_SAVED')));
  }

  private tell(): void {
    const [type, tool] = [this.grid(), this.tool()];
    if (!type) return;
    // Only talk zones tell values apart. Zone 3 with the box sends 3 and "box"; with the rubber it
    // sends -1 and "brush", in the same size.
    const value = type === 'localTalks' ? this.color() : 1;
    this.desk.host.world.send('setRoomGrid', {
      type,
      gridEditValue: tool === 'rubber' ? -1 : value,
      tool: tool === 'rubber' ? 'brush' : tool,
      size: this.size(),
    });
  }
}

/**
 * Keyed by zone value, the same number that the list of zones counts from 1.
 */
const SIGNS: Record<number, { icon: IconName; text: TextKey }> = {
  [STREAM_ZONE]: { icon: 'video', text: 'GRID_STAGE' },
  [SILENT_ZONE]: { icon: 'microphoneOff', text: 'GRID_SILENT' },
};
