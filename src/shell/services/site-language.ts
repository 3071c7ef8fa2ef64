import { inject, Injectable } from '@angular/core';
import { deviceStorage } from '../../backend/storage';
import type { Language } from '../../model/user';
import { TranslationService } from '../texts/translation.service';
import { chosenLanguage, declareLanguage, LANGUAGE_KEY } from './declared-language';

/** Set on a device whose user doesn't want to be offered the whole screen again. */
export const NO_FULL_SCREEN = 'noFullScreen';

/**
 * The language of the site's own pages: what the visitor chose here, else the user's, else the browser's. A page
 * that speaks it calls `speak` before its first text.
 */
@Injectable({ providedIn: 'root' })
export class SiteLanguage {
  private readonly texts = inject(TranslationService);
  /** Changes when the visitor switches, so that the root view builds the page anew. */
  switched = 0;

  speak(): void {
    this.texts.setDefaultLang(chosenLanguage());
    declareLanguage();
  }

  choose(language: Language): void {
    this.remember(language);
    this.switched++;
  }

  /** Of all choices the last one counts, wherever it was made. The page stays as it is and speaks the language. */
  remember(language: Language): void {
    deviceStorage.setItem(LANGUAGE_KEY, language);
    this.speak();
  }
}
