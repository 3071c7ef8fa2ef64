import { HttpFault } from '../web/http';

/**
 * The path under which a file is stored. Callers join folders and names with and without a slash between them,
 * so empty parts fall away; a part that would climb out of its folder is refused.
 */
export function storagePath(text: string): string {
  const parts = text.split('/').filter((part) => part !== '');
  // eslint-disable-next-line no-control-regex
  const bad = (part: string) => part === '.' || part === '..' || /[\u0000-\u001f\u007f\\]/.test(part);
  if (!parts.length || parts.some(bad) || Buffer.byteLength(text) > 1024) {
    throw new HttpFault(400, 'The file cannot have this name.');
  }
  return parts.join('/');
}
