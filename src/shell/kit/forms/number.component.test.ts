/*
 * Checks that an arrow key leads to a usable number whatever the field held: NaN and nothing count
 * as 0, a fraction keeps its part.
 */
import '@angular/compiler';
import { Injector, runInInjectionContext } from '@angular/core';
import { expect, test } from 'vitest';
import { TranslationService } from '../../texts/translation.service';
import { NumberComponent } from './number.component';

test.each([
  ['a price that was no number', NaN, 1],
  ['nothing', undefined, 1],
  ['a fraction', 0.2, 1.2],
])('the arrows lead on from %s', (_what, value, next) => {
  // The component injects this service while it is built, so it needs a context.
  const injector = Injector.create({ providers: [{ provide: TranslationService, useValue: {} }] });
  const field = runInInjectionContext(injector, () => new NumberComponent<number | undefined>());
  field.value.set(value);
  field['by'](1, new Event('keydown'));
  expect(field.value()).toBe(next);
});
