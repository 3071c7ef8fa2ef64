import { Injectable } from '@angular/core';
import { languageOf, type Language } from '../../model/user';
import { dictionary } from './dictionary';
import './common.texts';

/**
 * Texts by key. Which dictionary is in use (`setDefaultLang`) and which language is reported to others (`use`,
 * `getDefaultLanguage`) are two settings; neither changes the other.
 */
@Injectable({ providedIn: 'root' })
export class TranslationService {
  readonly pt = dictionary.pt;
  readonly es = dictionary.es;
  readonly en = dictionary.en;
  default = this.pt;
  mylanguage = 'pt';

  constructor() {
    this.setDefaultLang();
  }

  /** The language of the dictionary in use. */
  get inUse(): Language {
    return this.default === this.pt ? 'pt' : this.default === this.es ? 'es' : 'en';
  }

  /** Without a language the browser's decides. */
  setDefaultLang(language?: string | null): void {
    this.default = dictionary[languageOf(language || navigator.language)];
  }

  use(language: string): void {
    this.mylanguage = language;
  }

  getDefaultLanguage(): string {
    return this.mylanguage;
  }

  /** No text when the dictionary lacks the key. */
  instant(key: string): string | undefined {
    return this.default[key];
  }
}
