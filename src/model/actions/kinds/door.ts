import { inRange, oneOf, text } from '../ranges';
import type { ActionParam } from '../types';
import type { SpaceId } from '../../same-space';
import type { StoredPoint } from '../../spacial';

export const DOOR_KINDS = ['toRoom', 'openClose', 'teleport'] as const;
export type DoorKind = (typeof DOOR_KINDS)[number];

export interface DoorParam {
  kind: DoorKind;
  roomToGo: string;
  space: SpaceId;
  /** Older doors: the arrival point, or several of which one is drawn. */
  teleport: boolean | StoredPoint | StoredPoint[];
  direct: boolean;
  /** The arrival point. */
  x: number;
  y: number;
  z: number;
  /** The two sides of a door inside one room. */
  xIn: number;
  yIn: number;
  zIn: number;
  xOut: number;
  yOut: number;
  zOut: number;
  nextAngle: number;
  voice: boolean;
  /** Empty for none. */
  password: string;
  locked?: boolean;
  key?: string;
  /** A quest given, or tested, before the door opens. */
  writ?: string;
  writTest?: unknown;
}

const SIDES = ['xIn', 'yIn', 'zIn', 'xOut', 'yOut', 'zOut'] as const;

/** "openClose" doors have no arrival point, "teleport" doors no sides. */
export function readDoor(param: ActionParam): DoorParam {
  const kind = oneOf(param.kind, DOOR_KINDS, 'toRoom');
  const arrival = (value: unknown) => (kind === 'openClose' ? 0 : inRange(value, 0));
  const sides = SIDES.map((side) => [side, kind === 'teleport' ? 0 : inRange(param[side], 0)]);
  return {
    kind,
    roomToGo: String(param.roomToGo ?? ''),
    space: typeof param.space === 'number' ? param.space : text(param.space),
    teleport: isPlace(param.teleport) ? param.teleport : kind !== 'toRoom',
    direct: Boolean(param.direct),
    x: arrival(param.x),
    y: arrival(param.y),
    z: arrival(param.z),
    ...(Object.fromEntries(sides) as Record<(typeof SIDES)[number], number>),
    nextAngle: inRange(param.nextAngle, 0),
    voice: Boolean(param.voice),
    password: text(param.password),
    ...(param.locked ? { locked: true } : {}),
    ...(typeof param.key === 'string' && { key: param.key }),
    ...(typeof param.writ === 'string' && { writ: param.writ }),
    ...(param.writTest !== undefined && { writTest: param.writTest }),
  };
}

function isPlace(value: unknown): value is StoredPoint | StoredPoint[] {
  return typeof value === 'object' && value !== null;
}
