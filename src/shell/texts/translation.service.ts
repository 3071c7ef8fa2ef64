import { Injectable, signal } from '@angular/core';
import { languageOf, type Language } from '../../model/user';
import { dictionary } from './dictionary';
import './common.texts';
import type { TextKey } from './keys';

/**
 * Texts by key. Which dictionary is in use (`setDefaultLang`) and which language is reported to others (`use`,
 * `getDefaultLanguage`) are two settings; neither changes the other.
 */
@Injectable({ providedIn: 'root' })
export class TranslationService {
  readonly pt = dictionary.pt;
  readonly es = dictionary.es;
  readonly en = dictionary.en;
  private readonly used = signal(this.pt);
  mylanguage = 'pt';

  constructor() {
    this.setDefaultLang();
  }

  /** The dictionary in use. What was computed from it is computed anew when it changes. */
  get default(): Record<string, string> {
    return this.used();
  }

  /** The language of the dictionary in use. */
  get inUse(): Language {
    return this.default === this.pt ? 'pt' : this.default === this.es ? 'es' : 'en';
  }

  /** Without a language the browser's decides. */
  setDefaultLang(language?: string | null): void {
    this.used.set(dictionary[languageOf(language || navigator.language)]);
  }

  use(language: string): void {
    this.mylanguage = language;
  }

  getDefaultLanguage(): string {
    return this.mylanguage;
  }

  instant(key: TextKey): string {
    return this.default[key]!;
  }
}
