/*
 * Sends stored actions through the same round a form does: `draftOf` opens them, a patch stands
 * for what somebody changes, and `writeParam` turns the draft back into parameters. What must come
 * back whole is compared with `toEqual`; where defaults may be written beside it, `toMatchObject`
 * looks at the named values alone. The cases after that ask `faultsOf` for the paths of what can't
 * be run, and then check the menus, the reach of an action and new points of a curve. No case
 * builds on another.
 */
import { describe, expect, it } from 'vitest';
import { draftOf, faultsOf, fieldsUnder, writeParam } from './editing';
import { withNewPoint } from './fields/curve';
import type { Values } from './fields/field';
import { ITEM_MENUS, menuOnTiles, searchMenu, SECOND_LEVEL_MENU } from './menus';
import type { ActionKind } from './params';
import { reachOf } from './reach';

/** Opens a stored action in a form, changes it there and stores it. */
function edit(kind: ActionKind, stored: Values, patch: Values = {}, trigger = 'onClick'): Values {
  // Both calls need the same trigger: `writeParam` opens `stored` once more under it to find out
  // whether the draft was changed. The patch lies over the top level alone, so a group in it
  // replaces the whole group of the draft.
  return writeParam(kind, stored, { ...draftOf(kind, stored, trigger), ...patch }, trigger);
}

describe('editing an action', () => {
  // Each holds a name besides `dx` and `dy` that a field knows. Without one, `isNew` would have
  // the defaults written even though nobody changed anything.
  const older: [ActionKind, Values][] = [
    ['videoShow', { video: 'https://example.com/a.mp4', delay: 2 }],
    ['door', { teleport: [{ x: 1, y: 2 }], roomToGo: 7, locked: true, key: 'k' }],
    ['walkAnimation', { keyFrames: [{ sx: 0, dx: 2 }], animation: 'texture-9' }],
    ['text', { text: 'Oi', width: 3000, color: 'red' }],
    ['particles', { density: 'abc', noise: { positionAmount: 3 }, dx: 4 }],
  ];
  it.each(older)('leaves an older %s as it was when nobody changes it', (kind, stored) => {
    expect(edit(kind, stored)).toEqual(stored);
  });

  it('keeps what other editors and the runner have stored', () => {
    const common = { delay: 2, dx: 3, dy: 4, startParam: 10_000, hand: 'left', foreign: { a: 1 } };
    // A changed action is written with all fields of its kind, so defaults may join what is named
    // here.
    expect(edit('spotLight', { ...common, intensity: 1 }, { color: '#ff0000' })).toMatchObject({
      ...common,
      color: '#ff0000',
    });
    const door = { ...common, kind: 'toRoom', roomToGo: '7', space: 0, locked: true, key: 'k' };
    expect(edit('door', door, { password: 'abre' })).toMatchObject({ ...door, password: 'abre' });
    const smoke = { ...common, shape: { sphere: { radius: 2 } }, noise: { positionAmount: 3 } };
    // A comma counts as the decimal sign. The match goes into nested objects too: `radius` and
    // `positionAmount` have to survive in their groups.
    expect(edit('particles', smoke, { gravity: '1,5' })).toMatchObject({ ...smoke, gravity: 1.5 });
  });

  it('sends nobody to the old side of a door that now leads to a place in its own room', () => {
    const sides = { kind: 'openClose', roomToGo: '7', space: 0, xIn: 1, yIn: 2, xOut: 3, yOut: 4 };
    // The old sides are stored as 0, not left out.
    const led = edit('door', sides, { kind: 'toRoom', x: 9, y: 8 });
    expect(led).toMatchObject({ x: 9, y: 8, xIn: 0, yIn: 0, xOut: 0, yOut: 0 });
    // An older one whose sides count keeps them, whatever else is changed.
    const { kind: _, ...older } = sides;
    expect(edit('door', older, { password: 'abre' })).toMatchObject({ ...older, password: 'abre' });
  });

  it('stores what was typed within its bounds, and leaves out what has no value', () => {
    // Nothing is stored yet, so every value comes from the patch or a default: 1500 is cut to
    // 1000, an empty `padding` becomes 0.04, and -3 is dropped, not raised to a bound.
    const panel = edit(
      'text',
      {},
      { width: '1500', height: -3, fontSize: 'x', padding: '', offset: { x: 0 } },
    );
    expect(panel).toMatchObject({ width: 1000, padding: 0.04, billboard: true });
    // `toMatchObject` says nothing about names that are there in excess, so their absence is
    // checked by itself.
    for (const name of ['height', 'fontSize', 'offset']) expect(panel).not.toHaveProperty(name);
  });

  it('leaves how near is near to those who set it beside the form', () => {
    const opened = draftOf('water', { dx: 3 }, 'onClose');
    const changed = { ...opened, waterColor: '#ff0000' };
    // The form was opened with a `dx` of 3, and 7 was set beside it meanwhile. `writeParam` reads
    // such fields from what is stored now, so 7 stays; `dy`, stored nowhere, gets its default.
    expect(writeParam('water', { dx: 7 }, changed, 'onClose')).toMatchObject({ dx: 7, dy: 10 });
    // One sits down where one clicks; who only comes near has no place to set.
    expect(edit('sittable', { dx: 4 }, {}, 'onClose')).toEqual({ dx: 4 });
  });

  it('writes only what belongs to the trigger', () => {
    const near = edit('npcTalk', { npcId: 'rosa' }, { reception: 'greet' }, 'onClose');
    expect(near).toMatchObject({ npcId: 'rosa', reception: 'greet' });
    // `toEqual` would show a `reception` that slipped in under `onClick`.
    expect(edit('npcTalk', {}, { npcId: 'rosa' })).toEqual({ npcId: 'rosa' });
  });

  it('says beside which field an action can’t be run', () => {
    const faults = (kind: ActionKind, draft: Values) => [
      ...faultsOf(fieldsUnder(kind, 'onClick'), draft).keys(),
    ];
    expect(faults('openLink', { link: 'javascript:alert(1)' })).toEqual(['link']);
    expect(faults('openLink', { link: 'praca.com.br/?a=b' })).toEqual([]);
    expect(edit('openLink', {}, { link: 'praca.com.br' })).toEqual({ link: 'https://praca.com.br' });
    expect(faults('door', draftOf('door', {}))).toEqual(['roomToGo']);
    const across = { ...draftOf('door', {}), kind: 'openClose' };
    // The fault stands at the point, not at one of its numbers.
    expect(faults('door', across)).toEqual(['inside']);
    // One number on either side is enough, and `x` doesn't matter to this kind of door.
    expect(faults('door', { ...across, x: 'hidden', yOut: '3' })).toEqual([]);
    expect(faults('door', { ...across, yIn: '3', yOut: 'north' })).toEqual(['outside']);
    // Paths come in the order of the fields, not of the draft, which names `noise` first.
    expect(faults('particles', { noise: { octaves: 9 }, shape: { cone: { angle: 'wide' } } })).toEqual([
      'shape.cone.angle',
      'noise.octaves',
    ]);
  });
});

