/** The browser's half of the race's bench: the race itself, driven by a machine that keeps to the middle of the road. */
import { Picture } from '../../src/pages/race/picture';
import { Race } from '../../src/pages/race/race';
import { STEP } from '../../src/pages/race/settings';
import { sheetOf } from '../../src/pages/race/sheets';

declare global {
  interface Window {
    /** Drives on for so many frames: in each a step, and the picture with all its pixels. */
    race(frames: number, size: { width: number; height: number }): void;
  }
}

const load = async (address: string) => {
  const image = new Image();
  image.src = address;
  await image.decode();
  return sheetOf(image);
};

// The same dice every time: the same cars and boards.
let dice = 7;
Math.random = () => (dice = (dice * 16_807) % 2_147_483_647) / 2_147_483_647;

const race = new Race();
const canvas = document.querySelector('canvas')!;
const sheets = Promise.all([
  load('/assets/race/images/background@2x.png'),
  load('/assets/race/images/sprites@3x.png'),
]);

function drive(): void {
  const { player, settings, track } = race;
  const { curve } = track.findSegment(player.position + settings.playerZ);
  const aim = curve * 0.02 - player.playerX;
  player.keyLeft = aim < -0.02;
  player.keyRight = aim > 0.02;
  player.keyFaster = true;
  race.update(STEP);
}

let picture: Picture | undefined;
void sheets.then(([background, sprites]) => {
  picture = new Picture(canvas, race, background, sprites);
  document.body.dataset['ready'] = '';
});

window.race = (frames, size) => {
  race.reset(size);
  if (canvas.width !== size.width) Object.assign(canvas, size);
  const context = canvas.getContext('2d')!;
  for (let i = 0; i < frames; i++) {
    drive();
    picture!.render();
    // Browsers draw when they find time: who asks for a pixel waits for all of them.
    context.getImageData(0, 0, 1, 1);
  }
};
