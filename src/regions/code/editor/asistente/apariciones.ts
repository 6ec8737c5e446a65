/*
 * Asks Python about the name under the caret, to mark its other appearances, to go to its
 * definition and to rename it. The answers come later, and their places fit only the text that was
 * asked about, so each use compares the editor's state or document with the one it started from
 * and drops a late answer. The marks live in a state field that the effect pon replaces, and rango
 * turns Python's places into editor offsets.
 */
import { type ChangeSpec, type Extension, StateEffect, StateField } from '@codemirror/state';
import {
  type Command,
  Decoration,
  type DecorationSet,
  EditorView,
  showDialog,
  ViewPlugin,
  type ViewUpdate,
} from '@codemirror/view';
import type { Aparicion } from '../../../../math/algebra/sympy/celdas/tipos';
import type { CeldaDelEditor } from '../../tipos';
import { catalogo } from './catalogo';
import { IDENTIFICADOR } from './globo';
import { enSitio, hayPython, posicion, pregunta } from './pregunta';

/** The caret rests before its name is looked for. */
const REPOSO = 300;

const pon = StateEffect.define<readonly { from: number; to: number }[]>();
const igual = Decoration.mark({ class: 'torv-py-igual' });

const marcadas = StateField.define<DecorationSet>({
  create: () => Decoration.none,
  update(antes, tr) {
    // An effect replaces the whole set of marks. The final true makes Decoration.set sort the
    // ranges, which it would otherwise need in order.
    const nuevas = tr.effects.find((e): e is StateEffect<readonly { from: number; to: number }[]> => e.is(pon));
    if (nuevas)
      return Decoration.set(
        nuevas.value.map(({ from, to }) => igual.range(from, to)),
        true,
      );
    // An edit drops the marks instead of moving them along; the next search sets them again.
    return tr.docChanged ? Decoration.none : antes;
  },
  provide: (campo) => EditorView.decorations.from(campo),
});

function rango(view: EditorView, a: Aparicion): { from: number; to: number } {
  const from = posicion(view.state, a);
  // The end is held within the document, because the editor rejects a range that goes past it.
  return { from, to: Math.min(view.state.doc.length, from + a.n.length) };
}

/** Shows where else the name under the caret stands. */
class Busca {
  private reloj: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly view: EditorView) {}

  update({ selectionSet, docChanged, view }: ViewUpdate): void {
    // Dispatching pon changes neither the selection nor the text, so marking does not start
    // another search.
    if (!selectionSet && !docChanged) return;
    clearTimeout(this.reloj);
    if (hayPython() && view.hasFocus) this.reloj = setTimeout(() => void this.marca(), REPOSO);
  }

  private async marca(): Promise<void> {
    const { view } = this;
    const { state } = view;
    const { head, empty } = state.selection.main;
    const hay = empty && state.wordAt(head);
    const sitios = hay ? await pregunta({ tipo: 'referencias', ...enSitio(state, head) }, 2000) : null;
    // Every transaction makes a new state, so this comparison notices a moved caret as well as an
    // edit.
    if (view.state !== state) return;
    // A name that stands in one place only is not marked. The empty list still goes out if older
    // marks have to be cleared.
    const rangos = sitios && sitios.length > 1 ? sitios.map((a) => rango(view, a)) : [];
    if (rangos.length > 0 || state.field(marcadas).size > 0) view.dispatch({ effects: pon.of(rangos) });
  }

  destroy(): void {
    clearTimeout(this.reloj);
  }
}

export const apariciones: Extension = [marcadas, ViewPlugin.fromClass(Busca)];

/** Goes to where the name under the caret is defined. */
export const vaADefinicion: Command = (view) => {
  const { state } = view;
  void pregunta({ tipo: 'definicion', ...enSitio(state, state.selection.main.head) }, 3000).then((a) => {
    // Only the document is compared here: moving the caret meanwhile does not cancel the jump.
    if (!a || view.state.doc !== state.doc) return;
    const { from, to } = rango(view, a);
    view.dispatch({ selection: { anchor: from, head: to }, scrollIntoView: true });
  });
  // The key counts as handled at once, before it is known whether there is a definition.
  return true;
};

const sirve = (nombre: string): boolean => IDENTIFICADOR.test(nombre) && !catalogo().PALABRAS.includes(nombre);

/** Gives the name at a place another name, wherever the program writes it; the text says why not. */
async function cambiaNombre(view: EditorView, pos: number, nuevo: string): Promise<string> {
  if (!sirve(nuevo)) {
    return `«${nuevo}» no sirve como nombre en Python: letras, números y «_», sin empezar por número ni ser una palabra reservada.`;
  }
  const { doc } = view.state;
  const sitios = await pregunta({ tipo: 'referencias', ...enSitio(view.state, pos) }, 4000);
  if (!sitios?.length || view.state.doc !== doc) return 'Aquí no hay nada que renombrar.';
  const changes: ChangeSpec[] = sitios.map((a) => ({ ...rango(view, a), insert: nuevo }));
  // All replacements go in one transaction, whose positions refer to the old text, so a longer
  // name does not shift the places after it.
  view.dispatch({ changes, userEvent: 'rename' });
  return `ahora se llama «${nuevo}»`;
}

/** Asks for a new name in a line below the program. */
export const renombra =
  (celda: CeldaDelEditor): Command =>
  (view) => {
    const { head } = view.state.selection.main;
    const palabra = view.state.wordAt(head);
    if (!palabra) celda.di('Pon el cursor sobre un nombre.');
    else if (!hayPython()) {
      celda.di('Para renombrar hace falta Python: pulsa «asistente» en la cabecera de la celda o ejecútala una vez.');
    } else {
      const value = view.state.sliceDoc(palabra.from, palabra.to);
      const { result } = showDialog(view, {
        label: 'Nuevo nombre',
        input: { name: 'nombre', value, spellcheck: 'false', autocomplete: 'off', autocapitalize: 'off' },
        submitLabel: 'Renombrar',
        focus: true,
      });
      void result.then(async (formulario) => {
        view.focus();
        const nuevo = (formulario?.elements.namedItem('nombre') as HTMLInputElement | null)?.value.trim();
        // A cancelled dialog, an empty name or the same name changes nothing.
        if (nuevo && nuevo !== value) celda.di(await cambiaNombre(view, palabra.from, nuevo));
      });
    }
    return true;
  };
