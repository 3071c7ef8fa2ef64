import { Injector } from '@angular/core';
import { connectPage } from '../../services/backend';
import { WorldHost } from './world-host';
import { WORLD_SCREEN, type WorldScreen } from './world-screen';

/** Connects the page and makes the host of the screen whose injector is given. */
export async function openWorld(parent: Injector, screen: WorldScreen): Promise<WorldHost> {
  await connectPage();
  return Injector.create({
    providers: [{ provide: WorldHost }, { provide: WORLD_SCREEN, useValue: screen }],
    parent,
  }).get(WorldHost);
}
