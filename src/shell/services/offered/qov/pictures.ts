import type { AppDataService } from '../../app-data.service';
import { restPaths } from './config-qov';
import { newId } from '../../../../model/ids';

/** Pictures of the company record that the older upload fills. Each is stored under its field's name. */
const COMPANY_PICTURES = [
  'companyIcon',
  'companyMainThumbnail',
  'companyMiddleThumbnail',
  'companyThumbnailList1',
  'companyThumbnailList2',
  'companyThumbnailList3',
  'companyThumbnailList4',
  'companyThumbnailList5',
  'companyThumbnailList6',
  'companyThumbnailList7',
  'companyThumbnailList8',
] as const;

interface Sending {
  address: string;
  files: readonly File[];
  filename: string;
  token: string | null;
  /** Hears the percentage that has gone out, as a whole number. */
  progress(percent: number): void;
}

/** Posts pictures to the older interface and gives the address it answers; fails with its answer otherwise. */
export function postPictures({ address, files, filename, token, progress }: Sending): Promise<string> {
  const form = new FormData();
  for (const file of files) form.append('file', file, filename);
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('POST', `${restPaths(address).GET_USER}mediaSave?filename=${encodeURIComponent(filename)}`);
    request.setRequestHeader('Authorization', `Bearer ${token}`);
    request.upload.onprogress = ({ loaded, total }) => progress(Math.round((loaded / total) * 100));
    request.onload = () =>
      request.status === 200 ? resolve(request.responseText) : reject(request.response);
    request.onerror = () => reject(request.response);
    request.send(form);
  });
}

/** Shows an uploaded picture where its name says. The time makes browsers forget the one before. */
export function showPicture(
  { instagramUser, company }: Pick<AppDataService, 'instagramUser' | 'company'>,
  filename: string,
  address: string,
): void {
  const fresh = `${address}${address.includes('?') ? '&' : '?'}${newId()}`;
  const field = COMPANY_PICTURES.find((name) => name === filename);
  if (filename === 'userProfile' && instagramUser) instagramUser.serverThumbnail = fresh;
  if (field && company) company[field] = fresh;
}
