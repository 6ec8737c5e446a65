import { sigueMedida } from '../../core/lenguaje/mezcladas';
import { isUnit } from '../../core/unidades/lee';
import {
  ajustaCampo,
  type Campo,
  type CampoPerezoso,
  campoPerezoso,
  cierraTexto,
  conoceCocientes,
  conoceFunciones,
  conoceRaices,
  conoceUnidades,
  conoceValores,
  enfocaCampo,
  irAHueco,
  palabraEscrita,
} from '../../kits/campo';
import { sentidoHistoria } from '../../kits/dom';
import { cuando } from '../../torv';
import { textoLlano } from './a-texto';
import { cocienteAqui, defineFuncion, raizPartida, seIguala, tieneValor, tomaAqui } from './definiciones/con-valor';
import { pegaDatos } from './definiciones/pega-datos';
import { fixPlain, prepareLatex } from './lecturas/limpieza';
import type { Salida } from './vecina';

conoceUnidades(isUnit, sigueMedida);
conoceCocientes(cocienteAqui);
conoceRaices(raizPartida);
conoceValores(tieneValor, (latex) => tieneValor(latex) || seIguala(textoLlano(latex)));
conoceFunciones(tomaAqui, defineFuncion);

export interface OpcionesCampo {
  onEnter?(ev: KeyboardEvent): void;
  onEscape?(ev: KeyboardEvent): void;
  /** Tab in a formula without holes: whether it went somewhere. */
  onTab?(sentido: 1 | -1): boolean;
}

type Tecla = (mf: Campo, ev: KeyboardEvent, o: OpcionesCampo) => boolean;

/** The keys that do not write. The answer is whether the key was taken. */
const TECLAS: Record<string, Tecla> = {
  Escape: (_, ev, { onEscape }) => {
    onEscape?.(ev);
    return !!onEscape;
  },
  Enter: (_, ev, { onEnter }) => {
    if (ev.shiftKey || !onEnter) return false;
    onEnter(ev);
    return true;
  },
  Tab: (mf, ev, { onTab }) => {
    const sentido = ev.shiftKey ? -1 : 1;
    if (ev.ctrlKey || ev.metaKey) return false;
    return (
      vaAHueco(mf, sentido) ||
      (sentido > 0 && acabaUnidad(mf)) ||
      !!onTab?.(sentido) ||
      acabaTexto(mf) ||
      (sentido > 0 && saleDelGrupo(mf))
    );
  },
};

const configurados = new WeakSet<Campo>();

/** Fields in which the last key wrote something. */
const escribiendo = new WeakSet<Campo>();

/** Fields in which Tab has come from one hole of a template to another that stands in no group: □ behind ∑. */
const rellenando = new WeakSet<Campo>();

const enGrupo = (mf: Campo): boolean => (mf.getElementInfo(mf.position)?.depth ?? 0) > 0;

function vaAHueco(mf: Campo, sentido: 1 | -1): boolean {
  if (!irAHueco(mf, sentido)) return false;
  if (escribiendo.has(mf) && !enGrupo(mf)) rellenando.add(mf);
  return true;
}

/** Tab ends a unit, as the list of units taught: a whole one stays as it is, and the next Tab goes on. */
function acabaUnidad(mf: Campo): boolean {
  const palabra = escribiendo.has(mf) && mf.selectionIsCollapsed && /\d/.test(mf.value) ? palabraEscrita(mf) : '';
  return isUnit(palabra) && !tieneValor(palabra);
}

/** Where Tab has nowhere else to go, it ends a text: the field would choose it whole. */
const acabaTexto = (mf: Campo): boolean => mf.mode === 'text' && cierraTexto(mf);

/** Tab behind ½ or √9 leaves it: the field would choose it whole, and the next key take its place. */
function saleDelGrupo(mf: Campo): boolean {
  const { position, lastOffset, selectionIsCollapsed } = mf;
  if (!selectionIsCollapsed || position === lastOffset) return false;
  mf.executeCommand('moveToNextGroup');
  const [desde, hasta] = mf.selection.ranges[0]!;
  if (desde < position && position <= hasta) mf.position = hasta;
  // behind a text the field chooses that, and stays
  if (mf.position === position) mf.executeCommand('moveAfterParent');
  return true;
}

/**
 * Tab ends a fraction, a bracket or a filled template before it leaves the formula, which may go on behind them. Behind
 * «∑ k =» it does not.
 */
