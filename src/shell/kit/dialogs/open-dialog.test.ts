import { expect, test, vi } from 'vitest';
import type { DialogOptions } from './dialog-options';
import { OpenDialog } from './open-dialog';

const open = (options: DialogOptions, waiting = false) => new OpenDialog(options, waiting, () => undefined);

test('each way of closing is told apart, and only the confirm button confirms', async () => {
  for (const way of ['second', 'cancel', 'timer', 'replaced', 'confirm'] as const) {
    const dialog = open({});
    dialog.end(way);
    expect(await dialog.answer).toMatchObject({ by: way, confirmed: way === 'confirm' });
  }
});

test('a click beside a dialog takes nothing away that somebody has typed', async () => {
  const dialog = open({ inputs: [{ name: 'message', label: 'Mensagem' }] });
  dialog.values['message'] = 'Traga luvas.';
  dialog.dismiss('backdrop');
  dialog.dismiss('close');
  expect(await dialog.answer).toMatchObject({ by: 'close' });
});

test('a locked or waiting dialog stays when the user clicks beside it or presses Escape', () => {
  for (const dialog of [open({ locked: true }), open({}, true)]) {
    const end = vi.spyOn(dialog, 'end');
    dialog.dismiss('backdrop');
    dialog.dismiss('escape');
    expect(end).not.toHaveBeenCalled();
  }
});

test('a dialog whose work fails stays open, says why and lets the user try again', async () => {
  const work = vi.fn().mockRejectedValueOnce(new Error('Sem conexão')).mockResolvedValueOnce('Nome já usado');
  const dialog = open({ inputs: [{ name: 'name', label: 'Nome', value: 'Ana' }], work });
  await dialog.confirm();
  expect(dialog.fault).toBe('Sem conexão');
  await dialog.confirm();
  expect(dialog.fault).toBe('Nome já usado');
  work.mockResolvedValueOnce(undefined);
  await dialog.confirm();
  expect(await dialog.answer).toEqual({ by: 'confirm', confirmed: true, values: { name: 'Ana' } });
});

test('a dialog names the first field that is wrong, and answers with numbers however they were typed', async () => {
  const inputs = [
    { name: 'name', label: 'Nome', required: true },
    { name: 'many', label: 'Quantos', kind: 'number' as const },
  ];
  const work = vi.fn().mockResolvedValue(undefined);
  const dialog = open({ inputs, work });
  for (const [values, wrong] of [
    [{ name: ' ' }, { name: 'name', why: 'KIT_MISSING' }],
    [
      { name: 'Ana', many: 'two' },
      { name: 'many', why: 'KIT_NO_NUMBER' },
    ],
  ] as const) {
    Object.assign(dialog.values, values);
    await dialog.confirm();
    expect(dialog.wrong).toEqual(wrong);
  }
  expect(work).not.toHaveBeenCalled();
  dialog.values['many'] = '1.200,5';
  await dialog.confirm();
  expect(work).toHaveBeenCalledWith({ name: 'Ana', many: '1200.5' });
  expect(await dialog.answer).toMatchObject({ values: { many: '1200.5' } });
});
