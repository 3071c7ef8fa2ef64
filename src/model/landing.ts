import type { Wording } from './texts/wording';

/** A course's item, shown one at a time. */
export interface CourseItem {
  id?: string;
  title: string;
  /** Paragraphs stand on lines of their own. */
  text?: string;
  video?: string;
  image?: string;
}

export interface LandingFilm {
  title: string;
  url: string;
  /** Shown until it plays. */
  image?: string;
}

/** A content block of a landing site, or a course of the training portal. */
export interface LandingSection {
  id: string;
  title?: string;
  description?: string;
  image?: string;
  /** First section only: colour laid over the site's home banner. */
  homeOverlay?: string;
  showVideos?: boolean;
  videos?: LandingFilm[];
  kindName?: string;
  sections?: CourseItem[];
}

/** The documents `company-landing/{company}` (training portal) and `…/websites/{site}` (landing site). */
export interface CompanyLandingBean {
  room: string;
  border?: string;
  sections?: LandingSection[];
  /** What the company is called here, in how many words it says what it does, and its mark. */
  name?: string;
  description?: string;
  logo?: string;
  /** Pictures that pass by on the landing site. */
  gallery?: { image: string; title: string }[];
  /** On a landing site: the company has a training portal as well. */
  courses?: boolean;
  /** What people ask before they begin, and what those say who have been there. */
  questions?: { title: string; text: string }[];
  voices?: { name: string; text: string; image?: string }[];
  wording?: readonly Wording[];
}
