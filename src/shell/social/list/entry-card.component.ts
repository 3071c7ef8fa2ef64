import { Component, input, output } from '@angular/core';
import { safeUrl } from '../../../model/safe-url';
import type { SocialEntry } from '../../../model/social';
import { IconComponent } from '../../kit/icon/icon.component';
import { AvatarComponent } from '../../kit/lists/avatar.component';
import { TranslateModule } from '../../texts/translate.module';

/** A place on its card: what one sees there, who made it, how many looked in. */
@Component({
  selector: 'entry-card',
  imports: [AvatarComponent, IconComponent, TranslateModule],
  templateUrl: './entry-card.component.html',
  styleUrl: './entry-card.component.css',
})
export class EntryCardComponent {
  readonly entry = input.required<SocialEntry>();
  /** It is among the first that one sees: its picture doesn't wait. */
  readonly soon = input(false);
  readonly looked = output();
  readonly entered = output();
  readonly asked = output();
  /** Not computed: whoever edits the card changes the entry itself. */
  protected picture(): string | undefined {
    const { photo, small } = this.entry();
    return safeUrl(small && small.of === photo ? small.src : photo);
  }
}
