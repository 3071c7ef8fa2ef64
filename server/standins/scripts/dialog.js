/** Asks in the name of an outside service. Resolves with whether it was allowed. */
export function ask(title, text, yes) {
  const { document } = globalThis;
  const dialog = document.createElement('dialog');
  dialog.style.cssText =
    'max-width:22rem;padding:1.5rem;border:0;border-radius:1rem;font:1rem/1.5 system-ui;box-shadow:0 20px 60px #0006';
  const heading = Object.assign(document.createElement('h2'), { textContent: title });
  heading.style.margin = '0 0 .5rem';
  const form = document.createElement('form');
  // With method "dialog", pressing either button closes the dialog without loading a page, and the
  // pressed button's value becomes dialog.returnValue.
  form.method = 'dialog';
  form.append(
    heading,
    Object.assign(document.createElement('p'), { textContent: text }),
    Object.assign(document.createElement('button'), {
      textContent: yes,
      value: 'yes',
      className: 'button main',
    }),
    ' ',
    Object.assign(document.createElement('button'), {
      textContent: '✕',
      value: '',
      ariaLabel: 'Fechar',
      className: 'button',
    }),
  );
  dialog.append(form);
  document.body.append(dialog);
  dialog.showModal();
  // The promise settles on the close event, which also follows the Escape key. No button was
  // pressed then, so returnValue isn't 'yes' and the answer is false, as with ✕. It never rejects,
  // so callers need no catch for a refusal.
  return new Promise((resolve) =>
    dialog.addEventListener('close', () => {
      dialog.remove();
      resolve(dialog.returnValue === 'yes');
    }),
  );
}
