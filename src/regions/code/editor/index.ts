import '../../../datos/catalogo-python';
import '../../../math/programa/python-ayuda';
import { closeBrackets } from '@codemirror/autocomplete';
import { history, isolateHistory } from '@codemirror/commands';
import { python } from '@codemirror/lang-python';
import { bracketMatching, indentOnInput, indentUnit } from '@codemirror/language';
import { search } from '@codemirror/search';
import { EditorState, type Extension } from '@codemirror/state';
import {
  EditorView,
  highlightActiveLine,
  highlightActiveLineGutter,
  highlightSpecialChars,
  keymap,
  lineNumbers,
  tooltips,
} from '@codemirror/view';
import { el } from '../../../kits/dom';
import type { ErrorPython } from '../../../math/algebra/sympy/celdas/tipos';
import { pide, TORV } from '../../../torv';
import type { CeldaDelEditor, EditorPy } from '../tipos';
import { apariciones, renombra, vaADefinicion } from './asistente/apariciones';
import { completa } from './asistente/completa';
import { firma } from './asistente/firma';
import { globo } from './asistente/globo';
import { FRASES } from './frases';
import { marcaRenglon, pon } from './marcas';
import { renglones } from './renglones';
import { Revision } from './revision';
import { teclas } from './teclas';
import { tema } from './tema';

/** A line just left is checked sooner than one that is being written. */
const AL_SALIR_DE_LINEA = 250;

let capa: HTMLElement | null = null;

/** What floats over the program hangs from the page itself: the paper is scaled and would cut it. */
function globos(): HTMLElement {
  capa ??= el('div', { class: 'torv-py-globos' });
  if (!capa.isConnected) document.body.append(capa);
  return capa;
}

const ajustes = (celda: CeldaDelEditor): Extension => [
  EditorState.phrases.of(FRASES),
  EditorState.tabSize.of(4),
  indentUnit.of('    '),
  EditorView.contentAttributes.of({
    'aria-label': 'Código Python',
    'aria-description': 'Tab sangra. Escape vuelve a la hoja. Con Ctrl+M, Tab pasa a los botones.',
    autocapitalize: 'off',
    spellcheck: 'false',
  }),
  EditorView.lineWrapping,
  tooltips({ parent: globos(), position: 'fixed' }),
  lineNumbers(),
  highlightActiveLine(),
  highlightActiveLineGutter(),
  highlightSpecialChars(),
  history(),
  python(),
  indentOnInput(),
  bracketMatching(),
  closeBrackets(),
  search(),
  marcaRenglon,
  completa(celda),
  globo(celda),
  firma,
  apariciones,
  keymap.of([
    { key: 'F2', run: renombra(celda) },
    { key: 'F12', run: vaADefinicion },
  ]),
  teclas(celda),
  tema,
];

/** Where the error of a run is underlined. */
function marcaFallo(view: EditorView, error: ErrorPython | null): void {
  const linea = Number.parseInt(error?.linea ?? '', 10);
  if (!error || !(linea >= 1 && linea <= view.state.doc.lines)) {
    pon(view, 'torv-ejecucion', []);
    return;
  }
  const { text } = view.state.doc.line(linea);
  const rango = TORV.PythonAyuda?.rangoDelError(error, text) ?? { col: 1, colFin: text.length + 1 };
  pon(view, 'torv-ejecucion', [{ linea, lineaFin: linea, ...rango, msg: error.msg || 'Error' }]);
}

/** Puts the code editor of a cell into an element. `seleccion`: what was chosen in the field it takes the place of. */
export function creaEditor(host: HTMLElement, celda: CeldaDelEditor, seleccion?: readonly [number, number]): EditorPy {
  // the names that Tab writes as characters; until they are here it knows the Greek letters
  pide('SimbolosUnicode').catch(() => {});
  let renglon = 1;
  const alCambiar = EditorView.updateListener.of(({ docChanged, state, selectionSet }) => {
    if (docChanged) {
      celda._cambia(state.doc.toString());
      revision.pide();
    }
    const actual = selectionSet ? state.doc.lineAt(state.selection.main.head).number : renglon;
    if (actual !== renglon) revision.pide(AL_SALIR_DE_LINEA);
    renglon = actual;
  });
  // What the last run said is no longer about this text.
  const olvidaFallo = EditorView.updateListener.of(({ docChanged }) => {
    if (docChanged) queueMicrotask(() => pon(view, 'torv-ejecucion', []));
  });
  const view = new EditorView({
    parent: host,
    doc: celda.code,
    selection: { anchor: seleccion?.[0] ?? celda.code.length, head: seleccion?.[1] ?? celda.code.length },
    extensions: [ajustes(celda), alCambiar, olvidaFallo],
  });
  const revision = new Revision(view);
  return {
    texto: () => view.state.doc.toString(),
    pon(texto) {
      if (texto === view.state.doc.toString()) return;
      view.dispatch({
        changes: { from: 0, to: view.state.doc.length, insert: texto },
        selection: { anchor: texto.length },
        annotations: isolateHistory.of('full'),
      });
    },
    escribe(texto) {
      view.dispatch(view.state.replaceSelection(texto), { scrollIntoView: true, userEvent: 'input' });
    },
    renglones: () => renglones(view.state.doc.toString()),
    foco: () => view.focus(),
    marca: (dueno, marcas) => pon(view, dueno, marcas),
    marcaFallo: (error) => marcaFallo(view, error),
    revisa: (ms) => revision.pide(ms),
    destruye() {
      revision.para();
      view.destroy();
    },
  };
}
