/*
 * Shows what the user wears in the places of the body and the other things that fit there, and
 * draws the dressed figure. Both lists are computed from the bag's contents, so they follow it
 * without being told. An effect redraws the mirror when the worn things change. A change of
 * clothes goes through wear(), which hands it to Look and leaves the lists alone.
 */
import { Component, computed, effect, type ElementRef, inject, viewChild } from '@angular/core';
import type { EquipmentSlot } from '../../model/item';
import { safeUrl } from '../../model/safe-url';
import { CurrentWorld } from '../host/core/current-world';
import { IconComponent } from '../kit/icon/icon.component';
import { ThingsComponent } from '../kit/lists/things.component';
import { EmptyComponent } from '../kit/states/empty.component';
import type { TextKey } from '../texts/keys';
import { TranslateModule } from '../texts/translate.module';
import { POSES } from './compositor';
import { BagContents, shown } from './contents';
import { Look } from './look';

const PLACES: { slot: EquipmentSlot; text: TextKey }[] = [
  { slot: 'head', text: 'WEAR_HEAD' },
  { slot: 'chest', text: 'WEAR_CHEST' },
  { slot: 'legs', text: 'WEAR_LEGS' },
  { slot: 'feet', text: 'WEAR_FEET' },
];

/** The user before the mirror: what is worn, and what else there is to wear. A click puts it on or off. */
@Component({
  selector: 'bag-wardrobe',
  imports: [EmptyComponent, IconComponent, ThingsComponent, TranslateModule],
  templateUrl: './wardrobe.component.html',
  styleUrl: './wardrobe.component.css',
})
export class WardrobeComponent {
  protected readonly address = safeUrl;
  private readonly mirror = viewChild.required<ElementRef<HTMLCanvasElement>>('mirror');
  private readonly bag = inject(BagContents);
  private readonly look = inject(Look);
  private readonly current = inject(CurrentWorld);
  /** Many people press everything twice. */
  private wish = '';

  protected readonly slots = computed(() =>
    PLACES.map((place) => ({ ...place, piece: this.bag.worn().find(({ where }) => where === place.slot) })),
  );
  /**
   * Things for places that PLACES does not name are left out. Until the bag has its things, the
   * list is empty.
   */
  protected readonly drawer = computed(() =>
    (this.bag.things() ?? [])
      .filter(({ where, equipped }) => PLACES.some(({ slot }) => slot === where) && !equipped)
      .map((piece) => shown(piece)),
  );

  constructor() {
    effect(() => {
      // The value is dropped: reading it makes the effect run again when the worn things change.
      // Signals read after the first await in reflect() would not be tracked.
      this.bag.worn();
      void this.reflect();
    });
  }

  protected async wear(item: string | undefined, on: boolean): Promise<void> {
    const { host } = this.current;
    // Item and direction together are the key, such as "hat true". The same wish is dropped while
    // the first one runs, but "hat false" goes through at once.
    const wish = `${item} ${on}`;
    if (!host || !item || wish === this.wish) return;
    this.wish = wish;
    try {
      await this.look.wear(item, on, host);
    } finally {
      // Another wish may have taken the field meanwhile, and it must not be wiped. Since this runs
      // after a failure too, a failed change can be tried again.
      if (wish === this.wish) this.wish = '';
    }
  }

  /** One upright pose out of the sheet, large. */
  private async reflect(): Promise<void> {
    const sheet = document.createElement('canvas');
    await this.look.draw(sheet).catch((error: unknown) => console.warn('The look cannot be drawn.', error));
    const mirror = this.mirror().nativeElement;
    const context = mirror.getContext('2d')!;
    // The sheet has as many rows of poses as columns. For a pose 64 wide, the copy below starts at
    // 16 and takes 32.
    const [width, height] = [sheet.width / POSES, sheet.height / POSES];
    context.clearRect(0, 0, mirror.width, mirror.height);
    // The figure fills the middle half of its pose.
    context.imageSmoothingQuality = 'high';
    context.drawImage(sheet, width / 4, 0, width / 2, height, 0, 0, mirror.width, mirror.height);
  }
}
