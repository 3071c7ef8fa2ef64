import type { Page } from 'playwright-core';
import type { Visitor } from './world';

declare const worldClient: import('../../src/world/client/client').Client;

/** Paints conversation 4 around the entrance, in a room editor in Spanish that shows the floor. */
export async function paintTalkZone(page: Page): Promise<void> {
  const editor = page.locator('#editRoomModal');
  await editor.getByRole('radio', { name: 'Conversación 4' }).click();
  await editor.getByRole('radio', { name: 'Rectángulo' }).click();
  // From above the entrance to well below it.
  await page.mouse.move(30, 110);
  await page.mouse.down();
  await page.mouse.move(460, 420, { steps: 3 });
  await page.mouse.up();
  await editor.getByRole('button', { name: 'Listo' }).click();
}

/** The conversation in which somebody stands. */
export const talksIn = (visitor: Visitor) =>
  visitor.world().evaluate(() => (worldClient.talk as unknown as { conference: string }).conference);
