/*
 * Checks how `Typed` keeps what a user typed apart from the record beneath it. A form gets two
 * functions, one for the record's key and one for its present texts; the tests change the record
 * and then compare `form()`, the texts as shown, with `changes()`, those typed and not yet saved.
 * A second form under the same key shows what was kept outside the first. Storage and room start
 * afresh before each test.
 */
import '@angular/compiler';
import { signal } from '@angular/core';
import { beforeEach, expect, test } from 'vitest';
import { newDevice } from './testing';
import { Typed } from './typed';

const room = signal({ id: '1', name: 'Praça', film: '' });
/**
 * Both functions read `room` when they are called, so an open form follows it to another id.
 */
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

test('a form that stays open while its user goes to another room leaves what was typed in the first one', () => {
  // As the page's shared state, which is no signal.
  const state = { room: { id: '1', name: 'Praça' } };
  const form = new Typed(
    () => `room/${state.room.id}`,
    () => ({ name: state.room.name }),
  );
  form.type({ name: 'Largo' });
  state.room = { id: '2', name: 'Oficina' };
  expect([form.form(), form.changes()]).toEqual([{ name: 'Oficina' }, {}]);
  state.room = { id: '1', name: 'Praça' };
  expect(form.changes()).toEqual({ name: 'Largo' });
});

test('two fields saved one right after the other both stay as they were saved', async () => {
  const form = open();
  // The room keeps its old texts throughout, so the form itself must hold on to what it saved.
  for (const fields of [{ name: 'Largo' }, { film: 'b.mp4' }]) {
    form.type(fields);
    await form.save(async () => true);
  }
  expect(form.form()).toEqual({ name: 'Largo', film: 'b.mp4' });
});

test('the old text doesn’t come back while the record that was saved is on its way, nor once others change it', async () => {
  const form = open();
  form.type({ name: 'Largo' });
  const saving = form.save(async () => true);
  // Typed while the save is under way, so it still counts as a change afterwards, unlike the name.
  form.type({ film: 'b.mp4' });
  await saving;
  expect([form.form(), form.changes()]).toEqual([{ name: 'Largo', film: 'b.mp4' }, { film: 'b.mp4' }]);
  // First the saved name arrives, then others set the old one again. By then the form follows the
  // room, even back to "Praça".
  for (const name of ['Largo', 'Praça']) {
    room.update((now) => ({ ...now, name }));
    expect(form.form().name).toBe(name);
  }
  expect(open().changes()).toEqual({ film: 'b.mp4' });
});

test('what was sent is gone where it was written, also when its writer is elsewhere by then', async () => {
  const empty = () =>
    new Typed(
      () => `comment/${room().id}`,
      () => ({ text: '' }),
    );
  const form = empty();
  const send = async (meanwhile: () => void) => {
    form.type({ text: 'Oi!' });
    await form.send(async () => {
      meanwhile();
      return true;
    });
  };
  // Only the "Oi!" that was sent is taken off the front; what was added meanwhile stays, with its
  // space.
  await send(() => form.type({ text: 'Oi! Tudo bem?' }));
  expect(form.form()).toEqual({ text: ' Tudo bem?' });
  // The room changes before the sending ends, yet the text must go from `comment/1`, for the open
  // form and for a new one.
  await send(() => room.set({ id: '2', name: 'Oficina', film: '' }));
  expect(form.form()).toEqual({ text: '' });
  room.set({ id: '1', name: 'Praça', film: '' });
  expect([form.form(), empty().form()]).toEqual([{ text: '' }, { text: '' }]);
});
