import { BORDE, mismo } from '../comun/puntos';
import type { Elegida, ModeloCircuito, P2, Pieza } from '../comun/tipos';
import { refBorne } from './indice';
import { mover, movidosDe } from './mueve';
import { type Caja, cajaDe, cajaDePuntos, lugares, type Seleccion, seleccion } from './seleccion';

/** The shortest that a part is made. */
export const LARGO_MINIMO = 2;

const NADA = seleccion([]);

/** Carries the selection; nothing changes when it would leave the grid. */
function llevaElegido(m: ModeloCircuito, sel: Seleccion, lleva: (p: P2) => P2): ModeloCircuito {
  const caja = cajaDePuntos([...lugares(m)].flatMap((s) => (sel[s.k].has(s.id) ? s.puntos.map(lleva) : [])));
  if (!caja || caja.some((x) => Math.abs(x) > BORDE)) return m;
  return mover(m, { sel, mueve: movidosDe(m, sel), lleva, entero: true });
}

export function mueve(m: ModeloCircuito, elegidas: readonly Elegida[], [dx, dy]: P2): ModeloCircuito {
  if (!dx && !dy) return m;
  return llevaElegido(m, seleccion(elegidas), ([x, y]) => [x + dx, y + dy]);
}

const direccion = ({ a, b }: Pick<Pieza, 'a' | 'b'>): P2 => [Math.sign(b[0] - a[0]), Math.sign(b[1] - a[1])];

/**
 * The middle of a box on the grid. Which way a half is rounded turns with the selection, by the direction of its first
 * part: four quarter turns, or one and its opposite, bring everything back.
 */
function centro([x0, y0, x1, y1]: Caja, [dx, dy]: P2): P2 {
  const entero = (medio: number, s: number): number => (Number.isInteger(medio) ? medio : medio - s / 2);
  return [entero((x0 + x1) / 2, dx - dy), entero((y0 + y1) / 2, dy + dx)];
}

const cuarto = (x: number): number => Math.round(4 * x) / 4 + 0;

const conEtq = (p: Pieza, cambia: (dx: number, dy: number) => [number, number]): Pieza => {
  if (!p.etq) return p;
  const [dx, dy] = cambia(p.etq.dx, p.etq.dy).map(cuarto) as [number, number];
  return { ...p, etq: { dx, dy } };
};

/** A quarter turn, clockwise on the screen for 1. */
export function gira(m: ModeloCircuito, elegidas: readonly Elegida[], sentido: 1 | -1): ModeloCircuito {
  const sel = seleccion(elegidas);
  const caja = cajaDe(m, sel);
  if (!caja) return m;
  const primera = m.piezas.find((p) => sel.pieza.has(p.id));
  const [cx, cy] = centro(caja, primera ? direccion(primera) : [1, 0]);
  const n = llevaElegido(m, sel, ([x, y]) => [cx - sentido * (y - cy), cy + sentido * (x - cx)]);
  if (n === m) return m;
  const piezas = n.piezas.map((p) => (sel.pieza.has(p.id) ? conEtq(p, (dx, dy) => [-sentido * dy, sentido * dx]) : p));
  return { ...n, piezas };
}

const alReves = <T extends { lado: 1 | -1 }>(x: T): T => ({ ...x, lado: x.lado === -1 ? 1 : -1 });

function reflejaSimbolo(m: ModeloCircuito, id: string): ModeloCircuito {
  const piezas = m.piezas.map((p): Pieza => {
    if (p.id !== id) return p;
    const { espejo, ...resto } = p;
    return espejo ? resto : { ...resto, espejo: true };
  });
  return { ...m, piezas };
}

/** Mirrors left and right (h) or top and bottom (v). A part by itself keeps its terminals: only its symbol turns over. */
export function refleja(m: ModeloCircuito, elegidas: readonly Elegida[], eje: 'h' | 'v'): ModeloCircuito {
  const [unica] = elegidas;
  if (unica?.k === 'pieza' && elegidas.length === 1) return reflejaSimbolo(m, unica.id);
  const sel = seleccion(elegidas);
  const caja = cajaDe(m, sel);
  if (!caja) return m;
  const [x0, y0, x1, y1] = caja;
  const n = llevaElegido(m, sel, ([x, y]) => (eje === 'v' ? [x, y0 + y1 - y] : [x0 + x1 - x, y]));
  if (n === m) return m;
  // A mirror turns left and right round: what stands beside its own direction changes sides.
  return {
    ...n,
    piezas: n.piezas.map((p) =>
      sel.pieza.has(p.id) ? conEtq(alReves(p), (dx, dy) => (eje === 'v' ? [dx, -dy] : [-dx, dy])) : p,
    ),
    tensiones: n.tensiones.map((u) => (sel.pieza.has(u.pieza) ? alReves(u) : u)),
    corrientes: n.corrientes.map((c) => (sel.corriente.has(c.id) ? alReves(c) : c)),
    lazos: n.lazos.map((l) =>
      sel.lazo.has(l.id) ? { ...l, sentido: l.sentido === 'antihorario' ? 'horario' : 'antihorario' } : l,
    ),
  };
}

/** Moves one terminal along its part, as far as it can go; its wires follow. */
export function estira(m: ModeloCircuito, id: string, borne: 'a' | 'b', donde: P2): ModeloCircuito {
  const pieza = m.piezas.find((p) => p.id === id);
  if (!pieza) return m;
  const viejo = pieza[borne];
  const otro = pieza[borne === 'a' ? 'b' : 'a'];
  const eje = viejo[1] === otro[1] ? 0 : 1;
  const s = Math.sign(viejo[eje] - otro[eje]);
  const largo = Math.max(LARGO_MINIMO, s * (Math.round(donde[eje]) - otro[eje]));
  const nuevo: P2 = [...viejo];
  nuevo[eje] = Math.max(-BORDE, Math.min(BORDE, otro[eje] + s * largo));
  if (mismo(nuevo, viejo)) return m;
  const lleva = (p: P2): P2 => (mismo(p, viejo) ? nuevo : p);
  return mover(m, { sel: NADA, mueve: new Set([refBorne(id, borne)]), lleva });
}

/** Swaps the terminals of a part; its label and its marks stay where they are seen. */
export const invierte = (m: ModeloCircuito, id: string): ModeloCircuito => ({
  ...m,
  piezas: m.piezas.map((p) => (p.id === id ? { ...alReves(p), a: p.b, b: p.a } : p)),
  tensiones: m.tensiones.map((u) => (u.pieza === id ? alReves(u) : u)),
});
