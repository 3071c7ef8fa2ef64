import { loadConfig } from '../../../backend/config';
import { loadScript } from '../../services/load-script';

declare global {
  interface Window {
    /** The advertising network's: it takes over what was asked before its script came. */
    adverts?: { push(request: { place: HTMLElement }): unknown };
  }
}

/** Asks the advertising network to fill places, one request each. Where there is none they stay empty. */
export async function fillAdverts(places: readonly HTMLElement[]): Promise<void> {
  try {
    const { adverts } = await loadConfig();
    if (!adverts) return;
    window.adverts ??= [];
    for (const place of places) window.adverts.push({ place });
    await loadScript(adverts.script);
  } catch (error) {
    console.warn('No adverts are shown.', error);
  }
}
