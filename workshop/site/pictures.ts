/*
 * Describes scenes as plain data: where the camera stands, how large the picture is and who is in
 * it. `figure` takes the height last and falls back to 0, so only the talker in the lounge, at
 * 0.4, is raised. Names of people and clips are looked up when a picture is taken, and an unknown
 * clip stops it with an error.
 */
import { figure } from './figure';
import type { Picture } from './page';

/**
 * Upright, three to four. As `angle` is measured from bottom to top, 60 degrees leave only about
 * 47 across. It is spread first in each entry, so a width or height written there would win.
 */
const door = { width: 720, height: 960 };

/** What the front page shows: its hero, and what lies behind each of its doors. */
export const pictures: Picture[] = [
  {
    name: 'plaza',
    place: 'plaza',
    from: [0.8, 15.6, 1.9],
    to: [0.1, 0, 6.6],
    angle: 60,
    width: 1920,
    height: 1080,
    figures: [
      figure('noor', 'wave', 0.9, -0.4, 7, Math.PI),
      figure('bruno', 'talk', 0.6, 2.8, 6.4, -1.3),
      figure('amara', 'stop', 0.4, 1.7, 6.1, 1.4),
      figure('kenji', 'sit', 0.3, -5.466, 4.83, 0.785),
      figure('sofia', 'sit', 0.9, -4.83, 5.466, 0.785),
      figure('leo', 'walk', 0.3, -7.4, 5.9, 1.9),
      figure('ingrid', 'walk', 0.7, 6.6, 7, -0.9),
      figure('malik', 'talk', 1.4, 5.9, 0.6, 1.2),
      figure('rui', 'stop', 0.2, 6.9, 0.3, -1.6),
      figure('maya', 'walk', 0.5, -3.4, -8, 0.4),
    ],
  },
  {
    ...door,
    name: 'door-plaza',
    place: 'plaza',
    from: [4.4, -8.6, 1.6],
    to: [6.4, -16, 1.75],
    angle: 60,
    figures: [
      figure('amara', 'sit', 0.3, 4.957, -12.82, 1.9),
      figure('malik', 'sit', 0.8, 6.112, -13.047, -2.289),
      figure('rui', 'walk', 0.3, 8, -13.6, 2.4),
      figure('ingrid', 'sit', 0.5, 7.299, -15.95, 0.3),
    ],
  },
  {
    ...door,
    name: 'door-lounge',
    place: 'lounge',
    from: [0.4, 3.4, 1.6],
    to: [0, -6, 1.8],
    angle: 62,
    figures: [
      figure('sofia', 'dance', 0.7, -1.2, -2.6, 0.4),
      figure('bruno', 'dance', 1.3, 1.3, -2.2, -0.8),
      figure('noor', 'talk', 0.6, 0, -5.6, Math.PI, 0.4),
    ],
  },
  {
    ...door,
    name: 'door-workshop',
    place: 'workshop',
    from: [0.2, 2.6, 1.6],
    to: [0, -4, 1.65],
    angle: 62,
    figures: [
      figure('maya', 'talk', 0.6, 1, -1.3, -1.2),
      figure('kenji', 'stop', 0.4, 0, -1.5, 1.4),
      figure('rui', 'stop', 1.1, -1.5, -4.3, 0.2),
    ],
  },
];
