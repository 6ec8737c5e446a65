import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { gravedadEnEcuacion } from './gravedad';

const r = String.raw;
const [v, h] = [r`v\coloneq20\,\mathrm{m/s}`, r`h\coloneq10\,\mathrm{m}`];
const CAIDA = r`t=\sqrt{\frac{2h}{g}}`;

test.each<[hoja: string[], hallada: string | null, ofrece: boolean]>([
  [[CAIDA], null, true],
  [[v, h, r`m\cdot g\cdot h=\frac12\cdot m\cdot v^2`], 'g', true],
  [[h, CAIDA], 'g', true],
  [[v, r`m\cdot g\cdot h=\frac12mv^2`], null, true],
  [[v, r`mgh=\frac12mv^2`], null, true],
  // a law in letters that was solved for its speed lacks nothing
  [[r`m\cdot g\cdot h=\frac12\cdot m\cdot v^2`], 'v', false],
  [[r`g\coloneq1{,}6\,\mathrm{m/s^2}`, CAIDA], 't', false],
  // no gravity
  [[r`f\cdot g=6`], null, false],
  [[h, r`h+g=15\,\mathrm{m}`], 'g', false],
])('%j, solved for %s', (hoja, variable, ofrece) => {
  const respuesta = variable
    ? { ok: true, variable, latex: variable, texto: variable, pasos: [] }
    : { ok: false, error: '' };
  const dudas = gravedadEnEcuacion({ ...alFinal(hoja), _symbolic: respuesta as never });
  expect(dudas?.[0]?.otra?.boton ?? null).toBe(ofrece ? 'g = 9,8 m/s²' : null);
});
