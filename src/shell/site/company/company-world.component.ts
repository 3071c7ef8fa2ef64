import { Component, input, ViewEncapsulation } from '@angular/core';
import { TranslateModule } from '../../texts/translate.module';
import './company.texts';

/** A company page's own content, or its world in the place of that. */
@Component({
  selector: 'company-world',
  imports: [TranslateModule],
  template: `
    @if (entered()) {
      <iframe
        id="gameFrame"
        data-alone
        allow="camera; microphone; autoplay; fullscreen; display-capture; clipboard-write; xr-spatial-tracking"
        [title]="name() || ('COMPANY_WORLD' | translate)"
        [attr.src]="address() | safe"
        (load)="takeKeys($event)"
      ></iframe>
    } @else {
      <div [id]="block()"><ng-content /></div>
      <iframe id="gameFrame" hidden title=""></iframe>
    }
  `,
  styleUrl: './company-world.component.css',
  // The footer makes room for the world.
  encapsulation: ViewEncapsulation.None,
})
export class CompanyWorldComponent {
  /** Id of the element that holds the content. */
  readonly block = input.required<string>();
  readonly entered = input.required<boolean>();
  readonly address = input.required<string>();
  readonly name = input<string>();

  /** Whoever has just come in wants to walk. */
  protected takeKeys({ target }: Event): void {
    (target as HTMLIFrameElement).contentWindow?.focus();
  }
}