function acabaParte(mf: Campo): boolean {
  const enPlantilla = rellenando.delete(mf) && !mf.value.endsWith('=');
  return (enGrupo(mf) && (acabaTexto(mf) || saleDelGrupo(mf))) || enPlantilla;
}

/** Makes a formula field write as those of the sheet do, with the caller's Enter and Escape. */
export function configuraCampo(mf: Campo, opciones: OpcionesCampo = {}): void {
  if (configurados.has(mf)) return;
  configurados.add(mf);
  ajustaCampo(mf);
  // its list answers Enter and Escape before the formula does
  cuando('AutoFormula', (lista) => lista.conecta(mf));
  mf.addEventListener('paste', (ev) => pegaDatos(mf, ev), { capture: true });
  mf.addEventListener(
    'keydown',
    (ev) => {
      const tecla = Object.hasOwn(TECLAS, ev.key) && !ev.isComposing ? TECLAS[ev.key] : undefined;
      const tomada = tecla?.(mf, ev, opciones);
      if ([...ev.key].length === 1) escribiendo.add(mf);
      else escribiendo.delete(mf);
      if (!tomada) return;
      ev.preventDefault();
      ev.stopPropagation();
    },
    { capture: true },
  );
}

/** What other regions with formula fields of their own borrow from the formula region. */
export const CampoMatematico = { configura: configuraCampo, enfoca: enfocaCampo, prepareLatex, fixPlain };

/** What the field tells the region that holds it. */
export interface Duena {
  latex: string;
  _onInput(): void;
  _commitNow(): void;
  alEntrar(): void;
  alSalir(): void;
  alIntro(): void;
  alEscape(): void;
  alTeclear(cuando: number): void;
  /** A blank at the end of what is written, which the formula itself does not keep. */
  alSeparar(): void;
  alDeshacer(sentido: 'undo' | 'redo'): void;
  /** An arrow at the edge of the formula, or Tab. Whether there was another formula to go to. */
  alPasar(salida: Salida | 1 | -1): boolean;
  abreMenu(x: number, y: number): void;
  /** The formula takes more lines than a moment ago. */
  alDoblar(): void;
}

/** The field of one formula: typeset until somebody writes in it. */
export function creaCampo(d: Duena): CampoPerezoso {
  let repetida = false;
  const alCrear = (mf: Campo): void => {
    // a press, a paste and a cut begin a step of their own for who undoes them
    for (const ev of ['pointerdown', 'paste', 'cut'] as const) {
      mf.addEventListener(ev, () => d._commitNow(), { capture: true });
    }
    configuraCampo(mf, {
      onEnter: () => d.alIntro(),
      onEscape: () => d.alEscape(),
      onTab: (sentido) => (sentido > 0 && acabaParte(mf)) || d.alPasar(sentido),
    });
    mf.addEventListener(
      'keydown',
      (ev) => {
        d.alTeclear(ev.timeStamp);
        repetida = ev.repeat;
        const sentido = sentidoHistoria(ev);
        if (!sentido) return;
        ev.preventDefault();
        ev.stopPropagation();
        d.alDeshacer(sentido);
      },
      { capture: true },
    );
    mf.addEventListener('move-out', (ev) => {
      // a key held down stops at the edge
      if (!repetida) d.alPasar(ev.detail.direction);
    });
    mf.addEventListener('input', () => d._onInput());
    mf.addEventListener('focusin', () => d.alEntrar());
    mf.addEventListener('focusout', () => {
      rellenando.delete(mf);
      d.alSalir();
    });
    mf.addEventListener(
      'contextmenu',
      (ev) => {
        ev.preventDefault();
        // the field keeps the event to itself, menu or not
        ev.stopPropagation();
        d.abreMenu(ev.clientX, ev.clientY);
      },
      { capture: true },
    );
  };
  const campo = campoPerezoso(d.latex, { alCrear, alDoblar: () => d.alDoblar() });
  // around the field, whose own rules take the key
  campo.el.addEventListener(
    'keydown',
    ({ key }) => {
      if (key !== ' ' || !campo.vivo) return;
      const { mf } = campo;
      // behind 3/4 the blank leaves the fraction as well
      if (mf.mode === 'math' && mf.getValue(mf.position, mf.lastOffset, 'latex') === '') d.alSeparar();
    },
    { capture: true },
  );
  return campo;
}
