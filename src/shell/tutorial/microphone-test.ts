const LASTS = 6000;
const EVERY = 100;
/** Above the noise of a quiet room. */
const VOICE = 0.04;

/** Listens until somebody speaks, for a few seconds. Throws when there is no microphone or the user refuses it. */
export async function hearsVoice(): Promise<boolean> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
  const context = new AudioContext();
  try {
    const analyser = new AnalyserNode(context, { fftSize: 1024 });
    context.createMediaStreamSource(stream).connect(analyser);
    const samples = new Float32Array(analyser.fftSize);
    for (let waited = 0; waited < LASTS; waited += EVERY) {
      await new Promise((after) => setTimeout(after, EVERY));
      analyser.getFloatTimeDomainData(samples);
      if (samples.some((sample) => Math.abs(sample) > VOICE)) return true;
    }
    return false;
  } finally {
    for (const track of stream.getTracks()) track.stop();
    void context.close();
  }
}
