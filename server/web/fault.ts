/** A refusal with an HTTP status and words that the caller may read. */
export class HttpFault extends Error {
  constructor(
    readonly status: number,
    message: string,
    /** What pages know it by, where they say it in their reader's language. */
    readonly reason?: string,
  ) {
    super(message);
  }
}
