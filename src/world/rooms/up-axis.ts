/** Settings stand at the beginning of such a file. */
const SETTINGS = 2 ** 18;
/** A text, with its length before it. */
const word = (text: string) => `S${String.fromCharCode(text.length, 0, 0, 0)}${text}`;
/** The number follows. */
const BINARY = `${word('UpAxis')}${word('int')}${word('Integer')}${word('')}I`;
const TEXT = /"UpAxis",\s*"int",\s*"Integer",\s*"",\s*(\d)/;

/** Whether an FBX file says that its model stands along y, and not along z as the world does. */
export function yIsUp(file: ArrayBuffer): boolean {
  const settings = new TextDecoder('latin1').decode(file.slice(0, SETTINGS));
  const at = settings.indexOf(BINARY);
  return at < 0 ? TEXT.exec(settings)?.[1] === '1' : settings.charCodeAt(at + BINARY.length) === 1;
}
