import { Injectable } from '@angular/core';
import type { Host } from './host';

/** The open world, for dialogs that stand in the page's root view. None while no world is open. */
@Injectable({ providedIn: 'root' })
export class CurrentWorld {
  host?: Host;
}
