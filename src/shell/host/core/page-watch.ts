import type { Host } from './host';

/** A page under way gives a sign with every file it has read. */
const SILENCE = 45_000;
/** One that is there has spoken by then: only the others are asked for once more. */
const SPEAKS_WITHIN = 2000;

/** Sees to it that nobody waits for ever before a cover: a world page that isn't there, or stays silent, is told. */
export class PageWatch {
  private timer = 0;
  private question = 0;
  private page = '';

  constructor(private readonly view: Pick<Host['view'], 'covered' | 'fault'>) {}

  /** A page is being opened. */
  expect(address: string): void {
    this.page = address;
    this.wait();
    window.clearTimeout(this.question);
    this.question = window.setTimeout(() => this.ask(address), SPEAKS_WITHIN);
  }

  /** The page has been heard: however late, it goes on. */
  heard(): void {
    window.clearTimeout(this.question);
    if (!this.timer) return;
    if (this.view.fault() === 'page') this.view.fault.set(undefined);
    if (this.view.covered()) this.wait();
    else this.end();
  }

  end(): void {
    window.clearTimeout(this.question);
    window.clearTimeout(this.timer);
    this.timer = 0;
    this.page = '';
  }

  private ask(address: string): void {
    void fetch(address, { method: 'HEAD' }).then(
      ({ ok }) => !ok && this.page === address && this.fail(),
      // Without a network the silence tells.
      () => undefined,
    );
  }

  private wait(): void {
    window.clearTimeout(this.timer);
    this.timer = window.setTimeout(() => this.fail(), SILENCE);
  }

  private fail(): void {
    if (this.view.covered() && !this.view.fault()) this.view.fault.set('page');
  }
}
