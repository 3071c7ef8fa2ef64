/** Two notes, as a phone rings. */
const NOTES = [659, 784, 659, 784];
const NOTE = 0.16;
const EVERY = 2400;

/** Rings until the returned function is called. Silent where the browser allows no sound yet. */
export function ring(volume: number): () => void {
  const context = new AudioContext();
  const play = () => {
    NOTES.forEach((frequency, at) => {
      const begin = context.currentTime + at * NOTE;
      const note = new OscillatorNode(context, { frequency, type: 'triangle' });
      const loudness = new GainNode(context, { gain: 0 });
      loudness.gain.setValueAtTime(volume, begin);
      loudness.gain.exponentialRampToValueAtTime(0.001, begin + NOTE * 1.8);
      note.connect(loudness).connect(context.destination);
      note.start(begin);
      note.stop(begin + NOTE * 2);
    });
  };
  play();
  const timer = setInterval(play, EVERY);
  return () => {
    clearInterval(timer);
    void context.close();
  };
}
