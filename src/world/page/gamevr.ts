import { enterShell } from '../entry/into-shell';
import { keysPart } from '../keys/keys-part';
import { danceKey, zoomKeys } from '../keys/tables';
import { bootWorld } from './boot';
import { worldParts } from './parts';
import { tipsPart } from './tips';
import { vrControlsPart } from './vr-controls';

/** The page for headsets: things can be held close to the eyes, and nobody films themselves with one on. */
void bootWorld({
  parts: [...worldParts, keysPart(zoomKeys, danceKey), tipsPart, vrControlsPart],
  prepare: enterShell,
  look: { near: 0.01, far: 10_000, antialias: false },
});
