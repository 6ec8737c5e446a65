import { escena } from '../escena';
import { curva } from '../kit/ejes';
import { F } from '../kit/escenario';
import { box, circulo, linea, recorte, resalta, trazo } from '../kit/formas';
import { A, C, type Paleta } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { lin, segundos } from '../kit/tiempo';
import type { MapaEjes } from '../kit/tipos';
import { lab, type OpcionesLab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { ejesRicos, mini, rico, rotuloRico } from '../pintores/rico';
import type { Caja, Lienzo, Punto } from '../tipos';
import { type Momento, toma } from '../toma';
import { CX, PARTE } from './parte';
import { ANCHO_BIN, binom, fiNormal, medias, poisson, tStudent3, X0 } from './pintores/datos';

const DESC = [15, 24, 17, 12, 30, 16, 21, 15, 40, 18, 27, 25];
const AGRUP = [3.2, 3.9, 4.3, 4.6, 4.9, 5.3, 5.5, 5.6, 5.8, 6, 6.1, 6.3, 6.4, 6.8, 7, 7.4, 7.7, 8.1, 8.6, 9.1];
const CLASE = (9.1 - 3.2) / 6;

/** How far something has come between two moments around a word. */
const en = (m: Momento, beat: number, palabra: string, antes: number, despues: number): number => {
  const t = m.en([beat, palabra]);
  return lin(m.u, t - antes, t + despues);
};

function descriptiva(c: Lienzo, r: Caja, P: Paleta, m: Momento): void {
  const X = (v: number): number => r[0] + 30 + ((v - 10) / 32) * (r[2] - 56);
  const yb = r[1] + r[3] - 28;
  const caja = yb - 104;
  con(c, en(m, 1, 'la desviación', 0, 0.025), () => {
    const [x0, x1] = [X(13.6857), X(29.6477)];
    const o = { r: 2, fill: 'rgba(10,123,92,.10)', stroke: 'rgba(10,123,92,.45)', lw: 1, dash: [4, 3] };
    box(c, x0, caja - 26, x1 - x0, yb - caja + 26, o);
    rico(c, '*x̄* − *s* = 13,69', x0 + 4, caja - 18, { size: 9.5, color: A.ok });
    rico(c, '*x̄* + *s* = 29,65', x1 - 4, caja - 18, { size: 9.5, color: A.ok, align: 'right' });
  });
  linea(c, X(10) - 8, yb, X(42) + 8, yb, { color: P.optEje, w: 1.4 });
  for (let v = 10; v <= 40; v += 5) {
    linea(c, X(v), yb - 3, X(v), yb + 3, { color: P.optEje, w: 1.4 });
    txt(c, v, X(v), yb + 13, { size: 10, w: 400, font: F.mono, color: P.ink3, align: 'center' });
  }
  const vistos = new Map<number, number>();
  for (const [j, v] of DESC.entries()) {
    const n = (vistos.get(v) ?? 0) + 1;
    vistos.set(v, n);
    const sale = m.en([0, 0.05 + 0.022 * j]);
    if (m.u < sale) continue;
    const p = lin(m.u, sale, sale + segundos(m.k, 0.55)) ** 2;
    const fin = yb - 9 - 14 * (n - 1);
    circulo(c, X(v), r[1] + 6 + (fin - r[1] - 6) * p, 6, { fill: P.accent, stroke: A.surface, lw: 1 });
  }
  const abre = en(m, 0, 'los cuartiles', 0.03, 0.02);
  recorte(c, [r[0], caja - 20, r[2] * abre, 60], () => {
    const raya = { color: P.ink2, w: 1.6 };
    for (const [a, b, tope] of [
      [12, 15.75, 12],
      [25.5, 40, 40],
    ] as const) {
      linea(c, X(a), caja, X(b), caja, raya);
      linea(c, X(tope), caja - 8, X(tope), caja + 8, raya);
    }
    box(c, X(15.75), caja - 12, X(25.5) - X(15.75), 24, { r: 1, fill: P.accentSoft, stroke: P.accent, lw: 1.4 });
    linea(c, X(19.5), caja - 12, X(19.5), caja + 12, { color: P.accent, w: 2.6, cap: 'butt' });
    for (const [v, s] of [
      [15.75, 'Q₁'],
      [25.5, 'Q₃'],
    ] as const) {
      txt(c, s, X(v), caja + 22, { size: 9.5, w: 600, color: P.ink2, align: 'center' });
    }
  });
  con(c, m.ve([0, 'una línea'], [1]), () => {
    linea(c, X(40.125), caja - 30, X(40.125), yb, { color: P.bad, w: 1.4, dash: [4, 3] });
    const s = '*Q*₃ + 1,5·IQR = 40,125: el 40 no es atípico';
    rico(c, s, X(40.125) - 4, caja - 36, { size: 9.5, color: P.bad, align: 'right' });
  });
  con(c, en(m, 1, 'la media', 0.02, 0.02), () => {
    linea(c, X(21.6667), yb, X(21.6667), caja - 26, { color: P.copper, w: 2.2 });
    rico(c, '*x̄* = 21,67', X(21.6667) + 5, caja - 32, { size: 10.5, w: 700, color: P.copper });
  });
  const mediana = en(m, 1, 'la mediana', 0, 0.03);
  rico(c, 'Me = 19,5', X(19.5) - 5, caja - 32, { size: 10.5, w: 700, color: P.accent, align: 'right', a: mediana });
  resalta(c, X(19.5) - 3, caja - 14, 6, 28, mediana * (1 - en(m, 1, 'la desviación', 0, 0.03)), C.cobre, m.lt);
}

function agrupados(c: Lienzo, r: Caja, P: Paleta, m: Momento): void {
  const E = ejesRicos(
    c,
    [r[0] + 40, r[1] + 16, r[2] - 70, r[3] - 40],
    { x: [2.7, 9.7], y: [0, 8] },
    {
      claro: true,
      pasoX: 1,
      pasoY: 2,
      rotX: '*x*',
      rotY: 'frecuencia',
    },
  );
  const cuentas = Array.from(
    { length: 6 },
    (_, i) => AGRUP.filter((v) => Math.min(5, Math.floor((v - 3.2) / CLASE + 1e-9)) === i).length,
  );
  const ojiva = m.en([2, 'la ojiva']) - 0.07 * (m.k.b(2, 1) - m.k.b(2));
  con(c, 1 - 0.55 * lin(m.u, ojiva, ojiva + segundos(m.k, 0.5)), () => {
    for (const [i, n] of cuentas.entries()) {
      const p = m.entra([2, 0.08 + 0.05 * i, 0.14 + 0.05 * i]);
      const [x0, x1] = [E.X(3.2 + i * CLASE), E.X(3.2 + (i + 1) * CLASE)];
      const alto = (E.Y(0) - E.Y(n)) * p;
      box(c, x0, E.Y(0) - alto, x1 - x0, alto, { r: 0, fill: 'rgba(31,79,181,.16)', stroke: P.accent, lw: 1.2 });
      txt(c, n, (x0 + x1) / 2, E.Y(n) - 8, { size: 10, w: 600, color: P.accent, align: 'center', a: p === 1 ? 1 : 0 });
    }
    const pol: Punto[] = [0, ...cuentas, 0].map((n, i) => [E.X(3.2 + (i - 0.5) * CLASE), E.Y(n)]);
    const t = m.en([2, 'el histograma']) - 0.04 * (m.k.b(2, 1) - m.k.b(2));
    trazo(c, pol, lin(m.u, t, t + segundos(m.k, 1.2)), { color: P.accentHi, w: 2 });
  });
  let suma = 0;
  const acumulada = [0, ...cuentas].map((n, i): Punto => {
    suma += n;
    return [E.X(3.2 + i * CLASE), E.Y((suma / 20) * 8)];
  });
  const p = lin(m.u, ojiva, ojiva + segundos(m.k, 1.2));
  trazo(c, acumulada, p, { color: P.copper, w: 2.6 });
  for (const [i, [x, y]] of acumulada.entries()) if (p > 0 && p >= i / 6) circulo(c, x, y, 3.2, { fill: P.copper });
  for (const [s, v] of [
    ['100 %', 8],
    ['50 %', 4],
  ] as const) {
    rotuloRico(c, s, E.X(9.7), E.Y(v), P.copper, P, { size: 10, align: 'right', a: p });
  }
  rotuloRico(c, 'ojiva (acumulada)', E.X(3.3), E.Y(6.4), P.copper, P, { size: 10.5, a: p });
}

function binomial(c: Lienzo, r: Caja, P: Paleta, m: Momento): void {
  const E = ejesRicos(
    c,
    [r[0] + 44, r[1] + 16, r[2] - 70, r[3] - 40],
    { x: [-0.7, 10.7], y: [0, 0.3] },
    {
      claro: true,
      pasoX: 1,
      pasoY: 0.1,
      rotX: '*x*',
      rotY: 'P(*X* = *x*)',
    },
  );
  for (let x = 0; x <= 10; x++) {
    const alto = (E.Y(0) - E.Y(binom(10, 0.4, x))) * m.entra([3, 0.03 + 0.012 * x, 0.07 + 0.012 * x]);
    const cuatro = x === 4;
    box(c, E.X(x - 0.32), E.Y(0) - alto, E.X(0.64) - E.X(0), alto, {
      r: 0,
      fill: cuatro ? 'rgba(180,97,29,.35)' : 'rgba(31,79,181,.18)',
      stroke: cuatro ? P.copper : P.accent,
      lw: 1.2,
    });
  }
  const letra = { size: 10.5, w: 700, color: P.copper, a: m.entra([3, 0.2, 0.26]) };
  rico(c, 'P(*X* = 4) = 0,2508', E.X(4) + 12, E.Y(0.2508) - 4, letra);
}

/** Four laws, while they are named. */
function leyes(c: Lienzo, m: Momento): void {
  const barras = (E: MapaEjes, f: (x: number) => number, color: string): void => {
    for (let x = 0; x <= 10; x++) {
      const alto = E.Y(0) - E.Y(f(x));
      box(c, E.X(x - 0.3), E.Y(0) - alto, E.X(0.6) - E.X(0), alto, { r: 0, fill: color, a: 0.85 });
    }
  };
  const o = { sinNumeros: true, rejilla: false, tam: 10 };
  const PANELES: readonly (readonly [string, string, (r: Caja) => void])[] = [
    [
      'Binomial',
      'binomial',
      (r) =>
        barras(
          ejesRicos(c, r, { x: [-0.6, 10.6], y: [0, 0.3] }, { ...o, rotX: '*x*' }),
          (x) => binom(10, 0.4, x),
          C.acento,
        ),
    ],
    [
      'Normal',
      'normal',
      (r) => {
        const E = ejesRicos(c, r, { x: [-3.6, 3.6], y: [0, 0.45] }, { ...o, rotX: '*x*' });
        curva(c, E, fiNormal, -3.6, 3.6, 1, { color: C.cobre, w: 3, relleno: 'rgba(224,144,78,.18)' });
      },
    ],
    [
      'Poisson',
      'Poisson',
      (r) =>
        barras(ejesRicos(c, r, { x: [-0.6, 10.6], y: [0, 0.26] }, { ...o, rotX: '*x*' }), (x) => poisson(3, x), C.prog),
    ],
    [
      '*t* de Student',
      'Student',
      (r) => {
        const E = ejesRicos(c, r, { x: [-4.2, 4.2], y: [0, 0.45] }, { ...o, rotX: '*t*' });
        curva(c, E, fiNormal, -4.2, 4.2, 1, { color: C.tenue, w: 2, dash: [5, 5] });
        curva(c, E, tStudent3, -4.2, 4.2, 1, { color: C.ok, w: 3 });
      },
    ],
  ];
  for (const [i, [titulo, palabra, pinta]] of PANELES.entries()) {
    const d = m.k.b(3, 1) - m.k.b(3);
    const t = m.en([3, palabra]);
    mini(
      c,
      CX + 262 * (i % 2),
      204 + 192 * Math.floor(i / 2),
      252,
      182,
      titulo,
      lin(m.u, t - 0.06 * d, t - 0.02 * d),
      (x, y, w, h) => {
        pinta([x + 18, y + 40, w - 36, h - 62]);
        if (i === 3) {
          const letra = { size: 13, w: 500, color: C.mut, align: 'center' } as const;
          txt(c, 'colas más pesadas que la normal', x + w / 2, y + h - 12, letra);
        }
      },
    );
  }
}

/** Means fall into their places, and a bell comes out of a law that is none. */
function limite(c: Lienzo, r: Caja, P: Paleta, m: Momento): void {
  const T = medias();
  const p = m.entra([4, 'promedios', 0.95]);
  const E = ejesRicos(
    c,
    [r[0] + 40, r[1] + 22, r[2] - 64, r[3] - 46],
    { x: [0, 5], y: [0, 1.1] },
    {
      claro: true,
      pasoX: 1,
      pasoY: 0.5,
      rotX: '*x*',
      rotY: '*f*(*x*)',
    },
  );
  curva(c, E, (x) => Math.exp(-x), 0, 5, 1, {
    color: P.accent,
    w: 2.4,
    relleno: 'rgba(31,79,181,.12)',
    a: 1 - 0.6 * p,
  });
  const s = 'población de partida: exponencial (*λ* = 1), muy sesgada';
  rico(c, s, E.X(1.1), E.Y(0.92), { size: 10.5, color: P.ink2 });
  const alto = (E.Y(0) - E.Y(0.8)) / 49;
  const caen = Math.floor(400 * p);
  for (let i = 0; i < caen; i++) {
    const x0 = E.X(X0 + T.bin[i]! * ANCHO_BIN);
    box(c, x0, E.Y(0) - alto * T.pila[i]!, E.X(ANCHO_BIN) - E.X(0) - 0.5, alto, { r: 0, fill: P.copper });
  }
}

const DESCRITOS = {
  ...letreroLab('estadistica', 'descriptiva'),
  campos: [['datos', '12 15 15 16 17 18 21 24 25 27 30 40']],
  resultados: [
    ['media x̄', '21,6667'],
    ['mediana', '19,5'],
    ['s (muestra)', '7,98104'],
  ],
} satisfies OpcionesLab;
const FICHAS = [
  DESCRITOS,
  DESCRITOS,
  {
    ...letreroLab('estadistica', 'agrupada'),
    campos: [['desde, hasta, frecuencia', '6 clases']],
    resultados: [['N', '20']],
  },
  {
    ...letreroLab('estadistica', 'probabilidad'),
    campos: [
      ['distribución', 'Binomial'],
      ['n', '10'],
      ['p', '0.4'],
      ['valor k', '4'],
    ],
    resultados: [
      ['P(X = 4)', '0,250823'],
      ['media μ', '4'],
      ['desviación σ', '1,54919'],
    ],
  },
  {
    ...letreroLab('estadistica', 'muestreo'),
    campos: [
      ['población', 'Exponencial'],
      ['tamaño de la muestra n', '30'],
    ],
    resultados: [
      ['μ de la población', '1'],
      ['error estándar σ/√n', '0,182574'],
    ],
  },
] satisfies readonly OpcionesLab[];

export const cap26 = escena(26, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const i = Math.max(
        0,
        [0, 1, 2, 3, 4].findLastIndex((beat) => m.u >= m.en([beat])),
      );
      const dibuja = [descriptiva, descriptiva, agrupados, binomial, limite][i]!;
      lab(c, 60, 132, 634, 456, {
        ...FICHAS[i],
        deco: false,
        dibujo: (cc, r, P) => dibuja(cc, r, P, m),
      });
      const tema = (beat: number, s: string, dice: string, cuando: number | string): void => {
        con(c, m.ve([beat, cuando], beat < 4 ? [beat + 1] : undefined), () => {
          txt(c, s, 963, 310, { size: 32, w: 600, align: 'center', color: C.acentoHi, max: 490 });
          txt(c, dice, 963, 362, { size: 22, w: 500, color: C.mut, align: 'center', max: 490 });
        });
      };
      tema(0, 'la mitad está en la caja', 'los cuartiles la encierran', 'los cuartiles');
      tema(1, '21,67 y 19,5', 'un dato grande arrastra la media', 'la mediana');
      tema(2, 'cuántos hay, y cuántos van', 'histograma y ojiva', 'el histograma');
      con(c, m.ve([3], [4]), () => leyes(c, m));
      tema(4, 'aparece una campana', 'aunque los datos no la tengan', 'promedios');
      return undefined;
    },
  }),
});
