/*
 * Runs each operation of the catalogue with its default fields and checks the answer by another
 * route, such as putting roots back into the equation, multiplying matrices or integrating
 * numerically. Two tables map operation ids to checks: one for the operations answered on the
 * page, one for those that need the SymPy engine, which is plugged into TORV only while its group
 * runs. A check receives the good result and the fields that produced it. The first test requires
 * the keys of both tables to match the catalogue, so an operation added without a check fails
 * there.
 */
import '../../formulas/latex';
import { beforeAll, describe, expect, test } from 'vitest';
import type { ResultadoOperacion } from '../../../core/ajenos';
import { TORV } from '../../../torv';
import { calcula, conMotor } from '../../../workers/sympy/motor.prueba';
import { pendiente, vale } from '../../../workers/sympy/vale.prueba';
import { Operaciones } from '.';

type Hecho = Extract<ResultadoOperacion, { ok: true }>;
type Datos = Record<string, string>;
/** Finds the answer by a road that the operation did not take. */
type Coteja = (r: Hecho, d: Datos) => void;

/**
 * Sample values for the letters of the answers. They are uneven so that two different expressions
 * hardly agree by chance, but n has to stay the whole number 7, because the sum and product checks
 * add up exactly seven terms.
 */
const EN = { x: 2.3, y: 0.7, z: 1.4, a: 1.9, b: 3.1, t: 0.8, s: 1.7, k: 0.6, n: 7 };
/**
 * Six decimals here means a difference under 0.0000005. Checks that read rounded output use their
 * own, looser limits.
 */
const cerca = (a: number, b: number): void => expect(a).toBeCloseTo(b, 6);

/** The same value as a text with the example's fields in it: `${expresion}`. */
const comoVale =
  (escrito: string | ((d: Datos) => string)): Coteja =>
  (r, d) =>
    cerca(vale(r.texto, EN), vale(typeof escrito === 'string' ? d[escrito]! : escrito(d), EN));
/**
 * For answers whose number can be written as an expression without letters.
 */
const numero =
  (escrito: string): Coteja =>
  ({ numero: n }) =>
    cerca(n!, vale(escrito));

/** «x = 1, y = 3; x = 2, y = 1» as one record for each solution. */
const soluciones = (texto: string): Record<string, number>[] =>
  texto.split(';').map((s) =>
    Object.fromEntries(
      s.split(',').map((igualdad) => {
        const [letra, valor] = igualdad.split('=') as [string, string];
        return [letra.trim(), vale(valor, EN)];
      }),
    ),
  );
/**
 * Puts the values into both sides of each equation. Equations are separated by a line break or a
 * semicolon, and each must have one equals sign.
 */
const cumplen = (ecuaciones: string, letras: Record<string, number>): void => {
  for (const ecuacion of ecuaciones.split(/[\n;]/)) {
    const [izquierda, derecha] = ecuacion.split('=') as [string, string];
    cerca(vale(izquierda, letras), vale(derecha, letras));
  }
};
/**
 * The number of solutions is checked as well, since one that is missing would not show up by
 * testing those that are there.
 */
const resuelve =
  (campo: string, cuantas = 1): Coteja =>
  ({ texto }, d) => {
    const todas = soluciones(texto);
    expect(todas).toHaveLength(cuantas);
    for (const s of todas) cumplen(d[campo]!, s);
  };
/** One unknown with several values: «x = 2, x = 3». */
const cadaUna =
  (letra: string, cuantas: number, conocidas: Record<string, number> = {}): Coteja =>
  ({ texto }, d) => {
    // The set makes the count one of different values, so the same root given twice does not pass
    // for two. The other letters of the equation take their values from conocidas.
    const valores = texto.split(',').map((t) => vale(t.split('=')[1]!, conocidas));
    expect(new Set(valores).size).toBe(cuantas);
    for (const v of valores) cumplen(d.expresion!, { ...conocidas, [letra]: v });
  };

/**
 * Reads «[[1, 2]; [3, 4]]» or «[1, 2; 3, 4]» as rows of numbers: brackets are dropped, semicolons
 * part the rows and commas the entries. Entries may hold letters, which take the sample values.
 */
const filas = (texto: string): number[][] =>
  texto
    .replace(/[[\]]/g, '')
    .split(';')
    .map((f) => f.split(',').map((c) => vale(c, EN)));
/**
 * The plain matrix product, so A must have as many columns as B has rows. A vector goes in as a
 * matrix with one column.
 */
