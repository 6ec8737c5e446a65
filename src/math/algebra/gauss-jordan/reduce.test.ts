/*
 * Exercises the public GaussJordan object from typed text to final answer: reading, the order and
 * wording of the steps, hints, the kind of system, refused operations, inverse, determinant and
 * generated exercises. Results are compared as text, so the wording of titles and the typographic
 * minus are part of what is fixed here.
 */
import { expect, test } from 'vitest';
import { GaussJordan as G, type OpcionesReduce, type SolucionLibre } from '.';

/**
 * Whole numbers only: BigInt throws on 1.5.
 */
const m = (...filas: number[][]) => filas.map((f) => f.map((x) => G.Q(BigInt(x))));
const textos = (M: readonly (readonly ReturnType<typeof G.Q>[])[] | null) => M?.map((f) => f.map(G.texto).join(' '));
/**
 * The names reach the reduction, which needs them to say which unknown is left free; o comes last
 * and can override them.
 */
const resuelve = (texto: string, o?: OpcionesReduce) => {
  const { M, variables } = G.leeSistema(texto);
  return G.resuelve(M, { variables, ...o });
};
const SISTEMA = '2x + y − z = 8; −3x − y + 2z = −11; −2x + y + 2z = −3';

// The pivots are 2, 1/2 and −1, so each needs a scaling before its column is cleared, above as
// well as below. The nine operations plus the opening and the closing step make the 11 steps.
test('the steps of the blackboard', () => {
  const r = resuelve(SISTEMA);
  expect(r.pasos.flatMap((p) => (p.op ? [G.nombreOp(p.op)] : []))).toEqual([
    'F₁ → 1/2·F₁',
    'F₂ → F₂ + 3·F₁',
    'F₃ → F₃ + 2·F₁',
    'F₂ → 2·F₂',
    'F₁ → F₁ − 1/2·F₂',
    'F₃ → F₃ − 2·F₂',
    'F₃ → −F₃',
    'F₁ → F₁ + F₃',
    'F₂ → F₂ − F₃',
  ]);
  expect([r.pasos.length, r.clase, r.rangoA, r.rangoAb]).toEqual([11, 'unica', 3, 3]);
  expect((r.solucion as ReturnType<typeof G.Q>[]).map(G.texto)).toEqual(['2', '3', '−1']);
  expect(r.pasos.at(-1)).toMatchObject({ titulo: 'Llegamos a la identidad: se lee la solución', fin: true });
  // whoever follows the hints ends at the same place
  let M = r.pasos[0]!.matriz;
  // Each hint restarts the reduction from the current matrix and gives its first operation, so the
  // loop ends only if every operation brings the matrix closer to reduced form.
  for (let s = G.siguiente(M); s; s = G.siguiente(M)) M = G.aplica(M, s.op);
  expect([textos(M), G.esIdentidad(M, 3)]).toEqual([textos(r.final), true]);
});

test('exchanges say why', () => {
  // Step 0 is the opening matrix, so an exchange in the first column is step 1.
  const titulo = (texto: string, o?: OpcionesReduce) => resuelve(texto, o).pasos[1]!.titulo;
  // The first column holds 2, −3 and −2, and 3 is the largest absolute value.
  expect(titulo(SISTEMA, { pivoteo: true })).toBe('Intercambiamos F₁ ↔ F₂ (pivoteo: el de mayor valor absoluto)');
  expect(titulo('y = 1; x = 2')).toBe('Intercambiamos F₁ ↔ F₂: en a₁₁ había un 0');
});

test('what kind of system it is', () => {
  // The rows reduce to 1 1 1, 0 0 0 and 0 0 2. The contradiction lies below a row of zeros, so
  // looking only at the first row after the pivots would miss it.
  const imposible = resuelve('x + y = 1; 2x + 2y = 2; x + y = 3');
  expect([imposible.clase, imposible.rangoA, imposible.rangoAb]).toEqual(['incompatible', 1, 2]);
  expect(imposible.pasos.map((p) => p.titulo)).toContain('La columna 2 no tiene pivote: y queda libre');
  expect(imposible.pasos.at(-1)!.titulo).toBe('Una fila dice 0 = 2: el sistema es INCOMPATIBLE');

  const libres = (texto: string) => {
    const s = resuelve(texto).solucion as SolucionLibre;
    return [s.libres, s.pivotes.map((p) => [p.col, G.texto(p.cte), ...p.coef.map(G.texto)])];
  };
  // Reads as x = 1 − y: column 1 is free, and column 0 has constant 1 and coefficient −1.
  expect(libres('x + y = 1; 2x + 2y = 2')).toEqual([[1], [[0, '1', '−1']]]);
  // the rows run out before the columns
  expect(libres('x + 2y + 3z = 4')).toEqual([[1, 2], [[0, '4', '−2', '−3']]]);
});

