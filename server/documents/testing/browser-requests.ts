/** As much of the browser's `XMLHttpRequest` as the backend's client uses, so that it runs in Node.js. */
export class BrowserRequest {
  readyState = 0;
  status = 0;
  statusText = '';
  responseText = '';
  response = '';
  responseType = '';
  timeout = 0;
  withCredentials = false;
  onreadystatechange: (() => void) | null = null;
  private method = 'GET';
  private address = '';
  private readonly headers = new Headers();
  /**
   * Undefined until the headers have arrived; up to then, header questions are answered with null
   * or an empty text.
   */
  private answered: Headers | undefined;
  private readonly stop = new AbortController();

  open(method: string, address: string): void {
    this.method = method;
    this.address = address;
    this.turn(1);
  }

  setRequestHeader(name: string, value: string): void {
    this.headers.append(name, value);
  }

  getResponseHeader(name: string): string | null {
    return this.answered?.get(name) ?? null;
  }

  getAllResponseHeaders(): string {
    return [...(this.answered ?? [])].map(([name, value]) => `${name}: ${value}`).join('\r\n');
  }

  send(body?: string | null): void {
    // A failed connection ends as in browsers, with state 4 and status 0. After `abort` no further
    // state is told.
    void this.run(body ?? undefined).catch(() => {
      this.status = 0;
      if (!this.stop.signal.aborted) this.turn(4);
    });
  }

  abort(): void {
    this.stop.abort();
  }

  private async run(body: string | undefined): Promise<void> {
    const answer = await fetch(this.address, {
      method: this.method,
      headers: this.headers,
      signal: this.stop.signal,
      ...(body !== undefined && { body }),
    });
    // Status and headers are set before state 2 is told, because the listener may read them at
    // once.
    this.status = answer.status;
    this.answered = answer.headers;
    this.turn(2);
    const decoder = new TextDecoder();
    // The browser's own types know no such loop.
    for await (const piece of (answer.body ?? []) as unknown as AsyncIterable<Uint8Array>) {
      // Both fields hold everything received so far, and state 3 follows each piece, so a long
      // answer can be read while it still runs. With `stream`, a character split between two
      // pieces waits for its remaining bytes.
      this.responseText = this.response += decoder.decode(piece, { stream: true });
      this.turn(3);
    }
    this.turn(4);
  }

  private turn(state: number): void {
    // The listener takes no argument and reads the state from here, so it is set first.
    this.readyState = state;
    this.onreadystatechange?.();
  }
}
