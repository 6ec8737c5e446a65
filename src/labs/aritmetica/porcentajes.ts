/*
 * Solves percentage problems and the rule of three, each with its result, written steps and a
 * table of matching quantities. The chosen problem decides how the values are read from the lab
 * and which solver gets them; the solvers work on plain numbers and never touch the lab. Divisors
 * of zero are refused with an error before the division. The same closing note is added to
 * whatever comes back.
 */
import { type CeldaLab, LabRegion, type ResultadoLab } from '../../regions/lab';
import { exacto, llano, par } from '../comun';
import type { AritmeticaLab } from '.';

const { cif, cifTex } = LabRegion;

const NOTA = 'La tabla es la de proporción: cada fila empareja las dos cantidades que se corresponden.';

const suya = (txt: string): CeldaLab => ({ txt, clase: 'v' });
const frac = (a: string, b: string): string => `\\frac{${a}}{${b}}`;
/** The answer, exact and with its decimals. */
const respuesta = (x: number): string => {
  // Both texts are asked for with 8 digits so that they can be compared: when they match, the
  // number is written once instead of as approximately itself.
  const [e, d] = [exacto(x, 8), cifTex(x, 8)];
  return e === d ? d : `${e} \\approx ${d}`;
};

/**
 * For 15 and 240 the result is 15·240/100 = 36. The second step divides by a, so it is left out
 * when a is 0, while the first step still holds.
 */
function parteDe(a: number, b: number): ResultadoLab {
  const x = (a * b) / 100;
  return {
    resultados: [{ rot: `${cif(a)} % de ${cif(b)}`, tex: respuesta(x), clase: 'ok' }],
    pasos: [
      {
        tex: `${frac(cifTex(a), '100')} \\cdot ${par(b)} = ${cifTex(a / 100)} \\cdot ${par(b)} = ${respuesta(x)}`,
        nota: 'Un porcentaje es una fracción de denominador 100: el a % de b es a/100 por b.',
      },
      ...(a === 0
        ? []
        : [
            {
              tex: `${frac('100', cifTex(a))} = ${frac(cifTex(b), 'x')}\\ \\Rightarrow\\ x = ${frac(`${cifTex(a)} \\cdot ${par(b)}`, '100')}`,
              nota: 'Como regla de tres: 100 % ↔ b, a % ↔ x.',
            },
          ]),
    ],
    tabla: {
      cab: ['porcentaje', 'cantidad'],
      filas: [
        ['100 %', cif(b, 8)],
        [`${cif(a)} %`, suya(cif(x, 8))],
      ],
    },
  };
}

function quePorcentaje(a: number, b: number): ResultadoLab {
  if (b === 0) throw new Error('b debe ser distinto de cero: no se puede comparar con 0.');
  // Multiplying first keeps simple cases exact: 100·7/100 is 7, whereas 7/100·100 gives
  // 7.000000000000001 in floating point.
  const x = (100 * a) / b;
  return {
    resultados: [{ rot: `${cif(a)} es el … % de ${cif(b)}`, tex: `${cifTex(x)}\\,\\%`, clase: 'ok' }],
    pasos: [
      {
        tex: `${frac(cifTex(a), cifTex(b))} \\cdot 100 = ${cifTex(a / b)} \\cdot 100 = ${cifTex(x)}\\,\\%`,
        nota: 'La parte entre el total, multiplicado por 100.',
      },
    ],
    tabla: {
      cab: ['cantidad', 'porcentaje'],
      filas: [
        [cif(b, 8), '100 %'],
        [cif(a, 8), suya(`${cif(x)} %`)],
      ],
    },
  };
}

/**
 * Raises or lowers b by a percent, with s = 1 or -1. For a = 15, b = 240 and s = -1, delta is 36,
 * the factor 0.85 and the result 204.
 */
