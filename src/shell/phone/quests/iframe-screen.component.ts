/*
 * Shows the page whose address was handed over in `param`, under its host name as the heading. The
 * address goes through `safeUrl` first, and when nothing comes back the empty state stands in
 * place of the frame. All of it is settled once, in the constructor.
 */
import { Component, inject } from '@angular/core';
import { safeUrl } from '../../../model/safe-url';
import { EmptyComponent } from '../../kit/states/empty.component';
import { TranslateModule } from '../../texts/translate.module';
import { PhonePageComponent } from '../page.component';
import { Phone } from '../phone.service';

/** Another page inside the phone, by the address in `param`. */
@Component({
  selector: 'iframe-screen',
  imports: [EmptyComponent, PhonePageComponent, TranslateModule],
  template: `
    <phone-page [heading]="host">
      @if (frame) {
        <iframe
          sandbox="allow-scripts allow-same-origin allow-forms allow-popups"
          [title]="host"
          [src]="frame | safe"
        ></iframe>
      } @else {
        <kit-empty
          icon="external"
          [heading]="'NOTHING_HERE' | translate"
          [text]="'WEB_EMPTY_TEXT' | translate"
        />
      }
    </phone-page>
  `,
  styles: `
    iframe {
      flex: 1;
      min-height: 0;
      border: 0;
      border-radius: var(--radius);
      background: #fff;
    }
  `,
})
export class IframeScreenComponent {
  protected readonly frame: string | undefined;
  protected readonly host: string;

  constructor() {
    const phone = inject(Phone);
    this.frame = safeUrl(phone.handed('iframe'));
    // The place is shared by other screens, so the address is taken out once it is read.
    phone.state.param = undefined;
    // The second argument lets a relative address be read as well, which `new URL` would otherwise
    // refuse with an exception. Without an address the heading is empty.
    this.host = this.frame ? new URL(this.frame, location.href).hostname : '';
  }
}
