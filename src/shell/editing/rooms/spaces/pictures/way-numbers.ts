import { chosenAngle, facing, type SpaceTransition } from '../../../../../model/room';
import type { TextKey } from '../../../../texts/keys';
import { DEGREES, degreesOf } from './degrees';

/** One of the numbers that say where a way's marker stands: how it is read, and what changing it changes. */
interface WayNumber {
  label?: TextKey;
  unit: string;
  step: number | 'any';
  of(way: SpaceTransition): number;
  change(value: number): Partial<SpaceTransition>;
}

interface Measure extends WayNumber {
  label: TextKey;
  step: number;
  min: number;
  max: number;
}

/** What most people set, with a slider each. */
export const MEASURES: readonly Measure[] = [
  {
    label: 'WAY_SIZE',
    unit: '×',
    min: 0.2,
    max: 3,
    step: 0.05,
    of: ({ sx }) => sx || 1,
    change: (size) => ({ sx: size, sy: size, sz: size }),
  },
  {
    label: 'WAY_HEIGHT',
    unit: 'm',
    min: -1,
    max: 3,
    step: 0.1,
    of: ({ z = 0 }) => z,
    change: (z) => ({ z }),
  },
  {
    label: 'WAY_TURN',
    unit: '°',
    min: -180,
    max: 180,
    step: 5,
    of: (way) => degreesOf(facing(way)),
    change: (degrees) => ({ rz: chosenAngle(degrees / DEGREES) }),
  },
];

interface AxisNumber extends WayNumber {
  field: 'x' | 'y' | 'z' | 'rx' | 'ry' | 'rz' | 'sx' | 'sy' | 'sz' | 'nextAngle';
}

const plain = (field: AxisNumber['field'], unit: string, usual: number, label?: TextKey): AxisNumber => ({
  field,
  unit,
  step: 0.1,
  ...(label && { label }),
  of: (way) => way[field] || usual,
  change: (value) => ({ [field]: value }),
});

const angle = (field: AxisNumber['field'], label: TextKey): AxisNumber => ({
  field,
  unit: '°',
  step: 'any',
  label,
  of: (way) => degreesOf(way[field]),
  change: (degrees) => ({ [field]: (degrees % 360) / DEGREES }),
});

/** Every number by itself. */
export const NUMBERS: readonly AxisNumber[] = [
  ...(['x', 'y', 'z'] as const).map((field) => plain(field, 'm', 0)),
  ...(['rx', 'ry', 'rz'] as const).map((field) => angle(field, 'WAY_TURN')),
  ...(['sx', 'sy', 'sz'] as const).map((field) => plain(field, '×', 1, 'WAY_SIZE')),
  angle('nextAngle', 'WAY_ANGLE'),
];

/** The axis that a number goes by, if it goes by one. */
export const axisOf = ({ field }: AxisNumber): string => /[xyz]$/.exec(field)?.[0].toUpperCase() ?? '';
