/*
 * Plays through both ways of choosing a language against a stubbed browser: a switch to English,
 * then a remembered Spanish, which has to win over it and over the browser's Portuguese.
 */
import '@angular/compiler';
import { Injector } from '@angular/core';
import { expect, test, vi } from 'vitest';
import { TranslationService } from '../texts/translation.service';
import { SiteLanguage } from './site-language';

test('the language chosen last counts, whether in the header or on signing up', () => {
  const kept = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    // The real storage answers null for a missing key, where a Map gives undefined.
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
  });
  vi.stubGlobal('navigator', { language: 'pt' });
  vi.stubGlobal('document', { documentElement: {} });
  const providers = [TranslationService, SiteLanguage].map((provide) => ({ provide, deps: [] }));
  const injector = Injector.create({ providers });
  const language = injector.get(SiteLanguage);
  language.choose('en');
  language.remember('es');
  language.speak();
  expect(injector.get(TranslationService).instant('CANCEL')).toBe('Cancelar');
  // "Cancelar" is Portuguese as well as Spanish, so this line is what tells the two apart.
  expect(document.documentElement.lang).toBe('es');
});
