/**
 * Keeps one promise for each address, so that callers who ask for the same script share a single
 * script element, whether it is still loading or has long been there.
 */
const loading = new Map<string, Promise<void>>();

/** Loads an outside service's own script, once. */
export function loadScript(address: string): Promise<void> {
  // The address is compared as text: the same script under another spelling would be loaded again.
  let script = loading.get(address);
  if (!script) {
    script = new Promise((resolve, reject) => {
      const element = Object.assign(document.createElement('script'), { src: address });
      element.onload = () => resolve();
      element.onerror = () => reject(new Error(`${address} could not be loaded.`));
      document.head.append(element);
    });
    // Entered before the script has arrived, so a second call made meanwhile finds it.
    loading.set(address, script);
    // A failed load is forgotten, and the next call tries again with a new element. Callers still
    // receive the rejection, as they hold the original promise.
    script.catch(() => loading.delete(address));
  }
  return script;
}
