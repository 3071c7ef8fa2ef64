import { defaultSettings, STEP } from './settings';

/** One segment in each step, whatever the settings become. */
export const maxSpeed = defaultSettings().segmentLength / STEP;

/** The car that the user drives. */
export class Player {
  /** How far along the track the camera is. */
  position = 0;
  /** In halves of the road's width: from −1 to 1 it is on the road. */
  playerX = 0;
  speed = 0;
  /** 0 is the first lap. */
  myLap = 0;
  /** So many cars are ahead. */
  myPosition = 0;

  keyLeft = false;
  keyRight = false;
  keyFaster = false;
  keySlower = false;

  letGo(): void {
    this.keyLeft = this.keyRight = this.keyFaster = this.keySlower = false;
  }
}
