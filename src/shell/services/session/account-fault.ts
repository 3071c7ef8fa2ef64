import type { TextKey } from '../../texts/keys';
import '../refusals.texts';

/** Why signing in or up failed, as far as a user can do something about it. */
export type AccountFault =
  | 'wrong-password'
  | 'user-disabled'
  | 'user-not-found'
  | 'too-many-requests'
  | 'invalid-email'
  | 'email-already-in-use'
  | 'weak-password'
  | 'network-request-failed'
  | 'no-record'
  | 'other';

/**
 * The backend's code as one of the known reasons. Newer versions do not say whether the address or the password was
 * wrong: that counts as a wrong password.
 */
export function faultOf(error: unknown): AccountFault {
  const code = String((error as { code?: unknown } | undefined)?.code ?? '');
  const known = (
    [
      'wrong-password',
      'user-disabled',
      'user-not-found',
      'too-many-requests',
      'invalid-email',
      'email-already-in-use',
      'weak-password',
      'network-request-failed',
    ] as const
  ).find((name) => code.includes(name));
  return known ?? (/invalid-(login-)?credential/.test(code) ? 'wrong-password' : 'other');
}

/** The text that tells each reason. */
export const faultTexts: Record<AccountFault, TextKey> = {
  'no-record': 'GAME_USERLOGIN_COMPONENT_22',
  'wrong-password': 'GAME_USERLOGIN_COMPONENT_23',
  'user-disabled': 'KNOWN_PASSWORD',
  'user-not-found': 'GAME_USERLOGIN_COMPONENT_24',
  'too-many-requests': 'GAME_USERLOGIN_COMPONENT_25',
  'invalid-email': 'EMAIL_INVALID',
  'weak-password': 'PASSWORD_COMMON',
  'email-already-in-use': 'GAME_USERLOGIN_COMPONENT_20',
  'network-request-failed': 'REFUSED_unknown',
  other: 'LOGIN_FAILED',
};
