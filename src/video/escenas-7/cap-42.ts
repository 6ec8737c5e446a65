import { escena } from '../escena';
import { curva, ejes } from '../kit/ejes';
import { F } from '../kit/escenario';
import { box, linea, recorte, resalta } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { estado } from '../pintores/estado';
import { lemas } from '../pintores/rotulo';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { panelPlantillas } from './pintores/plantillas';
import { type Paso, pasos, region } from './pintores/region';

const [X0, Y0, TAM] = [236, 286, 13];

const prima: Pieza = { op: '′' };
const e = (exponente: string): Pieza[] => [{ v: 'e' }, { sup: piezasDe(exponente) }];

const EDO: readonly Pieza[] = [{ v: 'y' }, prima, prima, ...piezasDe('− 3y'), prima, ...piezasDe('+ 2y ='), ...e('3x')];
const CONDICIONES: readonly Pieza[] = [
  { op: ',' },
  ...piezasDe('y(0) = 1'),
  { op: ',' },
  { v: 'y' },
  prima,
  ...piezasDe('(0) = 0'),
];
const medio = (exponente: string, n = ''): Pieza => ({ frac: [[...(n ? [{ n }] : []), ...e(exponente)], [{ n: 2 }]] });
const C1 = piezasDe('C_1');
const C2 = piezasDe('C_2');
const SOLUCION: readonly Pieza[] = [
  ...piezasDe('y ='),
  medio('3x'),
  { op: '−' },
  { n: 2 },
  ...e('2x'),
  { op: '+' },
  medio('x', '5'),
];

/** What the card says of it: the same steps, in the same words, as the program's. */
const PASOS: readonly Paso[] = [
  { n: 'Ecuación', v: EDO },
  { n: 'Ecuación característica', v: [{ v: 'r' }, { sup: [{ n: 2 }] }, ...piezasDe('− 3r + 2 = 0')] },
  { n: 'Sus raíces', v: piezasDe('r = 1,  r = 2') },
  {
    n: 'Solución de la homogénea',
    v: [
      { v: 'y' },
      { sub: [{ v: 'h' }] },
      ...piezasDe('= ('),
      ...C1,
      { op: '+' },
      ...C2,
      ...e('x'),
      { p: ')' },
      ...e('x'),
    ],
  },
  {
    n: 'Una solución particular, por coeficientes indeterminados',
    v: [{ v: 'y' }, { sub: [{ v: 'p' }] }, { op: '=' }, medio('3x')],
    h: 28,
  },
  {
    n: 'Solución general',
    v: [...piezasDe('y ='), ...C1, ...e('x'), { op: '+' }, ...C2, ...e('2x'), { op: '+' }, medio('3x')],
    h: 28,
  },
  {
    n: 'Con las condiciones iniciales',
    v: [...C1, { op: '=' }, { frac: [[{ n: 5 }], [{ n: 2 }]] }, { op: ',' }, ...C2, ...piezasDe('= −2')],
    h: 28,
  },
  { n: 'Solución particular', v: SOLUCION, h: 28 },
  { n: '¿Cumple la ecuación?', v: [...e('3x'), { op: '=' }, ...e('3x')] },
];

const y = (x: number): number => 2.5 * Math.exp(x) - 2 * Math.exp(2 * x) + 0.5 * Math.exp(3 * x);

/** The plot that the button «Gráfica» sets under the formula. */
function grafica(c: Lienzo, m: Momento, abre: number): void {
  const caja: Caja = [X0 - 4, Y0 + 24, 470, 252 * abre];
  const [bx, by] = caja;
  if (!(abre > 0)) return;
  const papel = { fill: A.surface, stroke: A.accent, lw: 1.2, sombra: 6, sombraColor: 'rgba(20,30,45,.12)' };
  box(c, ...caja, { r: 6, ...papel });
  recorte(c, caja, () => {
    txt(c, 'Solución particular', bx + 225, by + 16, { size: 10.5, w: 600, color: A.ink, align: 'center' });
    const plano: Caja = [bx + 36, by + 28, 416, 178];
    const p = m.entra([4, 0.28, 0.42]);
    const E = ejes(c, plano, { x: [-2, 1.15], y: [0, 4] }, { claro: true, tam: 9, pasoX: 0.5, pasoY: 0.5, p });
    curva(c, E, y, -2, 1.15, m.entra([4, 0.4, 0.85]), { color: A.accent, w: 2.4 });
    const pie = by + 238;
    linea(c, bx, by + 224, bx + 470, by + 224, { color: A.lineSoft, w: 1, cap: 'butt' });
    linea(c, bx + 12, pie, bx + 30, pie, { color: A.accent, w: 2.4 });
    txt(c, 'y(x)', bx + 37, pie + 0.5, { size: 11, w: 400, font: F.serif, color: A.ink });
    icono(c, 'fa-solid fa-pencil', bx + 412, pie, 9, A.accent);
    txt(c, 'Editar', bx + 421, pie + 0.5, { size: 10.5, w: 500, color: A.accent });
  });
}

