/*
 * Merges two edits of one group, made with no redraw between them.
 */
import '@angular/compiler';
import { Injector, runInInjectionContext } from '@angular/core';
import { expect, test } from 'vitest';
import type { Values } from '../../../../model/actions/fields/field';
import { Here } from '../here.service';
import { FieldsComponent } from './fields.component';

test('two numbers of one group that are typed before the page has drawn the first both stay', () => {
  const injector = Injector.create({ providers: [{ provide: Here, useValue: {} }] });
  const fields = runInInjectionContext(injector, () => new FieldsComponent());
  let values: Values = { size: { min: 1, max: 2 } };
  // The component's inputs stay unset here, so it sees the values only through the function it
  // emits: size becomes { min: '3', max: 2 } first, then { min: '3', max: '4' }.
  fields.changed.subscribe((change) => (values = { ...values, ...change(values) }));
  const typed = (value: string) => ({ target: { value } }) as unknown as Event;
  fields['setEnd']('size', 'min', typed('3'));
  fields['setEnd']('size', 'max', typed('4'));
  expect(values).toEqual({ size: { min: '3', max: '4' } });
});
