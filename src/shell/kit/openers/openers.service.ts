import { ApplicationRef, inject, Injectable, NgZone, type Type } from '@angular/core';
import { reload, untilLoaded } from '../../../backend/server-back';
import { Dialogs } from '../dialogs/dialogs.service';
import { Toasts } from '../toasts/toasts.service';
import { untilBack } from '../toasts/until-back';
import { TranslationService } from '../../texts/translation.service';
import '../kit.texts';
import { hiddenButton } from './hidden-button';
import { LAZY_PARTS, type LazyPart } from './lazy-part';
import { OpenerRegistry, type Opener } from './opener-registry';
import type { Answers, AskedId, HandOver, ScreenId, Screens } from './screens';
import { SHARED_STATE } from './shared-state';

/** How screens call one another: by id, with what they hand over written into the shared state. */
@Injectable({ providedIn: 'root' })
export class Openers {
  private readonly state = inject(SHARED_STATE);
  private readonly zone = inject(NgZone);
  private readonly views = inject(ApplicationRef);
  private readonly dialogs = inject(Dialogs);
  private readonly toasts = inject(Toasts);
  private readonly texts = inject(TranslationService);
  private readonly parts = inject(LAZY_PARTS, { optional: true }) ?? [];
  private readonly registry = new OpenerRegistry();
  private readonly loading = new Map<LazyPart, Promise<void>>();
  /** Who waits for what a dialog answers. */
  private readonly asking = new Map<ScreenId, (answer?: never) => void>();
  /** How often each was opened. */
  private readonly turns = new Map<ScreenId, number>();

  /** Components that were asked for and now stand in the root view. */
  readonly loaded: Type<unknown>[] = [];

  constructor() {
    for (const id of this.parts.flatMap(buttonsOf)) this.addButton(id);
  }

  /** False for a dialog or hidden button that no screen has: don't offer what would open it. */
  knows(id: ScreenId): boolean {
    return this.registry.has(id) || this.partOf(id) !== undefined;
  }

  /**
   * A component says that it answers to a hidden button's id, and is given what a caller hands over. Call the returned
   * function when it goes.
   */
  register<Id extends ScreenId>(id: Id, open: (given: Partial<Screens[Id]>) => unknown): () => void {
    const end = this.registry.register(id, open as Opener);
    this.addButton(id);
    return end;
  }

  /** Used by `kit-modal`: a dialog answers to its element's id and has no button. */
  registerModal(id: ScreenId, show: () => unknown, hide: () => unknown): () => void {
    return this.registry.register(id, show, hide);
  }

  /**
   * Hands the fields over, waits until the component is there and calls it. A dialog is shown and then given them. All
   * but `param` stand in the shared state too, where other screens read them.
   */
  open<Id extends ScreenId>(id: Id, ...[fields]: HandOver<Id>): Promise<void> {
    const { param, ...shared }: { param?: unknown } = fields ?? {};
    Object.assign(this.state, shared);
    return this.call(id, { ...shared, ...(param !== undefined && { param }) });
  }

  /** Opens a dialog and waits for what it answers. Who asked before has no answer then. */
  ask<Id extends AskedId>(id: Id, ...fields: HandOver<Id>): Promise<Answers[Id] | undefined> {
    this.endAsking(id);
    const answer = new Promise<Answers[Id] | undefined>((resolve) => this.asking.set(id, resolve));
    this.open(id, ...fields).catch((error: unknown) => {
      this.endAsking(id);
      throw error;
    });
    return answer;
  }

  /** Somebody waits for the dialog's answer. */
  isAsked(id: AskedId): boolean {
    return this.asking.has(id);
  }

  /** A dialog gives its answer, and is closed by it. */
  answer<Id extends AskedId>(id: Id, answer: Answers[Id]): void {
    this.endAsking(id, answer);
    this.close(id);
  }

  /** Used by the kit's dialogs and panels: whoever waits for one that has gone waits no longer. */
  endAsking(id: ScreenId, answer?: unknown): void {
    const settle = this.asking.get(id);
    this.asking.delete(id);
    settle?.(answer as never);
  }

  /**
   * The shared state as a screen is given it, for what outlasts the call or comes from outside of the platform. Whoever
   * takes a value clears it.
   */
  handed<Id extends ScreenId>(_id: Id): Partial<Omit<Screens[Id], 'param'>> {
    return this.state;
  }

  /** Hides a dialog; does nothing when it is not there. */
  close(id: ScreenId): void {
    this.registry.close(id);
  }

  /**
   * Gives what hides the dialog as it is open now, for work that takes time: whoever has opened it anew meanwhile, for
   * something else, keeps it.
   */
  closeLater(id: ScreenId): () => void {
    const turn = this.turns.get(id);
    return () => {
      if (this.turns.get(id) === turn) this.close(id);
    };
  }

  private call(id: ScreenId, given: object = {}): Promise<void> {
    this.turns.set(id, (this.turns.get(id) ?? 0) + 1);
    // Callers from outside the framework (the SDK's callbacks, scripts) must not leave the views as they were.
    return this.zone.run(async () => {
      if (!this.registry.has(id)) await this.load(id);
      await this.registry.call(id, given);
      const part = this.partOf(id);
      const isRead = part?.reload && part.modals?.includes(id) && this.registry.call(part.reload, given);
      // After a click the framework waits for the next frame: until then a dialog would show, and let somebody press,
      // what it was opened for the last time.
      this.views.tick();
      await isRead;
    });
  }

  private addButton(id: ScreenId): void {
    hiddenButton(id, () => this.call(id));
  }

  private partOf(id: ScreenId): LazyPart | undefined {
    return this.parts.find((part) => part.modals?.includes(id) || buttonsOf(part).includes(id));
  }

  private async load(id: ScreenId): Promise<void> {
    const part = this.partOf(id);
    if (!part) return;
    if (!this.loading.has(part)) {
      const back = () => untilBack(this.toasts, this.texts);
      const loading = untilLoaded(() => part.load(), back).then(
        (component) => void this.loaded.push(component),
      );
      loading.catch(() => {
        this.loading.delete(part);
        void this.offerReload();
      });
      this.loading.set(part, loading);
    }
    await this.loading.get(part);
  }

  /** A screen that doesn't load though the server is there has been replaced by a newer one since the page was opened. */
  private async offerReload(): Promise<void> {
    const { confirmed } = await this.dialogs.ask({
      title: this.texts.instant('KIT_FAULT'),
      text: this.texts.instant('KIT_RELOAD_TEXT'),
      confirm: this.texts.instant('KIT_RELOAD'),
      cancel: this.texts.instant('KIT_RELOAD_LATER'),
    });
    if (confirmed) void reload();
  }
}

const buttonsOf = ({ buttons = [], reload }: LazyPart): ScreenId[] =>
  reload ? [...buttons, reload] : buttons;
