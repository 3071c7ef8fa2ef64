/*
 * Drives a Transcription with a stubbed recogniser and chat, and plays recognition events into it
 * by hand. It covers three cases in turn: a final phrase that nearly matches a fresh chat message,
 * the same phrase once that message has aged, and an interim phrase. The steps build on one
 * another, since the chat's last message is changed in place and the text gathers across events.
 */
import { expect, test, vi } from 'vitest';
import { Transcription, type Recognizer } from './transcription';

/**
 * Builds an event with one result at index 0, so the whole of it counts as new to the listener.
 */
const heard = (transcript: string, isFinal = true) => ({
  resultIndex: 0,
  results: [{ isFinal, 0: { transcript } }],
});

test('what another browser has just written down is not written twice', () => {
  // Must be in place before the constructor runs, which reads the page's language from the
  // document.
  vi.stubGlobal('document', { documentElement: { lang: 'pt-BR' } });
  // Only start is faked, as startRecording calls nothing else on it; the constructor adds onresult
  // itself.
  const recognizer = { start: vi.fn() } as unknown as Recognizer;
  const chat = { say: vi.fn(), lastMessage: { text: 'vamos até o café.', time: Date.now() } };
  const transcription = new Transcription(chat, 'Ana', recognizer);
  transcription.startRecording();

  // Differs from the last message by two accents and the full stop, well under the limit of 10,
  // and the message is not yet a second old.
  recognizer.onresult!(heard('vamos ate o cafe'));
  expect(chat.say).not.toHaveBeenCalled();

  // An age of 1000 ms is no longer below the limit of 1000, so the same words now count as the
  // user's own.
  chat.lastMessage.time -= 1000;
  recognizer.onresult!(heard('vamos ate o cafe'));
  recognizer.onresult!(heard('e depois', false));
  // The full stop is added on the way to the chat. The interim words are missing here because only
  // final results are said.
  expect(chat.say.mock.calls).toEqual([['vamos ate o cafe.', { link: '', recording: true }]]);
  // The space between the two phrases comes from the final part, which ends in one; interim words
  // are appended without the name.
  expect(transcription.text()).toBe('Ana: vamos ate o cafe e depois');
});
