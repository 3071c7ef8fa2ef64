import type { Emitter } from '../../engine/core';

/** Which conference to join: by name, on the room's own server unless it names another. */
export interface ConferenceRoom {
  id: string;
  jitsiServer?: string | null;
}

/** The conference that the user is in. Commands are those of the host's buttons. */
export interface ConferenceApi {
  isAudioAvailable(): Promise<boolean>;
  isVideoAvailable(): Promise<boolean>;
  isAudioMuted(): Promise<boolean>;
  isVideoMuted(): Promise<boolean>;
  executeCommand(command: string): Promise<void>;
  dispose(): void;
}

export interface TalkEvents {
  /** Somebody who can be heard begins or stops to speak. */
  speaking: [uid: string, speaks: boolean];
  /** The user has gone into a conference of its own, or come back from there. */
  apart: [apart: boolean];
  /** The user may take part, though the room is locked. */
  letIn: [];
  /** The conference is behind a locked door. */
  locked: [];
}

/** The user's ears and voice, for whoever knows how near the others are. */
export interface VoiceTalk extends Emitter<TalkEvents> {
  readonly api: ConferenceApi | undefined;
  /** The user's microphone, once it is open. */
  readonly voice: MediaStreamTrack | undefined;
  /** In a conference of its own, where distance doesn't count. */
  readonly localConference: boolean;
  /** Leaves the present conference and joins another. */
  initJitsi(room: ConferenceRoom, uid: string, name: string): void;
  /**
   * Goes into a conference of its own: a zone's, or that of the thing or the call that `whose` names. With null into
   * silence. A call comes first, and else whatever the user has come into last.
   */
  enterLocal(room: ConferenceRoom | null, whose?: string): void;
  /** Comes back to the one that the user was in before, or to the people of the space. */
  leaveLocal(whose?: string): void;
  /** Closes the microphone for a while; afterwards it is as it was before. */
  hold(held: boolean): void;
  /** How loud somebody is heard, 0 to 1. Cheap to repeat: call it whenever distances change. */
  setVolume(uid: string, volume: number): void;
}
