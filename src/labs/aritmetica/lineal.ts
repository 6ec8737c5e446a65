/*
 * Solves a·x + b = c·x + d and shows each side as a straight line. The equation is reduced to A·x
 * = B with rounding removed, which lets the code compare A and B with 0 exactly and tell one
 * solution from none or infinitely many. The same A and B feed the written steps, so text, chips
 * and drawing agree.
 */
import { LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, conDecimal, exacto, linea, llano, PLANO, par, puntos, rangoDe, suma, texto } from '../comun';
import type { AritmeticaLab } from '.';
import { poliTxt } from './polinomio';

const { cif } = LabRegion;

/** A difference without the rounding of its last digits. */
const resta = (x: number, y: number): number => {
  const d = x - y;
  // resta(0.3, 0.1) is 0.19999999999999998 in floating point and comes out as 0.2. A difference
  // that is mere rounding noise beside its operands becomes a true 0.
  return Math.abs(d) <= 1e-14 * Math.max(Math.abs(x), Math.abs(y)) ? 0 : Number(d.toPrecision(14));
};

interface Datos {
  a: number;
  b: number;
  c: number;
  d: number;
}

const lado = (m: number, n: number): string =>
  suma([
    [m, 'x'],
    [n, ''],
  ]);

function pasosDe({ a, b, c, d }: Datos, A: number, B: number): PasoLab[] {
  const pasos: PasoLab[] = [{ tex: `${lado(a, b)} = ${lado(c, d)}`, nota: 'La ecuación.' }];
  // With b and c both 0 the equation already reads a·x = d, and there is nothing to move.
  if (c !== 0 || b !== 0) {
    const conX = suma([
      [a, 'x'],
      [-c, 'x'],
    ]);
    const sinX = suma([
      [d, ''],
      [-b, ''],
    ]);
    pasos.push({
      tex: `${conX} = ${sinX}`,
      nota: 'Los términos con x van a la izquierda y los números a la derecha: lo que cambia de lado cambia de signo.',
    });
  }
  // Reducing makes sense if one side has two terms to join. In 2x + 3 = 7 the right side becomes 7
  // − 3, so the step 2x = 4 is shown, followed by x = 4/2 = 2.
  if ((c !== 0 && a !== 0) || (b !== 0 && d !== 0)) {
    pasos.push({ tex: `${lado(A, 0)} = ${exacto(B)}`, nota: 'Se reducen los términos semejantes.' });
  }
  // There is no single x to divide out or check; lineal adds the closing sentence for this case.
  if (A === 0) return pasos;
  const x = B / A;
  if (A !== 1) {
    pasos.push({
      tex: `x = \\frac{${exacto(B)}}{${exacto(A)}} = ${exacto(x)}`,
      nota: `El ${llano(A)} que multiplica a x pasa dividiendo, con su signo.`,
    });
  }
  const valor = (m: number, n: number): string => `${exacto(m)} \\cdot ${par(x)} + ${par(n)} = ${exacto(m * x + n)}`;
  pasos.push({
    tex: `${valor(a, b)},\\qquad ${valor(c, d)}`,
    nota: 'Comprobación: con ese valor de x los dos lados dan lo mismo.',
  });
  return pasos;
}

/** a·x + b = c·x + d */
export function lineal(lab: AritmeticaLab, T: Colores): ResultadoLab {
  const [a, b, c, d] = [lab.numero('ea'), lab.numero('eb'), lab.numero('ec'), lab.numero('ed')];
  const [A, B] = [resta(a, c), resta(d, b)];
  const x = A === 0 ? null : B / A;
  const pasos = pasosDe({ a, b, c, d }, A, B);
  if (x === null) {
    pasos.push({
      txt:
        B === 0
          ? 'Queda 0 = 0: cualquier número sirve. Las dos rectas son la misma.'
          : `Queda 0 = ${cif(B)}, que es falso: ningún número sirve. Las dos rectas son paralelas.`,
    });
  }
  const izq = (t: number): number => a * t + b;
  const der = (t: number): number => c * t + d;
  // The window is symmetric, so the origin stays in view, and reaches 40% past the solution: x =
  // 10 gives [−14, 14], while x = 0 gets the minimum of 2.
  const ancho = x === null ? 5 : Math.max(2, 1.4 * Math.abs(x));
  const [x0, x1] = [-ancho, ancho];
  // Two points are enough for a line. They lie at five times the window's limits, so it runs well
  // past both edges.
  const recta = (id: string, f: (t: number) => number, color: string, nombre: string) =>
    linea(
      id,
      [
        [5 * x0, f(5 * x0)],
        [5 * x1, f(5 * x1)],
      ],
      color,
      { grosor: 2.2, encuadrar: false, nombre },
    );
  // Straight lines take their extremes at the ends, so these four values also enclose the height
  // where the two cross.
  const [y0, y1] = rangoDe([izq(x0), izq(x1), der(x0), der(x1)]);
  // Used when x is null. A is then 0, and B alone separates an identity from a contradiction.
  const sinX = {
    rot: 'solución',
    txt: B === 0 ? 'infinitas: es una identidad' : 'ninguna',
    clase: B === 0 ? 'ok' : 'bad',
  };
  return {
    resultados: [
      { rot: 'ecuación', dado: true, tex: `${lado(a, b)} = ${lado(c, d)}` },
      x === null ? sinX : { rot: 'x', tex: conDecimal(x, 8), clase: 'ok' },
    ],
    pasos,
    objetos: [
      recta('izq', izq, T.a, `y = ${poliTxt([a, b], 'x')}`),
      recta('der', der, T.b, `y = ${poliTxt([c, d], 'x')}`),
      ...(x === null
        ? []
        : [
            puntos('s', [[x, izq(x)]], T.d, { radio: 5.5, nombre: 'solución' }),
            texto('ts', [x, izq(x)], `x = ${cif(x, 5)}`, T.d),
          ]),
    ],
    vista: { x0, x1, y0, y1 },
    opcionesPlano: PLANO,
    nota: 'Cada lado de la ecuación es una recta; la solución es la abscisa del punto donde se cortan.',
  };
}
