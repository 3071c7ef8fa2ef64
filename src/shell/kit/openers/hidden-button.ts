/** Puts the button with the documented id on the page, unless it is there. Scripts and other screens click it. */
export function hiddenButton(id: string, click: () => unknown): void {
  if (document.getElementById(id)) return;
  const button = document.createElement('button');
  button.type = 'button';
  button.id = id;
  button.hidden = true;
  button.addEventListener('click', click);
  document.body.append(button);
}
