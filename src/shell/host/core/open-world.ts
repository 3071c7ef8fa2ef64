import { Injector } from '@angular/core';
import { connectPage } from '../../services/backend';
import { WorldHost } from './world-host';

/** Connects the page and makes the host of the screen whose injector is given. */
export async function openWorld(parent: Injector): Promise<WorldHost> {
  await connectPage();
  return Injector.create({ providers: [{ provide: WorldHost }], parent }).get(WorldHost);
}
