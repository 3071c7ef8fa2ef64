import { stored } from './stored';

/** Which buttons a room's menu hides. Read from the room record, never written by the shell. */
export class MenuConfigurationBean {
  help = '';
  icon = '';
  noAvatar = false;
  noBag = false;
  noCell = false;
  noCloseUsers = false;
  noEmoji = false;
  noLeave = false;
  /** When not empty, the address that the map button opens instead of the world map. */
  noMap = '';
  noMute = false;
  noMyData = false;
  noShare = false;
  noStream = false;
  noVideo = false;
  noZoom = false;

  parse(value: MenuConfiguration | null | undefined): void {
    const from = value ?? {};
    const defaults = new MenuConfigurationBean();
    this.help = stored(from.help, defaults.help);
    this.icon = stored(from.icon, defaults.icon);
    this.noMap = stored(from.noMap, defaults.noMap);
    for (const flag of FLAGS) this[flag] = stored(from[flag], false);
  }

  toDB(): Record<string, never> {
    return {};
  }
}

const FLAGS = [
  'noAvatar',
  'noBag',
  'noCell',
  'noCloseUsers',
  'noEmoji',
  'noLeave',
  'noMute',
  'noMyData',
  'noShare',
  'noStream',
  'noVideo',
  'noZoom',
] as const;

/** The stored form. */
export type MenuConfiguration = Partial<Omit<MenuConfigurationBean, 'parse' | 'toDB'>>;
