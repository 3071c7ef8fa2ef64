/*
 * Shared surface looks as plain constants: most name a picture, while glass and blades do without
 * one and are told apart by opacity and by being seen from both sides.
 */
import type { Finish } from './place';

export const SETTS: Finish = { name: 'Setts', picture: 'setts', metres: 2.4 };
export const WAVES: Finish = { name: 'WaveMosaic', picture: 'waves', metres: 2.4 };
export const WOOD: Finish = { name: 'Wood', picture: 'boards', metres: 0.6, grain: true };
export const PLASTER: Finish = { name: 'Plaster', picture: 'plaster', metres: 2.5 };
export const BRICKS: Finish = { name: 'Bricks', picture: 'bricks', metres: 1.2 };
export const ROOF_TILES: Finish = { name: 'RoofTiles', picture: 'roofTiles', metres: 2.4 };
export const SKY: Finish = { name: 'Sky', picture: 'sky' };
export const NIGHT_SKY: Finish = { name: 'NightSky', picture: 'nightSky' };
export const BLOCKS: Finish = { name: 'Blocks', picture: 'blocks', metres: 1.9 };
/**
 * Window panes elsewhere spread this and replace name and opacity, so a change to doubleSided
 * reaches them too.
 */
export const GLASS: Finish = { name: 'Glass', opacity: 0.22, doubleSided: true };
/** Leaf blades, paper, thin metal: one surface seen from both sides. */
export const BLADE: Finish = { name: 'Blade', doubleSided: true };
