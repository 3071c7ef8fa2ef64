/*
 * Plain mutable fields with their starting values and no methods: a fresh instance has empty
 * lists, zero or null selections and closed panels, while `landing` starts true and `pageWidth` at
 * 100.
 */
import type { UserRecord } from '../../../model/user';

/** Fields of the shared state that no screen here uses. */
export class OfferedState {
  companyId: string | null = null;
  email = '';
  thumbnails: string[] = [];
  dayOfWeek: number | null = null;
  hasCompany = false;
  hasEvent = false;
  gotoPayment = false;
  indication: string | null = null;
  partyMembers: UserRecord[] = [];
  tableOnView: unknown = null;
  openTable = false;
  openContact = false;
  userTab = 0;
  card: unknown = null;
  userOnEvent: unknown = null;
  redirectOnComplete: string | null = null;
  pageTop = 0;
  pageWidth = 100;
  landing = true;
}
