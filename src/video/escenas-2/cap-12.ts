import { escena } from '../escena';
import { F } from '../kit/escenario';
import { circulo, linea, resalta, vidrio } from '../kit/formas';
import { anchoFormula, formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { botonApp, menuApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { etiqueta, parrafo, pill, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE, PZ } from './parte';
import { bloque, cab, campo, etq, rotulo, tacha, tarjeta, teclea } from './pintores/region';

const v = (s: string): Pieza => ({ v: s });
const op = (s: string): Pieza => ({ op: s });
const { v0 } = PZ;
const LEY: readonly Pieza[] = [v('v'), op('='), ...v0, op('+'), v('a'), v('t')];
const LEY_PUNTO: readonly Pieza[] = [v('v'), op('='), ...v0, op('+'), v('a'), op('·'), v('t')];
const DIFERENCIA: readonly Pieza[] = [v('v'), op('−'), ...v0];
const TIEMPO: readonly Pieza[] = [v('t'), op('='), { frac: [DIFERENCIA, [v('a')]] }];
const MENU = [
  ['fa-solid fa-equals', 'Resolver una ecuación'],
  ['fa-solid fa-right-left', 'Despejar una variable'],
  ['fa-solid fa-shoe-prints', 'Despejar paso a paso'],
  ['fa-solid fa-calculator', 'Despejar y calcular con los datos'],
  ['fa-solid fa-table-list', 'Formulario: despejar TODAS las letras'],
] as const;
const PASOS: readonly (readonly [string, readonly Pieza[], readonly Pieza[]])[] = [
  ['1', [{ t: 'Resto ' }, ...v0, { t: ' a los dos lados' }], [...DIFERENCIA, op('='), v('a'), v('t')]],
  ['2', [{ t: 'Divido los dos lados entre ' }, v('a')], TIEMPO],
  ['✓', [{ t: 'Comprobación: se sustituye ' }, v('t')], [v('v'), op('='), v('v')]],
];

/** When things are pressed and chosen. */
const momentos = (m: Momento) => ({
  sel: m.en([0, 0.22]),
  op: m.en([0, 0.46]),
  calc: m.en([0, 0.92]),
  otra: m.en([4, 0.26]),
  kB: 1 - m.entra([4, 0.04, 0.16]),
  kC: m.entra([4, 0.1, 0.22]),
});

function resolver(c: Lienzo, m: Momento, x: number, y0: number): Zonas {
  const t = momentos(m);
  const { kB, kC } = t;
  const pasos = m.entra([3, 0, 0.1]) * kB;
  const zonas: Zonas = {};
  const w = 360;
  const cx = x + 118;
  const elegida = m.u >= t.op;
  let y = y0 + 30;
  const fila = (rotulo: string, pinta: (y: number) => void, alto = 1, a = 1): void => {
    etq(c, rotulo, x + 12, y + 13, a);
    pinta(y + 2);
    y += 27 * alto;
  };
  const select = (s: string, sy: number, a = 1, size = 11): Caja => {
    txt(c, s, cx + 8, sy + 11.5, { size, w: 500, color: A.ink, a, max: 200 });
    return [cx, sy, w - 130, 22];
  };
  zonas.bloque = bloque(c, x, y0, w, 30 + 7 * 27 + 27 * kC + 84 * pasos + 30 * kC, { sel: true });
  cab(c, 'fa-solid fa-square-root-variable', 'RESOLVER', x + 10, y0 + 15);
  linea(c, x, y0 + 28, x + w, y0 + 28, { color: A.lineSoft, w: 1, cap: 'butt' });
  fila('Área', (sy) => {
    campo(c, cx, sy, w - 130, 22);
    select(elegida ? 'Ecuaciones y sistemas' : 'Álgebra', sy);
    icono(c, 'fa-solid fa-chevron-down', cx + w - 142, sy + 11, 8, A.ink3);
  });
  fila('Operación', (sy) => {
    zonas.operacion = campo(c, cx, sy, w - 130, 22, { foco: m.u > t.sel && !elegida });
    if (!elegida) select('Factorizar', sy);
    else {
      select('Despejar paso a paso', sy, kB);
      select('Despejar y calcular con los datos', sy, kC, 10);
    }
    icono(c, 'fa-solid fa-chevron-down', cx + w - 142, sy + 11, 8, A.ink3);
  });
  const escribe = m.entra([0, 0.52, 0.74]);
  fila('Fórmula', (sy) => {
    campo(c, cx, sy, w - 130, 22, { foco: escribe > 0 && escribe < 1 });
    if (elegida) teclea(c, LEY, cx + 8, sy + 16, { tam: 14, p: escribe, color: A.ink, a: kB });
    formula(c, PZ.de('x = v_0·t + a·t²/2'), cx + 8, sy + 16, { tam: 12, color: A.ink, a: kC });
  });
  fila(kC > 0.5 ? 'Letra que se busca' : 'Letra que se despeja', (sy) => {
    campo(c, cx, sy, 60, 22);
    if (elegida) teclea(c, PZ.v('t'), cx + 8, sy + 16, { tam: 14, p: m.entra([0, 0.78, 0.84]), color: A.ink });
  });
  if (kC > 0) {
    fila(
      'Datos conocidos',
      (sy) => {
        campo(c, cx, sy, w - 130, 22, { a: kC });
        txt(c, 'x = 50, v_0 = 10, a = 2', cx + 8, sy + 11.5, { size: 10, w: 400, font: F.mono, color: A.ink, a: kC });
      },
      kC,
      kC,
    );
  }
  fila('Publicar', (sy) => {
    campo(c, cx, sy, 110, 22);
    txt(c, 'nombre (opcional)', cx + 8, sy + 11.5, { size: 10, w: 400, color: A.ink4 });
    const press = [t.calc, t.otra].some((en) => Math.abs(m.u - en) < 0.006);
    zonas.calcular = botonApp(c, 'Calcular', cx + 120, sy, { h: 22, icono: 'fa-solid fa-play', press });
  });
  const ry = y;
  const kRes = m.entra([1, 0, 0.08]) * kB;
  const dos = m.entra([4, 0.3, 0.4]);
  etq(c, 'Resultado', x + 12, ry + 16);
  formula(c, TIEMPO, cx + 4, ry + 21, { tam: 15, color: A.result, a: kRes });
  formula(c, PZ.de('t = −13,6603'), cx + 4, ry + 21, { tam: 14, color: A.result, a: dos });
  formula(c, PZ.de('t = 3,66025'), cx + 122, ry + 21, { tam: 14, color: A.result, a: dos });
  zonas.resultado = [cx - 2, ry, 130, 32];
  const nota = m.entra([4, 0.42, 0.5]);
  con(c, nota, () => {
    icono(c, 'fa-solid fa-circle-info', x + 20, ry + 46, 10, A.ink3);
    const s =
      'Salen dos resultados (−13,6603 y 3,66025). Se publica el primero; si buscas un tiempo, una masa o una longitud, vale el positivo: 3,66025.';
    parrafo(c, s, x + 30, ry + 46, w - 40, { size: 9, lh: 12.5, w: 500, color: A.ink3 });
  });
  zonas.nota = [x + 10, ry + 36, w - 20, 42];
  const py = ry + 33;
  con(c, pasos, () => txt(c, 'Pasos (3)', x + 12, py + 4, { size: 10, w: 700, color: A.accent }));
  for (const [i, [marca, dice, piezas]] of PASOS.entries()) {
    const sy = py + 23 + [0, 30, 62][i]!;
    const ok = i === 2;
    con(c, pasos * m.entra([3, 0.08 + 0.22 * i, 0.16 + 0.22 * i]), () => {
      circulo(c, x + 20, sy, 8, { fill: ok ? A.okSoft : A.accentSoft });
      txt(c, marca, x + 20, sy + 0.5, { size: 9, w: 700, color: ok ? A.ok : A.accent, align: 'center' });
      formula(c, dice, x + 34, sy + 4, { tam: 11, color: A.ink2 });
      formula(c, piezas, x + 210, sy + 5, { tam: 14, color: ok ? A.ok : A.ink });
    });
    zonas[`paso${i}`] = [x + 8, sy - (i === 1 ? 16 : 12), w - 16, i === 1 ? 32 : 24];
  }
  return zonas;
}

const LADO: Caja = [616, 194, 594, 330];

/** The algebra, large, line by line. */
function algebra(c: Lienzo, m: Momento): void {
  const x = LADO[0] + 36;
  const sube = m.entra([2, 0.02, 0.18]);
  const viejo = 1 - sube;
  const derecha = LADO[0] + LADO[2] - 20;
  const pastilla = (s: string, a: number): void => {
    const tono = { fill: 'rgba(224,144,78,.10)', stroke: C.cobre, color: C.cobre };
    pill(c, s, derecha, LADO[1] + 34, { ...tono, size: 16, right: true, a });
  };
  rotulo(c, 'Despejar t', x, LADO[1] + 34, 1, C.mut, 'fa-solid fa-shoe-prints');
  formula(c, LEY_PUNTO, x, 300, { tam: 32, a: viejo, marca: m.u < m.en([1, 0.2]) ? 7 : -1 });
  const resta: readonly Pieza[] = [...DIFERENCIA, op('='), ...v0, op('−'), ...v0, op('+'), v('a'), op('·'), v('t')];
  const f = formula(c, resta, x, 366, {
    tam: 32,
    a: viejo * m.entra([1, 0.2, 0.42]),
    colores: { 1: C.cobre, 2: C.cobre, 3: C.cobre, 7: C.cobre, 8: C.cobre, 9: C.cobre },
  });
  pastilla('− v₀ en los dos lados', m.ve([1, 0.2, 0.42], [2, 0.1]));
  const [x0, y0, , h] = f.cajas[5]!;
  const [x1, , w1] = f.cajas[9]!;
  tacha(c, [x0, y0, x1 + w1 - x0, h], m.entra([1, 0.5, 0.64]), C.cobre, viejo);
  const limpia: readonly Pieza[] = [...DIFERENCIA, op('='), v('a'), op('·'), v('t')];
  formula(c, limpia, x, lerp(432, 300, sube), { tam: 32, a: m.entra([1, 0.68, 0.82]) });
  const entre: readonly Pieza[] = [
    { frac: [DIFERENCIA, [v('a')]] },
    op('='),
    { frac: [[v('a'), op('·'), v('t')], [v('a')]] },
  ];
  const g = formula(c, entre, x, 382, { tam: 32, a: m.entra([2, 0.18, 0.38]) });
  pastilla('÷ a en los dos lados', m.entra([2, 0.18, 0.38]));
  const corta = m.entra([2, 0.42, 0.55]);
  const [qx, , qw] = g.cajas[2]!;
  const arriba = anchoFormula(c, [v('a'), op('·'), v('t')], 0.82 * 32);
  tacha(c, [qx + (qw - arriba) / 2, 344, 20, 26], corta);
  tacha(c, [qx + qw / 2 - 10, 386, 20, 26], corta);
  const fin = formula(c, TIEMPO, x, 474, {
    tam: 34,
    a: m.entra([2, 0.58, 0.72]),
    marca: m.u > m.en([2, 0.74]) ? 0 : -1,
  });
  const [rx, ry, rw, rh] = fin.caja;
  resalta(c, rx - 4, ry - 2, rw + 8, rh + 4, m.entra([2, 0.72, 0.8]), C.cobre, m.lt);
  pill(c, 'a ≠ 0', rx + rw + 40, 462, {
    size: 17,
    icono: 'fa-solid fa-triangle-exclamation',
    a: m.entra([2, 0.78, 0.88]),
    stroke: C.cobre,
  });
}

/** Of two times only one makes sense. */
function sentido(c: Lienzo, m: Momento): void {
  con(c, m.entra([4, 0.4]), () => {
    vidrio(c, 700, 236, 470, 250, { fill: 'rgba(15,22,31,.96)' });
    formula(
      c,
      PZ.de('50 = 10·t + t²').filter((p) => !('op' in p && p.op === '·')),
      736,
      292,
      { tam: 28 },
    );
    formula(c, PZ.de('t = 3,66'), 736, 364, { tam: 30, color: C.ok, a: m.entra([4, 0.5, 0.6]) });
    const ok = { stroke: C.ok, color: C.ok, fill: 'rgba(95,214,172,.10)' };
    pill(c, 'tiene sentido', 910, 354, {
      ...ok,
      size: 17,
      icono: 'fa-solid fa-circle-check',
      a: m.entra([4, 0.55, 0.65]),
    });
    const mal = formula(c, PZ.de('t = −13,66'), 736, 436, { tam: 30, color: C.tenue, a: m.entra([4, 0.62, 0.72]) });
    tacha(c, mal.caja, m.entra([4, 0.72, 0.8]), C.mal);
    const no = { stroke: C.mal, color: C.mal, fill: 'rgba(242,127,111,.10)' };
    pill(c, 'un tiempo negativo', 910, 426, {
      ...no,
      size: 17,
      icono: 'fa-solid fa-circle-xmark',
      a: m.entra([4, 0.75, 0.85]),
    });
  });
}

export const cap12 = escena(12, {
  draw: toma(PARTE, {
    ventana: () => ({
      pestana: 'Matemáticas',
      motores: { sympy: 'verde' },
      lateral: 'Símbolos',
      estado: 'Pág. 1   —   1 región   Sin archivo · autoguardado hace un momento',
    }),
    hoja: (c, m, z) => {
      let zonas: Zonas = {};
      con(c, m.entra([0, 0.02, 0.08]), () => {
        zonas = resolver(c, m, z.papelRect[0] + 13, z.papelRect[1] + 13);
      });
      return zonas;
    },
    encima: (c, m, _z, zonas) => {
      const t = momentos(m);
      const [ox, oy] = zonas.operacion ?? [350, 320];
      const abierto = m.u > t.sel && m.u < t.op ? 1 : 0;
      const menu = menuApp(c, ox, oy + 26, MENU, { w: 232, a: abierto, marca: m.u < m.en([0, 0.34]) ? 0 : 2 });
      tarjeta(c, m.ve([1, 0.02], [3]), LADO);
      con(c, m.ve([1, 0.04], [3]), () => algebra(c, m));
      const [px, py, pw] = zonas.paso0 ?? [232, 511, 360];
      etiqueta(c, 'cada paso dice la operación', 800, 300, px + pw, py + 12, m.ve([3, 0.1], [4]), C.acento, {
        icono: 'fa-solid fa-shoe-prints',
        center: true,
        size: 16,
      });
      sentido(c, m);
      return { elegir: menu[2] ?? [ox, oy + 70, 232, 20] };
    },
    focos: [
      ['resultado', [2, 0.75], [3]],
      ['paso0', [3, 0.08], [3, 0.3]],
      ['paso1', [3, 0.3], [3, 0.52]],
      ['paso2', [3, 0.52], [3, 0.74], C.ok],
      ['nota', [4, 0.66]],
    ],
    raton: [
      [[0, 0.22], 'operacion', true],
      [[0, 0.46], 'elegir', true],
      [[0, 0.92], 'calcular', true, [1, 0.05]],
      [[4, 0.26], 'calcular', true, [4, 0.32]],
    ],
  }),
});
