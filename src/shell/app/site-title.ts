/*
 * Sets the tab's title after a navigation by running the route's title key through the
 * translations, with the product name behind it.
 */
import { inject, Injectable } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { type RouterStateSnapshot, TitleStrategy } from '@angular/router';
import { PRODUCT } from '../kit/brand/brand';
import type { TextKey } from '../texts/keys';
import { TranslationService } from '../texts/translation.service';

/** The document's title: the text of the route's `title` key, and the platform's name. */
@Injectable({ providedIn: 'root' })
export class SiteTitle extends TitleStrategy {
  private readonly title = inject(Title);
  private readonly texts = inject(TranslationService);

  override updateTitle(state: RouterStateSnapshot): void {
    const key = this.buildTitle(state) as TextKey | undefined;
    // A route without a title gives no key, and then, as for an empty text, the product name
    // stands alone.
    const screen = key && this.texts.instant(key);
    this.title.setTitle(screen ? `${screen} · ${PRODUCT}` : PRODUCT);
  }
}
