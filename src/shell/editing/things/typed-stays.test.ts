/*
 * Types into the forms of a thing's actions, leaves in several ways, and checks on a second page
 * that everything is there again. `openPage` builds the components without drawing them and
 * returns functions that do a template's part. `thing` plays the store: pages start from a copy of
 * it and write back through one opener. `said` and `fill` make up the answers, `expectTyped`
 * compares them. The last test turns to actions that were chosen but not filled in. The compiler
 * is imported first so that Angular can compile at run time.
 */
import '@angular/compiler';
import {
  createEnvironmentInjector,
  ElementRef,
  type EnvironmentInjector,
  NgZone,
  runInInjectionContext,
  signal,
  type Type,
  ɵINJECTOR_SCOPE as SCOPE,
  ɵNoopNgZone,
} from '@angular/core';
import { SIGNAL } from '@angular/core/primitives/signals';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import {
  ITEM_MENUS,
  menuOnTiles,
  recordOf,
  SECOND_LEVEL_MENU,
  type ItemTrigger,
} from '../../../model/actions';
import { faultsOf, writeParam } from '../../../model/actions/editing';
import type { Control, Fields, Values } from '../../../model/actions/fields/field';
import { actionKind } from '../../../model/actions/params';
import type { ItemDocument } from '../../../model/item';
import { copyOf } from '../../../model/merge';
import { newDevice } from '../../kit/forms/testing';
import { Typed } from '../../kit/forms/typed';
import { OpenerRegistry } from '../../kit/openers/opener-registry';
import { AppDataService } from '../../services/app-data.service';
import { Page } from '../../services/page';
import type { Unfinished } from '../actions/unfinished';
import { ItemDesk } from './item-desk';

/**
 * Stands first in the list in several tests, to show that editing its neighbour leaves it alone.
 */
const BEFORE = { id: 'before', kind: 'openLink', param: { url: '/welcome' } };
/** An action on whose outcome others can follow. */
const AROUND = { id: 'around', kind: 'imageShow', param: { url: 'image-1' } };

/** The thing as it is stored. */
let thing: ItemDocument;

beforeAll(() => {
  newDevice();
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  vi.stubGlobal('HTMLElement', class {});
  vi.stubGlobal('document', { activeElement: null });
  vi.stubGlobal('navigator', { language: 'pt' });
  // Nothing is drawn here, so nothing waits for it.
  vi.stubGlobal('ngServerMode', true);
});

let things = 0;
beforeEach(() => {
  // A new id for each test, since what was typed is kept under a key that holds it.
  thing = { objectId: `thing-${++things}`, name: 'Caixa', triggers: {} } as ItemDocument;
});

