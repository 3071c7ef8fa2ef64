/*
 * Checks that user agents are sorted into phones, televisions and the rest by two independent
 * patterns.
 */
import { expect, test } from 'vitest';
import { isSmartTV, mobileCheck } from './device';

// The Android tablet counts as a computer because its user agent lacks "Mobile", which the phone
// pattern wants after "Android".
test.each([
  ['Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/130.0 Mobile Safari/537.36', 'phone'],
  [
    'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 Version/17.5 Mobile',
    'phone',
  ],
  ['Mozilla/5.0 (Linux; Android 14; SM-X710) AppleWebKit/537.36 Chrome/130.0 Safari/537.36', 'computer'],
  [
    'Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0 Safari/537.36',
    'computer',
  ],
  ['Mozilla/5.0 (SMART-TV; Linux; Tizen 7.0) AppleWebKit/537.36 Version/7.0 Safari/537.36', 'television'],
  [
    'Mozilla/5.0 (Linux; Android 12; BRAVIA 4K TV) AppleWebKit/537.36 Chrome/120.0 Safari/537.36',
    'television',
  ],
])('%s is a %s', (userAgent, device) => {
  // Both answers are checked for each row, so 'computer' means that neither pattern matches.
  expect(isSmartTV(userAgent)).toBe(device === 'television');
  expect(mobileCheck(userAgent)).toBe(device === 'phone');
});
