/** What the phone's own application puts into the window of its pages. */
interface PhoneShell {
  updateProgress?(step: string | number): void;
  uploadSuccess?(): void;
  processingSuccess?(): void;
}

type PhoneWindow = Window & { AndroidAvatar?: PhoneShell; loadAvatarFromAndroid?: () => string };
const own = () => window as PhoneWindow;

/** Tells the phone's application how far a figure is, where there is one around the page. */
export const phone = {
  progress: (step: string | number) => own().AndroidAvatar?.updateProgress?.(step),
  uploaded: () => own().AndroidAvatar?.uploadSuccess?.(),
  done: () => own().AndroidAvatar?.processingSuccess?.(),
};

/** Lets the phone's application begin by itself. Returns the end of it. */
export function answerPhone(begin: () => void): () => void {
  own().loadAvatarFromAndroid = () => {
    begin();
    return 'Avatar Iniciado';
  };
  return () => delete own().loadAvatarFromAndroid;
}
