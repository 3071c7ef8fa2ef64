type Keys<Subject extends { default: unknown }> = keyof Subject['default'] & string;

/**
 * The texts of the features, by their files. Each adds its own:
 *
 * ```ts
 * export const texts = addTexts({ … });
 * declare module '../texts/keys' {
 *   interface FeatureTexts {
 *     bag: typeof texts;
 *   }
 * }
 * ```
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface FeatureTexts {}

/** Every text that the platform itself says. A new file in this folder gets its line here. */
export type TextKey =
  | { [File in keyof FeatureTexts]: keyof FeatureTexts[File] & string }[keyof FeatureTexts]
  | `EMOJI_${number}`
  | Keys<typeof import('../kit/kit.texts')>
  | Keys<typeof import('./accounts.texts')>
  | Keys<typeof import('./chat.texts')>
  | Keys<typeof import('./common.texts')>
  | Keys<typeof import('./company-login.texts')>
  | Keys<typeof import('./device-check.texts')>
  | Keys<typeof import('./doors.texts')>
  | Keys<typeof import('./home.texts')>
  | Keys<typeof import('./host.texts')>
  | Keys<typeof import('./requests.texts')>
  | Keys<typeof import('./site.texts')>
  | Keys<typeof import('./welcome.texts')>
  | Keys<typeof import('./world-screen.texts')>;
