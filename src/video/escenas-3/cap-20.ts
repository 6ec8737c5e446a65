import { escena } from '../escena';
import { curvaParam, ejes, punto, vector } from '../kit/ejes';
import { cuadricula } from '../kit/fondo';
import { box } from '../kit/formas';
import { formula } from '../kit/formula';
import { A, C, type Paleta } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { lab, type OpcionesLab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { plano } from '../pintores/plano';
import type { Caja, Lienzo } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { domIgual, pascal } from './pintores/planos';

const CARTA = [60, 132, 634, 456] as const;
const X = 952;

/** Roots of 8 on their circle, or the powers of 1 + i on their spiral. */
function complejos(c: Lienzo, r: Caja, pot: boolean, a: number): void {
  if (pot) {
    const E = plano(c, r, domIgual(r, -7, 18, -2.5, [-9.6, 4.4]), 4, 4);
    const f = (t: number): number => 2 ** (t / 2);
    curvaParam(
      c,
      E,
      (t) => f(t) * Math.cos((Math.PI * t) / 4),
      (t) => f(t) * Math.sin((Math.PI * t) / 4),
      0,
      8,
      1,
      {
        color: A.copper,
        w: 1.6,
      },
    );
    for (let t = 0; t <= 8; t++) {
      const [x, y] = [f(t) * Math.cos((Math.PI * t) / 4), f(t) * Math.sin((Math.PI * t) / 4)];
      punto(c, E.X(x), E.Y(y), null, { r: 2.8, color: A.accent });
    }
    return;
  }
  const E = plano(c, r, domIgual(r, -4.6, 4.6, 0), 1, 1);
  con(c, a, () => {
    curvaParam(
      c,
      E,
      (t) => 2 * Math.cos(t),
      (t) => 2 * Math.sin(t),
      0,
      2 * Math.PI,
      1,
      { color: A.ink4, w: 1.2, dash: [4, 4] },
    );
    for (const q of [0, 1, 2]) {
      const t = (2 * Math.PI * q) / 3;
      vector(c, E.X(0), E.Y(0), E.X(2 * Math.cos(t)), E.Y(2 * Math.sin(t)), null, { color: A.accent, w: 2, punta: 8 });
    }
  });
}

/** Savings by simple and by compound interest, year by year. */
function finanzas(c: Lienzo, [x, y, w, h]: Caja, m: Momento): void {
  cuadricula(c, [x, y, w, h], A, 13);
  const E = ejes(
    c,
    [x + 30, y + 28, w - 44, h - 40],
    { x: [0, 5.6], y: [0, 2000] },
    {
      claro: true,
      tam: 8,
      pasoX: 1,
      pasoY: 500,
      rejilla: false,
    },
  );
  for (let n = 1; n <= 5; n++) {
    const p = m.entra([5, 0.15 + 0.1 * n, 0.25 + 0.1 * n]);
    for (const [dx, valor, color] of [
      [-9, 1000 * (1 + 0.12 * n), A.ink4],
      [1, 1000 * 1.01 ** (12 * n), A.accent],
    ] as const) {
      const alto = (E.Y(0) - E.Y(valor)) * p;
      box(c, E.X(n) + dx, E.Y(0) - alto, 8, alto, { r: 1, fill: color });
    }
  }
}

/** What the card shows with each sentence. */
const FICHAS = [
  {
    ...letreroLab('aritmetica', 'mcdmcm'),
    campos: [['números', '48, 180']],
    resultados: [
      ['MCD', '12'],
      ['MCM', '720'],
    ],
  },
  {
    ...letreroLab('aritmetica', 'fracciones'),
    campos: [['fracción a', '18/24']],
    resultados: [['a simplificada', '3/4']],
  },
  { ...letreroLab('combinatoria', 'pascal'), campos: [['ver', 'pares e impares']] },
  {
    ...letreroLab('complejos', 'potencias'),
    campos: [
      ['z', '8'],
      ['n', '3'],
      ['calcular', 'las n raíces'],
    ],
    resultados: [['w₀', '2']],
  },
  {
    ...letreroLab('complejos', 'potencias'),
    campos: [
      ['z', '1 + i'],
      ['n', '8'],
      ['calcular', 'la potencia zⁿ'],
    ],
    resultados: [['z⁸', '16']],
  },
  {
    ...letreroLab('financiera', 'comparar'),
    campos: [
      ['capital C', '1000'],
      ['tasa nominal anual (%)', '12'],
      ['años t', '5'],
      ['capitalización', 'mensual'],
    ],
    resultados: [
      ['simple a 5 años', '1600,00'],
      ['compuesto (mensual)', '1816,70'],
    ],
  },
] satisfies readonly OpcionesLab[];

/** Blocks of prime factors: what two numbers share stands in copper. */
function factores(c: Lienzo, r: Caja, m: Momento): void {
  cuadricula(c, r, A, 13);
  const filas = [
    ['48', [2, 2, 2, 2, 3], [0, 1, 4]],
    ['180', [2, 2, 3, 3, 5], [0, 1, 2]],
  ] as const;
  for (const [i, [n, primos, comunes]] of filas.entries()) {
    const y = r[1] + 50 + 70 * i;
    formula(c, piezasDe(`${n} =`), r[0] + 100, y + 8, { tam: 24, color: A.ink, align: 'right' });
    for (const [j, p] of primos.entries()) {
      const comun = (comunes as readonly number[]).includes(j) && m.u > m.en([0, 'divisor']);
      box(c, r[0] + 116 + 58 * j, y - 20, 48, 40, { r: 8, fill: comun ? A.copper : A.accentSoft });
      txt(c, p, r[0] + 140 + 58 * j, y + 1, { size: 22, w: 600, color: comun ? '#ffffff' : A.accent, align: 'center' });
    }
  }
}

/** 18/24 as parts of a bar, which join three by three. */
function fraccion(c: Lienzo, r: Caja, m: Momento): void {
  cuadricula(c, r, A, 13);
  const junta = m.entra([1, 'simplifica']);
  const [x, w] = [r[0] + 50, r[2] - 100];
  for (let i = 0; i < 24; i++) {
    const hueco = i % 6 === 5 ? 3 : 1 + 2 * (1 - junta);
    box(c, x + (w / 24) * i, r[1] + 40, w / 24 - hueco + 0.5, 46, { r: 1, fill: i < 18 ? A.accent : A.line });
  }
  for (let i = 0; i < 4; i++) {
    box(c, x + (w / 4) * i, r[1] + 120, w / 4 - 4, 46, { r: 4, fill: i < 3 ? A.copper : A.line, a: junta });
  }
}

export const cap20 = escena(20, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const i = Math.max(
        0,
        [0, 1, 2, 3, 4, 5].findLastIndex((beat) => m.u >= m.en([beat])),
      );
      const llega = m.entra([i, 0, 0.06]);
      const dibuja = (cc: Lienzo, r: Caja, _P: Paleta): void => {
        if (i === 0) factores(cc, r, m);
        else if (i === 1) fraccion(cc, r, m);
        else if (i === 2) {
          cuadricula(cc, r, A, 13);
          const ch = (r[3] - 14) / 17;
          pascal(
            cc,
            r[0] + r[2] / 2,
            r[1] + 7,
            33,
            ch,
            17 * m.entra([2, 0.05, 0.45]),
            17 * m.entra([2, 'impares', 0.95]),
            {
              claro: true,
              fondo: A.paper,
              tamNum: 11,
            },
          );
        } else if (i === 5) finanzas(cc, r, m);
        else complejos(cc, r, i === 4, m.entra([3, 0.15, 0.35]));
      };
      con(c, Math.max(0.15, llega), () => {
        lab(c, ...CARTA, { ...FICHAS[i], dibujo: dibuja, deco: i > 2 });
      });
      const tema = (beat: number, s: string, dice: string, cuando: number | string = 0.2): void => {
        con(c, m.ve([beat, cuando], beat < 5 ? [beat + 1] : undefined), () => {
          formula(c, piezasDe(s), X, 320, { tam: Math.min(44, 900 / s.length), align: 'center', color: C.acentoHi });
          txt(c, dice, X, 390, { size: 24, w: 500, color: C.mut, align: 'center', max: 480 });
        });
      };
      tema(0, 'mcd(48, 180) = 12', 'lo que los dos comparten', 'divisor');
      tema(1, '18/24 = 3/4', 'la misma parte', 'simplifica');
      tema(2, '1, 2, 4, 8, 16…', 'suma de cada fila');
      tema(3, 'z³ = 8', 'tres raíces, a la misma distancia');
      tema(4, '(1 + i)⁸ = 16', 'cada potencia gira y crece');
      tema(5, '1816,70 > 1600', 'interés sobre interés', 0.6);
      return undefined;
    },
  }),
});
