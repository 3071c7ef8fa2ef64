import { inject, Injectable, NgZone, type Type } from '@angular/core';
import { AppDataService } from '../../services/app-data.service';
import { hiddenButton } from './hidden-button';
import { LAZY_PARTS, type LazyPart } from './lazy-part';
import { OpenerRegistry, type Opener } from './opener-registry';

/** How screens call one another: by id, with what they hand over written into the shared state. */
@Injectable({ providedIn: 'root' })
export class Openers {
  private readonly appData = inject(AppDataService);
  private readonly zone = inject(NgZone);
  private readonly parts = inject(LAZY_PARTS, { optional: true }) ?? [];
  private readonly registry = new OpenerRegistry();
  private readonly loading = new Map<LazyPart, Promise<void>>();

  /** Components that were asked for and now stand in the root view. */
  readonly loaded: Type<unknown>[] = [];

  constructor() {
    for (const id of this.parts.flatMap((part) => part.buttons ?? [])) this.addButton(id);
  }

  /** False for a dialog or hidden button that no screen has: don't offer what would open it. */
  knows(id: string): boolean {
    return this.registry.has(id) || this.partOf(id) !== undefined;
  }

  /** A component says that it answers to a hidden button's id. Call the returned function when it goes. */
  register(id: string, open: Opener): () => void {
    const end = this.registry.register(id, open);
    this.addButton(id);
    return end;
  }

  /** Used by `kit-modal`: a dialog answers to its element's id and has no button. */
  registerModal(id: string, show: Opener, hide: Opener): () => void {
    return this.registry.register(id, show, hide);
  }

  /** Sets the fields, waits until the component is there and calls it. */
  open(id: string, fields?: Partial<AppDataService>): Promise<void> {
    // Callers from outside the framework (the SDK's callbacks, scripts) must not leave the views as they were.
    return this.zone.run(async () => {
      Object.assign(this.appData, fields);
      if (!this.registry.has(id)) await this.load(id);
      await this.registry.call(id);
    });
  }

  /** Hides a dialog; does nothing when it is not there. */
  close(id: string): void {
    this.registry.close(id);
  }

  private addButton(id: string): void {
    hiddenButton(id, () => this.open(id));
  }

  private partOf(id: string): LazyPart | undefined {
    return this.parts.find(({ modals, buttons }) => modals?.includes(id) || buttons?.includes(id));
  }

  private async load(id: string): Promise<void> {
    const part = this.partOf(id);
    if (!part) return;
    if (!this.loading.has(part)) {
      const loading = part.load().then((component) => void this.loaded.push(component));
      loading.catch(() => this.loading.delete(part));
      this.loading.set(part, loading);
    }
    await this.loading.get(part);
  }
}
