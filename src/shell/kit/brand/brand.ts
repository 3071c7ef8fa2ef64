/** The platform's name. `index.html` holds it once more, for the moment before the script runs. */
export const PRODUCT = 'Mundaréu';
