import { type Campo, campoPerezoso, muestra } from '../../kits/campo';
import { el, sentidoHistoria } from '../../kits/dom';
import { Programa, type TextoCampo } from '../../math/programa';
import { TORV } from '../../torv';
import { configuraCampo } from '../math/campo';
import { abreOCierraTexto, esComilla, ponConectiva } from './comillas';
import { convierte, lineaTras, quita } from './edita';
import { leeCampo, texDe } from './lee-campo';
import { bloqueDePalabra } from './palabras';
import type { CampoBloque, OpcionesCampo, RegionPrograma } from './tipos';

const SENTIDO = { upward: -1, backward: -1, downward: 1, forward: 1 } as const;

/** Keys that the field of a line answers before the field itself does, and before its list of completions. */
function teclaDeLinea(r: RegionPrograma, id: string, obj: TextoCampo, ev: KeyboardEvent): boolean {
  if (ev.ctrlKey || ev.metaKey || ev.altKey || ev.shiftKey) return false;
  if (ev.key === 'Tab') {
    const tipo = bloqueDePalabra(obj.txt);
    if (!tipo) return false;
    TORV.AutoFormula?.cierra();
    convierte(r, id, tipo);
    return true;
  }
  if (ev.key !== 'Backspace' || obj.txt.trim() || (obj.tex ?? '').trim()) return false;
  const lista = Programa.ubica(r.prog, id)?.lista;
  if (!lista || lista.length < 2) return false;
  quita(r, id, 'Quitar renglón');
  return true;
}

/** The field of one formula of a program. What is written in it goes into `obj` at once. */
export function creaCampo(r: RegionPrograma, obj: TextoCampo, pista: string, o: OpcionesCampo): HTMLElement {
  const caja = el('span', {
    class: ['torv-pb-campo', o.corto && 'es-corto', o.linea && 'es-linea'],
    dataset: { pista },
  });
  const inicial = { ...obj, visto: texDe(obj) };
  const toma = (mf: Campo): void => {
    // the field spells in its own way what it was given, and that is no edit
    const igual = muestra(mf, inicial.visto);
    const tex = igual ? inicial.tex : mf.value;
    if (tex === obj.tex) return;
    obj.tex = tex;
    obj.txt = igual ? inicial.txt : leeCampo(mf.value, o.papeles, (n) => r.doc.graph.isFunction(n));
    caja.classList.toggle('is-vacio', !mf.value.trim());
    r._cambia();
  };
  const alCrear = (mf: Campo): void => {
    configuraCampo(mf, {
      onEnter: () => (o.linea ? lineaTras(r, o.id) : r.pasa(campo, 1)),
      onEscape: () => {
        mf.blur();
        r.doc.select([r.id]);
      },
    });
    mf.addEventListener(
      'keydown',
      (ev) => {
        const sentido = sentidoHistoria(ev);
        if (sentido) r.doc.history[sentido]();
        else if (esComilla(ev)) setTimeout(() => abreOCierraTexto(mf, () => toma(mf)));
        else if (!(o.papeles.includes('cond') && ev.key === ' ' && ponConectiva(mf))) return;
        else toma(mf);
        ev.preventDefault();
        ev.stopImmediatePropagation();
      },
      { capture: true },
    );
    mf.addEventListener('move-out', (ev) => r.pasa(campo, SENTIDO[ev.detail.direction]));
    mf.addEventListener('input', () => toma(mf));
  };
  const perezoso = campoPerezoso(inicial.visto, { etiqueta: pista, alCrear });
  const campo: CampoBloque = { ...o, caja, perezoso, toma: () => toma(perezoso.mf) };
  caja.classList.toggle('is-vacio', !inicial.visto.trim());
  caja.append(perezoso.el);
  if (o.linea) {
    caja.addEventListener(
      'keydown',
      (ev) => {
        if (!teclaDeLinea(r, o.id, obj, ev)) return;
        ev.preventDefault();
        ev.stopPropagation();
      },
      { capture: true },
    );
  }
  r.campos.push(campo);
  return caja;
}
