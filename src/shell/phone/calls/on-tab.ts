/** Says it in the page's title, which is read while another page is in front, until the returned function is called. */
export function sayOnTab(text: string): () => void {
  const { title } = document;
  document.title = text;
  return () => {
    // Whoever has gone to another room meanwhile reads its name there.
    if (document.title === text) document.title = title;
  };
}