/** A page on which the thing's actions are edited, put together as its templates do it. */
async function openPage() {
  const [{ ItemTriggersComponent }, { ActionTriggerComponent }, { ActionEditorComponent }, { Offers }] =
    await Promise.all([
      import('./item-triggers.component'),
      import('./action-triggers.component'),
      import('../actions/action-editor.component'),
      import('../actions/offers/offers.service'),
    ]);
  const state = new AppDataService();
  state.room = { id: '7' } as never;
  const registry = new OpenerRegistry();
  const open = {
    open: (id: string) => registry.call(id),
    register: registry.register.bind(registry),
    knows: (id: string) => registry.has(id),
  };
  const page = {
    ...{ state, open, text: String, language: () => 'pt', toasts: { show: () => {} } },
    backend: { records: { list: async () => [] } },
  };
  // Never equal to itself, so setting the same object again still tells whoever listens. One of
  // the ways to leave does just that.
  const item = signal(copyOf(thing), { equal: () => false });
  // The key is made of room and thing, so a second page on the same thing asks for the same
  // drafts.
  const unfinished = new Typed<Record<string, Unfinished>>(
    () => `actions/7/${thing.objectId}`,
    () => ({}),
  );
  const desk = { item, unfinished, finish: () => {}, change: () => {}, host: { world: { send: () => {} } } };
  // The page's only way to write `thing`. A copy is stored, with the triggers that the state holds
  // at that moment.
  registry.register('item-trigger-reload', () => (thing = copyOf({ ...item(), triggers: state.triggers! })));
  const provide = (token: unknown, useValue: unknown) => ({ provide: token as Type<unknown>, useValue });
  const element = { contains: () => false, querySelector: () => null };
  // There is no parent injector. The scope 'root' lets this one create services that are provided
  // in root.
  const root = createEnvironmentInjector(
    [
      ...[provide(SCOPE, 'root'), provide(NgZone, new ɵNoopNgZone()), provide(AppDataService, state)],
      ...[provide(Page, page), provide(ItemDesk, desk), provide(ElementRef, { nativeElement: element })],
      Offers,
    ],
    null as unknown as EnvironmentInjector,
  );
  // `inject` works only inside an injection context. Nothing calls the hooks or fills the inputs
  // of what is made this way, so the code below does both.
  const make = <T>(type: Type<T>, injector = root) => runInInjectionContext(injector, () => new type());
  // A timer runs after the promises that are already due, which gives the form time to take in
  // what it loads.
  const drawn = () => new Promise((done) => setTimeout(done));
  const triggers = make(ItemTriggersComponent);
  triggers.ngOnInit();

  const form = async (kind: string, typed: Values, changed: (param: Values) => void) => {
    const editor = make(ActionEditorComponent);
    give(editor.kind, kind);
    give(editor.typed, typed);
    editor.changed.subscribe(changed);
    editor.ngOnInit();
    await drawn();
    return editor;
  };
  /** Draws the form of the action that is open, and of the one inside it. */
  const draw = async () => {
    // Something must be open, so `add` or `edit` has to come first. What was kept of it goes back
    // into the form.
    const { action, kept } = triggers['open']()!;
    const editor = await form(action.kind, kept?.typed ?? {}, (param) => triggers['preview'](param));
    // Takes the place of the view query, which would find the editor in a drawn template.
    Object.assign(triggers, { editor: () => editor });
    const inner = make(
      ActionTriggerComponent,
      createEnvironmentInjector([provide(ActionEditorComponent, editor)], root),
    );
    give(inner.unfinished, kept?.inner);
    inner.changed.subscribe(() => triggers['keep']());
    inner.ngOnInit();
    return { editor, inner };
  };
  const drawInner = async (inner: InstanceType<typeof ActionTriggerComponent>) => {
    const { action, typed } = inner['open']()!;
    const editor = await form(action.kind, typed, () => inner['touch']());
    Object.assign(inner, { editor: () => editor });
    return editor;
  };
  return { desk, item, triggers, draw, drawInner };
}

type Editor = Awaited<ReturnType<Awaited<ReturnType<typeof openPage>>['drawInner']>>;
type Given<T> = { [SIGNAL]: { applyValueToInputSignal(node: unknown, value: T): void } };
/**
 * Inputs made with signals can't be set from outside. This writes to the node behind them, as
 * Angular does for a template.
 */
const give = <T>(input: unknown, value: T) =>
  (input as Given<T>)[SIGNAL].applyValueToInputSignal((input as Given<T>)[SIGNAL], value);

