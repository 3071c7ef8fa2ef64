/** Calls `heard` for every frame with how loud the stream is, 0 to 1, until the returned function is called. */
export function watchLevel(stream: MediaStream, heard: (level: number) => void): () => void {
  if (!stream.getAudioTracks().length) return () => undefined;
  const context = new AudioContext();
  const analyser = context.createAnalyser();
  analyser.fftSize = 1024;
  context.createMediaStreamSource(stream).connect(analyser);
  const samples = new Float32Array(analyser.fftSize);
  let level = 0;
  let frame = 0;
  const measure = () => {
    analyser.getFloatTimeDomainData(samples);
    const loudness = Math.sqrt(samples.reduce((sum, value) => sum + value * value, 0) / samples.length);
    // Speech stands at about a tenth of full scale. The bar rises at once and falls slowly, so that eyes can follow.
    level = Math.max(Math.min(1, loudness * 6), level * 0.92);
    heard(level);
    frame = requestAnimationFrame(measure);
  };
  measure();
  return () => {
    cancelAnimationFrame(frame);
    void context.close();
  };
}

const MELODY = [523.25, 659.25, 783.99];
const NOTE = 0.22;

/** Plays three notes and ends when they have sounded. */
export async function playTest(): Promise<void> {
  const context = new AudioContext();
  MELODY.forEach((pitch, index) => {
    const start = context.currentTime + index * NOTE;
    const volume = context.createGain();
    volume.gain.setValueAtTime(0, start);
    volume.gain.linearRampToValueAtTime(0.25, start + 0.02);
    volume.gain.exponentialRampToValueAtTime(0.001, start + NOTE * 2);
    const note = context.createOscillator();
    note.frequency.value = pitch;
    note.connect(volume).connect(context.destination);
    note.start(start);
    note.stop(start + NOTE * 2);
  });
  await new Promise((resolve) => setTimeout(resolve, (MELODY.length + 1) * NOTE * 1000));
  await context.close();
}
