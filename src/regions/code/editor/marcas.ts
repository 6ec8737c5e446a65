import { type Diagnostic, forEachDiagnostic, setDiagnostics, setDiagnosticsEffect } from '@codemirror/lint';
import { type Extension, RangeSet, type StateEffect, StateField, type Text } from '@codemirror/state';
import { Decoration, type DecorationSet, EditorView, GutterMarker, gutterLineClass } from '@codemirror/view';
import { acota } from '../../../kits/comun';
import type { DuenoMarca, Marca } from '../tipos';

const ROTULOS: Record<DuenoMarca, string> = { 'torv-sintaxis': 'Python', 'torv-ejecucion': 'Al ejecutar' };

/** A place of the text, kept within it. */
function lugar(doc: Text, linea: number, col: number): number {
  const l = doc.line(acota(linea, 1, doc.lines));
  return acota(l.from + col - 1, l.from, l.to);
}

function diagnostico(doc: Text, source: string, m: Marca): Diagnostic {
  const from = lugar(doc, m.linea, m.col);
  const to = Math.max(from, lugar(doc, m.lineaFin, m.colFin));
  // What is missing at the end of a line is shown under its last character.
  const antes = from === to && from > doc.lineAt(from).from ? 1 : 0;
  return { from: from - antes, to, severity: 'error', source, message: m.msg };
}

/** Replaces the marks of one owner; those of the others stay where the text has taken them. */
export function pon(view: EditorView, dueno: DuenoMarca, marcas: readonly Marca[]): void {
  const { state } = view;
  const source = ROTULOS[dueno];
  const otras: Diagnostic[] = [];
  let habia = false;
  forEachDiagnostic(state, (d, from, to) => {
    if (d.source === source) habia = true;
    else otras.push({ ...d, from, to });
  });
  if (!habia && marcas.length === 0) return;
  const nuevas = marcas.map((m) => diagnostico(state.doc, source, m));
  view.dispatch(setDiagnostics(state, [...otras, ...nuevas]));
}

class Numero extends GutterMarker {
  override elementClass = 'torv-py-mal';
}
const numero = new Numero();
const renglon = Decoration.line({ class: 'torv-py-mal' });

/** Where the last run failed, at the start of its line. */
const fallo = StateField.define<number[]>({
  create: () => [],
  update(antes, tr) {
    const nuevas = tr.effects.find((e): e is StateEffect<readonly Diagnostic[]> => e.is(setDiagnosticsEffect));
    // Once the text changes, what the run said is no longer about it.
    if (!nuevas) return antes.length > 0 && tr.docChanged ? [] : antes;
    const suyas = nuevas.value.filter((d) => d.source === ROTULOS['torv-ejecucion']);
    return suyas.map((d) => tr.state.doc.lineAt(d.from).from);
  },
  provide: (campo) => [
    gutterLineClass.from(campo, (ps) => RangeSet.of(ps.map((p) => numero.range(p)))),
    EditorView.decorations.from(campo, (ps): DecorationSet => Decoration.set(ps.map((p) => renglon.range(p)))),
  ],
});

/** The line of a failed run is tinted, with its number. */
export const marcaRenglon: Extension = fallo;
