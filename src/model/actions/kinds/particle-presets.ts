import type { Curve, ParticleSystem } from './particles';

type Points = [percentage: number, y: number][];

function curve(points: Points): Curve {
  return {
    type: 'BEZIER',
    scale: 1,
    bezierPoints: points.map(([percentage, y]) => ({ x: 0, y, percentage })),
  };
}

/** A ramp from full to nothing over a particle's life: stands in for a missing curve. */
export function defaultBezierPoints(): Curve['bezierPoints'] {
  return curve([
    [0, 1],
    [1, 0],
  ]).bezierPoints;
}

export function fireParam(): ParticleSystem {
  return {
    maxParticles: 300,
    duration: 5,
    looping: true,
    startLifetime: { min: 0.6, max: 1.4 },
    startSpeed: { min: 0.6, max: 1.6 },
    startSize: { min: 0.5, max: 1.1 },
    startRotation: { min: 0, max: 360 },
    startColor: { min: { r: 1, g: 0.85, b: 0.2 }, max: { r: 1, g: 0.4, b: 0 } },
    colorOverLifetime: {
      isActive: true,
      r: curve([
        [0, 1],
        [0.3, 0.9],
        [0.65, 0.35],
        [1, 0],
      ]),
      g: curve([
        [0, 0.7],
        [0.3, 0.5],
        [0.65, 0.1],
        [1, 0],
      ]),
      b: curve([
        [0, 0],
        [1, 0],
      ]),
    },
    sizeOverLifetime: {
      isActive: true,
      size: curve([
        [0, 0.35],
        [0.4, 1],
        [1, 0.1],
      ]),
    },
    opacityOverLifetime: {
      isActive: true,
      opacity: curve([
        [0, 0],
        [0.15, 1],
        [1, 0],
      ]),
    },
    emission: { rateOverTime: 90 },
    gravity: 1.2,
    simulationSpace: 'WORLD',
    shape: { shape: 'CONE', cone: { angle: 0.25, radius: 0.15 } },
    noise: { isActive: true, strength: 0.6, frequency: 1.2, scrollSpeed: 1.5, octaves: 2 },
    renderer: {
      rendererType: 'INSTANCED',
      blending: 'additive',
      transparent: true,
      depthWrite: false,
      texture: 'assets/particles/textures/flame.webp',
    },
  };
}

export function smokeParam(): ParticleSystem {
  const fading = () =>
    curve([
      [0, 1],
      [1, 0.6],
    ]);
  return {
    maxParticles: 400,
    duration: 8,
    looping: true,
    startLifetime: { min: 3, max: 6 },
    startSpeed: { min: 0.15, max: 0.5 },
    startSize: { min: 0.8, max: 1.8 },
    startRotation: { min: 0, max: 360 },
    startColor: { min: { r: 0.22, g: 0.22, b: 0.24 }, max: { r: 0.42, g: 0.42, b: 0.45 } },
    colorOverLifetime: { isActive: true, r: fading(), g: fading(), b: fading() },
    sizeOverLifetime: {
      isActive: true,
      size: curve([
        [0, 0.25],
        [1, 1],
      ]),
    },
    opacityOverLifetime: {
      isActive: true,
      opacity: curve([
        [0, 0],
        [0.2, 0.35],
        [0.7, 0.25],
        [1, 0],
      ]),
    },
    emission: { rateOverTime: 60 },
    gravity: 0.25,
    simulationSpace: 'WORLD',
    rotationOverLifetime: { isActive: true, angularVelocity: { min: -25, max: 25 } },
    shape: { shape: 'CONE', cone: { angle: 0.7, radius: 0.35 } },
    noise: { isActive: true, strength: 1.2, frequency: 0.6, scrollSpeed: 0.8, octaves: 3 },
    renderer: {
      rendererType: 'INSTANCED',
      blending: 'normal',
      transparent: true,
      depthWrite: false,
      texture: 'assets/particles/textures/cloud.webp',
    },
  };
}
