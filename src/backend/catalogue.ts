/** For pages and workers, which know the catalogue as a part of the backend. */
export * from '../catalogue';
