import type { TextKey } from '../texts/keys';
import { InjectionToken, type Provider, type Type } from '@angular/core';
import type { FromWorldKind } from '../../bridge/messages';
import type { MenuConfigurationBean } from '../../model/menu-configuration';
import type { IconName } from '../kit/icon/icons';
import { lazyPart, type LazyPart } from '../kit/openers/lazy-part';
import type { ScreenId } from '../kit/openers/screens';
import type { Host } from './core/host';
import { answerLater, type LoadAnswers, type Source } from './core/late';

/**
 * What a feature says about itself before any of it is loaded. `feature.ts` in its folder is part of the first page:
 * it imports nothing but types, and everything else by `import()`.
 */
export interface Feature {
  /** Dialogs and hidden buttons, loaded when one of their ids is first opened. */
  dialogs?: readonly LazyPart[];
  /** Messages of the world page, and notices of the feeds, that `world.ts` answers. */
  world?: {
    answers?: readonly FromWorldKind[];
    notices?: Partial<Record<Exclude<Source, 'world'>, readonly string[]>>;
    load: LoadAnswers;
  };
  /** Stands over the world for as long as one is seen. */
  overWorld?: OverWorld | readonly OverWorld[];
  /** Buttons in the world's bar. */
  tool?: Tool | readonly Tool[];
}

export interface OverWorld {
  /** Has the input `host`. */
  load(): Promise<Type<unknown>>;
  /** Also on pages that belong to a room and show no world. */
  anywhere?: true;
  /** Asked anew whenever something on the screen changes. Without it, it is there as soon as the world is seen. */
  when?(host: Host): boolean;
}

/** Not offered while no screen has what it opens. */
export interface Tool {
  icon: IconName;
  /** Key of its text. */
  text: TextKey;
  /** The dialog or hidden button, where it opens one. */
  opens?: ScreenId;
  /** The flag of a room's menu that hides it. */
  hiddenBy?: keyof MenuConfigurationBean;
  /** Whom it is for; everybody unless it says otherwise. Asked anew whenever something on the screen changes. */
  offeredTo?(host: Host): boolean;
  /** Also on pages that belong to a room and show no world. */
  anywhere?: true;
  /** Stays in the bar on phones too, where the others stand under "More". */
  isNear?: true;
  /** Stands under "More" on every screen. */
  isFar?: true;
  /** What waits there; nothing is shown for 0. */
  count?(host: Host): number;
  /** Opens it: `(host) => void host.open.open('containerModal', { object: null })`. */
  use(host: Host): void;
}

export const FEATURES = new InjectionToken<readonly Feature[]>('what the shell is made of beside its host');

/** Called once, by the application's module. */
export function provideFeatures(features: readonly Feature[]): Provider[] {
  for (const { world } of features) {
    if (!world) continue;
    answerLater('world', world.answers ?? [], world.load);
    for (const [feed, kinds] of Object.entries(world.notices ?? {}))
      answerLater(feed as Source, kinds, world.load);
  }
  return [
    { provide: FEATURES, useValue: features },
    ...features.flatMap(({ dialogs = [] }) => dialogs.map(lazyPart)),
  ];
}
