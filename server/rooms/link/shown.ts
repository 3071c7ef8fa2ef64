import type { Fields } from '../../contracts';
import { withoutSecrets } from '../../rules/documents/rooms';

/** What a game server may read, and which fields of it: a machine that was broken into knows no more than that. */
const shown: [path: RegExp, show: (fields: Fields) => Fields][] = [
  [/^rooms\/[^/]+$/, (fields) => withoutSecrets(fields)],
  [/^roomObjects\/[^/]+\/itens$/, thing],
  [/^events\/[^/]+$/, only('admins', 'promoter', 'banned')],
  [/^companies\/[^/]+$/, only('workers')],
  [/^maps\/[^/]+\/locations\/[^/]+$/, only('owner')],
  [/^users\/[^/]+$/, only('full_name', 'avatar', 'avatarConfig', 'profile_picture')],
  [/^userSkills\/[^/]+\/users\/[^/]+$/, (fields) => fields],
];

const ground = only(
  'objectId',
  'kind',
  'name',
  'thumbnail',
  'texture',
  'position',
  'collision',
  'collisionData',
);

/** What stands in the way or moves by itself. In older things `param` holds much else. */
function thing(fields: Fields): Fields {
  const { param } = fields;
  return withoutSecrets({
    ...ground(fields),
    ...(fields.kind === 'npc' && param !== undefined && { param }),
  });
}

export class NotShown extends Error {}

/** How records of that place go out. Throws when they don't. */
export function showing(path: unknown): (fields: Fields | undefined) => Fields | null {
  const show = typeof path === 'string' && shown.find(([known]) => known.test(path))?.[1];
  if (!show) throw new NotShown('Game servers have no business there.');
  return (fields) => (fields ? show(fields) : null);
}

function only(...names: string[]) {
  return (fields: Fields): Fields =>
    Object.fromEntries(names.filter((name) => name in fields).map((name) => [name, fields[name]!]));
}
