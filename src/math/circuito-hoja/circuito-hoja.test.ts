/*
 * Runs eighty numbered circuits through equation writing by nodes and by meshes, calculates the
 * rows written for the sheet, and compares each unknown with what despeja finds from the same
 * equations. Circuits that cannot be solved, and methods that yield no equations, are passed over.
 */
import { expect, test } from 'vitest';
import { type Complejo, modulo, resta } from '../../core/numerico/complejo';
import { EcuacionesCircuito as EC } from '../ecuaciones-circuito';
import { circuitoAlAzar } from '../ecuaciones-circuito/azar.prueba';
import { despeja } from '../ecuaciones-circuito/despeja';
import { EsquemaCircuito } from '../esquema-circuito';
import { comoComplejo } from '../tarjeta-pieza/forma';
import { CircuitoHoja } from '.';
import { enHoja } from './hoja.prueba';

test('what is written of random circuits calculates on the sheet, and gives the solver’s answer', () => {
  let hechos = 0;
  for (let k = 0; k < 80; k++) {
    const { modelo, valores } = circuitoAlAzar(k);
    const { modo } = modelo.analisis;
    const w = modo === 'ca' ? 1000 : null;
    if (!EsquemaCircuito.resuelve(modelo, valores, { modo, w, convenio: 'pico' }).ok) continue;
    for (const metodo of ['nodos', 'mallas'] as const) {
      const eq = EC[metodo](modelo, { valores });
      if (!eq.ok) continue;
      const r = CircuitoHoja[metodo](modelo, eq, { valores, conBalance: true });
      const { hechas, valor } = enHoja(r.ok ? r.filas : []);
      // The circuit number and the method stand on both sides so that a failure names the case
      // that broke.
      expect([k, metodo, hechas.filter((h) => h.error || h.avisos.length)]).toEqual([k, metodo, []]);
      const x = despeja(eq, { valores, w });
      // The tolerance follows the largest unknown: with 200 it is 2e-4, and the floor of 1e-3
      // keeps it above zero when all are 0.
      const talla = Math.max(1e-3, ...x.map(modulo));
      for (const [i, { nombre }] of eq.incognitas.entries()) {
        expect([k, nombre, modulo(resta(comoComplejo(valor(nombre))!, x[i]!)) < 1e-6 * talla]).toEqual([
          k,
          nombre,
          true,
        ]);
      }
      const [ent, cons] = ['P_ent', 'P_cons'].map((n) => comoComplejo(valor(n)) as Complejo | null);
      if (ent && cons) expect(Math.abs(ent.re - cons.re)).toBeLessThan(1e-6 * Math.max(1e-3, Math.abs(ent.re)));
      hechos++;
    }
  }
  // Without this count, a run that skipped everything would pass.
  expect(hechos).toBeGreaterThan(60);
});
