import { esTipoPieza } from '../../../datos/piezas-circuito';
import { mismosDatos } from '../../../kits/comun';
import { esDoble, sigue } from '../../../kits/gestos';
import { mismo } from '../../../math/circuito/comun/puntos';
import type { Elegida, P2 } from '../../../math/circuito/comun/tipos';
import { cerca, puntaSuelta } from '../../../math/circuito/editor';
import { ponAnotacion } from '../ordenes/anotaciones';
import { borra } from '../ordenes/ediciones';
import type { CircuitoRegion } from '../region';
import type { Gesto, Tocada } from '../tipos';
import { clicCableado, RADIO, terminaCableado } from './cableado';
import { ponCursor } from './cursor';
import { actualizaPrevia, terminaGesto } from './termina';

/** How far a finger reaches, in pixels of the screen. */
const DEDO = 18;

/** What the pointer hit: the nearest marked group around the target. */
function tocada(blanco: EventTarget | null): Tocada | null {
  const nodo = blanco instanceof Element ? blanco.closest<SVGElement>('[data-k]') : null;
  if (!nodo) return null;
  const { k, id, borne } = nodo.dataset as { k: Tocada['k']; id: string; borne?: 'a' | 'b' };
  return { k, id, ...(borne && { borne }) };
}

const redondo = ([x, y]: P2): P2 => [Math.round(x) + 0, Math.round(y) + 0];
const medio = ([x, y]: P2): P2 => [Math.round(2 * x) / 2 + 0, Math.round(2 * y) / 2 + 0];

const elementoDe = (t: Tocada): Elegida => ({ k: t.k === 'etq' || t.k === 'asa' ? 'pieza' : t.k, id: t.id });
const esElegido = (r: CircuitoRegion, e: Elegida): boolean => r.sels.some((s) => s.k === e.k && s.id === e.id);

const radioDe = (r: CircuitoRegion, ev: PointerEvent): number =>
  ev.pointerType === 'touch' ? Math.max(RADIO, DEDO / r.pasoEnPantalla()) : RADIO;

/** Where the pointer is for a kind of gesture. */
function puntoDe(tipo: Gesto['tipo'], real: P2): P2 {
  if (tipo === 'etq' || tipo === 'caja') return real;
  return tipo === 'corriente' || tipo === 'lazo' ? medio(real) : redondo(real);
}

/** The leads of a part, in grid units: between them a press is on its body, however small it is seen. */
const TERMINAL = 1;

/** A terminal, or the end of a wire that hangs loose: from there a new wire goes on. */
function inicioDeCable(r: CircuitoRegion, real: P2, radio: number): P2 | null {
  const h = cerca(r.modelo, real, radio);
  // on the part that is selected alone its own terminals carry the handles
  if (h?.tipo === 'borne') return r.sel?.k === 'pieza' && r.sel.id === h.pieza ? null : h.p;
  return h?.tipo === 'vertice' && puntaSuelta(r.modelo, h.p) ? h.p : null;
}

/** With the selecting tool: a handle, a label, a wire, an element or a box. Null when the press is over already. */
function alElegir(r: CircuitoRegion, ev: PointerEvent, toca: Tocada | null, real: P2): Gesto | null {
  const p = redondo(real);
  const e = toca && elementoDe(toca);
  if (esDoble(r, e && `${e.k} ${e.id}`, ev)) {
    r.elige([e!]);
    r.enfocaInspector();
    return null;
  }
  if (toca?.k === 'asa') return { tipo: 'estira', pieza: toca.id, borne: toca.borne!, desde: p, hasta: p };
  if (toca?.k === 'etq') {
    const { etq = { dx: 0, dy: 0 } } = r.modelo.piezas.find((x) => x.id === toca.id)!;
    return { tipo: 'etq', pieza: toca.id, etq, desde: real, hasta: real };
  }
  const inicio = inicioDeCable(r, real, Math.min(TERMINAL, radioDe(r, ev)));
  if (inicio) return { tipo: 'cable', desde: inicio, hasta: inicio, mayus: ev.shiftKey };
  if (!e) return { tipo: 'caja', suma: ev.shiftKey, desde: real, hasta: real };
  if (ev.shiftKey) {
    r.elige(esElegido(r, e) ? r.sels.filter((s) => s.k !== e.k || s.id !== e.id) : [...r.sels, e]);
    return null;
  }
  if (!esElegido(r, e)) r.elige([e]);
  return { tipo: 'mover', desde: p, hasta: p };
}

/** The first of two fingers that zoom is no press. */
function alSoltar(r: CircuitoRegion, ev: PointerEvent, fn: () => void): void {
  sigue(ev, r.lienzo, {
    mueve: () => undefined,
    acaba: (fin, anula) => anula || fin.type === 'pointercancel' || !r._cableado || fn(),
  });
}