test('operations that lose an equation or name no row are refused', () => {
  const M = m([1, 2], [3, 4], [5, 6]);
  const casos: [Parameters<typeof G.aplica>[1], string][] = [
    [{ tipo: 'escala', i: 0, k: G.Q(0n) }, 'Multiplicar una fila por 0 no está permitido'],
    [{ tipo: 'suma', i: 1, j: 1, k: G.Q(2n) }, 'las dos filas deben ser distintas'],
    [{ tipo: 'intercambio', i: 0, j: 3 }, 'La fila 4 no existe (hay 3).'],
    [{ tipo: 'otra' } as never, 'Operación desconocida.'],
  ];
  for (const [op, mensaje] of casos) expect(() => G.aplica(M, op)).toThrow(mensaje);
  // The refusals must leave the matrix as it was.
  expect(textos(M)).toEqual(['1 2', '3 4', '5 6']);
  const k = G.Q(-3n, 2n);
  expect(G.nombreOpTex({ tipo: 'suma', i: 1, j: 0, k })).toBe('F_{2} \\to F_{2} - \\frac{3}{2}\\,F_{1}');
  expect(G.nombreOp({ tipo: 'escala', i: 1, k }, (q) => G.decimal(q, 5))).toBe('F₂ → −1,5·F₂');
});

test('inverse and determinant', () => {
  expect(textos(G.inversa(m([2, 1], [5, 3])).inversa)).toEqual(['3 −1', '−5 2']);
  // The second row is twice the first, so no second pivot exists.
  const singular = G.inversa(m([1, 2], [2, 4]));
  expect([singular.inversa, singular.pasos.at(-1)!.titulo]).toEqual([
    null,
    'No se llegó a la identidad: A es SINGULAR (det = 0) y no tiene inversa',
  ]);
  expect(() => G.inversa(m([1, 2, 3], [4, 5, 6]))).toThrow('CUADRADAS (hay 2 filas y 3 columnas)');
  // One exchange turns the sign, giving −1; a column without pivot gives 0; and 2·3 − 1·5 = 1.
  expect([m([0, 1], [1, 0]), m([0, 1], [0, 2]), m([2, 1], [5, 3])].map((A) => G.texto(G.det(A)))).toEqual([
    '−1',
    '0',
    '1',
  ]);
  // The 3 below the identity must spoil it.
  expect(G.esIdentidad(m([1, 0], [0, 1], [0, 3]), 2)).toBe(false);
});

test('the same seed gives the same exercise', () => {
  // Pins the exact numbers of a seed, so a change in how they are drawn fails here. The first row
  // checks out: (−3)(−2) + (−2)·1 + 3·1 = 7.
  expect(G.ejercicio(3, 1)).toEqual({
    A: [
      [-3, -2, 3],
      [0, 3, 2],
      [4, 2, -1],
    ],
    x: [-2, 1, 1],
    b: [7, 5, -7],
    variables: ['x', 'y', 'z'],
  });
  expect(G.ejercicio(2, 0)).toMatchObject({
    A: [
      [-3, -2],
      [3, 0],
    ],
    x: [4, 2],
    b: [-16, 12],
  });
  for (let s = 2; s < 30; s++) {
    const { A, b, x } = G.ejercicio(4, s);
    const r = G.resuelve(m(...A.map((f, i) => [...f, b[i]!])));
    // Matching x also proves the solution unique, since the other kinds of system give no list of
    // numbers.
    expect((r.solucion as ReturnType<typeof G.Q>[]).map(G.valor)).toEqual(x);
  }
});