/** What somebody does with a control, in one of several turns. Some of it is refused. */
function said(control: Control, name: string, draft: Values, turn: number): Values {
  // Goes round the answers by turn: with three of them, turn 4 gives the second.
  const one = (...all: readonly unknown[]) => all[turn % all.length];
  const answers: { [As in Control['as']]?: () => unknown } = {
    text: () => one('Ela disse: "oi" 日本', '0', ' a '),
    address: () => one('exemplo.com/a?b="c"', 'sem endereço', '/game'),
    number: () => one('2,5', 'dois', '1'),
    range: () => one({ min: '1', max: '2,5' }, { min: 'um', max: '2' }),
    // Turns over what is there, so the answer differs from the value the form began with.
    flag: () => !draft[name],
    colour: () => ('parts' in control && control.parts ? { r: 0, g: 1, b: 0.5 } : one('#123abc', 'azul')),
    pick: () => ('many' in control && control.many ? ['12', 'abc'] : one('12', '7')),
    curve: () => ({ type: 'BEZIER', scale: 1, bezierPoints: [{ x: 0, y: 0.25, percentage: 0.5 }] }),
    keyFrames: () => [{ time: '2,5', dx: 1, dy: 2, dz: 0, rx: 0, ry: 0, rz: 0, sx: 1, sy: 1, sz: 1 }],
  };
  if (control.as === 'choice') {
    const { value, sets } = control.choices[turn % control.choices.length]!;
    // A choice may set several fields at once; then those are taken instead of its own value.
    return sets ?? { [name]: value };
  }
  if (control.as === 'point')
    return Object.fromEntries(control.names.map((each) => [each, one(1.5, 'x', -2)]));
  if (control.as === 'group') return { [name]: fill(control.fields, (draft[name] ?? {}) as Values, turn) };
  // Controls without an answer here add nothing, and the draft stays as it was.
  return control.as in answers ? { [name]: answers[control.as]!() } : {};
}

const fill = (fields: Fields, before: Values, turn: number): Values =>
  Object.entries(fields).reduce<Values>((draft, [name, { control, caption, when }]) => {
    // Skips fields that the form would not show. Each field sees the answers given before it, so
    // an earlier one can make a later one appear or go.
    const isDrawn = (caption || control.as === 'group') && (when?.(draft) ?? true);
    return isDrawn ? { ...draft, ...said(control, name, draft, turn) } : draft;
  }, before);

function type(editor: Editor, turn: number): Values {
  editor['change']((draft) => fill(editor['fields'](), draft, turn));
  return editor['draft']();
}

/** The form holds what was typed: what the store would get of it, and what it would refuse. */
function expectTyped(editor: Editor, typed: Values): void {
  const [kind, fields, now] = [actionKind(editor.kind())!, editor['fields'](), editor['draft']()];
  // Compared in the form in which it would be stored, starting from an empty `param`.
  const written = (draft: Values) => copyOf(writeParam(kind, {}, draft, editor['trigger']()));
  expect(written(now)).toEqual(written(typed));
  expect([...faultsOf(fields, now)]).toEqual([...faultsOf(fields, typed)]);
  // Refused input may not show in what is written, so those fields are compared as typed. A path
  // such as 'move.x' is cut to 'move', the name the draft knows.
  for (const name of new Set([...faultsOf(fields, typed).keys()].map((path) => path.split('.')[0]!)))
    expect(now[name]).toEqual(typed[name]);
}

type OnPage = Awaited<ReturnType<typeof openPage>>;
/**
 * The ways to leave a page. The one that does nothing is a page that just ends, with no chance to
 * finish.
 */
const WAYS: Record<string, (page: OnPage) => void> = {
  'back to all actions': ({ triggers }) => triggers['finish'](),
  'another tab, thing or dialog': ({ desk }) => desk.finish(),
  'a page that goes': () => {},
  'somebody else storing the thing, then Escape': ({ desk, item }) => {
    // Changes the very object the signal holds and sets it again, as a new version of the same
    // thing.
    item.set(Object.assign(item(), { name: 'Outra caixa' }));
    desk.finish();
  },
};

/**
 * Pairs each kind with the trigger it is offered for. Kinds without fields are left out, as there
 * is nothing to type.
 */
const kinds = (Object.entries(ITEM_MENUS) as [ItemTrigger, typeof SECOND_LEVEL_MENU][]).flatMap(
  ([trigger, menu]) =>
    menu
      .filter(({ kind }) => Object.keys(recordOf(actionKind(kind)!).fields).length)
      .map(({ kind }) => [kind, trigger] as const),
);

/**
 * Only what tiles offer beyond the click menu of things, so that no pair is tested twice.
 */
const kindsOnTiles = menuOnTiles('onClick')
  .filter(({ kind }) => !ITEM_MENUS.onClick.some((offer) => offer.kind === kind))
  .filter(({ kind }) => Object.keys(recordOf(actionKind(kind)!).fields).length)
  .map(({ kind }) => [kind, 'onClick'] as const);

