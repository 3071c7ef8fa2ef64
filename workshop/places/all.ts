import { bareRooms } from './bare';
import { cellar } from './cellar';
import { cinema } from './cinema';
import { garage } from './garage';
import { greenhouse } from './greenhouse';
import type { Room } from './kit/room';
import { lounge } from './lounge';
import { market } from './market';
import { meeting } from './meeting';
import { plaza } from './plaza';
import { school } from './school';
import { theatres } from './theatre';
import { workshop } from './workshop';
import { yard } from './yard';

/** Every place with models, by the name of its folder. */
export const places: Record<string, () => Room> = {
  ...{ plaza, lounge, workshop, cinema, market, greenhouse, meeting, cellar },
  ...{ yard, school, garage, ...theatres, ...bareRooms },
};
