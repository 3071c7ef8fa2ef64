import '@angular/compiler';
import { signal } from '@angular/core';
import { beforeEach, expect, test } from 'vitest';
import { newDevice } from './testing';
import { Typed } from './typed';

const room = signal({ id: '1', name: 'Praça', film: '' });
const open = () =>
  new Typed(
    () => `room/${room().id}`,
    () => ({ name: room().name, film: room().film }),
  );

beforeEach(() => {
  newDevice();
  room.set({ id: '1', name: 'Praça', film: '' });
});

test('others change what nobody has touched, and another record has its own texts', () => {
  const form = open();
  form.type({ name: 'Largo' });
  room.update((now) => ({ ...now, name: 'Feira', film: 'a.mp4' }));
  expect(form.form()).toEqual({ name: 'Largo', film: 'a.mp4' });
  room.set({ id: '2', name: 'Oficina', film: '' });
  expect(form.form()).toEqual({ name: 'Oficina', film: '' });
  room.set({ id: '1', name: 'Feira', film: '' });
  expect(open().changes()).toEqual({ name: 'Largo' });
});

test('the old text doesn’t come back while the record that was saved is on its way, nor once others change it', async () => {
  const form = open();
  form.type({ name: 'Largo' });
  const saving = form.save(async () => true);
  form.type({ film: 'b.mp4' });
  await saving;
  expect([form.form(), form.changes()]).toEqual([{ name: 'Largo', film: 'b.mp4' }, { film: 'b.mp4' }]);
  for (const name of ['Largo', 'Praça']) {
    room.update((now) => ({ ...now, name }));
    expect(form.form().name).toBe(name);
  }
  expect(open().changes()).toEqual({ film: 'b.mp4' });
});
