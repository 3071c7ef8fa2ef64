/** Plays one of the platform's short sounds. Browsers keep quiet until the page was touched. */
export function playSound(name: string): void {
  new Audio(`/assets/sounds/${name}.mp3`).play().catch(() => undefined);
}
