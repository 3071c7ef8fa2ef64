const OWN = /^(\/assets\/rooms\/[\w-]+\/)(?:([\w-]+)\.glb|([bf]g)\.webp|(thumbnail|above)\.jpg)$/;

/**
 * The platform's own rooms lie beside a lean form of themselves, models and pictures alike: one sees it, and walks in it,
 * long before the whole has come.
 */
export function leanForm(address: string | undefined): string | undefined {
  const [, folder, model, ...pictures] = OWN.exec(address ?? '') ?? [];
  if (!folder) return undefined;
  return model ? `${folder}${model}-lean.glb` : `${folder}${pictures.find(Boolean)}-lean.webp`;
}

/** The floors of rooms of tiles are so many times as wide as their lean form. */
export const LEAN_PART = 4;
