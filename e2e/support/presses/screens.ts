import '@angular/compiler';
import { DEFAULT_WORLD, DEFAULT_ROOM } from '../../../src/model/platform';

/** What a page needs to know beside its own name, to have something to show. */
const ABOUT: Readonly<Record<string, readonly string[]>> = {
  'eventdashboard/:id': ['?evt=dia-aberto'],
  'speakerroom/:id': ['?evt=dia-aberto&speaker=dia-aberto-1'],
  'map/:id': ['?lat=-22.9176&lng=-43.1822'],
  landing: ['?id=feitoamao&lid=oficina'],
  treinamento: ['?id=feitoamao&lid=oficina'],
  office: ['1', '2', '3', '4', '5', '6', `4&open=${DEFAULT_ROOM}`, '6&open=dia-aberto', '6&open=/'].map(
    (tab) => `?id=praca&tab=${tab}`,
  ),
};
/** Pages that stand alone. */
const ALONE = [
  '/peer.html',
  '/meet.html',
  '/meeting.html',
  '/roleta.html',
  // Else it begins with anybody, and somebody else on each page.
  '/creator.html?figure=avatars/people/ingrid.glb',
  '/gamerace.html',
];

/** Every page that the application has a route for, and those beside it. */
export async function screens(): Promise<string[]> {
  const { routes } = await import('../../../src/shell/app/app-routing.module');
  const paths = routes.flatMap(({ path = '' }) => {
    const address = `/${path.replace(':id', path.startsWith('login') || path.startsWith('register') ? 'praca' : DEFAULT_WORLD)}`;
    return (ABOUT[path] ?? ['']).map((about) => address + about);
  });
  return [...paths, `/gameevent/${DEFAULT_WORLD}?room=${DEFAULT_ROOM}`, ...ALONE];
}

/** Dialogs that features say they have. */
export async function dialogs(): Promise<string[]> {
  const features = await import('../../../src/shell/app/features');
  return Object.values(features).flatMap(({ dialogs = [] }) => dialogs.flatMap(({ modals = [] }) => modals));
}
