/** With whom the user is trading right now, and how to look again at what lies open between the two. */
export const tables = new Map<string, () => void>();