/** What a press begins with each tool; null when it did all by itself. */
function empieza(r: CircuitoRegion, ev: PointerEvent): Gesto | null {
  const real = r.enRejilla(ev);
  const [p, toca, t] = [redondo(real), tocada(ev.target), r.herramienta];
  if (r._cableado) {
    const cercano = cerca(r.modelo, real, radioDe(r, ev));
    const esquina = (): void => clicCableado(r, cercano?.tipo === 'borne' ? cercano.p : p, ev.shiftKey);
    if (ev.pointerType === 'touch') alSoltar(r, ev, esquina);
    else esquina();
    return null;
  }
  if (t === 'sel') return alElegir(r, ev, toca, real);
  if (t === 'borrar') {
    if (toca && toca.k !== 'asa') borra(r, [elementoDe(toca)]);
    return null;
  }
  if (t === 'cable') {
    const desde = cerca(r.modelo, real, radioDe(r, ev))?.p ?? p;
    return { tipo: 'cable', desde, hasta: desde, mayus: ev.shiftKey };
  }
  if (t === 'corriente' || t === 'lazo') return { tipo: t, desde: medio(real), hasta: medio(real) };
  if (esTipoPieza(t)) return { tipo: 'pieza', desde: p, hasta: p };
  ponAnotacion(r, t, t === 'texto' ? medio(real) : p, null, toca);
  return null;
}

/** The terminal that a wire would reach is where its end goes: a finger need not hit the point. */
function llegada(r: CircuitoRegion, ev: PointerEvent, real: P2): P2 | null {
  const h = ev.pointerType === 'touch' ? cerca(r.modelo, real, radioDe(r, ev)) : null;
  return h?.tipo === 'borne' ? h.p : null;
}

/** A handle that is taken to another part's terminal, off its own axis, means a wire. */
function deAsa(r: CircuitoRegion, g: Gesto, ev: PointerEvent, real: P2): Gesto {
  const asa = g.tipo === 'estira' ? { pieza: g.pieza, borne: g.borne } : g.tipo === 'cable' ? g.asa : undefined;
  const p = asa && r.modelo.piezas.find((x) => x.id === asa.pieza);
  if (!p) return g;
  const h = cerca(r.modelo, real, radioDe(r, ev));
  const eje = p.a[1] === p.b[1] ? 1 : 0;
  const desde = p[asa.borne];
  const aOtra = h?.tipo === 'borne' && h.pieza !== p.id && h.p[eje] !== desde[eje];
  if (!aOtra) return { tipo: 'estira', ...asa, desde, hasta: g.hasta };
  return { tipo: 'cable', asa, desde, hasta: g.hasta, mayus: ev.shiftKey };
}

function mueve(r: CircuitoRegion, ev: PointerEvent): void {
  if (!r.gesto) return;
  const real = r.enRejilla(ev);
  const g = deAsa(r, r.gesto, ev, real);
  const hasta = (g.tipo === 'cable' && llegada(r, ev, real)) || puntoDe(g.tipo, real);
  const mayus = g.tipo === 'cable' && g.mayus !== ev.shiftKey;
  if (mismo(hasta, g.hasta) && !mayus && g.tipo === r.gesto.tipo) return;
  r.gesto = { ...g, hasta, ...(g.tipo === 'cable' && { mayus: ev.shiftKey }) } as Gesto;
  if (g.tipo === 'cable') r._sobre = cerca(r.modelo, real, radioDe(r, ev));
  actualizaPrevia(r);
}

function alPulsar(r: CircuitoRegion, ev: PointerEvent): void {
  // a finger on a circuit that is not selected may be scrolling the sheet
  if (ev.button !== 0 || !ev.isPrimary || r.locked || (ev.pointerType === 'touch' && !r.selected)) return;
  ev.preventDefault();
  ev.stopPropagation();
  r.toca();
  r.gesto = empieza(r, ev);
  if (r.gesto) {
    r._sobre = null;
    sigue(ev, r.lienzo, {
      mueve: (e) => {
        mueve(r, e as PointerEvent);
        if (r.gesto?.tipo === 'cable') ponCursor(r, e as PointerEvent);
      },
      acaba: (fin, anula) => {
        const g = r.gesto;
        r.gesto = null;
        if (!g) return;
        if (anula || fin.type === 'pointercancel') r.muestra(null);
        else terminaGesto(r, g);
        ponCursor(r, fin);
      },
    });
    r.pinta();
  }
  ponCursor(r, ev);
}

function alPasar(r: CircuitoRegion, ev: PointerEvent): void {
  if (r.gesto) return;
  const real = r.enRejilla(ev);
  const conCable = r._cableado !== null || r.herramienta === 'sel' || r.herramienta === 'cable';
  const sobre = conCable && ev.pointerType !== 'touch' ? cerca(r.modelo, real, RADIO) : null;
  let cambia = !mismosDatos(sobre, r._sobre);
  r._sobre = sobre;
  const c = r._cableado;
  const hasta = redondo(real);
  if (c && (!mismo(c.hasta, hasta) || c.mayus !== ev.shiftKey)) {
    r._cableado = { ...c, hasta, mayus: ev.shiftKey, conTeclas: false };
    cambia = true;
  }
  if (cambia) r._pintaCapa();
  ponCursor(r, ev);
}

/** The pointer on the drawing. The drawing itself keeps it: what was hit is drawn anew during a drag. */
export function escuchaPuntero(r: CircuitoRegion): void {
  const { lienzo } = r;
  lienzo.addEventListener('pointerdown', (ev) => alPulsar(r, ev));
  lienzo.addEventListener('pointermove', (ev) => alPasar(r, ev));
  lienzo.addEventListener('pointerleave', () => {
    if (r.gesto || !r._sobre) return;
    r._sobre = null;
    r._pintaCapa();
  });
  lienzo.addEventListener('dblclick', (ev) => {
    ev.preventDefault();
    ev.stopPropagation();
    if (r._cableado) terminaCableado(r);
  });
}
