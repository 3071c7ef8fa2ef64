import { connectBackend } from '../../../backend/connect';
import { addressOf, uploadFile } from '../../../backend/files';
import { newId } from '../../../model/ids';

/**
 * Stores a file in a folder of the catalogue and gives its address, as records name it. A name that is not given is
 * made, so that nothing is replaced. `progress` hears how much has been sent, from 0 to 1.
 */
export async function storeFile(
  file: Blob,
  folder: string,
  progress?: (part: number) => void,
  name = `${newId()}.${endingOf(file)}`,
  signal?: AbortSignal,
): Promise<string> {
  const step =
    progress &&
    (({ bytesTransferred, totalBytes }: { bytesTransferred: number; totalBytes: number }) =>
      progress(bytesTransferred / Math.max(1, totalBytes)));
  return addressOf(await uploadFile(await connectBackend(), { file, name, folder }, step, signal));
}

/** By what it is, not by what it is called. */
const endingOf = ({ type }: Blob): string => type.split('/')[1]?.replace(/\W.*/, '') || 'bin';
