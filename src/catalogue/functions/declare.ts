import { record, type RecordOf, type Shape } from './readers';

/** In what form an answer's body comes, and its type. */
export interface AnswerForm<Answer> {
  readonly as: 'json' | 'text' | 'nothing';
  /** Never set: carries the type. */
  readonly holds?: Answer;
}

/** One cloud function: what it is asked and what it answers. */
export interface FunctionForm<S extends Shape = Shape, Answer = unknown> {
  readonly method: 'GET' | 'POST';
  /** GET carries the question in the address. */
  readonly body?: 'json' | 'form';
  readonly question: S;
  readonly answer: AnswerForm<Answer>;
  /** Changes nothing, whoever asks: its address may stand in a picture, a frame or a link. */
  readonly tells?: true;
}

export const json = <Answer>(): AnswerForm<Answer> => ({ as: 'json' });
export const text: AnswerForm<string> = { as: 'text' };
/** Done is all there is to say. */
export const done: AnswerForm<void> = { as: 'nothing' };

/**
 * Scripts say so with a question in an address. What shows or loads an address that somebody typed says something else, so
 * that whoever only looks at it has asked for nothing.
 */
export const BY_SCRIPT = { Accept: 'application/json' };

/** Carries the question in the address, and may change something: only a script asks that for its user. */
export const get = <S extends Shape, A>(question: S, answer: AnswerForm<A>): FunctionForm<S, A> => ({
  method: 'GET',
  question,
  answer,
});

/** As `get`, for what changes nothing. */
export const tells = <S extends Shape, A>(question: S, answer: AnswerForm<A>): FunctionForm<S, A> => ({
  ...get(question, answer),
  tells: true,
});

export const post = <S extends Shape, A>(question: S, answer: AnswerForm<A>): FunctionForm<S, A> => ({
  method: 'POST',
  body: 'json',
  question,
  answer,
});

/** For questions with files in them. */
export const form = <S extends Shape, A>(question: S, answer: AnswerForm<A>): FunctionForm<S, A> => ({
  method: 'POST',
  body: 'form',
  question,
  answer,
});

/** Checks a question as it came in. Throws `WrongQuestion`. */
export const readQuestion = <S extends Shape>(declared: FunctionForm<S>, question: unknown): RecordOf<S> =>
  record(declared.question)(question, '');
