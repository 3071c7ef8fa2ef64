import { done, get, json, post } from './declare';
import { email, oneOf, optional, text, words } from './readers';

/** Messages that leave the platform: to devices and by mail. */
export const noticeFunctions = {
  sendGCMNotification: get(
    { token: words, title: words, message: optional(text) },
    json<{ delivered: boolean }>(),
  ),
  sendUsersNotification: get(
    { title: words, message: optional(text), kind: oneOf('all') },
    json<{ delivered: number }>(),
  ),
  /** A request from one of the public pages' contact forms. */
  postMail: post({ name: text, email: text, phone: text, subject: optional(text), comment: text }, done),
  subscribeMail: post({ email }, done),
};
