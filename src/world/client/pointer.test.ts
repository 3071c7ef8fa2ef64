/*
 * Registers named targets on layers of a real Pointer, drives it with finger gestures and logs the
 * calls those targets receive. Each test makes its own scene and compares the whole log in order,
 * so a call too many fails just as a missing one does.
 */
import { expect, test } from 'vitest';
import { Pointer, type Gesture, type Pointable, type PointerLayer } from './pointer';

const finger: Gesture = { id: 1, by: 'finger', x: 0, y: 0, shiftKey: false, altKey: false, ctrlKey: false };

function scene() {
  const pointer = new Pointer();
  const heard: string[] = [];
  const put = (layer: PointerLayer, name: string, more: Partial<Pointable<string>> = {}) =>
    pointer.add<string>(layer, {
      find: () => name,
      hover: (one) => heard.push(`${name} ${one ? 'on' : 'off'}`),
      click: (one) => heard.push(`click ${one}`),
      ...more,
    });
  const tap = () => {
    // The press comes first and the release last, because a click goes to what this finger's press
    // found and the release forgets it.
    pointer.press(finger);
    pointer.click(finger);
    pointer.release(finger);
  };
  return { pointer, heard, put, tap };
}

test('one alone gets a click, by layer and not by who came first', () => {
  const { put, tap, heard } = scene();
  put('panel', 'panel', { find: () => undefined });
  put('thing', 'door');
  const leave = put('person', 'Ana');
  put('way', 'floor');
  put('thing', 'lamp');
  tap();
  // With Ana gone the search reaches the things, where the lamp was put after the door and so is
  // asked first.
  leave();
  tap();
  expect(heard).toEqual(['click Ana', 'click lamp']);
});

test('whoever holds a press has the drag until the end, even when it has gone meanwhile', () => {
  const { pointer, put, heard } = scene();
  const press = () => ({
    move: (_: Gesture, x: number) => heard.push(`by ${x}`),
    release: () => heard.push('let go'),
  });
  const leave = put('held', 'cup', { press });
  pointer.press(finger);
  // The press keeps its own hold, so taking the cup off its layer doesn't end the drag.
  leave();
  expect(pointer.drags).toBe(true);
  expect(pointer.move(finger, 7)).toBe(true);
  expect(pointer.move({ ...finger, id: 2 }, 9)).toBe(false);
  pointer.release(finger);
  expect(pointer.drags).toBe(false);
  expect(pointer.move(finger, 7)).toBe(false);
  expect(heard).toEqual(['by 7', 'let go']);
});

test('what the pointer leaves is told, also when it goes by itself', () => {
  const { pointer, put, heard } = scene();
  put('way', 'floor');
  const leave = put('thing', 'door');
  pointer.hover(finger);
  // Same target, same owner: no second "door on" is logged.
  pointer.hover(finger);
  leave();
  pointer.hover(finger);
  pointer.hover(undefined);
  expect(heard).toEqual(['door on', 'door off', 'floor on', 'floor off']);
});
