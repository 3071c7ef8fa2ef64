/** What the walk knows of a page from within; the world page inside a screen adds to what is sent. */
export interface Watched {
  /** What was asked to be changed, by its name, each time. */
  sent: string[];
  /** From now on no change reaches the server: it is slow, and whatever is pressed next finds the same state. */
  isHeld: boolean;
}

/** How a control can be found again. */
export interface Found {
  name: string;
  /** Among those that are called so. */
  at: number;
  quick: boolean;
  /** One of many like it, in a list to choose from. */
  alike?: boolean;
  /** What comes up when it is pressed, where that is known. */
  opens?: string | undefined;
}

export interface Look {
  layers: string[];
  lines: string[];
}

declare global {
  interface Window {
    watched: Watched;
    walk: {
      look(): Look;
      isLoading(): boolean;
      controls(): Found[];
      find(control: Found): Element | undefined;
      /** Chosen already: pressing it shows nothing new. */
      isOn(control: Found): boolean;
      close(): boolean;
    };
  }
}

/** Runs in every page and frame before anything else does. */
export function install(): void {
  const READS = /^(get|list|find|search|has|is|check|read|load|count)/;
  let watched: Watched = { sent: [], isHeld: false };
  try {
    watched = window.top!.watched ??= watched;
  } catch {
    // A page of somebody else's.
  }
  /** True for what is held back. */
  const note = (names: string[]) => {
    watched.sent.push(...names);
    return names.length > 0 && watched.isHeld;
  };
  const recordsIn = (body: string) =>
    [...decodeURIComponent(body).matchAll(/"(?:name|delete)":"[^"]*\/documents\/([^"/]+)/g)].map(
      ([, collection]) => `writes ${collection}`,
    );
  const namesOf = (address: string, method = 'GET', body: unknown = ''): string[] => {
    const { pathname } = new URL(address, location.href);
    if (/:commit$|\/Write\/channel$/.test(pathname))
      return recordsIn(String(body instanceof Uint8Array ? new TextDecoder().decode(body) : body));
    const [, name = ''] = /\/(?:main|wallet)\/(\w+)$/.exec(pathname) ?? [];
    if (name) return READS.test(name) ? [] : [`asks ${name}`];
    return method === 'POST' && pathname.endsWith('/door') ? [`door ${String(body).slice(0, 60)}`] : [];
  };

  const { fetch } = window;
  window.fetch = (address, options) => {
    const url = address instanceof Request ? address.url : String(address);
    return note(namesOf(url, options?.method, options?.body))
      ? new Promise(() => {})
      : fetch.call(window, address, options);
  };
  const { open, send } = XMLHttpRequest.prototype;
  const addresses = new WeakMap<XMLHttpRequest, [string, string]>();
  XMLHttpRequest.prototype.open = function (this: XMLHttpRequest, ...words: unknown[]) {
    addresses.set(this, [String(words[1]), String(words[0])]);
    return open.apply(this, words as Parameters<typeof open>);
  };
  XMLHttpRequest.prototype.send = function (this: XMLHttpRequest, body) {
    if (!note(namesOf(...addresses.get(this)!, body))) send.call(this, body);
  };
  const tell = WebSocket.prototype.send;
  WebSocket.prototype.send = function (this: WebSocket, words) {
    const [, kind, path] = /"a":"([pm])","b":\{"p":"\/?([^"/]+)/.exec(String(words)) ?? [];
    if (!kind || !note([`sets ${path}`])) tell.call(this, words);
  };
  if (window.top !== window) return;

  const CONTROLS = 'button:enabled, a[href], summary, [role=tab], [role=menuitem], label:has(input)';
  const ON = ['pressed', 'checked', 'selected', 'expanded'].map((state) => `[aria-${state}=true]`).join();
  /** Of a list to choose from, so many stand for all. */
  const ALIKE = 2;
  const isSeen = (one: Element) =>
    one.checkVisibility({ opacityProperty: true, visibilityProperty: true }) &&
    one.getClientRects().length > 0;
  const layers = () =>
    [...document.querySelectorAll('dialog[open], [popover]:popover-open, section[role=dialog]')].filter(
      (one) => isSeen(one) && one.tagName !== 'KIT-TOASTS',
    );
  /** A panel shows one screen after the other. */
  const nameOf = (layer: Element) => {
    const name = layer.id.replace(/-?\d+$/, '') || layer.className;
    const heading = layer.matches('section') && [...layer.querySelectorAll<HTMLElement>('h2')].find(isSeen);
    return heading ? `${name}: ${plain(heading.innerText)}` : name;
  };
  const plain = (text: string) =>
    text
      .replace(/\d{1,2}:\d{2}(:\d{2})?|agora/g, '…')
      .replace(/\s+/g, ' ')
      .trim();
  const top = () => {
    const open = layers();
    const modal = open.filter((one) => one.matches('dialog:modal'));
    return (modal.length ? modal : open).at(-1) ?? document.body;
  };
  const all = () => {
    const counts = new Map<string, number>();
    return [...top().querySelectorAll<HTMLElement>(CONTROLS)].filter(isSeen).map((element) => {
      const said = plain(element.ariaLabel || element.innerText || element.title);
      // A count at its end rises by itself.
      const name = said.replace(/ \d+$/, '').slice(0, 60);
      const at = counts.get(name) ?? 0;
      counts.set(name, at + 1);
      const list = element.closest('kit-things');
      const alike = list !== null && [...list.querySelectorAll(CONTROLS)].indexOf(element) >= ALIKE;
      return { element, name, at, quick: element.closest('[data-quick]') !== null, alike };
    });
  };
  /** What is on or chosen is shown, though no word says so. */
  const states = () =>
    all()
      .filter(({ element }) => element.matches(ON) || element.querySelector(':checked'))
      .map(({ name }) => `${name}: on`);
  window.walk = {
    look: () => ({
      layers: layers().map(nameOf),
      lines: [top() as HTMLElement]
        .flatMap((one) => one.innerText.split('\n'))
        .map(plain)
        .filter(Boolean)
        .concat(states())
        .concat(
          [...document.querySelectorAll<HTMLElement>('kit-toasts > *')].map((one) => plain(one.innerText)),
        ),
    }),
    isLoading: () => [...document.querySelectorAll('.spinner')].some(isSeen),
    controls: () => all().map(({ name, at, quick, alike }) => ({ name, at, quick, alike })),
    isOn: (control) => window.walk.find(control)?.matches(ON) ?? false,
    find: (control) => all().find(({ name, at }) => name === control.name && at === control.at)?.element,
    /** As a user does: by the cross, else by Escape. */
    close() {
      const last = layers().at(-1);
      if (!last) return false;
      const buttons = [...last.querySelectorAll('button')].filter(isSeen);
      const called = (names: RegExp) =>
        buttons.find((one) => names.test(plain(one.ariaLabel || one.innerText)));
      // Else a panel opens again where it was left.
      called(/^tela inicial$/i)?.click();
      const cross = called(/^fechar$/i) ?? called(/^(cancelar|não|agora não|só ouvir|depois|ok)$/i);
      if (cross) cross.click();
      else if (last.matches('[popover]')) (last as HTMLElement).hidePopover();
      else
        last.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }));
      return true;
    },
  };
}
