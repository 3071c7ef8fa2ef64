import { folders } from '../../catalogue';
import { storeSizes } from '../services/files/store-sizes';

/** As large as it is ever shown. */
const SIZES = { photo: { width: 512, height: 512 } };

/** Stores the middle of a picture as somebody's photo and gives its address. */
export const storePhoto = async (file: File, uid: string): Promise<string> =>
  (await storeSizes(file, folders.profile(uid), SIZES)).photo;
