const HOST = /(?:[a-z\d](?:-*[a-z\d])*\.)+[a-z]{2,}|(?:\d{1,3}\.){3}\d{1,3}/;
const REST = /(?::\d+)?(?:\/[\w%.~+-]*)*(?:\?[\w;&%.~+=-]*)?(?:#[\w-]*)?/;
const ADDRESS = new RegExp(`^(?:https?://)?(?:${HOST.source})${REST.source}$`, 'i');

/** Whether a text as people type it is a web address, with or without its scheme, and nothing else. */
export const isUrl = (text: string): boolean => ADDRESS.test(text);
