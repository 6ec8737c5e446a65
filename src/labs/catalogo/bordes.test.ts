import { expect, test } from 'vitest';
import '../aritmetica';
import '../circuitos';
import '../combinatoria';
import '../estadistica';
import '../financiera';
import '../fisica';
import '../incertidumbre';
import '../optica';
import '../periodica';
import '../regresion';
import '../solar';
import '../termo';
import '../triangulos';
import { resultado } from '../comun/revisa.prueba';

/** Everything that a tab says: results, warnings, steps, and the reading in the middle of its motion. */
function dicho(donde: string, campos: Record<string, string>): string {
  const [lab, pestana] = donde.split('/');
  const r = resultado(`lab-${lab}`, pestana, campos);
  const { anim, resultados = [], pasos = [] } = r;
  return [
    ...[r.error, r.aviso, r.nota, anim?.lectura?.(anim.tf / 2)],
    ...resultados.map(({ rot, tex, txt }) => `${rot}: ${tex ?? txt}`),
    ...pasos.flatMap(({ tex, txt, nota }) => [tex, txt, nota]),
  ].join('\n');
}

const RUIDO = /10(\^\{?−|⁻)1\d/;

test.each<[string, Record<string, string>]>([
  ['fisica/inclinado', { piPol: 'si', piM2: '1', piS0: '2' }],
  ['fisica/parabolico', { pbTh: '90' }],
  ['regresion/correlacion', { cr: '0' }],
  ['estadistica/regresion', { pares: '1 0.1\n2 0.3\n3 0.7\n4 0.3\n5 0.1' }],
  ['optica/refraccion', { m2: 'aire' }],
  ['optica/banco', { bmont: 'lente f=10 x=0\nespejo R=-20 x=30', bx: '-15' }],
  ['circuitos/rlcac', { R3: '0' }],
])('what balances in %s %o leaves no rounding to read', (donde, campos) => {
  expect(dicho(donde, campos)).not.toMatch(RUIDO);
});

test.each<[string, Record<string, string>, string, string]>([
  ['fisica/rectilineo', { rA: '0' }, 'RECTA', 'PARÁBOLA'],
  ['fisica/pendulos', { peCaso: 'acoplados', paTh2: '-15' }, 'en oposición: no se pasan energía', 'la energía pasa'],
  ['fisica/inclinado', { piPol: 'si' }, 'sale del borde', 'tensión'],
  ['optica/prisma', { pth: '0' }, 'desviación δ: 60°', 'no sale'],
  ['optica/refraccion', { th: '0' }, 'por la normal', 'se acerca'],
  ['periodica/propiedades', { prop: 'densidad', grupo: '1' }, 'aumenta, con altibajos', 'disminuye'],
  ['solar/cuerpo', { c: 'Luna' }, 'perigeo', 'perihelio'],
  ['solar/peso', { h: '0' }, 'se cuenta con un salto de 0,45 m', 'tiene que ser un número positivo'],
  ['regresion/ajuste', { pares: '1 5\n2 5\n3 5' }, 'no se define', 'R² ajustado'],
  ['financiera/ahorro', {}, 'cada año más', 'más que tú'],
  ['aritmetica/porcentajes', { pza: '0' }, '0 % de 240: 0', '{100}{0}'],
  ['combinatoria/calcular', { r: '1' }, 'claves de 1 cifra con', '1 cifras'],
  ['termo/gases', { uT: 'F', T1: '0' }, 'T_1 = 0', '10^'],
  ['triangulos/semejanza', { smodo: 'lados', sc2: '11' }, 'no son proporcionales', 'razón k:'],
  ['incertidumbre/propaga', { f: 'x^2', vars: 'x = 0 ± 0.1' }, 'no es exacto', 'manda'],
  ['incertidumbre/ajuste', { pares: '1 2\n2 4.1\n3 6' }, 'queda 1 grado de libertad', '1 grados'],
])('%s %o says «%s» and not «%s»', (donde, campos, verdad, mentira) => {
  const todo = dicho(donde, campos);
  expect(todo).toContain(verdad);
  expect(todo).not.toContain(mentira);
});
