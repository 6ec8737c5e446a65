/*
 * Draws a system of two unknowns as lines at one step of its elimination and says what those lines
 * have in common. `geometria` reads the sheet's system, puts an example in its place when the
 * number of unknowns is not two, and solves it. The rows of the chosen step become lines through
 * `recta`, with a dashed one where a row stood before the operation. The window and the closing
 * sentence come from the matrix as it was written, so they stay the same from step to step. The
 * helpers work on floating-point values of the exact fractions.
 */
import { GaussJordan, type MatrizQ } from '../../math/algebra/gauss-jordan';
import type { ObjetoPlano, ResultadoLab, Ventana } from '../../regions/lab';
import { linea, puntos } from '../comun';
import type { GaussLab } from '.';
import { CLASE, formato, pasoDe, sistemaDe, type Tinta } from './lee';

const { escribeSistema, nombreOp, resuelve, valor } = GaussJordan;

type P2 = [x: number, y: number];

const EJEMPLO_2 = '2x + y = 5\nx - y = 1';
/** Half the width of the window; its height is a share of it, and lines go on so many times beyond. */
const [MITAD, ALTO, SIGUE] = [7, 0.7, 7];
/**
 * Scaled by the size of the terms in `paralelas` and `pasaPor`, but taken as it is in `recta`.
 */
const NADA = 1e-14;

/** The ends of the line a·x + b·y = c, well outside the window; null when the row is no line. */
function recta(fila: MatrizQ[number], v: Ventana): [P2, P2] | null {
  const [a, b, c] = fila.map(valor) as [number, number, number];
  const lejos = (SIGUE * (v.x1 - v.x0)) / 2;
  // Solved for y, so any line that is not vertical is given by two values of x. With a window from
  // -5 to 9, `lejos` is 7 · 14 / 2 = 49 and the ends lie at x = -54 and x = 58.
  if (Math.abs(b) >= NADA) {
    const en = (x: number): P2 => [x, (c - a * x) / b];
    return [en(v.x0 - lejos), en(v.x1 + lejos)];
  }
  // Without unknowns the row says 0 = c, as the second one does once x + y = 1 is taken from x + y
  // = 3; this also keeps c / a from dividing by zero.
  if (Math.abs(a) < NADA) return null;
  return [
    [c / a, v.y0 - lejos],
    [c / a, v.y1 + lejos],
  ];
}

/**
 * A row that the step leaves alone gives the very same numbers, so exact comparison recognises it.
 * A row that is no line any more counts as different, and its old line is still drawn dashed.
 */
const misma = (a: [P2, P2], b: [P2, P2] | null): boolean => b !== null && a.flat().every((x, i) => x === b.flat()[i]);

/** Where the lines meet, or all of them round the origin where they have no single point in common. */
function ventana(M: MatrizQ, punto: P2 | null): Ventana {
  const distancia = ([a = 0, b = 0, c = 0]: number[]): number => (a || b ? Math.abs(c) / Math.hypot(a, b) : 0);
  // For x + y = 20 and x + y = 30 the farther line is 21.2 from the origin, so half the width is
  // 33.9 and half the height 23.8. The factor has to stay above 1 / ALTO, or a far horizontal line
  // would fall outside.
  const mitad = punto ? MITAD : Math.max(MITAD, ...M.map((f) => 1.6 * distancia(f.map(valor))));
  const [cx, cy] = punto ?? [0, 0];
  return { x0: cx - mitad, x1: cx + mitad, y0: cy - ALTO * mitad, y1: cy + ALTO * mitad };
}

type Fila3 = [a: number, b: number, c: number];

/**
 * Compares the sine of the angle between the lines with the tolerance, so multiplying an equation
 * by a number does not change the answer.
 */
const paralelas = ([a, b]: Fila3, [p, q]: Fila3): boolean =>
  Math.abs(a * q - b * p) <= NADA * Math.hypot(a, b) * Math.hypot(p, q);

/**
 * Cramer's rule; the lines must not be parallel, since the determinant divides.
 */
