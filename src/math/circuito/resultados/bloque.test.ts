import { expect, test } from 'vitest';
import { circuitoAlAzar } from '../ecuaciones/azar.prueba';
import { enHoja } from '../hoja/hoja.prueba';
import { EsquemaCircuito } from '../solucion';
import { comoComplejo } from '../tarjeta-pieza/forma';
import { CircuitoResultados } from '.';

const OPC = { partes: null, w: null, modo: 'cc', convenio: 'pico' } as const;

test('the whole solution of random circuits calculates, its powers balance and its laws give 0', () => {
  let hechos = 0;
  let leyes = 0;
  for (let k = 0; k < 60; k++) {
    const { modelo, valores } = circuitoAlAzar(k);
    const { modo } = modelo.analisis;
    const opc = { ...OPC, modo, valores, w: modo === 'ca' ? 1000 : null };
    if (!EsquemaCircuito.resuelve(modelo, valores, opc).ok) continue;
    const r = CircuitoResultados.bloque(modelo, opc);
    if (!r.ok) continue;
    const { hechas, valor } = enHoja(r.filas);
    expect([k, hechas.filter((h) => h.error || h.avisos.length)]).toEqual([k, []]);
    const sumas = hechas.filter((h) => /^[-+\w{}\\]+=\\,\\mathrm\{[AV]\}$/.test(h.latex) && !/frac|cdot/.test(h.latex));
    expect([k, sumas.filter((h) => !/^0 [AV]$/.test(h.texto))]).toEqual([k, []]);
    leyes += sumas.length;
    for (const letra of modo === 'ca' ? 'PQ' : 'P') {
      const [ent, cons] = ['ent', 'cons'].map((s) => comoComplejo(valor(`${letra}_${s}`))?.re ?? 0) as [number, number];
      expect(Math.abs(ent - cons)).toBeLessThan(1e-6 * Math.max(1e-3, Math.abs(ent)));
    }
    hechos++;
  }
  expect(hechos).toBeGreaterThan(25);
  expect(leyes).toBeGreaterThan(100);
});
