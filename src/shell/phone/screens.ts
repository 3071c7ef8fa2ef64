/*
 * Pairs the names by which the phone's pages are opened with the Angular component classes that
 * draw them, and looks up a class by name. The table is checked with `satisfies`, which keeps its
 * keys as literal names while making sure that every value is a component type. The type of the
 * names is derived from the table, so a screen is added in one place. The lookup takes a plain
 * string, so callers need not narrow a name to the union first.
 */
import type { Type } from '@angular/core';
import { AttendeesScreenComponent } from './people/attendees-screen.component';
import { CalendarScreenComponent } from './rooms/calendar-screen.component';
import { CallScreenComponent } from './calls/call-screen.component';
import { ChatScreenComponent } from './chat/chat-screen.component';
import { CheckListComponent } from './quests/checklist-screen.component';
import { ContactScreenComponent } from './people/contact-screen.component';
import { FavoriteRoomScreenComponent } from './rooms/favorite-room-screen.component';
import { GalleryScreenComponent } from './me/gallery-screen.component';
import { HomeScreenComponent } from './home/home-screen.component';
import { IframeScreenComponent } from './quests/iframe-screen.component';
import { LevelScreenComponent } from './me/level-screen.component';
import { NotificationsScreenComponent } from './talks/notifications-screen.component';
import { NotifyComponent } from './room/notify-screen.component';
import { ProfileScreenComponent } from './people/profile-screen.component';
import { RoomUserScreenComponent } from './people/room-user-screen.component';
import { SeminarQuestionsComponent } from './room/questions-screen.component';
import { TalksScreenComponent } from './talks/talks-screen.component';
import { WritScreenComponent } from './quests/writ-screen.component';

/** The phone's screens by the names that `cellScreen` holds. */
export const screens = {
  main: HomeScreenComponent,
  talks: TalksScreenComponent,
  chat: ChatScreenComponent,
  contatos: ContactScreenComponent,
  notifications: NotificationsScreenComponent,
  profile: ProfileScreenComponent,
  usuariosNaSala: RoomUserScreenComponent,
  userOnEvent: AttendeesScreenComponent,
  videoconference: CallScreenComponent,
  favoriteRooms: FavoriteRoomScreenComponent,
  gallery: GalleryScreenComponent,
  level: LevelScreenComponent,
  calendar: CalendarScreenComponent,
  writs: WritScreenComponent,
  checklist: CheckListComponent,
  iframe: IframeScreenComponent,
  notify: NotifyComponent,
  questions: SeminarQuestionsComponent,
} satisfies Record<string, Type<unknown>>;

/**
 * Follows the table by itself: removing an entry makes typed code that still uses its name fail to
 * compile. Annotating the table as `Record<string, Type<unknown>>` would lose this, as the type
 * would then accept every string.
 */
export type ScreenName = keyof typeof screens;

/** A name that no screen has leads to the first one. */
export const screenOf = (name: string): Type<unknown> =>
  name in screens ? screens[name as ScreenName] : HomeScreenComponent;
