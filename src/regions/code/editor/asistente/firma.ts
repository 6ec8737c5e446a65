import { type EditorState, type Extension, StateEffect, StateField } from '@codemirror/state';
import {
  type Command,
  type EditorView,
  showTooltip,
  type Tooltip,
  ViewPlugin,
  type ViewUpdate,
} from '@codemirror/view';
import type { EntradaPy } from '../../../../datos/catalogo-python';
import { el } from '../../../../kits/dom';
import type { FirmaEditor } from '../../../../math/programa/python-ayuda/tipos';
import { TORV } from '../../../../torv';
import { conAlias, entradaDe } from './catalogo';
import { enSitio, pregunta } from './pregunta';
import { type Parrafo, rico } from './rico';

/** Lines above the caret in which the call may have begun. */
const RENGLONES = 30;
const PACIENCIA = 5000;
const LLAMADA = /(?:([A-Za-z_]\w*)\s*\.\s*)?([A-Za-z_]\w*)\s*\([^()]*$/;

interface Ayuda {
  pos: number;
  firmas: FirmaEditor[];
  doc: Parrafo;
}

const pon = StateEffect.define<Ayuda | null>();

/** A signature with the argument being written in bold. */
function pinta({ label, parameters, activo }: FirmaEditor): HTMLElement {
  const [desde, hasta] = parameters[activo]?.label ?? [0, 0];
  return el('code', null, label.slice(0, desde), el('b', null, label.slice(desde, hasta)), label.slice(hasta));
}

const globo = ({ pos, firmas, doc }: Ayuda): Tooltip => ({
  pos,
  above: true,
  create: () => ({ dom: el('div', { class: 'torv-py-firma' }, firmas.slice(0, 3).map(pinta), rico(doc)) }),
});

const abierta = StateField.define<Ayuda | null>({
  create: () => null,
  update(antes, tr) {
    const nueva = tr.effects.find((e): e is StateEffect<Ayuda | null> => e.is(pon));
    if (nueva) return nueva.value;
    return antes && tr.docChanged ? { ...antes, pos: tr.changes.mapPos(antes.pos) } : antes;
  },
  provide: (campo) => showTooltip.from(campo, (a) => a && globo(a)),
});

export const cierraFirma: Command = (view) => {
  if (!view.state.field(abierta, false)) return false;
  view.dispatch({ effects: pon.of(null) });
  return true;
};

/** The program from some lines above up to the caret. */
function cerca({ doc, selection }: EditorState): string {
  const { head } = selection.main;
  return doc.sliceString(doc.line(Math.max(1, doc.lineAt(head).number - RENGLONES)).from, head);
}

/** The signature that the catalogue has for the call around the caret. */
function delCatalogo(e: EntradaPy | undefined, alias: string | undefined, i: number): FirmaEditor[] {
  const ayuda = TORV.PythonAyuda;
  if (!e || !ayuda) return [];
  const firma = conAlias(e.f, alias);
  const ps = ayuda.paramsDeFirma(firma);
  if (ps.length === 0) return [{ label: firma, parameters: [], activo: 0 }];
  return [ayuda.firmaEditor({ n: firma.slice(0, firma.indexOf('(')), ps, i: Math.min(i, ps.length - 1) })];
}

/** Shows the signature at once from the catalogue, and then Python's, which knows every function. */
class Sigue {
  private vez = 0;
  /** Python is being asked, and the caret may have left the call when it answers. */
  private espera = false;

  constructor(private readonly view: EditorView) {}

  update({ docChanged, selectionSet, state, transactions, startState }: ViewUpdate): void {
    if (!docChanged && !selectionSet) return;
    const escrito = transactions.some((tr) => tr.isUserEvent('input')) && /[(,]\s*$/.test(cerca(state));
    if (escrito || this.espera || startState.field(abierta)) this.pide();
  }

  /** Not while the editor is updating itself. */
  private pide(): void {
    const vez = ++this.vez;
    this.espera = false;
    setTimeout(() => void this.busca(vez));
  }

  private muestra(vez: number, firmas: FirmaEditor[], doc: Parrafo): void {
    if (vez !== this.vez) return;
    const { state } = this.view;
    const hay = firmas.length > 0;
    if (hay || state.field(abierta)) {
      this.view.dispatch({ effects: pon.of(hay ? { pos: state.selection.main.head, firmas, doc } : null) });
    }
  }

  private async busca(vez: number): Promise<void> {
    if (vez !== this.vez) return;
    const { state } = this.view;
    const texto = cerca(state);
    const i = TORV.PythonAyuda?.parametroActivo(texto) ?? null;
    if (i === null) return this.muestra(vez, [], null);
    const [, alias, nombre] = LLAMADA.exec(texto) ?? [];
    const entrada = nombre ? entradaDe(nombre, alias) : undefined;
    const suyas = delCatalogo(entrada, alias, i);
    if (suyas.length > 0) this.muestra(vez, suyas, entrada?.d);
    this.espera = true;
    const firmas = await pregunta({ tipo: 'firma', ...enSitio(state, state.selection.main.head) }, PACIENCIA);
    if (vez !== this.vez) return;
    this.espera = false;
    const ayuda = TORV.PythonAyuda;
    if (!firmas?.length || !ayuda) return this.muestra(vez, suyas, entrada?.d);
    const doc = entrada?.d ?? (firmas[0]!.doc && { codigo: firmas[0]!.doc });
    this.muestra(vez, firmas.map(ayuda.firmaEditor), doc);
  }

  destroy(): void {
    this.vez++;
  }
}

/** The arguments of the function being called, while they are written. */
export const firma: Extension = [abierta, ViewPlugin.fromClass(Sigue)];
