/*
 * Keeps older openers working by leading them to the common editor of things. It draws nothing:
 * while it is on the page it holds two registrations, one that closes the common editor and one
 * that reads the handed object and opens it there or puts down a new thing.
 */
import { Component, inject, type OnDestroy, type OnInit } from '@angular/core';
import { CurrentWorld } from '../../host/core/current-world';
import { Openers } from '../../kit/openers/openers.service';
import { putAnother, thingToEdit } from './decorations';

/** Older screens ask for an editor of decorations. It is the one of all things. */
@Component({ selector: 'edit-object-modal', template: '' })
export class EditObjectComponent implements OnInit, OnDestroy {
  private readonly openers = inject(Openers);
  private readonly current = inject(CurrentWorld);
  /**
   * One ending for each registration; all are called when the component goes.
   */
  private ends: (() => void)[] = [];

  ngOnInit(): void {
    const close = () => this.openers.close('itemManipulationModal');
    this.ends = [
      this.openers.registerModal('editObjectModal', () => undefined, close),
      this.openers.register('editObjectReload', () => this.reloadData()),
    ];
  }

  ngOnDestroy(): void {
    for (const end of this.ends) end();
  }

  /** A copy without an id becomes a new thing. */
  async reloadData(): Promise<void> {
    const { host } = this.current;
    const { object } = this.openers.handed('editObjectReload');
    // With no world running or nothing handed over there is nothing to edit.
    if (!host || !object) return;
    // The new thing is put at the position the copy carries.
    if (!object.objectId) return putAnother(object, object.position, host);
    await host.open.open('itemManipulationModal', { object: await thingToEdit(object, host) });
  }
}