const por = (A: number[][], B: number[][]): number[][] =>
  A.map((f) => B[0]!.map((_, j) => f.reduce((s, x, k) => s + x * B[k]![j]!, 0)));
const iguales = (A: number[][], B: number[][]): void =>
  A.flat().forEach((x, i) => {
    cerca(x, B.flat()[i]!);
  });
const identidad = (n: number): number[][] =>
  Array.from({ length: n }, (_, i) => Array.from({ length: n }, (_, j) => Number(i === j)));
/**
 * Computed by the evaluator's own det and not by the operation being checked.
 */
const detDe = (A: number[][]): number => vale(`det([${A.map((f) => f.join(',')).join(';')}])`);
const traspuesta = (A: number[][]): number[][] => A[0]!.map((_, j) => A.map((f) => f[j]!));
/**
 * The determinant left after removing row i and column j.
 */
const menor = (A: number[][], i: number, j: number): number =>
  detDe(A.filter((_, k) => k !== i).map((f) => f.filter((_, k) => k !== j)));
/**
 * With signo, the minors where i + j is odd change sign, which makes them cofactors.
 */
const menores = (A: number[][], signo: boolean): number[][] =>
  A.map((f, i) => f.map((_, j) => menor(A, i, j) * (signo && (i + j) % 2 ? -1 : 1)));

/**
 * The slope in one letter at the sample point, with the other letters held still. It stands in for
 * a derivative without using any rule of derivation.
 */
const parcial = (e: string, letra: string, en: Record<string, number> = EN): number =>
  pendiente(e, letra, en[letra]!, en);

/**
 * Adds f(1) to f(n), counting from 1 as a written sum does.
 */
const suma = (n: number, f: (k: number) => number): number =>
  Array.from({ length: n }, (_, i) => f(i + 1)).reduce((a, b) => a + b, 0);

/** An integral by many thin rectangles. */
const area = (e: string, letra: string, a: number, b: number, letras: Record<string, number> = {}): number => {
  // Each rectangle is measured at its middle. From 0 to 12 the width is 0.03 and the first sample
  // falls at 0.015, so the ends themselves are never evaluated.
  const n = 400;
  const h = (b - a) / n;
  return h * suma(n, (i) => vale(e, { ...letras, [letra]: a + (i - 0.5) * h }));
};

/**
 * These keys must be the same as those of Operaciones.INSTANTANEAS, as the first test below
 * demands.
 */
