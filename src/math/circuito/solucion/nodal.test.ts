/*
 * Builds random circuits from a repeatable sequence and solves them twice: with resuelve, and with
 * a nodal system kept in exact fractions until the currents are rounded at the end. The generator
 * describes stretches; the test turns them into branches for resuelve, remembers which part
 * carries the stretch's impedance, and compares that part's current with the exact one.
 */
import { test } from 'vitest';
import { type Complejo, modulo, resta } from '../../../core/numerico/complejo';
import { despejaExacta, exacta, type Fraccion, inversa, mas, menos, por, redonda } from './exacto.prueba';
import { maqueta, type Rama } from './maqueta.prueba';
import { resuelve } from './resuelve';

// The same circuits by node voltages and admittances, with exact fractions.

function azar(semilla: number): () => number {
  let x = semilla;
  return () => {
    // The product stays below 2^53, so the remainder is exact and a seed gives the same circuits
    // on each run. A seed of 0 would stay at 0.
    x = (x * 48271) % 2147483647;
    return x / 2147483647;
  };
}

/** An impedance between two nodes, with a voltage source before it (+ towards the impedance) or none. */
interface Tramo {
  tipo: 'R' | 'L' | 'C';
  u: number;
  v: number;
  valor: number;
  E: number;
}

function red(n: () => number, alterna: boolean): { nodos: number; tramos: Tramo[]; w: number } {
  const entre = (a: number, b: number): number => a + Math.floor(n() * (b - a));
  const nodos = entre(3, 7);
  const tramo = (u: number, v: number, E: number): Tramo => {
    const tipo = alterna ? (['R', 'L', 'C'] as const)[entre(0, 3)]! : 'R';
    const [desde, hasta] = tipo === 'R' ? [-3, 9] : tipo === 'L' ? [-6, 1] : [-12, 0];
    return { tipo, u, v, valor: Number((10 ** (desde + n() * (hasta - desde))).toPrecision(3)), E };
  };
  const tramos = [tramo(1, 0, 10)];
  // Joining node u to a lower-numbered one gives a path down to node 0, so no node floats; the
  // extra stretches below only close loops.
  for (let u = 2; u < nodos; u++) tramos.push(tramo(u, entre(0, u), 0));
  for (let k = entre(1, 5); k > 0; k--) {
    const u = entre(1, nodos);
    tramos.push(tramo(u, entre(0, u), n() < 0.3 ? entre(1, 9) : 0));
  }
  return { nodos, tramos, w: alterna ? Number((10 ** (1 + 5 * n())).toPrecision(3)) : 0 };
}

const admitancia = ({ tipo, valor }: Tramo, w: number): Fraccion => {
  if (tipo === 'R') return inversa(exacta(valor));
  // w * valor is rounded as a double before it becomes a fraction, just as enAlterna computes it,
  // so the comparison measures the solving and not the impedance.
  return inversa(tipo === 'L' ? exacta(0, w * valor) : exacta(0, -1 / (w * valor)));
};

/** The exact current of each stretch, from u to v. */
function corrientes({ nodos, tramos, w }: ReturnType<typeof red>): Complejo[] {
  const cero = exacta(0);
  const A = Array.from({ length: nodos }, () => Array<Fraccion>(nodos).fill(cero));
  const b = Array<Fraccion>(nodos).fill(cero);
  const Y = tramos.map((t) => admitancia(t, w));
  for (const [k, { u, v, E }] of tramos.entries()) {
    const y = Y[k]!;
    for (const [i, j, s] of [
      [u, u, y],
      [v, v, y],
      [u, v, menos(y)],
      [v, u, menos(y)],
    ] as const)
      A[i]![j] = mas(A[i]![j]!, s);
    // The current from u to v is y·(V(u) − V(v) + E); its constant part y·E leaves u and enters v,
    // hence the opposite signs.
    const J = por(y, exacta(E));
    b[u] = mas(b[u]!, menos(J));
    b[v] = mas(b[v]!, J);
  }
  const V = [
    cero,
    ...despejaExacta(
      A.slice(1).map((f) => f.slice(1)),
      b.slice(1),
    ),
  ];
  return tramos.map(({ u, v, E }, k) => redonda(por(Y[k]!, mas(mas(V[u]!, menos(V[v]!)), exacta(E)))));
}

test.each([
  ['direct', false],
  ['alternating', true],
])('random circuits of %s current, from picofarads to farads and milliohms to gigaohms', (_, alterna) => {
  const n = azar(alterna ? 7 : 11);
  for (let vez = 0; vez < 150; vez++) {
    const circuito = red(n, alterna);
    const ramas: Rama[] = [];
    const suyas = circuito.tramos.map(({ tipo, u, v, valor, E }, k) => {
      // With a source, the stretch becomes two branches through a node of its own; numbering from
      // nodos up avoids the circuit's nodes.
      const medio = circuito.nodos + k;
      if (E) ramas.push([alterna ? 'sV' : 'V', u, medio, E]);
      ramas.push([tipo, E ? medio : u, v, valor]);
      return `p${ramas.length}`;
    });
    const { m, valores } = maqueta(ramas);
    const r = resuelve(m, valores, { modo: alterna ? 'ca' : 'cc', w: alterna ? circuito.w : null, convenio: 'pico' });
    if (!r.ok) throw new Error(r.error);
    const exactas = corrientes(circuito);
    const mayor = Math.max(...exactas.map(modulo));
    for (const [k, I] of exactas.entries()) {
      const error = modulo(resta(r.I[suyas[k]!]!, I));
      // Written as a negation so that NaN fails too. The second term gives room to currents that
      // are tiny beside the largest one.
      if (!(error <= 1e-13 * modulo(I) + 1e-15 * mayor))
        throw new Error(`${error} of ${I.re}: ${JSON.stringify(circuito)}`);
    }
  }
});
