/**
 * A browser opens six connections to an address. A client holds one or two all the time and needs up to four: two on a
 * port never wait for each other, and with more than six some would hear nothing.
 */
const mostOnPort = 6;

/**
 * Picks the port on which this page or worker reaches the local documents, so that all tabs of the browser spread
 * evenly. Each holds a lock on its place until it is closed.
 */
export async function chooseDocumentPort(ports: readonly number[]): Promise<number> {
  for (let place = 0; place < mostOnPort; place++) {
    for (const port of ports) if (await take(`documents ${port} ${place}`)) return port;
  }
  return ports[Math.floor(Math.random() * ports.length)]!;
}

function take(name: string): Promise<boolean> {
  return new Promise((resolve) => {
    const hold = (lock: Lock | null) => {
      resolve(lock !== null);
      return lock ? new Promise<void>(() => undefined) : undefined;
    };
    // Pages that came over plain HTTP from another machine have no locks, and where cookies are blocked none is given.
    if (!navigator.locks) return resolve(false);
    navigator.locks.request(name, { ifAvailable: true }, hold).catch(() => resolve(false));
  });
}
