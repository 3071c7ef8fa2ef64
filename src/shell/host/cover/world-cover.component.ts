import { Component, computed, DestroyRef, inject, input } from '@angular/core';
import { DecimalPipe } from '@angular/common';
import { reload } from '../../../backend/server-back';
import { PLAZA_ADDRESS } from '../../../model/platform';
import { AppDataService } from '../../services/app-data.service';
import { TranslateModule } from '../../texts/translate.module';
import { KEPT_OUT } from '../../texts/kept-out';
import type { EntryFault, HostView } from '../core/view';

const FAULTS = {
  ...KEPT_OUT,
  empty: { title: 'COVER_EMPTY', text: 'COVER_EMPTY_TEXT' },
  event: { title: 'COVER_NO_EVENT', text: 'COVER_OTHER_ROOM' },
  backend: { title: 'COVER_NO_BACKEND', text: 'COVER_NO_BACKEND_TEXT' },
  page: { title: 'COVER_NO_PAGE', text: 'COVER_NO_PAGE_TEXT' },
} as const satisfies Record<EntryFault, object>;

/** What may be otherwise in a moment. */
const PASSING: readonly (EntryFault | undefined)[] = ['backend', 'page', 'full'];

/** Lies over the world until it can be seen: where one is going, how far it is, and how to walk there. */
@Component({
  selector: 'world-cover',
  imports: [DecimalPipe, TranslateModule],
  templateUrl: './world-cover.component.html',
  styleUrl: './world-cover.component.css',
})
export class WorldCoverComponent {
  readonly view = input.required<HostView>();
  protected readonly words = computed(() => FAULTS[this.view().fault()!]);
  protected readonly passes = computed(() => PASSING.includes(this.view().fault()));
  protected readonly state = inject(AppDataService);
  protected readonly plaza = PLAZA_ADDRESS;
  protected readonly plazaPicture = '/assets/site/plaza.webp';
  protected readonly touch = matchMedia('(pointer: coarse)').matches;

  constructor() {
    // This cover takes the place of the first one, on the same picture. Another one may lead elsewhere.
    document.getElementById('goingTo')?.remove();
    inject(DestroyRef).onDestroy(() => document.documentElement.style.removeProperty('--going-to'));
  }

  protected readonly reload = reload;
}
