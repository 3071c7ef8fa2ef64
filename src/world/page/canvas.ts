/**
 * Opening the graphics card keeps the page busy for a while. This stands in a script of its own that runs before the
 * others have come, and it needs none of them.
 */
export const canvas = document.createElement('canvas');
// Another size later would cost almost as much again.
const sharpness = Math.min(window.devicePixelRatio, 2);
canvas.width = Math.floor(window.innerWidth * sharpness);
canvas.height = Math.floor(window.innerHeight * sharpness);
canvas.getContext('webgl2', { antialias: true, stencil: false, powerPreference: 'high-performance' });
