import type { CanActivateFn } from '@angular/router';

/**
 * Guards the routes of screens that use `CompanyService`: they open once the page is connected. The SDK is loaded
 * with the first of them.
 */
export const backendReady: CanActivateFn = async () => {
  const { connectPage } = await import('../services/backend');
  await connectPage();
  return true;
};
