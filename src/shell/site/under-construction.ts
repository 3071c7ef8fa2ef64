import type { Route } from '@angular/router';

/** Spread into the route of a screen that is not built yet. */
export const underConstruction: Pick<Route, 'loadComponent' | 'data'> = {
  loadComponent: async () => (await import('./under-construction.component')).UnderConstructionComponent,
  data: { frame: 'site' },
};
