/** What newcomers are told in a room: as the cover over it says, and again when they look on instead of setting off. */
export const HOW_TO_MOVE = {
  keys: {
    pt: 'Ande com as setas ou clicando no chão. Arraste para olhar em volta.',
    es: 'Camina con las flechas o haciendo clic en el suelo. Arrastra para mirar alrededor.',
    en: 'Walk with the arrow keys or by clicking the ground. Drag to look around.',
  },
  touch: {
    pt: 'Toque no chão para andar. Arraste para olhar em volta.',
    es: 'Toca el suelo para caminar. Arrastra para mirar alrededor.',
    en: 'Tap the ground to walk. Drag to look around.',
  },
  /** One stands in a picture. */
  look: {
    pt: 'Arraste para olhar em volta. As placas levam adiante.',
    es: 'Arrastra para mirar alrededor. Los letreros llevan más allá.',
    en: 'Drag to look around. The signs lead on.',
  },
} as const;
