/** One document that several people write at the same time. Each kind shows its lines in its own way. */
const { document, fetch, location, setTimeout, clearTimeout, setInterval } = globalThis;
const main = document.querySelector('main');
const status = document.querySelector('[role=status]');
/**
 * The page's own path with ?lines: a GET fetches the lines, a POST sends what changed here. Both
 * answers carry the lines to show.
 */
const address = `${location.pathname}?lines`;
const PAUSE = 400;
const LOOK = 2000;

/** What the others have, as far as this page knows, and what is here. */
let before = [];
let timer;
/**
 * Keeps one exchange under way at a time. A call that comes meanwhile returns at once; its change
 * goes out with a later look.
 */
let busy = false;

const make = (tag, properties = {}) => Object.assign(document.createElement(tag), properties);

/** Puts a new text into a field, with the cursor where it was. */
function put(field, text) {
  if (field.value === text) return;
  const { selectionStart: start, selectionEnd: end } = field;
  field.value = text;
  // Setting the value moves the cursor, so the field being typed in gets its old offsets back.
  if (document.activeElement === field) field.setSelectionRange(start, end);
}

/**
 * Each kind builds its elements in main and returns show and read, which turn an array of lines
 * into fields and back. What show puts in, read should give back alike: a difference counts as a
 * change made here and is sent.
 */
const kinds = {
  text() {
    const field = make('textarea', { ariaLabel: document.title });
    main.append(field);
    return {
      show: (lines) => put(field, lines.join('\n')),
      // Splitting an empty text would give one empty line, so an empty field reads as no lines at
      // all.
      read: () => (field.value ? field.value.split('\n') : []),
    };
  },

  sheet() {
    const table = make('table');
    main.append(table);
    const cells = (row) => [...row.querySelectorAll('input')];
    const show = (lines) => {
      // Keeps at least 20 rows and five spare ones: 30 lines make 35 rows. Rows are never taken
      // away; those past the last line are emptied below.
      while (table.rows.length < Math.max(20, lines.length + 5)) {
        const row = table.insertRow();
        for (let column = 0; column < 8; column++) {
          // The new row is already counted, so the first cell is A1.
          const ariaLabel = `${'ABCDEFGH'[column]}${table.rows.length}`;
          row.insertCell().append(make('input', { ariaLabel }));
        }
      }
      [...table.rows].forEach((row, at) => {
        const values = (lines[at] ?? '').split('\t');
        cells(row).forEach((cell, column) => put(cell, values[column] ?? ''));
      });
    };
    const read = () => {
      // Tabs part the cells, so a tab inside a cell becomes a space. Empty cells at the right end
      // are trimmed: a, nothing, b and five empty cells become 'a\t\tb'.
      const lines = [...table.rows].map((row) =>
        cells(row)
          .map(({ value }) => value.replaceAll('\t', ' '))
          .join('\t')
          .trimEnd(),
      );
      // The spare rows at the bottom are no content; an empty row between filled ones stays.
      while (lines.at(-1) === '') lines.pop();
      return lines;
    };
    return { show, read };
  },

  slides() {
    const add = make('button', { type: 'button', textContent: '+' });
    main.append(add);
    const slides = () => [...main.querySelectorAll('textarea')];
    const insert = () => add.before(make('textarea', { ariaLabel: `${slides().length + 1}` }));
    add.onclick = () => {
      insert();
      slides().at(-1).focus();
    };
    const show = (lines) => {
      while (slides().length < Math.max(1, lines.length)) insert();
      // One slide is one line, so line breaks within it travel as U+2028 and are turned back here.
      // Slides beyond the last line are emptied, not removed.
      slides().forEach((slide, at) => put(slide, (lines[at] ?? '').replaceAll('\u2028', '\n')));
    };
    const read = () => {
      const lines = slides().map(({ value }) => value.replaceAll('\n', '\u2028'));
      while (lines.at(-1) === '') lines.pop();
      return lines;
    };
    return { show, read };
  },

  drawing() {
    const canvas = make('canvas', { width: 1200, height: 750 });
    main.append(canvas);
    const pen = canvas.getContext('2d');
    Object.assign(pen, { lineWidth: 5, lineCap: 'round', lineJoin: 'round', strokeStyle: '#1f3fd1' });
    let strokes = [];
    const draw = () => {
      pen.clearRect(0, 0, canvas.width, canvas.height);
      for (const stroke of strokes) {
        // A stroke is written as '10,20 14,25'. Its first point is drawn twice, so that a mere tap
        // still gives a line, from the point to itself.
        const points = stroke.split(' ').map((point) => point.split(',').map(Number));
        pen.beginPath();
        for (const [x, y] of [points[0], ...points]) pen.lineTo(x, y);
        pen.stroke();
      }
    };
    const point = ({ offsetX, offsetY }) => {
      // Turns shown pixels into canvas pixels: on a canvas shown 600 wide the scale is 2, and a
      // touch at 30,40 is kept as '60,80'.
      const scale = canvas.width / canvas.clientWidth;
      return `${Math.round(offsetX * scale)},${Math.round(offsetY * scale)}`;
    };
    canvas.onpointerdown = (event) => {
      canvas.setPointerCapture(event.pointerId);
      // Makes a new array instead of pushing, because strokes can be the very array that before
      // holds. Changing it in place would change both, and exchange would see nothing to send.
      strokes = [...strokes, point(event)];
      draw();
    };
    canvas.onpointermove = (event) => {
      if (event.buttons !== 1 || !strokes.length) return;
      strokes = [...strokes.slice(0, -1), `${strokes.at(-1)} ${point(event)}`];
      draw();
      changed();
    };
    const show = (lines) => {
      strokes = lines;
      draw();
    };
    return { show, read: () => strokes };
  },
};

const { show, read } = (kinds[main.dataset.kind] ?? kinds.text)();

async function ask(options) {
  const answer = await fetch(address, options);
  if (!answer.ok) throw new Error(`${answer.status}`);
  return (await answer.json()).lines;
}

/** Sends what changed here and takes what changed elsewhere. What fails is sent again with the next look. */
async function exchange() {
  if (busy) return;
  busy = true;
  const mine = read();
  // Compares by content, since read may build a new array with each call. Without a change the
  // request is a plain GET.
  const isChanged = JSON.stringify(mine) !== JSON.stringify(before);
  try {
    const lines = await ask(
      isChanged ? { method: 'POST', body: JSON.stringify({ before, mine }) } : undefined,
    );
    // Reached only when the answer was good; after a failure before stays, so the same change is
    // found again. If [a] became [b] and someone typed [c] during the request, the next POST sends
    // before [b] and mine [c].
    before = mine;
    // Whoever typed on meanwhile gets the others' changes with the next answer.
    if (JSON.stringify(read()) === JSON.stringify(mine)) {
      before = lines;
      show(lines);
    }
    status.textContent = '✓';
  } catch {
    status.textContent = '…';
  }
  busy = false;
}

function changed() {
  status.textContent = '…';
  clearTimeout(timer);
  // Each input starts the pause anew, so sending waits until nobody has typed here for 400 ms.
  timer = setTimeout(exchange, PAUSE);
}

// Puts up the empty rows or the first slide, so there is something to write in before the first
// answer.
show([]);
main.addEventListener('input', changed);
setInterval(() => !document.hidden && exchange(), LOOK);
await exchange();
