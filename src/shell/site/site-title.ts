import { inject, Injectable } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { type RouterStateSnapshot, TitleStrategy } from '@angular/router';
import { PRODUCT } from '../kit/brand/brand';
import type { TextKey } from '../texts/keys';
import { TranslationService } from '../texts/translation.service';

/** The document's title: what the page calls itself, else the text of the route's `title` key, and the platform's name. */
@Injectable({ providedIn: 'root' })
export class SiteTitle extends TitleStrategy {
  private readonly title = inject(Title);
  private readonly texts = inject(TranslationService);
  private ofRoute?: string;
  private own?: string;

  override updateTitle(state: RouterStateSnapshot): void {
    const key = this.buildTitle(state) as TextKey | undefined;
    this.ofRoute = key && this.texts.instant(key);
    this.write();
  }

  /** A page whose name stands in a record says it, and takes it back when it goes. */
  call(own: string | undefined): void {
    this.own = own;
    this.write();
  }

  private write(): void {
    const screen = this.own ?? this.ofRoute;
    this.title.setTitle(screen ? `${screen} · ${PRODUCT}` : PRODUCT);
  }
}
