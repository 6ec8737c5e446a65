import { expect, test } from 'vitest';
import { segundos } from '../../../tools/calma.mjs';
import '../../core/evaluador';
import { Document } from '../../core/documento';
import { GaussJordan } from '../../math/algebra/gauss-jordan';
import type { ResultadoLab } from '../../regions/lab';
import { resultado } from '../comun/revisa.prueba';
import { GaussLab } from '.';
import { matrizTex, solucionTex } from './escribe';

function pon(pestana: string, campos: Record<string, string> = {}): GaussLab {
  const doc = new Document();
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-gauss', id: 'r', pestana, campos }] });
  const lab = doc.regions.get('r') as GaussLab;
  lab.recalcula();
  return lab;
}

const ficha = (res: ResultadoLab | null, rot: string): unknown => {
  const c = res?.resultados?.find((f) => f.rot === rot);
  return c?.txt ?? c?.tex;
};

/** Presses a button of the board, by its name; undefined is a press beside all. */
function pulsa(lab: GaussLab, id?: string): string | null {
  const bt = lab._res!.objetos!.find((o) => o.id === `bt${id}`);
  const [x, y] = (bt?.tipo === 'area' && bt.pts[0]) || [100, 100];
  const paso = lab.alTocar(x + (bt ? 0.1 : 0), y - (bt ? 0.1 : 0));
  lab.recalcula();
  return paso;
}

const paso = (lab: GaussLab): unknown => ficha(lab._res, 'paso');

test('the default system is solved, and presses walk between its first and last step', () => {
  const lab = pon('pasos');
  expect([ficha(lab._res, 'solución'), ficha(lab._res, 'rango(A) · rango(A|b)')]).toEqual([
    'x = 2,\\quad y = 3,\\quad z = -1',
    '3 · 3',
  ]);
  expect(pulsa(lab, 'prev')).toBeNull();
  expect([pulsa(lab, 'next'), pulsa(lab), paso(lab)]).toEqual(['Paso siguiente', 'Paso siguiente', '2 de 10']);
  expect([pulsa(lab, 'prev'), paso(lab)]).toEqual(['Paso anterior', '1 de 10']);
  // a number beyond the last step counts as the last
  lab.pon('gk', 99);
  lab.recalcula();
  expect([paso(lab), pulsa(lab), pulsa(lab, 'prev'), paso(lab)]).toEqual([
    '10 de 10',
    null,
    'Paso anterior',
    '9 de 10',
  ]);
  // where ◀ stood is nothing but the plane in another tab
  const geometria = pon('geometria', { gk: '1' });
  expect([geometria.alTocar(0, -3.5), geometria.val('gk')]).toEqual(['Paso siguiente', '2']);
});

test('solving by hints ends with the identity; other systems say why they do not', () => {
  const lab = pon('practica');
  let veces = 0;
  for (; veces < 20 && !ficha(lab._res, 'solución'); veces++) {
    expect(pulsa(lab, 'pista')).toBe('Pista');
    expect(pulsa(lab, 'aplicar')).toMatch(/^Aplicar F/);
  }
  expect([veces, ficha(lab._res, 'solución')]).toEqual([9, 'x = 2,\\quad y = 3,\\quad z = -1']);
  pulsa(lab, 'pista');
  expect(ficha(lab._res, 'tu predicción')).toBe('✓ ya no hace falta nada más');
  pulsa(lab, 'deshacer');
  expect(ficha(lab._res, 'operaciones hechas')).toBe(8);
  lab.pon('gsis', 'x + y = 1\nx + y = 3');
  lab.alCambiarCampo('gsis', '');
  lab.recalcula();
  expect([lab.val('ghist'), ficha(lab._res, 'operaciones hechas')]).toEqual(['', 0]);
  pulsa(lab, 'pista');
  pulsa(lab, 'aplicar');
  expect(ficha(lab._res, 'ojo')).toContain('no tiene solución');
});

test.each([
  [{ gpred: '0, 1/2, 1/2 | 1' }, '✓ ¡acertaste la fila nueva!', 's,1,0,3/2'],
  [{ gpred: '0; 0,5; 0,5 | 1' }, '✓ ¡acertaste la fila nueva!', 's,1,0,3/2'],
  [{ gpred: '0, 1, 1/2 | 1' }, '✗ la fila nueva es 0, 1/2, 1/2, 1 (revisa la columna 2)', 's,1,0,3/2'],
  [{ gpred: '0 1/2' }, '✗ la fila nueva es 0, 1/2, 1/2, 1 (revisa la columna 3, la columna 4)', 's,1,0,3/2'],
  [{ gpred: 'a' }, '✗ la predicción: «a» no es un número (escribe 3, -1/2, 1,5 o 1_1/2).', 's,1,0,3/2'],
  [{ gop: 'escala', gf: '0' }, '✗ Multiplicar una fila por 0 no está permitido: se pierde una ecuación.', ''],
  [{ gi: '' }, '✗ Falta «fila i».', ''],
  [{ gi: '7' }, '✗ La fila 7 no existe (hay 3).', ''],
  [{ gop: 'intercambio' }, '', 'i,1,0,1'],
])('the board judges %o', (campos, veredicto, historia) => {
  const lab = pon('practica', campos);
  pulsa(lab, 'aplicar');
  expect([lab.val('gveredicto'), lab.val('ghist')]).toEqual([veredicto, historia]);
});