test.each(kinds)(
  'what is typed into %s (%s) is there again, whatever way one leaves it',
  async (kind, trigger) => {
    // Eight turns, each way twice: the first way gets turns 0 and 4, and so two different answers
    // where there are three.
    for (const [turn, leave] of [...Object.values(WAYS), ...Object.values(WAYS)].entries()) {
      // The id grows with each turn, from 'thing-1-0' to 'thing-1-0-1', so no draft of an earlier
      // turn is found.
      thing = { ...thing, objectId: `${thing.objectId}-${turn}`, triggers: { [trigger]: [copyOf(BEFORE)] } };
      const page = await openPage();
      page.triggers['add'](trigger, kind);
      const { editor } = await page.draw();
      const typed = type(editor, turn);
      leave(page);

      const later = await openPage();
      const shown = later.triggers['shown'](trigger);
      // The new action is listed even when its input is refused; the stored list is asked only
      // about the first one.
      expect(shown.map((action) => action.kind)).toEqual([BEFORE.kind, kind]);
      expect(thing.triggers?.[trigger]?.[0]).toEqual(BEFORE);
      later.triggers['edit'](trigger, shown[1]);
      expectTyped((await later.draw()).editor, typed);
    }
  },
);

test.each(SECOND_LEVEL_MENU.map(({ kind }) => kind))(
  'what is typed into %s, which follows on another action, is there again',
  async (kind) => {
    for (const [turn, leave] of Object.values(WAYS).entries()) {
      thing = { ...thing, objectId: `${thing.objectId}-${turn}`, triggers: { onClick: [copyOf(AROUND)] } };
      const page = await openPage();
      page.triggers['edit']('onClick', page.triggers['shown']('onClick')[0]);
      const { inner } = await page.draw();
      // Nothing follows on success yet, so this opens a new action in the first place of that
      // list.
      inner['edit']('onSuccess', 0, { kind, param: {} });
      const typed = type(await page.drawInner(inner), turn);
      leave(page);

      const later = await openPage();
      later.triggers['edit']('onClick', later.triggers['shown']('onClick')[0]);
      const again = await later.draw();
      // What was typed inside must not change the action around it.
      expect(again.editor['draft']()).toMatchObject(AROUND.param);
      // The inner form may have opened by itself from what was kept. If not, it is opened by hand.
      if (!again.inner['open']()) again.inner['edit']('onSuccess', 0);
      expectTyped(await later.drawInner(again.inner), typed);
    }
  },
);

/** What these do needs nobody's word on it. All others want to be told something first. */
const READY = [
  ...['sittable', 'talk', 'walkArea', 'container', 'localConference', 'npcTalk (onClose)'],
  ...['particles', 'spotLight', 'water', 'cloth', 'movable', 'equipable'],
];
/**
 * A kind counts for all triggers when it stands alone: `npcTalk` is ready only for `onClose`,
 * `talk` everywhere.
 */
const isReady = (kind: string, trigger: ItemTrigger) =>
  READY.includes(kind) || READY.includes(`${kind} (${trigger})`);

test.each([...kinds, ...kindsOnTiles])(
  '%s (%s) that was only chosen stays if it does something, and is no empty promise',
  async (kind, trigger) => {
    for (const leave of [WAYS['back to all actions']!, WAYS['another tab, thing or dialog']!]) {
      thing = { ...thing, objectId: `${thing.objectId}-`, triggers: { [trigger]: [copyOf(BEFORE)] } };
      const page = await openPage();
      page.triggers['add'](trigger, kind);
      const { editor } = await page.draw();
      // Nothing has been typed at this point, so the form is judged by what it starts with.
      expect(editor.isComplete()).toBe(isReady(kind, trigger));
      leave(page);
      // An incomplete action is not stored once editing is finished, and the one before it stays
      // in either case.
      const expected = isReady(kind, trigger) ? [BEFORE.kind, kind] : [BEFORE.kind];
      expect(thing.triggers?.[trigger]?.map((action) => action.kind)).toEqual(expected);
    }
  },
);
