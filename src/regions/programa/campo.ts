import { type Campo, campoPerezoso, muestra } from '../../kits/campo';
import { el, sentidoHistoria, sinFoco } from '../../kits/dom';
import { Programa, type TextoCampo } from '../../math/programa/bloques';
import { TORV } from '../../torv';
import { icono } from '../base/piezas';
import { configuraCampo } from '../math/campo';
import { comoSeEscriben } from '../math/redondas';
import { abreOCierraTexto, esComilla, ponConectiva, saleDelTexto } from './comillas';
import { convierte, lineaTras, quitaRenglon } from './edita';
import { leeCampo, texDe } from './lee-campo';
import { bloqueDePalabra, sigueDentro } from './palabras';
import type { ProgramaRegion } from './region';
import { tabula } from './tabula';
import type { CampoBloque, OpcionesCampo } from './tipos';

const SENTIDO = { upward: -1, backward: -1, downward: 1, forward: 1 } as const;

/** Makes the block whose name stands in a line. */
function creaBloque(r: ProgramaRegion, id: string, { txt }: TextoCampo): boolean {
  const tipo = bloqueDePalabra(txt);
  if (!tipo) return false;
  TORV.AutoFormula?.cierra();
  convierte(r, id, tipo);
  return true;
}

/** Offers the block whose name was written: a tablet has no Tab. */
function ofreceBloque(crea: HTMLElement, mf: Campo, txt: string): void {
  const tipo = bloqueDePalabra(txt);
  crea.hidden = !tipo;
  mf.toggleAttribute('data-sin-lista', tipo !== null);
  if (!tipo) return;
  const { nombre, color, icono: clase } = Programa.TIPOS[tipo];
  crea.className = `torv-pb-crea torv-pb-color es-${color}`;
  crea.replaceChildren(icono(clase), `crear «${nombre}»`, el('kbd', { class: 'torv-tecla' }, 'Tab'));
}

/** Keys that the field of a line answers before the field itself does. */
function teclaDeLinea(r: ProgramaRegion, id: string, obj: TextoCampo, ev: KeyboardEvent): boolean {
  if (ev.ctrlKey || ev.metaKey || ev.altKey || ev.shiftKey) return false;
  if (ev.key === 'Tab' || (ev.key === ' ' && sigueDentro(obj.txt))) return creaBloque(r, id, obj);
  return ev.key === 'Backspace' && !obj.txt.trim() && !obj.tex?.trim() && quitaRenglon(r, id);
}

/** The keys that a field answers before the formula sees them. */
function tecla(r: ProgramaRegion, campo: CampoBloque, obj: TextoCampo, ev: KeyboardEvent): boolean {
  const { mf } = campo.perezoso;
  const sentido = sentidoHistoria(ev);
  if (sentido) return r.doc.history[sentido]() || true;
  saleDelTexto(mf, ev);
  if (esComilla(ev)) {
    abreOCierraTexto(mf, campo.toma);
    return true;
  }
  if ((ev.key === ' ' || ev.key === '(') && ponConectiva(mf)) {
    campo.toma();
    // the parenthesis is still to be written
    return ev.key === ' ';
  }
  if (!campo.linea) return false;
  campo.toma();
  return teclaDeLinea(r, campo.id, obj, ev);
}

/** Who comes to a number with the keys means to write another: it is chosen whole. A press puts the caret in it. */
function reemplazaAlLlegar(caja: HTMLElement, elige: () => void): void {
  let pulsado = false;
  caja.addEventListener('pointerdown', () => {
    pulsado = true;
  });
  caja.addEventListener('focusout', () => {
    pulsado = false;
  });
  caja.addEventListener('focusin', ({ target }) => {
    if (!pulsado && (target as Element).localName === 'math-field') elige();
  });
}

const PALABRA = /"[^"]*"|\p{L}[\p{L}\d_]*/gu;

/** The names in a formula; what stands between quotes has none. */
const palabras = (txt: string): string[] =>
  (txt.replaceAll('unidad_', ' ').match(PALABRA) ?? []).filter((p) => !p.startsWith('"'));

/** The field of one formula of a program. What is written in it goes into `obj` at once. */
export function creaCampo(r: ProgramaRegion, obj: TextoCampo, pista: string, o: OpcionesCampo): HTMLElement {
  const caja = el('span', {
    class: ['torv-pb-campo', o.corto && 'es-corto', o.linea && 'es-linea'],
    dataset: { pista },
  });
  const crea =
    o.linea &&
    sinFoco(el('button', { type: 'button', tabindex: -1, hidden: true, onclick: () => void creaBloque(r, o.id, obj) }));
  const inicial = { ...obj, visto: texDe(obj) };
  const mide = (latex: string): void => {
    caja.classList.toggle('is-vacio', !latex.trim());
    caja.classList.toggle('es-alta', latex.includes('\\frac'));
  };
  const toma = (mf: Campo): void => {
    // the field spells in its own way what it was given, and that is no edit
    const igual = muestra(mf, inicial.visto);
    const tex = igual ? inicial.tex : mf.value;
    if (tex === obj.tex) return;
    obj.tex = tex;
    obj.txt = igual ? inicial.txt : leeCampo(mf.value, o.papeles);
    mide(mf.value);
    if (crea) ofreceBloque(crea, mf, obj.txt);
    r._cambia();
  };
  const alCrear = (mf: Campo): void => {
    // before the list of completions looks whether it has something to offer
    mf.addEventListener('input', () => toma(mf));
    configuraCampo(mf, {
      onEnter: () => (o.linea ? lineaTras(r, o.id) : r.pasa(campo, 1)),
      onEscape: () => {
        mf.blur();
        r.doc.select([r.id]);
      },
      onTab: (sentido) => tabula(r, caja, sentido),
    });
    mf.addEventListener('move-out', (ev) => r.pasa(campo, SENTIDO[ev.detail.direction]));
  };
  const perezoso = campoPerezoso(inicial.visto, { etiqueta: pista, alCrear });
  let redondas = '';
  const campo: CampoBloque = {
    ...o,
    caja,
    perezoso,
    toma: () => toma(perezoso.mf),
    redondea(esUnidad) {
      const unidades = palabras(obj.txt).filter(esUnidad);
      if (unidades.join() === redondas) return;
      redondas = unidades.join();
      perezoso.redondea(new Set(comoSeEscriben(unidades)));
    },
  };
  mide(inicial.visto);
  caja.append(perezoso.el, ...(crea ? [crea] : []));
  // beside the formula the field begins too
  caja.addEventListener('click', (ev) => {
    if (ev.target !== caja) return;
    perezoso.enfoca();
    perezoso.alFinal();
  });
  if (o.corto) reemplazaAlLlegar(caja, () => perezoso.mf.select());
  caja.addEventListener(
    'keydown',
    (ev) => {
      if (!perezoso.vivo || ev.isComposing || !tecla(r, campo, obj, ev)) return;
      ev.preventDefault();
      ev.stopPropagation();
    },
    { capture: true },
  );
  r.campos.push(campo);
  return caja;
}