const corte = ([a, b, c]: Fila3, [p, q, r]: Fila3): P2 => [
  (c * q - b * r) / (a * q - b * p),
  (a * r - c * p) / (a * q - b * p),
];

/**
 * The foot of the perpendicular from the origin: (3/2, 3/2) for x + y = 3. One of a and b must not
 * be zero.
 */
const unPuntoDe = ([a, b, c]: Fila3): P2 => [(a * c) / (a * a + b * b), (b * c) / (a * a + b * b)];

const pasaPor = ([a, b, c]: Fila3, [x, y]: P2): boolean =>
  Math.abs(a * x + b * y - c) <= NADA * (Math.abs(a * x) + Math.abs(b * y) + Math.abs(c));

/** Where lines with no point in common to all of them meet. */
function cortesDe(rectas: Fila3[]): string {
  // Every pair once. The caller has already dealt with solvable systems and with rows 0 = c, so
  // lines that are all parallel cannot all coincide here.
  const pares = rectas.flatMap((r, i) => rectas.slice(i + 1).map((s) => [r, s] as const));
  if (pares.every(([r, s]) => paralelas(r, s))) return 'Las rectas son paralelas: no hay punto común.';
  const nadie = 'Ningún punto está en todas las rectas a la vez';
  // Parallel lines are distinct when a point of one is not on the other; x + y = 3 and 2x + 2y = 6
  // are the same line and do not count.
  const distintas = pares.filter(([r, s]) => paralelas(r, s) && !pasaPor(s, unPuntoDe(r)));
  if (distintas.length > 0) return `${nadie}: hay dos que son paralelas.`;
  const cortes = pares.filter(([r, s]) => !paralelas(r, s)).map(([r, s]) => corte(r, s));
  // With x = 0, y = 0, x + y = 0 and x - 2y = 5, three lines share the origin, so it would be
  // false to say that they cross two by two in different places.
  const deTres = cortes.some((p) => rectas.filter((r) => pasaPor(r, p)).length > 2);
  return deTres ? `${nadie}.` : `${nadie}: se cortan de dos en dos, en sitios distintos.`;
}

/** What the lines have to do with each other where they have no single point in common. */
function cierreDe(M: MatrizQ, incompatible: boolean): string {
  const filas = M.map((fila) => fila.map(valor) as Fila3);
  const rectas = filas.filter(([a, b]) => a !== 0 || b !== 0);
  // A single solution never gets here, so these are infinitely many solutions, and whatever lines
  // remain must be one and the same.
  if (!incompatible) {
    if (!rectas.length) return 'Ninguna ecuación pone condiciones: cualquier punto es solución.';
    return rectas.length > 1
      ? 'Las rectas coinciden: todos sus puntos son solución.'
      : 'Hay una sola recta: todos sus puntos son solución.';
  }
  // Has to come before `cortesDe`, which does not see these rows: for x + y = 3 and 0x + 0y = 1 it
  // would get one line, find no pairs and call the lines parallel.
  if (filas.some(([a, b, c]) => a === 0 && b === 0 && c !== 0)) {
    return 'Una de las ecuaciones es imposible: ningún punto la cumple.';
  }
  return cortesDe(rectas);
}

/** What the last step leaves to be read. */
function alFinal(clase: keyof typeof CLASE, x: string, y: string): string {
  if (clase === 'incompatible') return 'Al final una ecuación se queda sin incógnitas, y es falsa: no hay solución.';
  if (clase === 'infinitas') return 'Al final queda una sola recta: todos sus puntos son solución.';
  // Spanish «y» turns into «e» before an i sound, as in «e y = …».
  const e = /^[iy]/i.test(y) ? 'e' : 'y';
  return `Al final quedan las rectas ${x} = … (vertical) ${e} ${y} = … (horizontal): la solución se lee sin hacer cuentas.`;
}