test('the last operation shows how its row came about', () => {
  const lab = pon('practica', {});
  pulsa(lab, 'aplicar');
  expect(lab._res!.pasos!.at(-1)!.nota).toContain(
    '−3 + 3/2·2 = 0; −1 + 3/2·1 = 1/2; 2 + 3/2·(−1) = 1/2; −11 + 3/2·8 = 1.',
  );
});

test('a row is chosen by a press on it or on its name; the keyboard has the same buttons', () => {
  const lab = pon('practica', { gsis: '2x + y = 5\nx - y = 1' });
  expect([lab.alTocar(-0.5, -1.4), lab.val('gi')]).toEqual(['Elegir la fila', '2']);
  expect(lab.alTocar(-3, 3)).toBeNull();
  expect([lab.alPulsarBoton('gboton', 'aplicar'), lab.val('ghist')]).toEqual(['Aplicar F₂ → F₂ + 3/2·F₁', 's,1,0,3/2']);
  const { vista, objetos } = lab._res!;
  const anchos = objetos!.flatMap((o) => (o.tipo === 'area' ? o.pts.map((p) => p![0]) : []));
  expect(vista!.x1).toBeGreaterThan(Math.max(...anchos));
});

test('presses that come before the next drawing count too', () => {
  const lab = pon('pasos');
  const { objetos } = lab._res!;
  const siguiente = objetos!.find((o) => o.id === 'btnext');
  const [x, y] = (siguiente?.tipo === 'area' && siguiente.pts[0]) || [0, 0];
  for (let vez = 0; vez < 3; vez++) lab.alTocar(x + 0.1, y - 0.1);
  expect(lab.val('gk')).toBe('3');
  lab.pon('gsis', 'x =');
  lab.recalcula();
  expect(lab.alTocar(x + 0.1, y - 0.1)).toBeNull();
});

test('a saved history without end holds nobody up', () => {
  const hist = Array.from({ length: 5000 }, (_, i) => `s,${i % 2},${(i + 1) % 2},12345678901/7`).join(';');
  const ya = performance.now();
  const lab = pon('practica', { ghist: hist });
  expect(performance.now() - ya).toBeLessThan(segundos(10));
  expect(lab._res!.aviso).toContain('100 cifras');
  const hechas = Number(ficha(lab._res, 'operaciones hechas'));
  pulsa(lab, 'deshacer');
  expect(ficha(lab._res, 'operaciones hechas')).toBe(hechas - 1);
});

test('the lines of two unknowns are in sight also where they do not meet', () => {
  const lados = (gsis: string): number[] => {
    const { x0, x1, y0, y1 } = resultado('lab-gauss', 'geometria', { gsis }).vista!;
    return [x0, x1, y0, y1].map((x) => Math.round(10 * x) / 10);
  };
  expect(lados('2x + y = 5\nx - y = 1')).toEqual([-5, 9, -3.9, 5.9]);
  expect(lados('x + y = 1\nx + y = 3')).toEqual([-7, 7, -4.9, 4.9]);
  const [x0, , y0] = lados('x + y = 20\nx + y = 30');
  expect([x0! < -30, y0! < -21.3]).toEqual([true, true]);
  const tres = resultado('lab-gauss', 'geometria');
  expect([tres.aviso, ficha(tres, 'sistema dibujado')]).toEqual([
    expect.stringContaining('tiene 3 (con 3'),
    expect.stringContaining('el tuyo tiene 3 incógnitas'),
  ]);
});

test('the inverse, a singular matrix, and what does not fit', () => {
  const de = (gA: string): ResultadoLab => resultado('lab-gauss', 'inversa', { gA });
  expect(ficha(de('2, 1\n5, 3'), 'A⁻¹')).toContain('3 & -1 \\\\ -5 & 2');
  expect([ficha(de('1 2; 2 4'), 'det(A)'), ficha(de('1 2; 2 4'), 'A⁻¹')]).toEqual([
    '0',
    'no existe: A es singular (det = 0)',
  ]);
  expect(de('').error).toContain('Escribe la matriz A');
  expect(de(Array(6).fill('1 2 3 4 5 6').join('\n')).error).toContain('Hasta 5×5');
  const siete = (n: number): string => Array.from({ length: n }, (_, i) => `x${i + 1} = ${i}`).join('\n');
  expect(resultado('lab-gauss', 'pasos', { gsis: siete(6) }).error).toBeUndefined();
  expect(resultado('lab-gauss', 'pasos', { gsis: siete(7) }).error).toContain('Hasta 6 ecuaciones');
});

