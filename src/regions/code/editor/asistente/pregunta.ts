import type { EditorState } from '@codemirror/state';
import type { Contestaciones, Pregunta, Sitio, TipoPregunta } from '../../../../math/algebra/sympy/celdas/tipos';
import { TORV } from '../../../../torv';

/** Patience with an answer that the user waits for while typing, in ms. */
const PACIENCIA = 2500;

/** Whether Python can be asked now; the editor never starts it. */
export const hayPython = (): boolean => TORV.SymPy?.python.estado() === 'listo';

/** Asks Python about the program; null when there is no answer in time. */
export function pregunta<T extends TipoPregunta>(q: Pregunta<T>, ms = PACIENCIA): Promise<Contestaciones[T] | null> {
  const ayuda = TORV.SymPy?.ayudaPython;
  if (!ayuda || !hayPython()) return Promise.resolve(null);
  return new Promise((contesta) => {
    const reloj = setTimeout(() => contesta(null), ms);
    const acaba = (r: Contestaciones[T] | null): void => {
      clearTimeout(reloj);
      contesta(r);
    };
    ayuda(q).then(acaba, () => acaba(null));
  });
}

/** The whole text and a place in it, as questions tell it. */
export function enSitio({ doc }: EditorState, pos: number): Sitio & { code: string } {
  const linea = doc.lineAt(pos);
  return { code: doc.toString(), linea: linea.number, col: pos - linea.from };
}

/** The place in the text that Python tells, kept within it. */
export function posicion({ doc }: EditorState, { linea, col }: Sitio): number {
  const l = doc.line(Math.min(doc.lines, Math.max(1, linea)));
  return Math.min(l.to, l.from + col);
}
