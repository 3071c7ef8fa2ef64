/** What may change from room to room. */
export interface Light {
  readonly shadows: boolean;
  readonly toneMapping: 'reinhard' | 'filmic';
}

export interface RenderOptions extends Light {
  /** The canvas is put into this element and follows its size. */
  readonly parent: HTMLElement;
  /** One whose drawing has been opened already. `antialias` comes too late for it. */
  readonly canvas?: HTMLCanvasElement;
  /** Engine y runs downwards and is negated on its way to the 3D world. */
  readonly flipY: boolean;
  readonly near: number;
  readonly far: number;
  readonly antialias: boolean;
  /** Every scene gets an ambient light and a spot light of its own. */
  readonly lights: boolean;
  /** Sharper than this isn't worth what it costs. */
  readonly maxPixelRatio: number;
}

type Look = Omit<RenderOptions, 'parent'>;

/** Rooms lit by their own models, with shadows. */
export const ROOM_3D: Look = {
  flipY: false,
  near: 0.2,
  far: 50_000,
  antialias: true,
  shadows: true,
  toneMapping: 'reinhard',
  lights: false,
  maxPixelRatio: 2,
};

/** Panoramas and flat rooms: pictures that bring their own light. */
export const ROOM_PICTURE: Look = { ...ROOM_3D, shadows: false, toneMapping: 'filmic' };

/** Tile worlds made to be walked through with a headset. */
export const ROOM_VR: Look = {
  ...ROOM_PICTURE,
  flipY: true,
  near: 0.01,
  far: 10_000,
  antialias: false,
  lights: true,
};
