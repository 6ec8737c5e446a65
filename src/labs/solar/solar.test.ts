import { expect, test } from 'vitest';
import '.';
import { SistemaSolar } from '../../math/fisica/sistema-solar';
import { resultado } from '../comun/revisa.prueba';
import { escSup, gSup } from './superficie';

// as published, at the equator and 1 bar for those that have no ground
test.each([
  ['Mercurio', 3.7, 4.25],
  ['Tierra', 9.82, 11.19],
  ['Luna', 1.62, 2.38],
  ['Marte', 3.73, 5.03],
  ['Júpiter', 24.79, 59.5],
  ['Saturno', 10.44, 35.5],
  ['Urano', 8.87, 21.3],
  ['Neptuno', 11.15, 23.5],
])('on %s one weighs and escapes as the tables say', (nombre, g, escape) => {
  const c = SistemaSolar.por(nombre)!;
  expect(Math.abs(gSup(c) / g - 1)).toBeLessThan(0.005);
  expect(Math.abs(escSup(c) / 1000 / escape - 1)).toBeLessThan(0.01);
});

test.each([
  ['Marte', 4],
  ['Júpiter', 6],
  ['Neptuno', 9],
  ['Eris', 13],
])('up to %s there are %i orbits, and each passes through its body', (hasta, n) => {
  const { objetos = [] } = resultado('lab-solar', 'orbitas', { hasta, dias: '0' });
  const orbitas = objetos.filter((o) => o.tipo === 'linea');
  expect(orbitas).toHaveLength(n);
  for (const o of orbitas) {
    const cuerpo = objetos.find((x) => x.id === `p${o.nombre}`);
    const [p, q] = [o.pts[0]!, cuerpo?.tipo === 'puntos' ? cuerpo.pts[0]! : [0, 0]];
    expect(Math.hypot(p[0] - q[0]!, p[1] - q[1]!)).toBeLessThan(1e-9);
  }
});

test.each([
  ['peso', { m: '2000000' }, 'Eso son 2000 toneladas. Escribe tu masa en KILOGRAMOS.'],
  ['kepler', { a: '0' }, 'El semieje mayor tiene que ser un número positivo, en unidades astronómicas.'],
  ['comparar', { els: 'Sol, Luna, Marte, Venus, Ceres' }, 'Se comparan hasta cuatro a la vez (has escrito 5).'],
])('%s says what is wrong', (pestana, campos, error) => {
  expect(resultado('lab-solar', pestana, campos).error).toBe(error);
});

test('what would turn inside the Sun is told', () => {
  const avisoDe = (campos: Record<string, string>) => resultado('lab-solar', 'kepler', campos).aviso;
  expect([avisoDe({ a: '0,39' }), avisoDe({ a: '0,0026' })]).toEqual(['', expect.stringContaining('dentro del Sol')]);
});

test.each([
  ['Júpiter, Luna', 'veces la de la Luna', 'Y su radio solo es 40,24 veces'],
  ['Ganimedes, Mercurio', 'La masa de Mercurio es 2,2275 veces', 'lo que tiene mayor es la densidad'],
])('the masses of %s are compared, and why they differ', (els, txt, nota) => {
  const [paso] = resultado('lab-solar', 'comparar', { els }).pasos!;
  expect([paso!.txt, paso!.nota]).toEqual([expect.stringContaining(txt), expect.stringContaining(nota)]);
});