const AL_INSTANTE: Record<string, Coteja> = {
  // Checks the proportion itself, a/c = b/x, instead of repeating the formula that solves it.
  regla_de_tres: (r, d) => cerca(Number(d.a) / Number(d.c), Number(d.b) / r.numero!),
  porcentajes: (r) => expect(r.numero).toBe(30),
  raices_polinomio: ({ texto }) => {
    for (const x of texto.split(',')) cerca(vale('x^2 - 3x + 2', { x: Number(x) }), 0);
  },
  sistema_lineal_js: ({ texto }) => cumplen('2x + y = 5; x - 3y = -8', soluciones(texto)[0]!),
  sistema_gj_js: resuelve('ecuaciones'),
  sistema_rouche: ({ latex }, d) => {
    const A = filas(d.A!);
    // the particular solution, and that plus the direction
    const [p, v] = [...latex.matchAll(/array\}\{c\} (.+?) \\end/g)].map((m) => m[1]!.split('\\\\').map(Number));
    // With k = 0 the particular solution has to satisfy the system alone. With k = 2 it can still
    // do so only if the direction adds nothing, that is, if A·v = 0.
    for (const k of [0, 2]) {
      const x = p!.map((c, i) => [c + k * v![i]!]);
      por(A, x).forEach(([y], i) => {
        expect(y).toBeCloseTo(Number(d.b!.split(',')[i]), 4);
      });
    }
  },
  // Half the product of two sides and the sine of the angle between them.
  triangulo: ({ numero: n }, d) => cerca(n!, vale(`${d.a}*${d.b}*sin(60°)/2`)),
  triangulo_rectangulo: (r) => expect([r.numero, r.texto]).toEqual([6, 'a=3 b=4 c=5']),
  angulos_convertir: numero('3*pi/4'),
  razones_trigonometricas: numero('sin(150°)'),
  // The inverse is read from the printed LaTeX, where \\ parts the rows and & the columns, and A
  // times it must be the identity.
  matriz_numerica: ({ latex }, d) => {
    const [, dentro] = /\{cc\} (.+) \\end/.exec(latex)!;
    iguales(por(filas(d.A!), filas(dentro!.replaceAll('\\\\', ';').replaceAll('&', ','))), identidad(2));
  },
  matriz_nucleo: ({ texto }, d) => {
    // Reads the vector between parentheses as a column, which A has to send to zero.
    const v = /\((.+)\)/
      .exec(texto)![1]!
      .split(',')
      .map((c) => [Number(c)]);
    iguales(por(filas(d.A!), v), [[0], [0], [0]]);
  },
  determinante_laplace: (r, d) => cerca(r.numero!, detDe(filas(d.A!))),
  matriz_propiedades: (r, d) => cerca(r.numero!, detDe(filas(d.A!))),
  vectores_operar: (r) => expect(r.numero).toBe(4 - 10 + 18),
  lineal_grafico: ({ numero: z }) => {
    // no whole point of the region is better
    let mejor = 0;
    // Tries the whole points of the region one by one. The best is x = 2, y = 6, which uses up 6 +
    // 12 = 18 and gives 6 + 30 = 36.
    for (let x = 0; x <= 4; x++)
      for (let y = 0; y <= 6; y++) if (3 * x + 2 * y <= 18) mejor = Math.max(mejor, 3 * x + 5 * y);
    expect(z).toBe(mejor);
  },
  conteo: (r) => expect(r.texto).toBe(String((10 * 9 * 8) / 6)),
  grupos_listar: (r) => expect(r.pasos[1]!.latex.match(/text\{\d/g)).toHaveLength(r.numero!),
  // The number must match the different words listed, and each word must use the letters AAABNN
  // exactly: 6!/(3!·2!) = 60.
  anagramas: ({ pasos, numero: n }) => {
    const palabras = new Set(pasos[1]!.latex.match(/[ABN]{6}/g));
    expect(palabras.size).toBe(n);
    for (const p of palabras) expect([...p].sort().join('')).toBe('AAABNN');
  },
  subconjuntos: (r) => expect(r.pasos.at(-1)!.latex.match(/\\\{/g)).toHaveLength(r.numero!),
  // The answer must be the smallest number that works: with 10 objects in 3 boxes, 3 per box hold
  // only 9, so some box has 4.
  palomar: (r) => expect([3 * (r.numero! - 1) < 10, 3 * r.numero! >= 10]).toEqual([true, true]),
  // Only numbers standing right before a letter are taken. The 1 at each end of the row 1, 6, 15,
  // 20, 15, 6, 1 is not expected, since a coefficient of 1 is not written.
  triangulo_pascal: (r) => expect(r.pasos[1]!.latex.match(/\d+(?=a|b)/g)!.map(Number)).toEqual([6, 15, 20, 15, 6]),
  trozos_a_escalones: (r) => {
    for (const [x, y] of [
      [-3, 9],
      [1, 2],
      [5, 4],
    ] as const)
      cerca(vale(r.texto, { x }), y);
  },
  escalones_a_trozos: (r, d) => {
    // Keep cut points out of this list: there the steps give the mean of the two pieces, while the
    // brace takes the one on the right, so the two forms differ.
    for (const x of [0, 1.5, 3, 4.5, 7, 20]) cerca(vale(r.texto, { x }), vale(d.expresion!, { x }));
  },
  // 2e − 2 is about 3.43656, and the numerical method may miss it by less than 0.00001.
  edo_euler_rk: ({ numero: y }) => expect(Math.abs(y! - (2 * Math.E - 2))).toBeLessThan(1e-5),
  newton_js: ({ numero: x }, d) => cerca(vale(d.expresion!, { x: x! }), 0),
  biseccion_js: ({ numero: x }, d) => cerca(vale(d.expresion!, { x: x! }), 0),
  // The integral of e^(−x²) from 0 to 1 is √π/2·erf(1), about 0.74682. Trapezoids may miss it by
  // 0.003, while Simpson on the next line is held to 0.00002.
  trapecio_js: (r) => expect(Math.abs(r.numero! - vale('sqrt(pi)/2*erf(1)'))).toBeLessThan(0.003),
  simpson_js: (r) => expect(Math.abs(r.numero! - vale('sqrt(pi)/2*erf(1)'))).toBeLessThan(2e-5),
  conjuntos_venn: (r) => expect(r.texto).toBe('{1, 2, 3, 4, 5}'),
  conjuntos_operacion: (r) => expect(r.texto).toBe('{3, 4}'),
  conjunto_partes: (r) => expect(r.pasos[0]!.latex.match(/\\text/g)).toHaveLength(r.numero!),
  producto_cartesiano: (r) => expect(r.pasos[0]!.latex.match(/\(\d, [xy]\)/g)).toHaveLength(r.numero!),
  logica_tabla: (r) => {
    // Goes through the four rows of the truth table. The formula holds only for p true and q
    // false, so the text expected is «1 de 4».
    const casos = [true, false].flatMap((p) => [true, false].map((q) => p && (!q || !p)));
    expect(r.pasos[1]!.latex).toContain(`${casos.filter(Boolean).length} de 4`);
  },
  logica_equivalencia: (r) => {
    // De Morgan's law, tried on all four rows.
    const casos = [true, false].flatMap((p) => [true, false].map((q) => !(p && q) === (!p || !q)));
    expect(r.texto).toBe(casos.every(Boolean) ? 'equivalentes' : 'no equivalentes');
  },
  logica_argumento: (r) => expect(r.texto).toBe('válido'),
  relacion_propiedades: (r) => expect(r.texto).toBe('relación de EQUIVALENCIA'),
  relacion_funcion: (r) => expect(r.texto).toBe('función BIYECTIVA'),
  complejo_formas: numero('abs(3 + 4i)'),
  // (3 + 4i)(1 − 2i) has real part 3 + 8 = 11 and imaginary part −6 + 4 = −2, so the text is «11 -
  // 2i».
  complejo_operar: (r) => expect(r.texto).toBe(`${3 * 1 - 4 * -2} - ${-(3 * -2 + 4 * 1)}i`),
  // √3 + i has length 2 and angle 30°, so its cube has length 8 and angle 90°, which is 8i. The
  // second line confirms that the root expected first really is one.
  complejo_potencia: ({ texto }) => {
    expect(texto.split(', ')[0]).toBe('1.732 + i');
    cerca(vale('abs((sqrt(3) + i)^3 - 8i)'), 0);
  },
  fasores_suma: ({ numero: R }) => {
    // the largest value that the two waves reach together
    const onda = (t: number): number => 10 * Math.cos(t + Math.PI / 6) + 8 * Math.cos(t - Math.PI / 4);
    // Samples one whole turn in 20,000 steps. The true peak is at most half a step from a sample,
    // which costs less than a millionth here, well inside the five decimals asked.
    const alto = Math.max(...Array.from({ length: 20_000 }, (_, i) => onda((i * Math.PI) / 10_000)));
    expect(R).toBeCloseTo(alto, 5);
  },
  impedancia_rlc: numero('abs(10 + i*(2*pi*60*0.05 - 1/(2*pi*60*0.0001)))'),
  estadistica_descriptiva: numero('media([5, 7, 8, 8, 9, 10, 6, 8])'),
  unidades_convertir: (r) => cerca(r.numero!, 72_000 / 3600),
  unidades_comprobar: (r) => expect(r.texto).toBe('homogénea'),
  unidades_magnitud: (r) => expect(r.texto).toContain('atm'),
  constantes_fisicas: (r) => expect(r.latex).toContain('6.62607015\\times 10^{-34}'),
};

/**
 * For operations that only rewrite: the new form must have the same value at the sample point as
 * the expression given.
 */
const igual = comoVale('expresion');

const CON_MOTOR: Record<string, Coteja> = {
  aproximar: igual,
  simplificar: igual,
  desarrollar: igual,
  factorizar: igual,
  cancelar: igual,
  juntar: igual,
  racionalizar: igual,
  trig: igual,
  expandir_trig: igual,
  fracciones_parciales: igual,
  // Dividend = quotient × divisor + remainder, tested at the sample value of x.
  division_polinomios: ({ texto }, d) => {
    const [, cociente, resto] = /cociente = (.+), resto = (.+)/.exec(texto)!;
    cerca(vale(`(${cociente})*(${d.divisor}) + ${resto}`, EN), vale(d.expresion!, EN));
  },
  resolver: cadaUna('x', 2),
  despejar: cadaUna('T', 1, { P: 2, V: 3, n: 5, R: 7 }),
  despejar_pasos: cadaUna('d', 1, { v: 5, v_0: 3, a: 2 }),
  despejar_calcular: ({ texto, nota }) => {
    expect(nota).toContain('vale el positivo: 2,02031');
    // Both roots of 9.8·t²/2 = 20 are wanted, near ±2.0203. They are printed rounded, so putting
    // them back is held to three decimals only.
    const tiempos = texto.split(',').map((t) => Number(t.split('=')[1]));
    expect(tiempos).toHaveLength(2);
    for (const t of tiempos) expect((9.8 * t * t) / 2).toBeCloseTo(20, 3);
  },
  despejar_formulario: ({ texto }, d) => {
    // The three values must fit one another, as 9 = 2·3²/2 does. Each letter is then worked out
    // from the other two and put back into the formula.
    const letras = { E: 9, m: 2, v: 3 };
    // Splits at commas as well as semicolons, because one letter may come with more than one
    // solution.
    const despejes = texto.split(/[;,]/).map((t) => t.split('=') as [string, string]);
    expect(new Set(despejes.map(([l]) => l.trim()))).toEqual(new Set(Object.keys(letras)));
    for (const [letra, valor] of despejes) cumplen(d.expresion!, { ...letras, [letra.trim()]: vale(valor, letras) });
  },
  sistema: resuelve('ecuaciones', 2),
  sistema_gauss: resuelve('ecuaciones'),
  sistema_cramer: resuelve('ecuaciones'),
  sistema_matricial: resuelve('ecuaciones'),
  desigualdad: ({ texto }) => {
    expect(texto).toBe('x < -2 o x > 2');
    expect([-3, -1, 1, 3].map((x) => x * x - 4 > 0)).toEqual([true, false, false, true]);
  },
  // The matrix has the letter a in it, so it is written out here with its sample value and
  // compared as numbers.
  mat_determinante: ({ texto }) => cerca(vale(texto, EN), detDe(filas(`1, 2, 3; 0, ${EN.a}, 4; 5, 6, 0`))),
  mat_traza: (r) => expect(r.numero).toBe(2 + 3 + 2),
  mat_transpuesta: (r, d) => iguales(filas(r.texto), traspuesta(filas(d.A!))),
  mat_inversa: (r, d) => iguales(por(filas(d.A!), filas(r.texto)), identidad(2)),
  // A determinant of zero says that the rank is below full, and the operation has to find 2.
  mat_rango: (r, d) => expect([detDe(filas(d.A!)), r.numero]).toEqual([0, 2]),
  // the reduced rows have the same solutions: a vector that one annuls, the other annuls too
  mat_rref: (r, d) => {
    const v = [[-2], [1], [0], [0]];
    iguales(por(filas(r.texto), v), [[0], [0]]);
    iguales(por(filas(d.A!), v), [[0], [0]]);
    iguales(por(filas(d.A!), [[3], [0], [-1], [-1]]), por(filas(r.texto), [[3], [0], [-1], [-1]]));
  },
  mat_cofactores: (r, d) => iguales(filas(r.texto), menores(filas(d.A!), true)),
  mat_menores: (r, d) => iguales(filas(r.texto), menores(filas(d.A!), false)),
  // A matrix times its adjugate is the identity multiplied by the determinant, which also holds
  // when there is no inverse.
  mat_adjunta: (r, d) =>
    iguales(
      por(filas(d.A!), filas(r.texto)),
      identidad(3).map((f) => f.map((x) => x * detDe(filas(d.A!)))),
    ),
  mat_propios: ({ texto }) => {
    // Each eigenvalue l must satisfy (2 − l)² − 1 = 0, which leaves 1 and 3.
    for (const l of texto.split(',').map(Number)) cerca((2 - l) * (2 - l) - 1, 0);
  },
  mat_potencia: (r, d) => {
    const A = filas(d.A!);
    // The fifth power by four plain products.
    iguales(filas(r.texto), por(A, por(A, por(A, por(A, A)))));
  },
  mat_nucleo: (r, d) => iguales(por(filas(d.A!), filas(r.texto)), [[0], [0], [0]]),
  mat_laplace: (r, d) => cerca(r.numero!, detDe(filas(d.A!))),
  // The polynomial tried at 5, where (5 − 2)² − 1 = 8.
  caracteristico: ({ texto }) => cerca(vale(texto.replaceAll('lambda', 'x'), { x: 5 }), 3 * 3 - 1),
  diagonalizar: ({ texto }, d) => {
    const [P, D] = [...texto.matchAll(/\[[^\]]+\]/g)].map((m) => filas(m[0]));
    // A·P = P·D says the same as A = P·D·P⁻¹ without having to invert P.
    iguales(por(filas(d.A!), P!), por(P!, D!));
  },
  lu: ({ texto }, d) => {
    const [L, U] = [...texto.matchAll(/\[[^\]]+\]/g)].map((m) => filas(m[0]));
    iguales(por(L!, U!), filas(d.A!));
  },
  exp_matriz: (r, d) => {
    // the series, term by term
    let [termino, total] = [identidad(2), identidad(2)];
    for (let k = 1; k < 25; k++) {
      termino = por(termino, filas(d.A!)).map((f) => f.map((x) => x / k));
      total = total.map((f, i) => f.map((x, j) => x + termino[i]![j]!));
    }
    iguales(filas(r.texto), total);
  },
  producto_escalar: (r) => expect(r.numero).toBe(4 - 10 + 18),
  producto_cruz: (r, d) => {
    const w = filas(r.texto);
    // The result must be at right angles to both vectors. Its squared length must then be |u|²|v|²
    // − (u·v)² = 14·77 − 12² = 934.
    for (const u of [d.u!, d.v!]) iguales(por(filas(u), w), [[0]]);
    cerca(
      w.flat().reduce((s, x) => s + x * x, 0),
      14 * 77 - 12 * 12,
    );
  },
  lineal_scipy: ({ texto, numero: z }, d) => {
    const [s] = soluciones(texto);
    cerca(vale('5x + 4y + 3w', s), z!);
    // The first line of the problem is the objective and the rest are limits. The small margin
    // allows for rounding in a solution that lies right on a limit.
    for (const r of d.problema!.split('\n').slice(1)) {
      const [menor, mayor] = r.split('≤') as [string, string];
      expect(vale(menor, s)).toBeLessThanOrEqual(Number(mayor) + 1e-9);
    }
    // the dual prices 1, 0, 1 prove that nothing is better: 5 + 8 = 13
    expect(z).toBe(13);
  },
  extremos: ({ texto }, d) => {
    // An extreme is recognised by a slope of zero at each x given.
    for (const x of texto.split(',').map(Number)) cerca(parcial(d.expresion!, 'x', { x }), 0);
  },
  lagrange: ({ texto }) => {
    expect(texto).toBe('máximo 25 en (5, 5)');
    // With the sum fixed at 10, the product x(10 − x) is tried around the answer and peaks at 5·5
    // = 25.
    expect(Math.max(...[3, 4, 5, 6, 7].map((x) => x * (10 - x)))).toBe(25);
  },
  optimo_numerico: ({ texto }, d) => {
    const s = soluciones(texto)[0]!;
    for (const letra of ['x', 'y']) expect(Math.abs(parcial(d.expresion!, letra, s))).toBeLessThan(1e-3);
  },
  // The expression itself, taken very near 0, has to be close to the limit. The next check does
  // the same from a little farther away and asks for three decimals.
  limite: (r, d) => cerca(r.numero!, vale(d.expresion!, { x: 1e-5 })),
  lhopital: (r, d) => expect(r.numero).toBeCloseTo(vale(d.expresion!, { x: 1e-4 }), 3),
  derivada: ({ texto }, d) => cerca(vale(texto, EN), parcial(d.expresion!, 'x')),
  derivada_parcial: ({ texto }, d) => cerca(vale(texto, EN), parcial(d.expresion!, 'x')),
  // On the circle of radius 5 the point (3, 4) lies on the upper half, y = √(25 − x²), whose slope
  // there is −3/4.
  derivada_implicita: ({ texto }) => cerca(vale(texto, { x: 3, y: 4 }), pendiente('sqrt(25 - x^2)', 'x', 3)),
  // Differentiates the answer and expects the integrand back. The constant is taken off because C
  // has no sample value.
  integral: ({ texto }, d) => cerca(parcial(texto.replace('+ C', ''), 'x'), vale(d.expresion!, EN)),
  sumatoria: ({ texto }) =>
    cerca(
      vale(texto, EN),
      suma(7, (k) => k * k),
    ),
  // The factors telescope, 2/1 · 3/2 · … · 8/7, so the product for n = 7 is 8.
  producto_serie: ({ texto }) =>
    cerca(
      vale(texto, EN),
      [1, 2, 3, 4, 5, 6, 7].reduce((p, k) => p * ((k + 1) / k), 1),
    ),
  // The O term is removed before evaluating, and x = 0.1 is small enough for the terms left out
  // not to matter at six decimals.
  taylor: ({ texto }, d) => cerca(vale(texto.replace(/\+ O.*/, ''), { x: 0.1 }), vale(d.expresion!, { x: 0.1 })),
  // The twentieth term lies 19 steps of 4 after the first one, 3, which makes 79.
  sucesion: (r) => expect(r.numero).toBe(3 + 19 * 4),
  recurrencia: ({ texto }) => {
    let a = 1;
    // a steps through 1, 3, 7, 15, 31, 63 by the rule itself, and moves on only after its term has
    // been compared.
    for (let n = 0; n < 6; n++, a = 2 * a + 1) cerca(vale(texto, { n }), a);
  },
  // The Laplace integral is cut off at t = 12. With s = 1.7 the exponential has fallen there to
  // about a thousand-millionth, so the rest can be left out.
  laplace: ({ texto }, d) => expect(vale(texto, EN)).toBeCloseTo(area(`(${d.expresion})*e^(-s*t)`, 't', 0, 12, EN), 4),
  // Goes the other way: the transform of the function found must give back the expression at the
  // sample s.
  laplace_inversa: ({ texto }, d) =>
    expect(area(`(${texto})*e^(-s*t)`, 't', 0, 14, EN)).toBeCloseTo(vale(d.expresion!, EN), 3),
  fourier: ({ texto }) => {
    // each coefficient is the mean of the function with its wave
    for (const n of [1, 4]) {
      // The series and x itself must have the same coefficient for the waves n = 1 and n = 4,
      // namely 2 and −1/2. Comparing values at a point would fail, as a cut-off series only comes
      // near the function.
      const b = area('x*sin(n*x)', 'x', -Math.PI, Math.PI, { n }) / Math.PI;
      expect(area(`(${texto})*sin(n*x)`, 'x', -Math.PI, Math.PI, { n }) / Math.PI).toBeCloseTo(b, 3);
    }
  },
  // Only the cosine part is integrated, which is the whole transform when the function is even.
  fourier_transformada: ({ texto }, d) =>
    cerca(vale(texto, EN), area(`(${d.expresion})*cos(2*pi*k*x)`, 'x', -8, 8, EN)),
  edo: ({ texto }) => {
    const y = /, (.+)\)$/.exec(texto)![1]!;
    cerca(vale(y, { x: 0 }), 1);
    // The second derivative from three close values: the step is 0.001, hence the division by
    // 0.000001. The solution must satisfy y″ + 4y = 0 and start at y(0) = 1.
    const curva = (vale(y, { x: 1.001 }) - 2 * vale(y, { x: 1 }) + vale(y, { x: 0.999 })) / 1e-6;
    expect(curva + 4 * vale(y, { x: 1 })).toBeCloseTo(0, 4);
  },
  edo_clasificar: (r) => expect(r.texto).toMatch(/orden 1, lineal/),
  edo_sistema: ({ texto }) => {
    const [x, y] = [...texto.matchAll(/Eq\(\w\(t\), (.+?)\)(?=, Eq|$)/g)].map((m) => m[1]!);
    // The constants get arbitrary values, because the general solution has to satisfy x′ = x + y
    // and y′ = x − y whatever they are.
    const en = { t: 0.4, C1: 1.3, C2: -0.7 };
    cerca(parcial(x!, 't', en), vale(x!, en) + vale(y!, en));
    cerca(parcial(y!, 't', en), vale(x!, en) - vale(y!, en));
  },
  // y = (t + 1)² − eᵗ/2
  edo_scipy: (r) => expect(r.numero).toBeCloseTo(9 - Math.exp(2) / 2, 5),
  gradiente: ({ texto }, d) =>
    iguales(
      filas(texto),
      ['x', 'y', 'z'].map((l) => [parcial(d.expresion!, l)]),
    ),
  divergencia: ({ texto }) => cerca(vale(texto, EN), parcial('x^2', 'x') + parcial('x*y', 'y') + parcial('z', 'z')),
  // For the field (−y, x, 0) only the z component is left: 1 − (−1) = 2.
  rotacional: ({ texto }) => iguales(filas(texto), [[0], [0], [parcial('x', 'x') - parcial('-y', 'y')]]),
  laplaciano: (r) => expect(r.numero).toBe(6),
  hessiana: ({ texto }) =>
    iguales(filas(texto), [
      [parcial('3x^2 + y^2', 'x'), parcial('3x^2 + y^2', 'y')],
      [parcial('2*x*y', 'x'), parcial('2*x*y', 'y')],
    ]),
  jacobiana: ({ texto }) =>
    iguales(
      filas(texto),
      ['x*y', 'x + y^2'].map((f) => [parcial(f, 'x'), parcial(f, 'y')]),
    ),
  // The root is the number that equals its own cosine.
  newton: ({ numero: x }) => cerca(Math.cos(x!), x!),
  // the area under the bell
  distribucion: (r) => cerca(r.numero!, 0.5 + area('e^(-x^2/2)/sqrt(2*pi)', 'x', 0, 1.96)),
  regresion: ({ texto, grafica }) => {
    // The graph has to hold the fitted line first and then the data as points.
    expect(grafica!.traces.map((t) => t.datos ?? t.expr)).toEqual([texto, '1, 2.1; 2, 3.9; 3, 6.2; 4, 7.8']);
    // the errors of the best line have no slope and no mean left
    const datos = [2.1, 3.9, 6.2, 7.8];
    const errores = datos.map((y, i) => y - vale(texto, { x: i + 1 }));
    cerca(
      errores.reduce((a, b) => a + b),
      0,
    );
    cerca(
      errores.reduce((s, e, i) => s + e * (i + 1), 0),
      0,
    );
  },
};

