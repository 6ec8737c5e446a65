import type { EditorView } from '@codemirror/view';
import type { ErrorSintaxis } from '../../../math/algebra/sympy/celdas/tipos';
import { TORV } from '../../../torv';
import type { Marca } from '../tipos';
import { hayPython, pregunta } from './asistente/pregunta';
import { pon } from './marcas';

const PACIENCIA = 4000;
/** The engine keeps only the newest question of a kind: each program waits for its turn. */
let turno: Promise<unknown> = Promise.resolve();

const A_MEDIAS = /was never closed|unexpected EOF|expected an indented block/;

/** Whether a mistake on the caret's line is only a line that is not finished. */
function aMedias(e: ErrorSintaxis, renglon: string): boolean {
  return e.col > renglon.trimEnd().length || A_MEDIAS.test(e.msg);
}

/** What an error covers: what Python says, or the word that begins there, or the rest of the line. */
export function marcaDe(e: ErrorSintaxis, renglon: string): Marca {
  const linea = e.linea || 1;
  const col = Math.min(Math.max(1, e.col || 1), renglon.length + 1);
  const lineaFin = Math.max(linea, e.lineaFin || 0);
  const msg = TORV.PythonAyuda?.traduceSintaxis(e) ?? e.msg;
  if (lineaFin > linea || e.colFin > col) return { linea, col, lineaFin, colFin: e.colFin, msg };
  const palabra = /^[\p{L}\p{N}_.]+/u.exec(renglon.slice(col - 1))?.[0];
  const colFin = palabra ? col + palabra.length : Math.max(col + 1, renglon.length + 1);
  return { linea, col, lineaFin, colFin, msg };
}

/** Looks for syntax errors after a pause in typing. */
export class Revision {
  private reloj: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly view: EditorView) {}

  pide(ms = 700): void {
    clearTimeout(this.reloj);
    this.reloj = setTimeout(() => void this.revisa(), ms);
  }

  para(): void {
    clearTimeout(this.reloj);
    this.reloj = undefined;
  }

  private async revisa(): Promise<void> {
    if (!hayPython()) return;
    const { doc } = this.view.state;
    const respuesta = turno.then(() => pregunta({ tipo: 'errores', code: doc.toString() }, PACIENCIA));
    turno = respuesta;
    const errores = await respuesta;
    const { state } = this.view;
    if (!Array.isArray(errores) || state.doc !== doc) return;
    const renglon = (n: number): string => doc.line(Math.min(doc.lines, Math.max(1, n || 1))).text;
    const actual = doc.lineAt(state.selection.main.head).number;
    const quedan = errores.filter((e) => (e.linea || 1) !== actual || !aMedias(e, renglon(e.linea)));
    pon(
      this.view,
      'torv-sintaxis',
      quedan.map((e) => marcaDe(e, renglon(e.linea))),
    );
  }
}
