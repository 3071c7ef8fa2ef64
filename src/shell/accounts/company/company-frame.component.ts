import { Component, input } from '@angular/core';
import { LogoComponent } from '../../kit/brand/logo.component';
import type { TextKey } from '../../texts/keys';
import { TranslateModule } from '../../texts/translate.module';
import type { CompanyPage } from './company-page';

/** The company's picture and logo around a form. */
@Component({
  selector: 'company-frame',
  imports: [LogoComponent, TranslateModule],
  templateUrl: './company-frame.component.html',
  styleUrl: './company-frame.component.css',
})
export class CompanyFrameComponent {
  readonly page = input.required<CompanyPage>();
  /** Key of the heading; the company's name follows it. */
  readonly heading = input.required<TextKey>();
  /** The picture is too small to fill half a screen. */
  protected small = false;
}