function hoja(c: Lienzo, m: Momento): Zonas {
  const aPasos = m.ve([3, 0.14], [4, 0.08]);
  const largo = EDO.length + CONDICIONES.length;
  const p = (EDO.length * m.entra([0, 0.5, 0.95]) + CONDICIONES.length * m.entra([1, 0.12, 0.8])) / largo;
  const z = region(c, [...EDO, ...CONDICIONES], X0, Y0, {
    a: m.entra([0, 0.48]),
    p,
    tam: TAM,
    alto: 7,
    res: SOLUCION,
    sim: true,
    pRes: m.entra([2, 0.08, 0.14]),
    botones: [
      ['fa-solid fa-list-ol', `Pasos (${PASOS.length})`],
      ['fa-solid fa-chart-line', 'Gráfica'],
    ],
    aBot: m.entra([2, 0.12, 0.18]),
    on: aPasos > 0.5 ? 0 : m.u >= m.en([4, 0.12]) ? 1 : undefined,
  });
  const [rx, ry] = z.res!;
  con(c, m.ve([1, 0.86], [2, 0.08]), () => {
    box(c, rx, ry + 3, 86, 16, { r: 8, fill: A.accentSoft, stroke: A.resultLine, lw: 1 });
    icono(c, 'fa-solid fa-spinner', rx + 11, ry + 11, 8, A.accent);
    txt(c, 'calculando…', rx + 20, ry + 11.5, { size: 8.5, w: 600, color: A.accent });
  });
  grafica(c, m, m.entra([4, 0.14, 0.26]));
  const card = pasos(c, X0 - 4, Y0 + 22, 486, PASOS, { a: aPasos, col1: 268 });
  return {
    edo: z.escrito,
    region: z.caja,
    tarjeta: card.caja,
    dibujo: [X0 - 4, Y0 + 24, 470, 252],
    solucion: z.res!,
    pasos: z.bot[0]!,
    grafica: z.bot[1]!,
    ...(card.fila[7] && { raices: card.fila[2]!, constantes: card.fila[6]! }),
  };
}

export const cap42 = escena(42, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      estado: estado(m.u < m.en([0, 0.48]) ? 0 : m.u < m.en([4, 0.14]) ? 1 : 2),
      lateral: (c, r) => {
        const marca = m.ve([0, 0.2], [1]);
        const familia = panelPlantillas(c, r, m.entra([0, 0.24, 0.44]), marca);
        resalta(c, ...familia, marca, C.cobre, m.lt);
      },
    }),
    hoja,
    encima: (c, m) => {
      lemas(c, m, [
        ['con primas, como se escribe a mano', 'pen'],
        ['y(0) = 1, y′(0) = 0', 'flag-checkered'],
        ['la solución exacta', 'circle-check'],
        ['nueve pasos', 'list-ol'],
        ['la solución, dibujada', 'chart-line'],
      ]);
      return undefined;
    },
    focos: [
      ['solucion', [2, 0.2], [3]],
      ['raices', [3, 'raíces'], [3, 'condiciones']],
      ['constantes', [3, 'condiciones'], [4]],
    ],
    cerca: [
      ['lateral', [0, 0.16]],
      ['edo', [0, 0.5]],
      ['region', [2]],
      ['tarjeta', [3, 0.16]],
      ['region', [4]],
      ['dibujo', [4, 0.2]],
    ],
    raton: [
      [[3, 0.1], 'pasos', true, [3, 0.16]],
      [[4, 0.12], 'grafica', true, [4, 0.2]],
    ],
  }),
});
