/*
 * Reads stored users and skill maps into today's shape. Each function first runs a form built with
 * `fields`, which converts the known fields and reports to `lost` what it has to drop, and then
 * fills gaps from the key passed in. A record that needs neither comes back as the same object.
 */
import { all, anything, fields, number, text, texts, type Fields, type Lost } from './forms';
import { moved } from './traces';

const place = fields({ ...all(number, 'x', 'y', 'z'), room: text });

const USER = fields({
  ...all(
    text,
    'uid',
    'email',
    'full_name',
    'username',
    'id',
    'fbId',
    'code',
    'cpf',
    'company',
    'event',
    'room',
  ),
  ...all(
    text,
    'profile_picture',
    'bio',
    'phone',
    'street',
    'complement',
    'instagram',
    'linkedIn',
    'lang',
    'sex',
  ),
  ...all(text, 'gender', 'hair', 'bodyColor', 'avatarUrl', 'neighbour', 'instaAccount', 'trelloId'),
  ...all(text, 'avatar', 'avatar2', 'avatar4', 'avatar8', 'avatarId', 'token', 'fcmToken'),
  ...all(
    number,
    'kind',
    'status',
    'birthdate',
    'avatarVersion',
    'vippoints',
    'popularity',
    'popularityLevel',
  ),
  ...all(place, 'position', 'positionDoor'),
  oneTimeTriggers: texts,
  ...all(fields({}), 'avatarConfig', 'screenStatus'),
});

/** Users, and the copies of their records that others keep: contacts, members, people of a company. */
export function userOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = USER(stored, lost) as Fields;
  return read['uid'] ? read : { ...read, uid: id };
}

const SKILL = fields({ name: text, value: number, mod: number });
/** There were skills of which only the value was kept. */
const skills = fields({ wording: anything }, (value, lost) => {
  // The number is tried first: 7 or "7" becomes { value: 7 }, and only what is no number is read
  // as a record.
  const known = number(value, lost);
  return known === undefined ? SKILL(value, lost) : { value: known };
});

/** What somebody has learnt in a world, by skill. Some were kept by their names. */
export function skillsOfToday(stored: Fields, _id: string, lost: Lost): Fields {
  const read = skills(stored, lost) as Record<string, Fields>;
  // `wording` stands among the skills but is none, so it is set aside before the check and put
  // back at the end.
  const { wording, ...known } = read;
  const isWhole = ({ id, value }: Fields) => id !== undefined && value !== undefined;
  if (Object.values(known).every(isWhole)) return read;
  const whole = Object.entries(known).map(([id, skill]) => [
    id,
    isWhole(skill) ? skill : wholeSkill(id, skill),
  ]);
  return { ...Object.fromEntries(whole), ...(wording !== undefined && { wording }) };
}

function wholeSkill(id: string, skill: Fields): Fields {
  // A bare 7 under "cooking" becomes { id: 'cooking', name: 'cooking', value: 7 }; under "12" it
  // gets no name. `skill` is spread last, so what was stored wins over these defaults.
  const name = skill['id'] === undefined && /\D/.test(id) ? { name: id } : {};
  return moved({ id, ...name, value: 0, ...skill }, ['id', 'name']);
}
