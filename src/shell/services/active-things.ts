import type { AppDataService } from './app-data.service';

/** The user is at a thing or using it, or has left it. */
export function setActive(
  { activeItens }: Pick<AppDataService, 'activeItens'>,
  id: string,
  on: unknown,
): void {
  if (on) activeItens[id] = true;
  else delete activeItens[id];
}
