import {
  clearSnippet,
  closeBracketsKeymap,
  closeCompletion,
  completionKeymap,
  nextSnippetField,
  prevSnippetField,
  snippetKeymap,
} from '@codemirror/autocomplete';
import {
  defaultKeymap,
  historyKeymap,
  indentLess,
  indentMore,
  isolateHistory,
  toggleTabFocusMode,
} from '@codemirror/commands';
import { forceParsing } from '@codemirror/language';
import { closeSearchPanel, searchKeymap } from '@codemirror/search';
import { countColumn, EditorSelection, type Extension, Prec } from '@codemirror/state';
import { type Command, closeHoverTooltips, type EditorView, hasHoverTooltips, keymap } from '@codemirror/view';
import { TORV } from '../../../torv';
import type { CeldaDelEditor } from '../tipos';
import { toma } from './asistente/completa';
import { cierraFirma } from './asistente/firma';

const TAB = 4;

/** The stops of a template come before the list: what is written there is mostly a new name. */
const enPlantilla =
  (mueve: Command): Command =>
  (view) => {
    if (!mueve(view)) return false;
    closeCompletion(view);
    return true;
  };

/** \alpha and Tab write α; a beginning lists what it may become. */
function expandeBarra(view: EditorView, celda: CeldaDelEditor): boolean {
  const { main } = view.state.selection;
  const linea = view.state.doc.lineAt(main.head);
  const r = main.empty ? TORV.PythonAyuda?.expandeBarra(linea.text.slice(0, main.head - linea.from)) : null;
  if (!r) return false;
  if ('opciones' in r) {
    const lista = r.opciones.map(({ c, tex }) => `${c} ${tex}`).join('  ·  ');
    celda.di(`${lista}  — escribe más letras`);
    return true;
  }
  const from = main.head - r.borrar;
  view.dispatch({
    changes: { from, to: main.head, insert: r.c },
    selection: { anchor: from + r.c.length },
    annotations: isolateHistory.of('full'),
    userEvent: 'input.complete',
  });
  celda.di(`${r.tex} → ${r.c}`);
  return true;
}

/** Tab goes to the next stop; over a selection it moves the lines. */
const sangra: Command = (view) => {
  const { state } = view;
  if (state.selection.ranges.some((r) => !r.empty)) return indentMore(view);
  view.dispatch(
    state.changeByRange(({ head }) => {
      const linea = state.doc.lineAt(head);
      const columna = countColumn(linea.text, TAB, head - linea.from);
      const insert = ' '.repeat(TAB - (columna % TAB));
      return { changes: { from: head, insert }, range: EditorSelection.cursor(head + insert.length) };
    }),
    { scrollIntoView: true, userEvent: 'input' },
  );
  return true;
};

/** A slow machine may not have read the line yet, and the one that follows would lose its indent. */
const leeLinea: Command = (view) => {
  forceParsing(view, view.state.selection.main.head, 500);
  return false;
};

const cierraGlobo: Command = (view) => {
  if (!hasHoverTooltips(view.state)) return false;
  view.dispatch({ effects: closeHoverTooltips });
  return true;
};

/** What Escape closes, one thing at a time; with nothing left it leaves the editor. */
const ESCAPE: Command[] = [closeCompletion, cierraGlobo, cierraFirma, clearSnippet, closeSearchPanel];

export function teclas(celda: CeldaDelEditor): Extension {
  const ejecuta: Command = (view) => {
    closeCompletion(view);
    cierraFirma(view);
    celda.run();
    return true;
  };
  const sueltaTab: Command = (view) => {
    toggleTabFocusMode(view);
    celda.di('Ctrl+M: Tab pasa a los botones, o vuelve a sangrar');
    return true;
  };
  const escapa: Command = (view) => {
    if (!ESCAPE.some((cierra) => cierra(view))) celda.sal();
    return true;
  };
  return [
    // Enter always ends the line: only Tab takes what the list offers.
    Prec.highest(keymap.of(completionKeymap.filter(({ key }) => key !== 'Enter' && key !== 'Escape'))),
    snippetKeymap.of([{ key: 'Tab', run: enPlantilla(nextSnippetField), shift: enPlantilla(prevSnippetField) }]),
    Prec.high(
      keymap.of([
        { key: 'Mod-Enter', run: ejecuta },
        { key: 'Ctrl-m', run: sueltaTab },
        { key: 'Escape', run: escapa },
        { key: 'Enter', run: leeLinea },
        {
          key: 'Tab',
          run: (view) => expandeBarra(view, celda) || toma(celda)(view) || sangra(view),
          shift: indentLess,
        },
      ]),
    ),
    keymap.of([
      ...closeBracketsKeymap,
      ...defaultKeymap.filter(({ key }) => key !== 'Escape'),
      ...searchKeymap.filter(({ key }) => key !== 'Escape'),
      { key: 'Escape', run: closeSearchPanel, scope: 'search-panel' },
      ...historyKeymap,
    ]),
  ];
}
