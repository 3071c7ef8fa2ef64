/** One recording of the user's microphone at a time. */
export class Recording {
  private recorder: MediaRecorder | undefined;
  private readonly parts: Blob[] = [];

  /** Rejects when the user lets nobody listen. */
  async start(): Promise<void> {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
    const recorder = (this.recorder = new MediaRecorder(stream));
    recorder.addEventListener('dataavailable', ({ data }) => this.parts.push(data));
    recorder.addEventListener('stop', () => stream.getTracks().forEach((track) => track.stop()));
    recorder.start();
  }

  /** What was recorded. */
  finish(): Promise<Blob> {
    const { recorder, parts } = this;
    if (!recorder || recorder.state === 'inactive') return Promise.resolve(new Blob(parts));
    return new Promise((resolve) => {
      recorder.addEventListener('stop', () => resolve(new Blob(parts, { type: recorder.mimeType })));
      recorder.stop();
    });
  }

  /** Nobody hears of it. */
  drop(): void {
    if (this.recorder?.state === 'recording') this.recorder.stop();
  }
}
