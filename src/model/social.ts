import type { Wording } from './texts/wording';

/** The document `social-rooms/{id}`: a card of the social feed, a room or a link. */
export interface SocialEntry {
  /** A room entry's is the room's. */
  id: string;
  kind: 'link' | '360tour';
  name: string;
  description?: string;
  link?: string;
  photo?: string;
  /** The same picture for cards, as long as `photo` is the one that it was made of. */
  small?: { of: string; src: string };
  views: number;
  likes: number;
  comments?: never[];
  /** Link entries only. */
  owner?: string;
  user: { uid: string; name: string; photo: string; company: boolean };
  video?: string;
  keyWords?: string;
  /** The texts in other languages. */
  wording?: readonly Wording[];
}

/** The document `roomComments/{room}/comments/{time}`. */
export interface RoomComment {
  time: number;
  comment: string;
  uid: string;
  user: { uid: string; name: string; profile_picture: string };
}

/** The document `userRoomView/{uid}/room/{room}`. `likes` is 0 until the user likes the room. */
export interface UserRoomView {
  views: number;
  likes: 0 | true;
  comments: RoomComment[];
}

/** The document `roomView/{room}/user/{uid}`. */
export interface RoomView {
  views: number;
  likes: 0 | true;
  user: { uid: string; full_name: string; profile_picture: string };
}
