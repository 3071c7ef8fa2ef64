import { Component, input, output } from '@angular/core';
import { BACK, type Choice, type OpenDialog } from '../../model/npc-dialog';
import { safeUrl } from '../../model/safe-url';
import { AvatarComponent } from '../kit/lists/avatar.component';
import { IconComponent } from '../kit/icon/icon.component';
import { TranslateModule } from '../texts/translate.module';
import './npc.texts';

const FILM = /\.(mp4|webm|ogv)(\?|$)/i;

/** What a character says, what is shown with it, and what can be answered. */
@Component({
  selector: 'talk-view',
  imports: [AvatarComponent, IconComponent, TranslateModule],
  templateUrl: './talk-view.component.html',
  styleUrl: './talk-view.component.css',
})
export class TalkViewComponent {
  readonly talk = input.required<OpenDialog>();
  readonly name = input<string>();
  /** What the user has just said. */
  readonly said = input<string>();
  readonly pending = input<Choice>();
  readonly thinking = input(false);
  readonly chosen = output<Choice>();
  readonly expanded = output();
  protected readonly BACK = BACK;
  protected readonly address = safeUrl;
  protected readonly isFilm = (video: string) => FILM.test(video);

  /** Players of other sites start by themselves and take commands. */
  protected framed(video: string): string | undefined {
    const address = safeUrl(video);
    return address && `${address}${address.includes('?') ? '&' : '?'}autoplay=1&enablejsapi=1`;
  }
}
