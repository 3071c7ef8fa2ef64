/*
 * Melts heel, instep and ball into a sole, adds the toes one by one and cuts the result flat just
 * above the floor. The strands are built once, when the module loads.
 */
import { blend, Field, smoothMin, strand } from '../solid/field';

/** A bare left foot with its toes. */
export const footField: Field = (() => {
  const sole = blend(
    0.022,
    strand([
      [0.088, 0.1, -0.004, 0.032],
      [0.088, 0.066, -0.012, 0.0335],
      [0.088, 0.036, -0.03, 0.0315],
    ]),
    strand([
      [0.088, 0.066, 0.002, 0.031],
      [0.09, 0.046, 0.06, 0.0285],
      [0.0925, 0.0265, 0.112, 0.0225],
    ]),
    strand([
      [0.072, 0.024, 0.1, 0.02],
      [0.112, 0.02, 0.092, 0.0175],
    ]),
  );
  const toes = [0, 1, 2, 3, 4].map((i) => {
    const x = 0.0655 + i * 0.0125 + (i > 0 ? 0.003 : 0);
    // The square bends the row of toes backward: the second ends at 0.1488, the last at 0.1158.
    const z = 0.151 - i * i * 0.0022 - (i === 0 ? 0.001 : 0);
    const r = i === 0 ? 0.0118 : 0.0088 - i * 0.0004;
    return strand([
      [x + 0.002, r + 0.008, 0.108, r],
      [x, r + 0.001, z, r * 0.96],
    ]);
  });
  return (x, y, z) => {
    let d = sole(x, y, z);
    for (const toe of toes) d = smoothMin(d, toe(x, y, z), 0.006);
    return Math.max(d, 0.0005 - y);
  };
})();