/**
 * A failed operation throws its own message, so the test report shows the reason instead of a
 * failed comparison. Past this point the result is known to be a good one.
 */
async function ejemplo(id: string): Promise<[Hecho, Datos]> {
  const d = Operaciones.valoresPorDefecto(id);
  const r = await Operaciones.ejecutar(id, d);
  if (!r.ok) throw new Error(r.error);
  return [r, d];
}

test('every operation of the catalogue has its answer checked', () => {
  const ids = Operaciones.AREAS.flatMap((a) => Operaciones.lista(a.id).map((o) => o.id));
  // Sorted on both sides, since only the set of ids matters and not the order. The line after it
  // checks that each instant operation sits in the right table.
  expect(Object.keys({ ...AL_INSTANTE, ...CON_MOTOR }).sort()).toEqual([...ids].sort());
  expect(Object.keys(Operaciones.INSTANTANEAS).sort()).toEqual(Object.keys(AL_INSTANTE).sort());
});

describe('the examples answered on the page', () => {
  test.each(Object.entries(AL_INSTANTE))('%s', async (id, coteja) => coteja(...(await ejemplo(id))));
});

conMotor('the examples that the engine answers', () => {
  beforeAll(() => {
    // Stands in for the page's SymPy bridge with only the calcula function, which is what the
    // operations are given to work with here.
    TORV.SymPy = { calcula } as unknown as typeof TORV.SymPy;
    // Vitest runs the function returned by beforeAll once the group has finished, so the engine
    // does not stay behind in the shared TORV object.
    return () => {
      delete TORV.SymPy;
    };
  });
  test.each(Object.entries(CON_MOTOR))('%s', async (id, coteja) => coteja(...(await ejemplo(id))));

  // The letter i is sometimes an unknown quantity, a current or a rate, and sometimes the
  // imaginary unit. In P = i²R it has to survive as a letter, while (2 + i)z = 5 must give 2 − i,
  // because (2 + i)(2 − i) = 5.
  test.each([
    ['despejar_pasos', 'P = i^2*R', 'R', 'R = P/i**2'],
    ['despejar_pasos', 'I = C*i*t', 't', 't = I/(C*i)'],
    ['despejar_pasos', '(2 + i)*z = 5', 'z', 'z = 2 - i'],
    ['despejar', '(2 + i)*a = 5', 'a', 'a = 2 - i'],
    ['resolver', 'V - i*r - i*R = 0', 'R', 'R = V/i - r'],
    ['despejar_pasos', '(1 + i)*a = 3 - i + 2i', 'a', 'a = 2 - i'],
    ['resolver', 'P = i^2*R', 'R', 'R = P/i**2'],
    ['resolver', 'C = C_0*(1 + i)^n', 'n', 'n = ln(C/C_0)/ln(i + 1)'],
    ['resolver', 'x^2 - 2i*x = 0', 'x', 'x = 0, x = 2*i'],
    ['despejar', 'r = abs(a + b*i)', 'a', 'a = -sqrt(r**2 - b**2), a = sqrt(r**2 - b**2)'],
  ])('%s: the i of %s', async (id, expresion, variable, texto) => {
    // Only the text is compared, character by character, so a correct answer written in another
    // form fails as well.
    expect(await Operaciones.ejecutar(id, { expresion, variable })).toMatchObject({ texto });
  });
});
