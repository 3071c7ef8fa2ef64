import type { Feature } from '../host/feature';
import type { MapPoint } from '../../model/map-point';
import type { Nothing } from '../kit/openers/screens';

declare module '../kit/openers/screens' {
  interface Screens {
    cardModal: Nothing;
    transactionHistoryModal: Nothing;
    payTerrainModal: { param: { kind: 'purchase'; terrain: MapPoint } };
    payTerrainModalClick: Nothing;
  }
}

/** The platform’s currency, and what is bought with it. */
export const wallet: Feature = {};
