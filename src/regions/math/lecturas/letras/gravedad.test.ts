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

test('a depth that has come out without any g lacks none', () => {
  const hoja = [r`\rho_1\coloneq0{,}9`, r`\rho_2\coloneq1`, r`h_1\coloneq10\,cm`, r`\rho_1gh_1=\rho_2gh_2`];
  const respuesta = { ok: true, variable: 'h_2', latex: 'h_2', texto: 'h_2', pasos: [] };
  const dudas = (hallazgo?: object) =>
    gravedadEnEcuacion({ ...alFinal(hoja), _symbolic: { ...respuesta, hallazgo } as never });
  expect(dudas()).toHaveLength(1);
  expect(dudas({ nombres: ['h_2'], soluciones: [] })).toBeNull();
});
