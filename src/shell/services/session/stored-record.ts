import { deviceStorage } from '../../../backend/storage';
import type { UserRecord } from '../../../model/user';

const KEY = 'instagramUser';

/** The user record that a page leaves for the next one. Anything that is not a record counts as none. */
export const storedRecord = {
  read(): UserRecord | null {
    try {
      const record = JSON.parse(deviceStorage.getItem(KEY) ?? 'null') as UserRecord | null;
      return record?.uid ? record : null;
    } catch {
      return null;
    }
  },
  write(record: UserRecord): void {
    deviceStorage.setItem(KEY, JSON.stringify(record));
  },
  /** Hears of the records that other tabs write. */
  onChange(changed: (record: UserRecord) => void): void {
    window.addEventListener('storage', ({ key }) => {
      const record = key === KEY ? this.read() : null;
      if (record) changed(record);
    });
  },
};
