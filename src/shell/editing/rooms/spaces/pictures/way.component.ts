/*
 * Edits one way of the picture in view: its measures, its single numbers and the marker it shows.
 * It keeps no copy of the way, which comes in as an input, while changes go out through the
 * PicturesDesk. That desk is injected from the panel around it, so both work on the same tour and
 * the same waiting edits.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { SpaceTransition } from '../../../../../model/room';
import { NumberComponent } from '../../../../kit/forms/number.component';
import { SliderComponent } from '../../../../kit/forms/slider.component';
import { TextComponent } from '../../../../kit/forms/text.component';
import { IconComponent } from '../../../../kit/icon/icon.component';
import { ThingsComponent, type Thing } from '../../../../kit/lists/things.component';
import { TranslateModule } from '../../../../texts/translate.module';
import { TranslationService } from '../../../../texts/translation.service';
import { RoomDesk } from '../../room-desk';
import { PicturesDesk } from './pictures-desk';
import { axisOf, MEASURES, NUMBERS } from './way-numbers';

/** One way from a picture to another, and its marker. */
@Component({
  selector: 'room-way',
  imports: [IconComponent, NumberComponent, SliderComponent, TextComponent, ThingsComponent, TranslateModule],
  templateUrl: './way.component.html',
  styleUrl: '../spaces.css',
  // Its parts stand in the column of the panel.
  styles: ':host { display: contents; }',
})
export class WayComponent {
  readonly way = input.required<SpaceTransition>();
  readonly target = input.required<string>();
  protected readonly desk = inject(PicturesDesk);
  protected readonly measures = MEASURES;
  protected readonly numbers = NUMBERS;
  protected readonly axisOf = axisOf;
  protected readonly markers = computed(() => this.markersOf());
  private readonly room = inject(RoomDesk);
  private readonly texts = inject(TranslationService);

  /** The disc, or one of the room's icons in its place. */
  protected mark(id: string): void {
    // The disc has the empty id, which becomes undefined and so overrides an icon set earlier. The
    // desk applies this to the way it has chosen itself, not to the `way` input, so the two must
    // be the same.
    this.desk.changeWay({ media: id || undefined });
  }

  private markersOf(): Thing[] {
    // An icon needs an id, as an empty one would mean the disc, and at least one image to show.
    const icons = (this.room.room.textures?.icons ?? []).filter(({ id, i2d, i3d }) => id && (i2d || i3d));
    // With no icon there is nothing to choose between, so the disc is not listed alone.
    if (!icons.length) return [];
    const disc: Thing = { id: '', name: this.texts.instant('WAY_DISC'), icon: 'arrowUp' };
    return [disc, ...icons.map(({ id, name, i2d, i3d }) => ({ id: String(id), name, picture: i2d || i3d }))];
  }
}
