import { TooMany } from '../fairness/many';
import { Full } from '../fairness/quota';
import { DiskFull } from '../store';
import { HttpFault } from '../web/http';

/** The hosted store's error codes that this one uses, with their numbers and HTTP statuses. */
const codes = {
  INVALID_ARGUMENT: [3, 400],
  NOT_FOUND: [5, 404],
  ALREADY_EXISTS: [6, 409],
  PERMISSION_DENIED: [7, 403],
  RESOURCE_EXHAUSTED: [8, 429],
  FAILED_PRECONDITION: [9, 400],
  ABORTED: [10, 409],
  INTERNAL: [13, 500],
  UNAUTHENTICATED: [16, 401],
} as const;

export type Code = keyof typeof codes;

/** The name of a code that came as a number. */
export const codeNumbered = (number: unknown) =>
  (Object.keys(codes) as Code[]).find((code) => codes[code][0] === number);

/** A refusal in the form that clients of the document store understand. */
export class DocumentFault extends HttpFault {
  constructor(
    readonly code: Code,
    message: string,
  ) {
    super(codes[code][1], message);
  }

  /** As a stream's or call's error, which names the code. */
  get wire() {
    return { code: this.status, message: this.message, status: this.code };
  }

  /** As a live query's reason for ending, which numbers the code. */
  get ending() {
    return { code: codes[this.code][0], message: this.message };
  }
}

export const denied = () => new DocumentFault('PERMISSION_DENIED', 'Missing or insufficient permissions.');
export const invalid = (message: string) => new DocumentFault('INVALID_ARGUMENT', message);
export const tooMuch = () => new DocumentFault('RESOURCE_EXHAUSTED', 'That is too much at once.');

/** What a client may hear of an error; everything unexpected keeps its details to the server's log. */
export function faultOf(error: unknown): DocumentFault {
  if (error instanceof DocumentFault) return error;
  // Nor do they take that: what they keep for later would never be stored.
  if (error instanceof Full) return invalid(error.message);
  // Nor is it less the next time.
  if (error instanceof TooMany) return invalid(error.message);
  // Clients keep such a write and try it again later.
  if (error instanceof DiskFull) return new DocumentFault('RESOURCE_EXHAUSTED', error.message);
  console.error('The document store failed:', error);
  return new DocumentFault('INTERNAL', 'The document store failed.');
}