/** Each equation as a line: the operations turn them, and their common point stays. */
export function geometria(lab: GaussLab, T: Tinta): ResultadoLab {
  const suyo = sistemaDe(lab);
  const cuantas = suyo.variables.length;
  const { M, variables } = cuantas === 2 ? suyo : sistemaDe(lab, EJEMPLO_2);
  const f = formato(lab);
  const r = resuelve(M, { variables });
  // Step 0 is the system before any operation, so the last index is also the number of operations.
  const N = r.pasos.length - 1;
  const k = pasoDe(lab, 'gk', N);
  const paso = r.pasos[k]!;
  const antes = r.pasos[k - 1]?.matriz;
  // Without buttons, a press anywhere on the plane goes on to the next step.
  lab.muestraTablero(null, k, N);

  const solucion = Array.isArray(r.solucion) ? r.solucion : null;
  const punto = solucion ? (solucion.map(valor) as P2) : null;
  const vista = ventana(M, punto);
  const colores = [T.a, T.b, T.c, T.d, '#7C3AED', '#0891B2'];
  const rectas = paso.matriz.flatMap((fila, i): ObjetoPlano[] => {
    const color = colores[i % colores.length]!;
    const ahora = recta(fila, vista);
    const previa = antes ? recta(antes[i]!, vista) : null;
    const vieja = `antes · F${i + 1}`;
    const deAntes = { grosor: 1.2, estilo: 'dash', nombre: vieja, grupo: vieja, leyenda: false, encuadrar: false };
    const nombre = `F${i + 1}: ${escribeSistema([fila], variables)}`;
    return [
      ...(previa && !misma(previa, ahora) ? [linea(`ant${i}`, previa, color, deAntes)] : []),
      ...(ahora
        ? [
            linea(`r${i}`, ahora, color, {
              grosor: 2.6,
              nombre,
              encuadrar: false,
              ...(k === 0 && { respuesta: false }),
            }),
          ]
        : []),
    ];
  });
  const valores = solucion?.map(f.txt).join('; ');
  const nombre = `la solución (${valores}) — no se mueve`;
  const sol = punto ? [puntos('sol', [punto], T.d, { radio: 7, nombre, encuadrar: false })] : [];

  const otro = cuantas !== 2;
  const tres = cuantas === 3 ? ' (con 3, cada ecuación es un plano: ver Álgebra lineal → «Sistema 3×3»)' : '';
  // Judged on M and not on the matrix of the step, where elimination may already have turned
  // parallel lines into a row 0 = c.
  const cierre =
    r.clase === 'unica'
      ? `Las rectas giran y se desplazan, pero TODAS siguen pasando por (${valores}).`
      : cierreDe(M, r.clase === 'incompatible');
  const [x, y] = variables;
  return {
    ...(otro && {
      aviso: `La geometría se dibuja con 2 incógnitas: cada ecuación es una recta. Tu sistema tiene ${cuantas}${tres}, así que aquí se dibuja uno de EJEMPLO de 2 incógnitas. Escribe en el sistema uno tuyo de 2 (x, y) y se dibuja el tuyo.`,
    }),
    resultados: [
      ...(otro
        ? [
            {
              rot: 'sistema dibujado',
              txt: `el de ejemplo, 2x + y = 5 y x − y = 1 (el tuyo tiene ${cuantas} incógnitas)`,
              clase: 'warn',
              dado: true,
            },
          ]
        : []),
      { rot: 'paso', pide: false, txt: `${k} de ${N}` },
      { rot: 'operación', pide: false, txt: paso.op ? nombreOp(paso.op, f.txt) : 'las rectas del sistema' },
      { rot: 'el sistema es', txt: CLASE[r.clase], clase: r.clase === 'unica' ? 'ok' : 'warn' },
      ...paso.matriz.map((fila, i) => ({ rot: `F${i + 1}`, pide: false, txt: escribeSistema([fila], variables) })),
    ],
    pasos: [{ txt: `${paso.titulo}. ${cierre}` }],
    objetos: [...rectas, ...sol],
    vista,
    claveVista: ['g', ...[vista.x0, vista.x1, vista.y0].map((lado) => lado.toFixed(3))].join('|'),
    opcionesPlano: { ejes: true, rejilla: true, leyenda: true, xlab: x, ylab: y },
    nota: `Clic en el plano para el paso siguiente. ${alFinal(r.clase, x!, y!)}`,
  };
}
