/*
 * Turns the media of a room or pack, along with the platform's people and particle pictures, into
 * offers for the pickers. Each entry of MEDIA is a reader that builds its list anew from the desk
 * and the form's values. The readers made with listed() also heed a chosen pack, and PACKED must
 * name just these. An offer with `sets` writes several fields at once; the others write their
 * value alone.
 */
import { fileAddress } from '../../../../catalogue';
import { platformPeople } from '../../../../model/figures';
import { PARTICLE_PICTURES } from '../../../../model/actions/kinds/particle-presets';
import { actionReference } from '../../../../model/media-reference';
import { picturesToSee, type AddressMedia, type Media, type MediaList } from '../../../../model/room';
import { pageLanguage } from '../../../host/quests/tell';
import { connectedBackend } from '../../../services/backend';
import { sourceRoom, type Catalogue, type Desk, type Offer, type ReadOffers } from './offer';

/**
 * The transaction counts only where the id is null or undefined, so an id of 0 stays '0'.
 */
const idOf = ({ id, transaction }: Media) => String(id ?? transaction ?? '');
const nameOf = (entry: Media) => entry.name || idOf(entry);

/** A list of the chosen pack, or of the room's own. */
function listed<T extends MediaList>(name: T, offer: (entry: Media, reference: string) => Offer): ReadOffers {
  return (desk, values, pack) => {
    // A chosen pack replaces the room's lists altogether; if it lacks the list, nothing is
    // offered.
    const lists = pack ?? sourceRoom(desk, values)?.textures;
    const entries: readonly Media[] = lists?.[name] ?? [];
    return entries.map((entry) => offer(entry, actionReference(entry, pack)));
  };
}

/**
 * The address goes into `also`, so that an action which stored it instead of the reference still
 * marks this entry as chosen.
 */
const addressed = (entry: Media, value: string): Offer => {
  const { url } = entry as AddressMedia;
  return { value, name: nameOf(entry), also: [url] };
};

/**
 * Empty texts are passed over: an empty img falls through to thumb, and with neither the result is
 * undefined.
 */
const pictured = (entry: Media) =>
  ('img' in entry && entry.img) || ('thumb' in entry && entry.thumb) || undefined;

/** A model that somebody can become. */
export function figureOffer(model: Media): Offer {
  const id = idOf(model);
  const address = ('model' in model && model.model) || ('fbx' in model && model.fbx) || '';
  const thumb = pictured(model) ?? '';
  const name = nameOf(model);
  // An id of 7 gives the value '7' and the url 'model-7'; the file's real address goes into
  // `model` and `photo`.
  return {
    value: id,
    name,
    picture: thumb,
    sets: { id, name, thumb, kind: 'model', url: `model-${id}`, model: address, photo: address },
  };
}

/** A film that somebody can become. */
export function filmOffer(film: Media): Offer {
  const { url } = film as AddressMedia;
  const [id, name, thumb] = [idOf(film), nameOf(film), pictured(film) ?? ''];
  return {
    ...{ value: id, name, picture: thumb, plays: { as: 'video', address: url } },
    sets: { id, name, thumb, kind: 'video', url: `video-${id}`, video: url },
  };
}

/** The media that belong to a room. */
export const MEDIA: Catalogue = {
  audios: listed('audios', (entry, reference) => ({
    ...addressed(entry, reference),
    plays: { as: 'audio', address: (entry as AddressMedia).url },
  })),
  videos: listed('videos', (entry, reference) => ({
    ...addressed(entry, reference),
    picture: pictured(entry),
    plays: { as: 'video', address: (entry as AddressMedia).url },
  })),
  images: listed('images', (entry, reference) => ({
    ...addressed(entry, reference),
    picture: (entry as AddressMedia).url,
  })),
  imageFiles: listed('images', (entry, reference) => {
    // Value and alias are the other way round than for `images`: the address is stored, and the
    // reference is merely recognised.
    const { url } = entry as AddressMedia;
    return { value: url, name: nameOf(entry), picture: url, also: [reference] };
  }),
  icons: listed('icons', (entry, reference) => {
    const picture = 'i2d' in entry ? entry.i2d : undefined;
    return { value: reference, name: nameOf(entry), picture, also: [picture] };
  }),
  animation: listed('animation', addressed),
  // The room's models are offered only when their kind is 'npc', followed by the platform's people
  // and then the room's films.
  avatars: (desk, values) => [
    ...(sourceRoom(desk, values)?.textures?.models ?? [])
      .filter(({ kind }) => kind === 'npc')
      .map(figureOffer),
    ...platformPeople.map(({ id, name, portrait, model }) =>
      figureOffer({ id, name, thumb: portrait, model: fileAddress(connectedBackend().config, model) }),
    ),
    ...(sourceRoom(desk, values)?.textures?.videos ?? []).map(filmOffer),
  ],
  // A picture without a name is called by its place, counted from 1: the third is '3'.
  panoramas: (desk, values) =>
    picturesToSee(sourceRoom(desk, values) ?? {}).map(
      ({ id, picture: { name, psma = '', pbig = '' } }, place) => ({
        value: psma,
        name: name || String(place + 1),
        picture: psma,
        sets: { url: psma, fullUrl: pbig, space: id },
      }),
    ),
  // Icons without a picture are left out. The others name textureTiles even as undefined, so that
  // spreading `sets` over the values clears the tiles of a preset chosen earlier.
  particlePictures: (desk: Desk, values) => [
    ...PARTICLE_PICTURES.map(({ name, url, tiles }) => ({
      value: url,
      name: name[pageLanguage()],
      picture: `/${url}`,
      sets: { texture: url, textureTiles: tiles },
    })),
    ...(sourceRoom(desk, values)?.textures?.icons ?? []).flatMap((icon) =>
      icon.i2d
        ? [
            {
              value: icon.i2d,
              name: nameOf(icon),
              picture: icon.i2d,
              sets: { texture: icon.i2d, textureTiles: undefined },
            },
          ]
        : [],
    ),
  ],
};

/** Lists that media packs have too. */
export const PACKED: ReadonlySet<string> = new Set<MediaList | 'imageFiles'>([
  'audios',
  'videos',
  'images',
  'imageFiles',
  'icons',
  'animation',
]);
