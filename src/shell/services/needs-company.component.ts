import { Component, inject } from '@angular/core';
import { platform } from '../../model/platform';
import '../texts/requests.texts';
import { TranslateModule } from '../texts/translate.module';
import { AppDataService } from './app-data.service';

/** Tells those who have no company what one needs to announce something, and who opens it. */
@Component({
  selector: 'needs-company',
  imports: [TranslateModule],
  template: `
    @if (!state.instagramUser?.company) {
      {{ 'ANNOUNCE_NEEDS' | translate }} <a [href]="'mailto:' + address">{{ address }}</a>
    }
  `,
  styles: `
    :host {
      display: block;
      color: var(--muted);
      font-size: var(--size-small);
      overflow-wrap: anywhere;
    }
  `,
})
export class NeedsCompanyComponent {
  protected readonly address = platform.supportMail;
  protected readonly state = inject(AppDataService);
}
