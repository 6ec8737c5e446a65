/*
 * Compares the symbolic equations with the numeric solver on 400 generated circuits. Each system
 * is solved for its unknowns, and the voltages and currents of the parts, evaluated with them,
 * must match the solver's.
 */
import { expect, test } from 'vitest';
import { type Complejo, modulo, resta } from '../../core/numerico/complejo';
import { EsquemaCircuito } from '../esquema-circuito';
import { EcuacionesCircuito as EC } from '.';
import { circuitoAlAzar } from './azar.prueba';
import { despeja } from './despeja';
import { evalua } from './evalua';

const W = 1000;

test('nodes, meshes and the solver say the same of random circuits of all parts', () => {
  const hechos = { nodos: 0, serie: 0, mallas: 0 };
  for (let k = 0; k < 400; k++) {
    const { modelo, valores } = circuitoAlAzar(k);
    const { modo } = modelo.analisis;
    const res = EsquemaCircuito.resuelve(modelo, valores, { modo, w: modo === 'ca' ? W : null, convenio: 'pico' });
    if (!res.ok) continue;
    // beside amperes and volts of everyday size
    const talla = (r: Record<string, Complejo>): number => 1e-3 + Math.max(...Object.values(r).map(modulo));
    const sistemas = {
      nodos: EC.nodos(modelo, { valores }),
      serie: EC.nodos(modelo, { valores, serie: true }),
      mallas: EC.mallas(modelo, { valores }),
    };
    for (const [metodo, s] of Object.entries(sistemas)) {
      // Sources that control each other in a ring are refused, and tell which.
      if (!s.ok) {
        // The k on both sides only makes a failure name its circuit.
        expect([k, s.donde.length]).toEqual([k, 1]);
        continue;
      }
      const ent = { valores, w: W, x: despeja(s, { valores, w: W }) };
      for (const [id, { V, I }] of Object.entries(s.piezas)) {
        // Negating the comparison makes NaN count as far off, which a plain "greater than" would
        // let through. The tolerance follows the largest value of the circuit, so a tiny current
        // beside large ones is not held to its own size.
        const lejos = (e: typeof V, bueno: Complejo | undefined, entero: number): boolean =>
          e !== undefined && bueno !== undefined && !(modulo(resta(evalua(e, ent), bueno)) <= 1e-9 * entero);
        const mal = lejos(V, res.Vp[id], talla(res.Vp)) || lejos(I, res.I[id], talla(res.I));
        expect(mal && `${metodo} of circuit ${k}: ${id}`).toBe(false);
      }
      hechos[metodo as keyof typeof hechos]++;
    }
  }
  // Skipped circuits and refused systems check no values, so each method must have been compared
  // on more than 200.
  expect(Math.min(...Object.values(hechos))).toBeGreaterThan(200);
});
