import { MAX } from './datos';
import { redimensiona } from './edita';
import type { MatrixRegion } from './region';
import type { Lugar } from './tipos';

/** Where the caret stands in a cell's field. */
interface Cursor {
  alPrincipio: boolean;
  alFinal: boolean;
  elegido: boolean;
}

const cursorEn = ({ selectionStart: a, selectionEnd: b, value }: HTMLInputElement): Cursor => ({
  alPrincipio: a === 0,
  alFinal: b === value.length,
  elegido: a !== b,
});

type Tecla = (ev: KeyboardEvent, en: Lugar, fin: Lugar, c: Cursor) => Lugar | null;

/** Where each key leads. Null leaves it to the field. */
const TECLAS: Readonly<Record<string, Tecla>> = {
  ArrowDown: (_, { i, j }) => ({ i: i + 1, j }),
  ArrowUp: (_, { i, j }) => ({ i: i - 1, j }),
  ArrowRight: (_, { i, j }, fin, c) => ((c.alFinal || c.elegido) && j < fin.j ? { i, j: j + 1 } : null),
  ArrowLeft: (_, { i, j }, __, c) => ((c.alPrincipio || c.elegido) && j > 0 ? { i, j: j - 1 } : null),
  Home: (ev, { i }, _, c) => (ev.ctrlKey ? { i: 0, j: 0 } : c.alPrincipio ? { i, j: 0 } : null),
  End: (ev, { i }, fin, c) => (ev.ctrlKey ? fin : c.alFinal ? { i, j: fin.j } : null),
};

function intro(r: MatrixRegion, ev: KeyboardEvent, { i, j }: Lugar): void {
  const { rows, cols } = r.ahora;
  if (!ev.ctrlKey && i < rows - 1) r.enfocaCelda(i + 1, j);
  else if (rows < MAX) {
    redimensiona(r, rows + 1, cols);
    r.enfocaCelda(i + 1, j);
  }
}

/** The keys that go from cell to cell, as in a spreadsheet. */
export function teclado(r: MatrixRegion, ev: KeyboardEvent, lugar: Lugar): void {
  if (ev.isComposing || ev.altKey || ev.shiftKey) return;
  const campo = ev.currentTarget as HTMLInputElement;
  if (ev.key === 'Enter') intro(r, ev, lugar);
  else {
    if (!Object.hasOwn(TECLAS, ev.key)) return;
    const fin = { i: r.ahora.rows - 1, j: r.ahora.cols - 1 };
    const a = TECLAS[ev.key]!(ev, lugar, fin, cursorEn(campo));
    if (!a) return;
    r.enfocaCelda(a.i, a.j);
  }
  ev.preventDefault();
  ev.stopPropagation();
}
