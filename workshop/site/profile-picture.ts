import sharp from 'sharp';

/** Stands for people who have not chosen a picture of themselves. */
const drawing = `
<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">
  <rect width="64" height="64" fill="#c9d6fb"/>
  <circle cx="32" cy="26" r="11" fill="#1f3fd1"/>
  <path d="M10 64V60a22 19 0 0 1 44 0v4z" fill="#1f3fd1"/>
</svg>`;

export function drawProfilePicture(file: string) {
  return sharp(Buffer.from(drawing), { density: 288 }).resize(256, 256).png({ palette: true }).toFile(file);
}
