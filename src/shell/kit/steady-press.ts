/**
 * What comes in moving stands still while it is pressed. Else the press ends beside the button on which it has begun, and
 * the browser makes no click of that: on a busy computer dialogs still move when people, who have waited, press at once.
 */
export function holdStillWhilePressed(): void {
  let held: Animation[] = [];
  const letGo = () => {
    for (const motion of held) if (motion.playState === 'paused') motion.play();
    held = [];
  };
  const hold = ({ target }: Event) => {
    letGo();
    held = document.getAnimations().filter((motion) => carries(motion, target));
    for (const motion of held) {
      const { currentTime } = motion;
      motion.pause();
      // The browser would only stop it with the next frame.
      motion.currentTime = currentTime;
    }
  };
  window.addEventListener('pointerdown', hold, { capture: true });
  // The click comes after the end of the press.
  for (const end of ['pointerup', 'pointercancel'])
    window.addEventListener(end, () => setTimeout(letGo), { capture: true });
}

function carries(motion: Animation, pressed: EventTarget | null): boolean {
  if (!(motion instanceof CSSAnimation) || motion.playState !== 'running') return false;
  const { target = null } = motion.effect instanceof KeyframeEffect ? motion.effect : {};
  return !!target && pressed instanceof Node && target.contains(pressed);
}
