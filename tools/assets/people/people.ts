/*
 * Lists the people that can be built, with the numbers and colours of each. Hair and outfit are
 * functions, because they can only be made once `buildPerson` has the body.
 */
import { makeTop, TopCut } from './look/clothes/cloth';
import { sneakers } from './look/clothes/shoes';
import { trousers } from './look/clothes/trousers';
import { MAN } from './look/body';
import { linear } from './look/colour';
import { sidePart } from './look/hair/short';
import { Person } from './look/person';

const tee: TopCut = { ease: 0.012, hem: 0.895, sleeve: 0.155, cuff: 0.013, neck: [0.066, 0.012], drape: 0.55 };

export const people: readonly Person[] = [
  {
    id: 'leo',
    name: 'Leo',
    build: MAN,
    faceShape: { jaw: 1, cheeks: 1, nose: 1, chin: 1 },
    face: { skin: '#f0bd9b', iris: '#5b3a20', brows: '#3a2318', blush: 0.5 },
    hair: () => sidePart(linear('#6b432c')),
    // The fields of top and trousers serve twice: as pieces of their own, and joined by `min` as
    // the cover that hides the skin under either. The trousers in turn lie under the tee, so the
    // top has to be made by the time the pieces are listed.
    outfit: (body) => {
      const top = makeTop(body, tee);
      const legs = trousers(body, linear('#34476b'));
      return {
        cover: (x, y, z) => Math.min(top.field(x, y, z), legs.field(x, y, z)),
        pieces: [
          { name: 'tee', field: top.field, box: { min: [-0.36, 0.87, -0.18], max: [0.36, 1.5, 0.2] }, cell: 0.006, triangles: 2300, region: 'body', colour: linear('#f2b84b') },
          { name: 'collar', field: top.collar, box: { min: [-0.1, 1.36, -0.12], max: [0.1, 1.5, 0.1] }, cell: 0.0035, triangles: 400, region: 'body', colour: linear('#e0a338') },
          { ...legs, under: top.field, underBy: 0.004 },
          ...sneakers({ upper: linear('#f4f1ea'), sole: linear('#ffffff'), accent: linear('#e0533d') }),
        ],
      };
    },
  },
];