it('offers each trigger its kinds in their order', () => {
  const kinds = (menu: readonly { kind: string }[]) => menu.map(({ kind }) => kind).join(' ');
  expect(kinds(ITEM_MENUS.onClick)).toBe(
    'openLink sittable videoShow avatarChange audioShow imageShow npcTalk embed container door writAction ' +
      'walkAnimation addItens removeItens text',
  );
  // `menuOnTiles` takes `npcTalk`, `particles` and `water` out of this row and keeps the order of
  // the rest.
  expect(kinds(ITEM_MENUS.onClose)).toBe(
    'openLink sittable videoShow audioShow imageShow npcTalk embed talk animation particles spotLight water ' +
      'walkAnimation panoramaShow walkArea cloth text',
  );
  // Seen from above nobody speaks to whoever comes near.
  expect(kinds(menuOnTiles('onClose'))).toBe(
    'openLink sittable videoShow audioShow imageShow embed talk animation spotLight ' +
      'walkAnimation panoramaShow walkArea cloth text',
  );
  expect(kinds(ITEM_MENUS.onGrab)).toBe('movable cloth equipable audioShow containable addItens removeItens');
  expect(kinds(ITEM_MENUS.onHandClick)).toBe('audioShow removeItens particles');
  expect(kinds(ITEM_MENUS.onOver)).toBe('tooltip shine animation sound');
  expect(kinds(SECOND_LEVEL_MENU)).toBe(
    'audioShowActionSecond imageShowActionSecond videoShowActionSecond addItensSecondAction ' +
      'removeItensSecondAction writSecondAction doorSecondAction',
  );
});

it.each([
  ['luz', 'spotLight'],
  ['SPOTLIGHT', 'spotLight'],
  ['agua', 'water'],
])('finds what somebody means by "%s"', (words, kind) => {
  expect(searchMenu(ITEM_MENUS.onClose, words, 'pt').map((offer) => offer.kind)).toEqual([kind]);
});

it.each([
  ['text', { dx: 5 }, { dx: 5, dy: 2 }],
  ['water', { dy: 0 }, { dx: 10, dy: 10 }],
  // Its numbers say where the globe hangs.
  ['panoramaShow', { dx: 0.5, dy: 0.5 }, { dx: 2, dy: 2 }],
])('knows how near is near for %s', (kind, param, reach) => {
  // What is missing is filled in for each direction by itself, and a stored 0 counts as missing:
  // `water` gets 10 for it.
  expect(reachOf({ kind, param })).toEqual(reach);
});

it('puts a new point of a curve into the widest gap', () => {
  const points = (...at: [number, number][]) => at.map(([percentage, y]) => ({ x: 0, y, percentage }));
  // The new point is expected at the end of the list, wherever it lies on the curve.
  const added = (...at: [number, number][]) => withNewPoint(points(...at)).at(-1);
  // The gaps from 0.3 to 0.65 and from 0.65 to 1 are equally wide, and the earlier one gets the
  // point: halfway at 0.475, with `y` halfway between 0.9 and 0.35.
  expect(added([0, 1], [0.3, 0.9], [0.65, 0.35], [1, 0])).toEqual({ x: 0, y: 0.625, percentage: 0.475 });
  // The ends count as well: from 0.2 to 1 is the widest gap, its middle is 0.6, and `y` stays that
  // of the lone point.
  expect(added([0.2, 0.5])).toEqual({ x: 0, y: 0.5, percentage: 0.6 });
  expect(added()).toEqual({ x: 0, y: 0, percentage: 1 });
});