test('an exercise is judged and taken to the other tabs', () => {
  const lab = pon('ejercicios', { en: '2', esem: 'abc', eresp: '0, 0', ever: '1' });
  const solucion = String(ficha(lab._res, 'solución'));
  const valores = [...solucion.matchAll(/= (\S+?)(?:,|$)/g)].map((m) => m[1]!.replace('\\text{−}', '-'));
  expect([lab._res!.nota, ficha(lab._res, 'tu respuesta')]).toEqual([
    expect.stringContaining('Ejercicio n.º 1:'),
    expect.stringContaining('✗ no es: revisa (x'),
  ]);
  const [falla] = lab._res!.pasos!;
  expect(falla!.tex).toMatch(/^-?\d+\\left\(0\\right\) .* = 0 \\ne /);
  lab.pon('eresp', `(${valores.join('; ')})`);
  lab.recalcula();
  expect(ficha(lab._res, 'tu respuesta')).toBe('✓ ¡correcta!');
  lab.pon('eresp', `y = ${valores[1]}, x = ${valores[0]}`);
  lab.recalcula();
  expect(ficha(lab._res, 'tu respuesta')).toBe('✓ ¡correcta!');
  lab.pon('ellevar', '1');
  lab.alCambiarCampo('ellevar', '0');
  expect([lab.val('ellevar'), lab.val('gk'), lab.val('gsis').split('\n')]).toEqual(['0', '0', expect.any(Array)]);
  const otra = pon('pasos', { gsis: lab.val('gsis') });
  expect(String(ficha(otra._res, 'solución')).replaceAll('-', '\\text{−}')).toBe(solucion);
});

test('solution sets and matrices as formulas', () => {
  const f = { txt: GaussJordan.texto, tex: GaussJordan.tex };
  const de = (texto: string): string => {
    const { M, variables } = GaussJordan.leeSistema(texto);
    return solucionTex(GaussJordan.resuelve(M), variables, f);
  };
  expect(de('x + y + z = 1')).toBe('y = t,\\quad z = s,\\quad x = 1 - t - s\\qquad (t, s \\in \\mathbb{R})');
  expect(de('2x - 3y = 0')).toBe('y = t,\\quad x = \\frac{3}{2}t\\qquad (t \\in \\mathbb{R})');
  // t is an unknown here
  expect(de('t + s = 3')).toBe('s = r,\\quad t = 3 - r\\qquad (r \\in \\mathbb{R})');
  const { M } = GaussJordan.leeSistema('1, 2 | 1/2');
  expect(matrizTex(M, 2, f, { pivote: [0, 0], fila: 0 })).toBe(
    '\\left[\\begin{array}{cc|c}\\textcolor{#B8322A}{\\boldsymbol{1}} & \\textcolor{#1F4FB5}{2} & \\textcolor{#1F4FB5}{\\frac{1}{2}}\\end{array}\\right]',
  );
  expect(GaussLab.META.id).toBe('gauss');
});

test('numbers without a fraction are told as near ones, and a unit is no unknown', () => {
  const de = (gsis: string): ResultadoLab => resultado('lab-gauss', 'pasos', { gsis });
  const raiz = de('sqrt(2)x + y = 3\nx - y = 1');
  expect(ficha(raiz, 'solución')).toContain('1{,}6569');
  expect(raiz.aviso).toContain('aproximados');
  expect(de('x/3 + 0.7y = 3\nx - y = 1').aviso).toBeFalsy();
  expect(de('sqrt(2)x + 2y = 3\nx + sqrt(2)y = 1').error).toContain('múltiplo de otra');
  expect(de('x + y = 10 m\nx - y = 1').aviso).toContain('«m» se ha leído como una incógnita más');
  expect(de('2m + n = 3\nm - n = 0').aviso).toBeFalsy();
});

test.each([
  ['x + y = 3\nx + y = 1', 'Las rectas son paralelas'],
  ['x + y = 3\nx - y = 1\n2x + y = 0', 'se cortan de dos en dos'],
  ['x + y = 3\nx - y = 1\n2x + 2y = 8', 'hay dos que son paralelas'],
  ['x + y = 3\n2x + 2y = 6\nx + y = 1', 'Las rectas son paralelas'],
  ['x = 0\ny = 0\nx + y = 0\nx - 2y = 5', 'en todas las rectas a la vez.'],
  ['x + y = 3\n0x + 0y = 1', 'Una de las ecuaciones es imposible'],
  ['x + y = 3\n2x + 2y = 6', 'Las rectas coinciden'],
  ['x + y = 3', 'Hay una sola recta'],
  ['0x + 0y = 0', 'cualquier punto es solución'],
])('what the lines of %j have in common', (gsis, dice) => {
  expect(resultado('lab-gauss', 'geometria', { gsis }).pasos![0]!.txt).toContain(dice);
});

test('beside blanks the comma of a matrix is the decimal one, also where fractions and roots stand', () => {
  expect(ficha(resultado('lab-gauss', 'inversa', { gA: '0,5 1/3\n1 3' }), 'det(A)')).toBe('\\frac{7}{6}');
  expect(ficha(resultado('lab-gauss', 'inversa', { gA: '0,5 sqrt(2)\n1 1' }), 'det(A)')).toBe('\\text{−}0{,}91421');
  expect(ficha(resultado('lab-gauss', 'inversa', { gA: '1, 2 1/2\n3, 4' }), 'det(A)')).toBe('-\\frac{7}{2}');
});
