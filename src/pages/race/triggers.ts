import { isTrackTrigger, type RoomRecord, type TrackTrigger } from '../../model/room';
import type { Player } from './player';

/** The stretch of track on which a trigger acts, and where the car goes on after it. */
export interface TriggerWindow {
  posicaoInicial: number;
  posicaoFinal: number;
  posiContinue: number;
  lap: number;
}

const WINDOW = 500;

/** What waits on the track: the race stops there, and the world around it is told why. */
export class Triggers {
  readonly positionTrigger: TriggerWindow[];
  private readonly triggers: TrackTrigger[];

  /** `stop` holds the race until somebody lets it go on; `tell` is given the place in which the player is by then. */
  constructor(
    { triggers = [] }: Pick<RoomRecord, 'triggers'>,
    private readonly stop: () => void,
    private readonly tell: (trigger: TrackTrigger, place: number) => void,
  ) {
    // The same list says what greets people who come in: that is the host's.
    this.triggers = triggers.filter(isTrackTrigger).map((trigger) => ({ ...trigger }));
    this.positionTrigger = this.triggers.map(({ position, lap }) => ({
      posicaoInicial: position,
      posicaoFinal: position + WINDOW,
      posiContinue: position + WINDOW + 1,
      lap: Number(lap),
    }));
  }

  /** Runs in every step. Says whether the car was stopped. */
  check(player: Player): boolean {
    const came = player.position;
    let stopped = false;
    for (const [i, { posicaoInicial, posicaoFinal, posiContinue, lap }] of this.positionTrigger.entries()) {
      // Two that wait at the same spot both have their say, though the first has moved the car.
      const meets = (position: number) => position >= posicaoInicial && position <= posicaoFinal;
      if (lap !== player.myLap || !(meets(came) || meets(player.position))) continue;
      stopped = true;
      this.stop();
      player.speed = 0;
      player.keyLeft = player.keyRight = false;
      player.position = Math.max(player.position, posiContinue);
      this.tell(this.triggers[i]!, player.myPosition + 1);
    }
    return stopped;
  }
}
