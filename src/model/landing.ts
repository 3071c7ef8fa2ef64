/** A course's item, shown one at a time. */
export interface CourseItem {
  id?: string;
  title: string;
  text?: string;
  video?: string;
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
  videos?: { title: string; url: string }[];
  kindName?: string;
  sections?: CourseItem[];
}

/** The documents `company-landing/{company}` (training portal) and `…/websites/{site}` (landing site). */
export interface CompanyLandingBean {
  room: string;
  border?: string;
  sections?: LandingSection[];
}
