/*
 * Reads stored events, companies, recipes, appointments and cards by the fields listed for each,
 * and for some of them supplies what is absent. An exported reader takes the stored fields, the id
 * that the record is filed under, and `lost`, which is only handed on to the forms. `family` wraps
 * a form so that the filing id wins over a differing one in the record; recipes go round it,
 * because there the record's own id counts. The readers of companies, appointments and cards mend
 * the result in a fresh object and leave a complete one as it is.
 */
import { all, entries, fields, number, point, text, texts, type Fields, type Form, type Lost } from './forms';

/** A family whose records need nothing but their fields read. What one is filed under is its id: it is saved there. */
const family =
  (form: Form, id = 'id') =>
  (stored: Fields, path: string, lost: Lost): Fields => {
    const read = form(stored, lost) as Fields;
    return read[id] === path ? read : { ...read, [id]: path };
  };

export const eventOfToday = family(
  fields({
    ...all(text, 'id', 'code', 'name', 'description', 'shortDescription', 'promoter', 'room', 'company'),
    ...all(text, 'videoDesk', 'videoMobile', 'controlList'),
    ...all(text, 'gamepath', 'channel', 'video', 'hls', 'thumbnail', 'icon', 'jitsiServer'),
    ...all(number, 'dateStart', 'dateEnd', 'vippoints', 'avatarVersion'),
    ...all(texts, 'admins', 'banned'),
    skills: entries(fields({})),
  }),
);

const somebody = fields({ ...all(text, 'uid', 'full_name', 'email', 'profile_picture'), kind: number });
/** Whoever has no id is nobody. */
const worker: Form = (value, lost) => {
  // A `uid` that is absent or empty gives `{}`. A value for which the form returns nothing stays
  // undefined instead of becoming an empty worker.
  const read = somebody(value, lost) as Fields | undefined;
  return read && !read['uid'] ? {} : read;
};

/**
 * Filed by `dbId`, so that is the field `family` sets to the path. `at` starts at 0, hence the
 * generated names run from `companyThumbnailList1` to `companyThumbnailList8`.
 */
const company = family(
  fields({
    ...all(text, 'dbId', 'name', 'code', 'room', 'logo', 'thumbnail', 'description', 'website', 'site'),
    ...all(text, 'mission', 'values', 'attractions', 'companyIcon', 'companyMainThumbnail'),
    ...all(
      text,
      'companyMiddleThumbnail',
      ...Array.from({ length: 8 }, (_, at) => `companyThumbnailList${at + 1}`),
    ),
    workers: entries(worker),
    npcs: entries(fields({ id: text })),
    writs: entries(fields({ group: text })),
    thumbnails: texts,
  }),
  'dbId',
);

/** The address of its site has two names, and the first companies had one of them. */
export function companyOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = company(stored, id, lost);
  // Only an absent `website` is replaced; an empty one stays. `site` is kept beside it.
  return read['website'] === undefined && read['site'] ? { ...read, website: read['site'] } : read;
}

const requisite = fields({ ...all(text, 'id', 'name', 'thumbnail', 'tokenId'), quantity: number });

const RECIPE = fields({
  ...all(text, 'id', 'name', 'description', 'video', 'tokenId', 'kind', 'model', 'thumbnail', 'src'),
  ...all(text, 'action', 'closeAction', 'where', 'baseItem'),
  ...all(number, 'baseQuantity', 'cost', 'minSkill', 'maxSkill', 'timeInSeconds', 'size', 'maxharvest'),
  ...all(fields({}), 'skill', 'param', 'closeParam'),
  dimension: point,
  requisite: entries(requisite),
  colours: entries(fields({})),
});

/** Things name their recipe by the id that it says. */
export function recipeOfToday(stored: Fields, path: string, lost: Lost): Fields {
  const read = RECIPE(stored, lost) as Fields;
  // The path steps in only for an absent or empty id. Put over a stated id, it would cut off the
  // things that name the recipe by that id.
  return read['id'] ? read : { ...read, id: path };
}

const people = entries(fields(all(text, 'uid', 'full_name', 'profile_picture')));

const appointment = family(
  fields({
    ...all(text, 'id', 'name', 'description', 'company', 'father', 'icon', 'background', 'color'),
    ...all(text, 'attractions'),
    people: texts,
    ...all(number, 'start', 'end'),
    ...all(people, 'speakers', 'organizers', 'speaker', 'organizer'),
    rooms: entries(fields(all(text, 'id', 'roomName'))),
  }),
);

/** What is on, in an agenda. */
export function appointmentOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = appointment(stored, id, lost);
  // `end` has to come before `start`, which takes it as its default. With only `end` 500 both are
  // 500, with only `start` 300 `end` follows to 300, and with neither both are 0.
  const { name = '', end = 0, start = end } = read;
  return ['name', 'start', 'end'].every((field) => read[field] !== undefined)
    ? read
    : { ...read, name, start, end: read['end'] ?? start };
}

const card = family(
  fields({
    ...all(text, 'id', 'kind', 'name', 'description', 'link', 'photo', 'owner', 'video'),
    ...all(number, 'views', 'likes'),
    user: fields(all(text, 'uid', 'name', 'photo')),
  }),
);

/** A card of the social feed. The first ones were no more than their room's id. */
export function cardOfToday(stored: Fields, id: string, lost: Lost): Fields {
  const read = card(stored, id, lost);
  if (['name', 'views', 'likes', 'user'].every((field) => read[field] !== undefined)) return read;
  // The defaults stand before `read` so that what was read overrides them: 3 likes stay 3. A
  // `user` that was read replaces the default whole, without being filled up part by part.
  return { name: '', views: 0, likes: 0, user: { uid: '', name: '', photo: '' }, ...read };
}
