// The front page's picture is what takes longest: it is fetched while the page's scripts are still on their way.
if (location.pathname === '/') {
  const upright = matchMedia('(max-aspect-ratio: 2/3)').matches;
  const link = document.createElement('link');
  Object.assign(link, { rel: 'preload', as: 'image', fetchPriority: 'high' });
  link.href = `/assets/site/plaza${upright ? '-tall' : ''}.webp`;
  document.head.append(link);
}

// A world's page is dark from the start, and the first thing it asks for is on its way.
if (/^\/(game|gameevent|meeting|map|eventdashboard|speakerroom)(\/|$)/.test(location.pathname)) {
  document.documentElement.dataset.place = 'world';
  // The page's other scripts come before this one when the browser has kept them.
  globalThis.settingsAhead ??= fetch('/config.json');
}
