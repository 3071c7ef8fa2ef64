import type { Fields, FieldValue } from '../../contracts';
import type { Show } from './types';

/** What visitors get in place of a door's password: they learn that there is one. */
const HIDDEN = '••••';

/** Where things keep what their actions need: today's form, the older one, and things that stand in a room's record. */
const places = ['triggers', 'param', 'closeParam', 'roomObjects'];

/** Things as visitors see them. Whether a password is right, the server tells (`checkDoorPassword`). */
export const withoutDoorPasswords: Show = (fields) => {
  const shown = { ...fields };
  for (const name of places) {
    if (typeof shown[name] === 'object') shown[name] = masked(shown[name]);
    // Nobody may ask for things by a part that hides something: each answer would tell a little of it.
    else delete shown[name];
  }
  return shown;
};

function masked(value: FieldValue): FieldValue {
  if (!isPlain(value)) return value;
  if (Array.isArray(value)) return value.map(masked);
  return Object.fromEntries(
    Object.entries(value).map(([name, inner]) => [
      name,
      name === 'password' && isPassword(inner) ? HIDDEN : masked(inner),
    ]),
  );
}

/** The passwords that a thing asks for, wherever they stand in it. */
export function doorPasswordsOf(thing: Fields): string[] {
  const found: string[] = [];
  const look = (value: FieldValue) => {
    if (!isPlain(value)) return;
    for (const [name, inner] of Object.entries(value))
      if (name === 'password' && isPassword(inner)) found.push(String(inner));
      else look(inner);
  };
  for (const name of places) if (thing[name] !== undefined) look(thing[name]);
  return found;
}

const isPassword = (value: FieldValue) =>
  typeof value === 'number' || (typeof value === 'string' && value !== '');

const isPlain = (value: FieldValue): value is FieldValue[] | { [key: string]: FieldValue } =>
  Array.isArray(value) ||
  (typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype);
