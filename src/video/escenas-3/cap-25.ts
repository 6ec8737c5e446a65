import { escena } from '../escena';
import { curvaParam, punto } from '../kit/ejes';
import { cuadricula } from '../kit/fondo';
import { box, circulo, linea } from '../kit/formas';
import { formula } from '../kit/formula';
import { A, C } from '../kit/paletas';
import { botonApp } from '../kit/piezas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import { card, type OpcionesLab } from '../pintores/lab';
import { letreroLab } from '../pintores/letrero-lab';
import { plano } from '../pintores/plano';
import { poli } from '../pintores/poli';
import type { Caja, Lienzo, Punto, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { matriz } from './pintores/formulas';
import { domIgual } from './pintores/planos';

const CASA: readonly Punto[] = [
  [0, 0],
  [1, 0],
  [1, 0.8],
  [0.5, 1.3],
  [0, 0.8],
];

/** Before and after the second row loses twice the first. */
const GJ = [
  [
    ['1', '1', '1', '6'],
    ['2', '−1', '1', '3'],
    ['1', '2', '−1', '2'],
  ],
  [
    ['1', '1', '1', '6'],
    ['0', '−3', '−1', '−9'],
    ['1', '2', '−1', '2'],
  ],
] as const;

function transforma(c: Lienzo, r: Caja, m: Momento): void {
  const E = plano(c, r, domIgual(r, -1, 4, 1.2, [-0.4, 2.9]), 1, 1);
  const p = m.entra([0, 'estira', 0.95]);
  const en = ([x, y]: Punto): Punto => [E.X(x), E.Y(y)];
  poli(c, CASA.map(en), { stroke: A.ink4, lw: 1.2, dash: [4, 3] });
  const imagen = CASA.map(([x, y]): Punto => en([lerp(x, 2 * x + y, p), lerp(y, 0.5 * x + 1.5 * y, p)]));
  poli(c, imagen, { fill: 'rgba(180,97,29,.22)', stroke: A.copper, lw: 1.6 });
}

function gauss(c: Lienzo, [x, y, w, h]: Caja, m: Momento, zonas: Zonas): void {
  cuadricula(c, [x, y, w, h], A, 13);
  const aplica = m.en([1, 0.5]);
  const hecho = m.u >= aplica;
  const o = { size: 9.5, h: 20 };
  let bx = x + 50;
  for (const [s, tipo, ic] of [
    ['▶ Aplicar', 'primario', undefined],
    ['↶ Deshacer', 'sec', undefined],
    ['Pista', 'suave', 'fa-solid fa-lightbulb'],
    ['⟲ Reiniciar', 'sec', undefined],
  ] as const) {
    const press = s === '▶ Aplicar' && Math.abs(m.u - aplica) < 0.008;
    const caja = botonApp(c, s, bx, y + 30, { ...o, tipo, icono: ic, press });
    zonas[s] = caja;
    bx += caja[2] + 6;
  }
  matriz(c, GJ[hecho ? 1 : 0], x + 60, y + 105, {
    tam: 13,
    barra: 3,
    color: A.ink,
    fh: 26,
    colorFila: hecho ? [undefined, A.copper] : [],
  });
}

const VERDAD = [
  ['V', 'V', 'V'],
  ['V', 'F', 'F'],
  ['F', 'V', 'V'],
  ['F', 'F', 'V'],
] as const;

function logica(c: Lienzo, r: Caja, m: Momento): void {
  cuadricula(c, r, A, 13);
  const [x, y] = [r[0] + 60, r[1] + 30];
  box(c, x, y, 270, 24, { r: 3, fill: A.sunk });
  for (const [j, s] of ['p', 'q', 'p → q'].entries()) {
    formula(c, piezasDe(s), x + 45 + 90 * j, y + 17, { tam: 14, color: A.ink2, align: 'center' });
  }
  for (const [i, fila] of VERDAD.entries()) {
    for (const [j, s] of fila.entries()) {
      const a = j === 2 ? m.entra([2, 0.2 + 0.1 * i]) : 1;
      const color = s === 'V' ? A.ok : A.bad;
      txt(c, s, x + 45 + 90 * j, y + 40 + 24 * i, { size: 13, w: 600, color, align: 'center', a });
    }
  }
  const [cx, cy] = [r[0] + r[2] - 92, r[1] + 90];
  con(c, m.entra([2, 'conjuntos']), () => {
    circulo(c, cx - 21, cy, 38, { fill: 'rgba(31,79,181,.16)', stroke: A.accent });
    circulo(c, cx + 21, cy, 38, { fill: 'rgba(180,97,29,.16)', stroke: A.copper });
    txt(c, 'A', cx - 38, cy, { size: 15, w: 600, color: A.accent, align: 'center' });
    txt(c, 'B', cx + 38, cy, { size: 15, w: 600, color: A.copper, align: 'center' });
  });
}

/** An ellipse drawn by two pins and a string. */
function conica(c: Lienzo, r: Caja, m: Momento): void {
  const E = plano(c, r, domIgual(r, -7.8, 7.8, 0), 1, 1);
  const vuelta = 2 * Math.PI * m.entra([3, 0.1, 0.85]);
  const [x, y] = [5 * Math.cos(vuelta), 3 * Math.sin(vuelta)];
  curvaParam(
    c,
    E,
    (t) => 5 * Math.cos(t),
    (t) => 3 * Math.sin(t),
    0,
    Math.max(0.01, vuelta),
    1,
    { color: A.accent, w: 2.2 },
  );
  for (const fx of [-4, 4]) {
    linea(c, E.X(fx), E.Y(0), E.X(x), E.Y(y), { color: A.copper, w: 1.6 });
    punto(c, E.X(fx), E.Y(0), null, { r: 4, color: A.bad });
  }
  punto(c, E.X(x), E.Y(y), null, { r: 5, color: A.accent });
}

const FICHAS = [
  {
    ...letreroLab('algebra', 'transformacion'),
    campos: [
      ['a', '2'],
      ['b', '1'],
      ['c', '0.5'],
      ['d', '1.5'],
    ],
    resultados: [['det A (factor de área)', '2,5']],
  },
  {
    ...letreroLab('gauss', 'practica'),
    campos: [
      ['operación', 'Fᵢ → Fᵢ + k·Fⱼ'],
      ['fila i', '2'],
      ['fila j', '1'],
      ['k', '-2'],
    ],
  },
  {
    ...letreroLab('conjuntos', 'logica'),
    campos: [['proposición', 'p -> q']],
    resultados: [['veredicto', 'contingencia']],
  },
  {
    ...letreroLab('conicas', 'lugar'),
    campos: [
      ['construcción', 'elipse: la cuerda del jardinero'],
      ['a', '5'],
      ['c', '4'],
    ],
    resultados: [
      ['b', '3'],
      ['e = c/a', '0,8'],
    ],
  },
] satisfies readonly OpcionesLab[];

export const cap25 = escena(25, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const i = Math.max(
        0,
        [0, 1, 2, 3].findLastIndex((beat) => m.u >= m.en([beat])),
      );
      const zBot: Zonas = {};
      let zonas: Zonas = {};
      con(c, Math.max(0.15, m.entra([i, 0, 0.06])), () => {
        const z = card(c, 60, 132, 1.2, 528, 380, {
          ...FICHAS[i],
          deco: i === 0 || i === 3,
          dibujo: (cc, r) =>
            [transforma, (a: Lienzo, b: Caja, d: Momento) => gauss(a, b, d, zBot), logica, conica][i]!(cc, r, m),
        });
        zonas = Object.fromEntries(Object.entries(zBot).map(([s, caja]) => [s, z.m(caja)]));
      });
      const tema = (beat: number, s: string, dice: string, cuando: number | string): void => {
        con(c, m.ve([beat, cuando], beat < 3 ? [beat + 1] : undefined), () => {
          txt(c, s, 960, 310, { size: 32, w: 600, align: 'center', color: C.acentoHi, max: 480 });
          txt(c, dice, 960, 362, { size: 22, w: 500, color: C.mut, align: 'center', max: 480 });
        });
      };
      tema(0, 'el área crece 2,5 veces', 'eso dice el determinante', 'determinante');
      tema(1, 'F₂ − 2·F₁', 'aparece el primer cero', 0.5);
      tema(2, 'solo falla una vez', 'promete, y no cumple', 0.5);
      tema(3, 'la cuerda mide siempre 10', 'dos clavos, una cuerda y un lápiz', 0.3);
      return { aplicar: zonas['▶ Aplicar'] ?? [140, 390, 60, 24] };
    },
    focos: [['aplicar', [1, 0.2], [1, 0.56]]],
    raton: [[[1, 0.5], 'aplicar', true, [1, 0.7]]],
  }),
});
