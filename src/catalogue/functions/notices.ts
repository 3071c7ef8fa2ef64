import { done, get, json, post } from './declare';
import { email, id, oneOf, optional, text, words } from './readers';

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
  /** What somebody writes in one of the public pages' contact forms. With the same `request` it is one letter. */
  postMail: post(
    {
      ...{ name: text, email: text, phone: text, subject: optional(text), comment: text },
      request: optional(id),
    },
    done,
  ),
  subscribeMail: post({ email }, done),
};