function cambio(a: number, b: number, s: 1 | -1): ResultadoLab {
  // The direction s enters the factor but not delta, which keeps the sign of a; the steps write
  // the plus or minus separately.
  const [delta, factor] = [(b * a) / 100, 1 + (s * a) / 100];
  const x = b * factor;
  const signo = s > 0 ? '+' : '-';
  return {
    resultados: [
      { rot: `${s > 0 ? 'aumento' : 'descuento'} del ${cif(a)} %`, tex: respuesta(delta) },
      { rot: 'resultado', tex: respuesta(x), clase: 'ok' },
      { rot: 'factor', tex: cifTex(factor) },
    ],
    pasos: [
      {
        tex: `${cifTex(a)}\\,\\% \\text{ de } ${cifTex(b)} = ${respuesta(delta)}`,
        nota: 'Primero, cuánto es el porcentaje.',
      },
      {
        tex: `${cifTex(b)} ${signo} ${par(delta, 8)} = ${respuesta(x)}`,
        nota: `Se ${s > 0 ? 'suma' : 'resta'} a la cantidad inicial.`,
      },
      {
        tex: `${cifTex(b)} \\cdot \\left(1 ${signo} ${a < 0 ? `\\left(${frac(cifTex(a), '100')}\\right)` : frac(cifTex(a), '100')}\\right) = ${cifTex(b)} \\cdot ${par(factor)} = ${respuesta(x)}`,
        nota: 'O de una vez: multiplicar por el factor (1 ± a/100). Para deshacer el cambio hay que dividir por ese factor, no restar el mismo porcentaje.',
      },
    ],
    tabla: {
      cab: ['porcentaje', 'cantidad'],
      filas: [
        ['100 %', cif(b, 8)],
        [`${cif(a)} %`, cif(delta, 8)],
        [{ txt: `${cif(100 + s * a)} %`, hallada: true }, suya(cif(x, 8))],
      ],
    },
  };
}

function reglaDeTres(a: number, b: number, c: number, directa: boolean): ResultadoLab {
  // Here a divides in the direct case, and c in the inverse one. A c of 0 is accepted in the
  // direct case and gives x = 0.
  if (a === 0) throw new Error('a debe ser distinto de cero.');
  if (!directa && c === 0) throw new Error('c debe ser distinto de cero en la inversa.');
  // With 15, 240 and 8, the direct rule gives 240·8/15 = 128 and the inverse one 15·240/8 = 450.
  const x = directa ? (b * c) / a : (a * b) / c;
  // What stays constant: the quotient 240/15 = 16 in the direct case, the product 15·240 = 3600 in
  // the inverse.
  const k = directa ? b / a : a * b;
  // The arrow function matters: passing cifTex straight to map would hand it the index as its
  // second argument, the number of digits.
  const [A, B, C] = [a, b, c].map((v) => cifTex(v)) as [string, string, string];
  const pasos = directa
    ? [
        {
          tex: `${frac(A, B)} = ${frac(C, 'x')}\\ \\Rightarrow\\ x = ${frac(`${B} \\cdot ${par(c)}`, A)} = ${respuesta(x)}`,
          nota: 'Proporcionalidad directa: el cociente b/a se conserva (a más, más). Se multiplica en cruz.',
        },
        {
          tex: `k = \\frac{b}{a} = ${exacto(k)},\\qquad x = k \\cdot c`,
          nota: 'k es la constante de proporcionalidad: cada unidad de la primera magnitud vale k de la segunda.',
        },
      ]
    : [
        {
          tex: `${A} \\cdot ${par(b)} = ${C} \\cdot x\\ \\Rightarrow\\ x = ${frac(`${A} \\cdot ${par(b)}`, C)} = ${respuesta(x)}`,
          nota: 'Proporcionalidad inversa: el producto a·b se conserva (a más, menos).',
        },
        { tex: `k = a \\cdot b = ${exacto(k)},\\qquad x = \\frac{k}{c}`, nota: 'k es el producto constante.' },
      ];
  return {
    resultados: [
      { rot: 'x', tex: respuesta(x), clase: 'ok' },
      { rot: 'tipo', txt: directa ? 'directa (a más, más)' : 'inversa (a más, menos)' },
    ],
    pasos,
    tabla: {
      cab: ['magnitud 1', 'magnitud 2'],
      filas: [
        [cif(a, 8), cif(b, 8)],
        [cif(c, 8), suya(llano(x, 8))],
      ],
    },
  };
}

function resuelve(lab: AritmeticaLab): ResultadoLab {
  const problema = lab.val('ptipo2');
  const esParte = problema === 'de' || problema === 'aum' || problema === 'desc';
  // Where a is itself a percentage it is read with the unit '%'; in the other problems it is a
  // plain quantity.
  const [a, b] = [esParte ? lab.numeroEn('pza', '%') : lab.numero('pza'), lab.numero('pzb')];
  switch (problema) {
    case 'que':
      return quePorcentaje(a, b);
    case 'aum':
      return cambio(a, b, 1);
    case 'desc':
      return cambio(a, b, -1);
    case 'r3d':
      // The third value is read here and not above, so the problems without c do not depend on
      // that field.
      return reglaDeTres(a, b, lab.numero('pzc'), true);
    case 'r3i':
      return reglaDeTres(a, b, lab.numero('pzc'), false);
    // The problem 'de' has no case of its own and is solved here.
    default:
      return parteDe(a, b);
  }
}

/** Percentages and proportions. */
export const porcentajes = (lab: AritmeticaLab): ResultadoLab => ({ ...resuelve(lab), nota: NOTA });
