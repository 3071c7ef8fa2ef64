/** The pages' builder puts them into the page. */
declare module '*.css';
