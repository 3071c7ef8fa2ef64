import { Component, input, type OnDestroy, type OnInit, signal } from '@angular/core';
import { clock } from '../when';

/** How long a call has lasted. */
@Component({
  selector: 'call-clock',
  template: '{{ time() }}',
  styles: ':host { font-variant-numeric: tabular-nums; }',
  // Else readers would say every second, wherever it stands.
  host: { role: 'timer', 'aria-live': 'off' },
})
export class CallClockComponent implements OnInit, OnDestroy {
  readonly since = input.required<number>();
  protected readonly time = signal('');
  private timer?: ReturnType<typeof setInterval>;

  ngOnInit(): void {
    const tell = () => this.time.set(clock((performance.now() - this.since()) / 1000));
    tell();
    this.timer = setInterval(tell, 1000);
  }

  ngOnDestroy(): void {
    clearInterval(this.timer);
  }
}
