export interface Device {
  ios: boolean;
  android: boolean;
  mobile: boolean;
}

/** What kind of device a browser says it runs on. */
export function deviceOf(agent: string): Device {
  const ios = /iPad|iPhone|iPod/.test(agent);
  const android = /android/i.test(agent);
  return {
    ios,
    android,
    mobile:
      /android.*mobile|iphone|ipod|blackberry|iemobile|kindle|opera mini|symbian|windows (ce|phone)/i.test(
        agent,
      ),
  };
}

interface Prefixed {
  webkitRequestFullscreen?(): void;
}

export const isFullScreen = () => document.fullscreenElement !== null;

/** Phones of one maker show only videos that way. */
export function canFillScreen(): boolean {
  const page = document.documentElement as Partial<HTMLElement> & Prefixed;
  return Boolean(page.requestFullscreen ?? page.webkitRequestFullscreen);
}

/** Needs a click or a key just before, and is refused by some browsers: the world then stays as it is. */
export async function goFullScreen(): Promise<void> {
  const page = document.documentElement as Partial<HTMLElement> & Prefixed;
  if (page.requestFullscreen) await page.requestFullscreen().catch(() => undefined);
  else page.webkitRequestFullscreen?.();
}

export async function toggleFullScreen(): Promise<void> {
  if (isFullScreen()) await document.exitFullscreen();
  else await goFullScreen();
}

/** Asks for the long side down. False when the browser refuses and the device is held upright. */
export async function lockLandscape(): Promise<boolean> {
  const orientation = screen.orientation as
    (ScreenOrientation & { lock?(way: string): Promise<void> }) | undefined;
  if (!orientation?.lock) return true;
  try {
    await orientation.lock('landscape');
    return true;
  } catch {
    return orientation.angle !== 0;
  }
}
