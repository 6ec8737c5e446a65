import { escena } from '../escena';
import { curva } from '../kit/ejes';
import { F } from '../kit/escenario';
import { box, circulo, linea } from '../kit/formas';
import { A, C, type Paleta } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { lerp, lin } from '../kit/tiempo';
import { lab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { cif, ejesRicos, rico } from '../pintores/rico';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { ols } from './pintores/datos';

const HOOKE_X = [0, 50, 100, 150, 200, 250, 300, 350, 400];
const HOOKE_Y = [12.1, 13.4, 15.2, 16.4, 18.1, 19.4, 21.1, 22.6, 23.9];
const ANSCOMBE = {
  x: [10, 8, 13, 9, 11, 14, 6, 4, 12, 7, 5],
  y: [8.04, 6.95, 7.58, 8.81, 8.33, 9.96, 7.24, 4.26, 10.84, 4.82, 5.68],
};
const JUEGO_X = [1, 2, 3, 4, 5, 6, 7, 8, 9];
const JUEGO_Y = [2, 3.4, 3, 5, 4.6, 6.4, 6, 7.8, 7.6];

/** The lengths, the seventh as far up as it has been dragged. */
const largos = (m: Momento): number[] =>
  HOOKE_Y.map((y, i) => (i === 6 ? y + 2.5 * m.entra([2, 'arrastre', 0.6]) * (1 - m.entra([2, 'vuelve', 0.97])) : y));

function resorte(c: Lienzo, r: Caja, P: Paleta, m: Momento, z: Zonas): void {
  const Y = largos(m);
  const f = ols(HOOKE_X, Y);
  const o = { claro: true, pasoX: 100, p: lin(m.u, 0.04, 0.12) };
  const E = ejesRicos(
    c,
    [r[0] + 44, r[1] + 12, r[2] - 64, 0.56 * r[3] - 22],
    { x: [-10, 420], y: [10, 27] },
    {
      ...o,
      pasoY: 5,
      rotX: '*m* (g)',
      rotY: '*L* (cm)',
    },
  );
  const recta = (x: number): number => f.a + f.b * x;
  const radio = (x: number): number => 2.3646 * f.s * Math.sqrt(1 / f.n + (x - f.mx) ** 2 / f.sxx);
  const ajusta = m.entra([0, 0.25, 0.7]);
  con(c, ajusta, () => {
    const xs = Array.from({ length: 44 }, (_, i) => -10 + 10 * i);
    c.beginPath();
    for (const x of xs) c.lineTo(E.X(x), E.Y(recta(x) + radio(x)));
    for (const x of [...xs].reverse()) c.lineTo(E.X(x), E.Y(recta(x) - radio(x)));
    c.fillStyle = 'rgba(180,97,29,.16)';
    c.fill();
  });
  curva(c, E, recta, -10, 420, ajusta, { color: P.copper, w: 2.4, n: 20 });
  const arrastra = m.u > m.en([2, 'arrastre']) && m.u < m.en([2, 0.9]);
  for (const [i, x] of HOOKE_X.entries()) {
    const septimo = i === 6;
    circulo(c, E.X(x), E.Y(Y[i]!), septimo && arrastra ? 6 : 4.5, {
      fill: septimo && m.u > m.en([2, 0.15]) ? P.accentHi : P.accent,
      stroke: A.surface,
      lw: 1,
      a: m.entra([0, 0.04 + 0.02 * i, 0.08 + 0.02 * i]),
    });
  }
  const abajo: Caja = [r[0] + 44, r[1] + 0.56 * r[3] + 26, r[2] - 64, 0.44 * r[3] - 44];
  const R = ejesRicos(
    c,
    abajo,
    { x: [-10, 420], y: [-2.5, 2.5] },
    {
      ...o,
      p: lin(m.u, 0.06, 0.14),
      sinNumeros: true,
      rejilla: false,
      rotY: 'residuo (cm)',
    },
  );
  for (const v of [-2, 2]) {
    txt(c, v < 0 ? '−2' : '2', abajo[0] - 7, R.Y(v), { size: 11, w: 400, font: F.mono, color: P.ink3, align: 'right' });
  }
  con(c, m.entra([0, 0.7, 0.8]), () => {
    for (const [i, x] of HOOKE_X.entries()) {
      const e = Y[i]! - recta(x);
      linea(c, R.X(x), R.Y(0), R.X(x), R.Y(e), { color: P.accent, w: 1.4 });
      circulo(c, R.X(x), R.Y(e), 3.6, { fill: P.accent });
    }
  });
  z.septimo = [E.X(300) - 7, E.Y(Y[6]!) - 7, 14, 14];
  z.residuos = [abajo[0] - 28, abajo[1] - 6, abajo[2] + 36, abajo[3] + 12];
}

function anscombe(c: Lienzo, r: Caja, P: Paleta): void {
  const E = ejesRicos(
    c,
    [r[0] + 40, r[1] + 14, r[2] - 64, r[3] - 40],
    { x: [2, 16], y: [3, 12] },
    {
      claro: true,
      pasoX: 2,
      pasoY: 2,
      rotX: '*x*',
      rotY: '*y*',
    },
  );
  const guia = { color: P.ink3, w: 1.2, dash: [4, 4] };
  linea(c, E.X(9), E.Y(3), E.X(9), E.Y(12), guia);
  linea(c, E.X(2), E.Y(7.5), E.X(16), E.Y(7.5), guia);
  curva(c, E, (x) => 3 + 0.5 * x, 2, 16, 1, { color: P.copper, w: 2.2, n: 4 });
  for (const [i, x] of ANSCOMBE.x.entries()) {
    const y = ANSCOMBE.y[i]!;
    circulo(c, E.X(x), E.Y(y), 4.5, { fill: (x - 9) * (y - 7.5) > 0 ? P.ok : P.bad, stroke: A.surface, lw: 1 });
  }
}

/** The player's line through two handles, and the squares that are to become small. */
function juego(c: Lienzo, r: Caja, P: Paleta, m: Momento, z: Zonas): number {
  const s = (r[3] - 30) / 11;
  const cx = r[0] + r[2] / 2;
  const E = ejesRicos(
    c,
    [cx - 5.5 * s, r[1] + 12, 11 * s, r[3] - 30],
    { x: [-0.5, 10.5], y: [-0.5, 10.5] },
    {
      claro: true,
      pasoX: 2,
      pasoY: 2,
      rotX: '*x*',
      rotY: '*y*',
    },
  );
  const mejor = ols(JUEGO_X, JUEGO_Y);
  const hA = lerp(5, mejor.a + mejor.b, m.entra([3, 0.25, 0.5]));
  const hB = lerp(5, mejor.a + 9 * mejor.b, m.entra([3, 0.55, 0.8]));
  const recta = (x: number): number => hA + ((hB - hA) * (x - 1)) / 8;
  let suma = 0;
  for (const [i, x] of JUEGO_X.entries()) {
    const e = JUEGO_Y[i]! - recta(x);
    suma += e * e;
    const lado = Math.abs(e) * s;
    box(c, E.X(x), E.Y(Math.max(JUEGO_Y[i]!, recta(x))), lado, lado, {
      r: 0,
      fill: 'rgba(180,97,29,.2)',
      stroke: P.copper,
      lw: 1,
    });
  }
  curva(c, E, recta, -0.5, 10.5, 1, { color: P.ink, w: 2.2, n: 2 });
  for (const [i, x] of JUEGO_X.entries()) {
    circulo(c, E.X(x), E.Y(JUEGO_Y[i]!), 4.5, { fill: P.accent, stroke: A.surface, lw: 1 });
  }
  for (const [nombre, x, h] of [
    ['A', 1, hA],
    ['B', 9, hB],
  ] as const) {
    circulo(c, E.X(x), E.Y(h), 7, { fill: P.ink });
    rico(c, `*${nombre}*`, E.X(x) - 20, E.Y(h) - 8, { size: 12, w: 700, color: P.ink });
    z[nombre] = [E.X(x) - 8, E.Y(h) - 8, 16, 16];
  }
  return suma;
}

export const cap27 = escena(27, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const zonas: Zonas = {};
      const i = Math.max(
        0,
        [0, 1, 2, 3].findLastIndex((beat) => m.u >= m.en([beat])),
      );
      const f = ols(HOOKE_X, largos(m));
      const jugando = i === 3;
      let suma = 0;
      lab(c, 60, 132, 634, 456, {
        ...letreroLab('regresion', i === 1 ? 'correlacion' : jugando ? 'juego' : 'ajuste'),
        resultados: jugando
          ? undefined
          : i === 1
            ? [
                ['r de Pearson', '0,81642'],
                ['relación', [{ t: 'fuerte, directa' }]],
              ]
            : [
                ['ajuste lineal', `ŷ = ${cif(f.a, 4)} + ${cif(f.b, 4)}·x`, i === 2],
                ['R²', cif(f.r2, 4), i === 2],
              ],
        deco: false,
        dibujo: (cc, r, P) => {
          if (i === 1) anscombe(cc, r, P);
          else if (jugando) suma = juego(cc, r, P, m, zonas);
          else resorte(cc, r, P, m, zonas);
        },
      });
      const tema = (beat: number, s: string, dice: string, cuando: number | string): void => {
        con(c, m.ve([beat, cuando], beat < 3 ? [beat + 1] : undefined), () => {
          txt(c, s, 963, 310, { size: 32, w: 600, align: 'center', color: C.acentoHi, max: 490 });
          txt(c, dice, 963, 362, { size: 22, w: 500, color: C.mut, align: 'center', max: 490 });
        });
      };
      tema(0, 'tres centímetros por cada 100 g', 'eso dice la pendiente', 'recta');
      tema(1, 'verde suma, rojo resta', 'la correlación es 0,816', 0.3);
      tema(2, 'un dato mal medido', 'la recta se inclina hacia él', 'arrastre');
      tema(3, 'el área de los cuadrados', `ahora mide ${cif(suma, 3)}`, 0.1);
      return zonas;
    },
    focos: [
      ['residuos', [0, 0.82], [1]],
      ['residuos', [2, 0.65], [3]],
    ],
    raton: [
      [[2, 'arrastre'], 'septimo', true, [2, 0.95]],
      [[3, 0.25], 'A', true],
      [[3, 0.55], 'B', true, [3, 0.85]],
    ],
  }),
});
