import { escena } from '../escena';
import { linea, trazo } from '../kit/formas';
import { formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { botonApp, menuApp, modalApp } from '../kit/piezas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { ficha as carta, parrafo, txt } from '../kit/texto';
import { lerp, vis } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import { poli } from '../pintores/poli';
import { lemas } from '../pintores/rotulo';
import { ang, COL, coma, frases, GR, nom, rot } from '../pintores/vectores/comun';
import { planoVec, vec } from '../pintores/vectores/plano';
import { regionVec } from '../pintores/vectores/region';
import { filaVec } from '../pintores/vectores/tabla';
import type { Caja, Lienzo, Punto, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { ARRIBA, asa, IZQ } from './pintores/columna';
import { type Camara, camara, cruz, espacio, flecha3d, largo, mas, type P3 } from './pintores/espacio';

const O: P3 = [0, 0, 0];
const MEDIO: P3 = [-1.2, 1.8, 1.8];
const SOMBRA = 'rgba(14,116,144,.16)';

const [A1, B1]: [P3, P3] = [
  [6, 0, 0],
  [4 * Math.cos(30 * GR), 4 * Math.sin(30 * GR), 0],
];
const C1 = cruz(A1, B1);
const [R1, F1]: [P3, P3] = [
  [1, 2, -1],
  [2, -3, 4],
];
const M1 = cruz(R1, F1);

const ISO = [32, 22] as const;
/** How the eye moves: each view is reached at its moment. */
const MIRA = [
  [
    [0, 'Gire'],
    [0, 0.5],
    [-28, 30],
  ],
  [
    [0, 'desde arriba'],
    [0, 0.8],
    [-90, 90],
  ],
  [
    [0, 'de frente'],
    [0, 0.9],
    [-90, 0],
  ],
  [
    [0, 'de perfil'],
    [0, 0.99],
    [0, 0],
  ],
  [[1, 0.02], [1, 0.14], ISO],
  [
    [1, 'la escena'],
    [1, 0.99],
    [68, 30],
  ],
  [[2, 0], [2, 0.08], ISO],
] as const;

function mirada(m: Momento): readonly [azimut: number, elevacion: number] {
  let [az, el]: readonly [number, number] = ISO;
  for (const [de, a, [a1, e1]] of MIRA) {
    const t = m.entra([de[0], de[1], a[1]]);
    [az, el] = [lerp(az, a1, t), lerp(el, e1, t)];
  }
  return [az, el];
}

/** The tip: along the floor, then upwards. */
const puntaDe = (m: Momento): P3 => {
  const [p, z] = [m.entra([2, 'la lleva', 0.64]), m.entra([2, 'la sube', 0.94])];
  return [lerp(-1, -2, p), lerp(2, 3, p), lerp(2, 3, z)];
};

/** Points of an arc of radius 1.8 between two directions. */
const curva = (P: Camara, en: (t: number) => P3): Punto[] => Array.from({ length: 25 }, (_, i) => P(en(i / 24)));

function vistaA(c: Lienzo, [x, y, , h]: Caja, m: Momento, zonas: Zonas): void {
  const v = puntaDe(m);
  const [az, el] = mirada(m);
  const s = 28 * lerp(1, 1.15, m.entra([1, 'la lupa', 0.4]));
  const q = m.entra([1, 0.78, 0.86]) * (1 - m.entra([2, 0.02, 0.1]));
  const centro: P3 = [-q, 2 * q, 2 * q];
  const [px, py] = camara(0, 0, s, az, el)(MEDIO);
  const P = camara(x + 300, y + h / 2 + 8, s, az, el, { centro, pan: [-px * (1 - q), -py * (1 - q)] });
  espacio(c, P, {
    r: [
      [-4, 2],
      [-1, 4],
      [-1, 4],
    ],
  });
  const pie: P3 = [v[0], v[1], 0];
  linea(c, ...P(v), ...P(pie), { color: A.ink3, w: 1, dash: [4, 3] });
  linea(c, ...P(O), ...P(pie), { color: A.ink3, w: 1.2, dash: [4, 3], a: 0.8 });
  flecha3d(c, P, O, v, COL.A, { w: 2.2 });

  const [th, ph] = [Math.atan2(v[1], v[0]), Math.acos(v[2] / largo(v))];
  con(c, vis(m.u, m.k, 3, 4, 0.3), () => {
    const enSuelo = (r: number, t: number): P3 => [r * Math.cos(t), r * Math.sin(t), 0];
    const deZ = (r: number, t: number): P3 => [
      r * Math.sin(t) * Math.cos(th),
      r * Math.sin(t) * Math.sin(th),
      r * Math.cos(t),
    ];
    const o = { color: COL.arco, w: 1.8 };
    trazo(
      c,
      curva(P, (t) => enSuelo(1.8, th * t)),
      1,
      o,
    );
    trazo(
      c,
      curva(P, (t) => deZ(1.8, ph * t)),
      1,
      o,
    );
    const [tx, ty] = P(enSuelo(2.5, th / 2));
    const [fx, fy] = P(deZ(2.4, ph / 2));
    formula(c, [{ griega: 'θ' }], tx - 5, ty + 6, { tam: 17, color: COL.arco });
    formula(c, [{ griega: 'φ' }], fx + 4, fy + 6, { tam: 17, color: COL.arco });
  });

  const [vx, vy] = P(v);
  rot(c, 'v_1', vx + 8, vy - 6, COL.A);
  asa(c, [vx, vy], Math.min(m.entra([2, 0.12, 0.18]), 1 - m.entra([2, 0.86, 0.9])), COL.A);
  const mira = Math.min(m.entra([1, 0.78, 0.82]), 1 - m.entra([2, 0.05, 0.1]));
  icono(c, 'fa-solid fa-crosshairs', ...P(centro), 18, A.copper, { a: mira });
  zonas.punta = [vx - 5, vy - 5, 10, 10];
}

/** Two vectors, the parallelogram that they span and their product. */
function vistaB(c: Lienzo, [x, y]: Caja, p: number): void {
  const P = camara(x + 260, y + 213, 19, -105, 35);
  espacio(c, P, {
    r: [
      [-1, 7],
      [-1, 5],
      [-1, 12],
    ],
    numeros: 'yz',
  });
  const lejos = mas(A1, B1);
  poli(c, [P(O), P(A1), P(lejos), P(B1)], { fill: SOMBRA, a: p });
  for (const de of [A1, B1]) linea(c, ...P(de), ...P(lejos), { color: COL.res, w: 1.2, dash: [5, 3], a: p });
  flecha3d(c, P, O, A1, COL.A, { w: 2.2 });
  flecha3d(c, P, O, B1, COL.B, { w: 2.2 });
  flecha3d(c, P, O, C1, COL.res, { w: 2.4, p });
  const [[ax, ay], [bx, by], [cx, cy], [mx, my]] = [P(A1), P(B1), P(C1), P([lejos[0] / 2, lejos[1] / 2, 0])];
  rot(c, 'A_1', ax + 10, ay + 16, COL.A, { tam: 13, valor: [{ n: 6 }] });
  rot(c, 'B_1', bx + 6, by - 12, COL.B, { tam: 13, valor: [{ n: 4 }] });
  rot(c, 'C_1', cx + 12, cy + 14, COL.res, { tam: 13, a: (p - 0.7) / 0.3 });
  txt(c, 'área = 12', mx, my, { size: 11, w: 600, color: COL.res, align: 'center', a: (p - 0.6) / 0.4 });
}

/** A force, where it is applied and its moment. */
function vistaC(c: Lienzo, [x, y]: Caja, p: number): void {
  const P = camara(x + 340, y + 96, 15.5, ...ISO);
  espacio(c, P, {
    r: [
      [-1, 3],
      [-7, 3],
      [-8, 5],
    ],
    numeros: 'yz',
    lado: { x: [-14, -6] },
  });
  poli(c, [P(O), P(R1), P(mas(R1, F1)), P(F1)], { fill: SOMBRA });
  flecha3d(c, P, O, R1, COL.A, { w: 2.2 });
  flecha3d(c, P, O, F1, COL.rojo, { w: 2.2 });
  flecha3d(c, P, O, M1, COL.res, { w: 2.4, p });
  const [[rx, ry], [fx, fy], [mx, my]] = [P(R1), P(F1), P(M1)];
  const vale = (v: P3, u: string) => ({ tam: 12, valor: [{ n: coma(largo(v), 3) }, { u }] });
  rot(c, 'r_1', rx + 10, ry + 16, COL.A, vale(R1, 'm'));
  rot(c, 'F_1', fx - 12, fy + 4, COL.rojo, { ...vale(F1, 'N'), align: 'right' });
  rot(c, 'M', mx - 16, my + 6, COL.res, { align: 'right', a: (p - 0.7) / 0.3 });
}

const X = 726;
const VISTAS = ['Vista oblicua', 'Desde arriba: plano xy', 'De frente: plano xz', 'De perfil: plano yz'];

/** What stands beside the region: what the buttons open, and what comes out, large enough to read. */
function columna(c: Lienzo, m: Momento): Zonas {
  const zonas: Zonas = {};
  const cual = ['desde arriba', 'de frente', 'de perfil'].filter((s) => m.u >= m.en([0, s])).length;
  const menu = m.ve([0, 'elija'], [1]);
  con(c, menu, () => {
    txt(c, 'El botón del cubo', X, 176, { size: 20, w: 500, color: C.mut });
    c.translate(X, 196);
    c.scale(1.9, 1.9);
    menuApp(
      c,
      0,
      0,
      VISTAS.map((s, i) => [`fa-solid fa-${i ? 'square' : 'cube'}`, s] as const),
      { w: 230, fh: 26, marca: cual || -1 },
    );
  });

  const panel = m.ve([1, 'en el centro'], [2]);
  const [, y] = modalApp(c, X, 190, 400, 180, 'Centro de la vista', { a: panel, icono: 'fa-solid fa-crosshairs' });
  con(c, panel, () => {
    const enPunta = m.u >= m.en([1, 0.78]);
    const donde = enPunta ? '(−1; 2; 2)' : '(0; 0; 0)';
    formula(c, piezasDe(donde), X + 24, y + 46, { tam: 24, color: A.ink });
    botonApp(c, 'En el origen', X + 24, y + 78, { tipo: 'sec', size: 17, h: 40 });
    zonas.enPunta = botonApp(c, 'En la punta', X + 190, y + 78, {
      ...{ tipo: enPunta ? 'primario' : 'sec', size: 17, h: 40 },
    });
  });

  const mueve = m.ve([2, 0.1], [3]);
  const alto = m.u >= m.en([2, 'Eje']);
  const plano = m.u >= m.en([2, 'Plano']) && !alto;
  carta(c, X, 190, 480, 84, 'fa-solid fa-up-down-left-right', 'Plano', 'cambian x, y', C.acentoHi, mueve, {
    ...{ activa: plano, size: 24, sub: 19 },
  });
  carta(c, X, 296, 480, 84, 'fa-solid fa-up-down', 'Eje z', 'cambia solo z', C.cobre, mueve, {
    ...{ activa: alto, size: 24, sub: 19 },
  });

  const v = puntaDe(m);
  const dice1 = (s: string, y: number, a: number, tam = 30): void => {
    formula(c, piezasDe(s), X, y, { tam, a });
  };
  dice1(`v_1 = (${v.map((q) => coma(q)).join('; ')})`, 440, m.ve([3, 0.06], [4]));
  const th = m.ve([3, 'gira'], [4]);
  const ph = m.ve([3, 'baja'], [4]);
  dice1(`θ = ${coma(ang(v[0], v[1]))}°`, 226, th);
  txt(c, 'desde el eje x, sobre el piso', X, 258, { size: 20, w: 500, color: C.mut, a: th });
  dice1(`φ = ${coma(Math.acos(v[2] / largo(v)) / GR)}°`, 326, ph);
  txt(c, 'desde el eje z', X, 358, { size: 20, w: 500, color: C.mut, a: ph });

  const cruzado = m.ve([4, 'producto'], [5]);
  formula(c, [...nom('A_1'), { op: '×' }, ...nom('B_1'), ...piezasDe('= (0; 0; 12)')], X, 226, { tam: 30, a: cruzado });
  dice1('|A_1 × B_1| = 12', 296, m.ve([4, 'mide'], [5]));

  const momento = m.entra([5, 0.12]);
  formula(c, [...nom('M'), { op: '=' }, ...nom('r_1'), { op: '×' }, ...nom('F_1')], X, 226, { tam: 36, a: momento });
  const comps: Pieza[] = [...piezasDe(`= (${M1.map((q) => coma(q)).join('; ')})`), { u: 'N·m' }];
  formula(c, comps, X, 290, { tam: 30, a: m.entra([5, 0.7]) });
  dice1(`|M| = ${coma(largo(M1), 3)} N·m`, 350, m.entra([5, 0.82]));
  const ojo = m.entra([5, 0.9]);
  con(c, ojo, () => {
    parrafo(c, 'Perpendicular a las dos.', X, 400, 470, { size: 20, color: C.mut });
  });
  return zonas;
}

export const cap56 = escena(56, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const suyas: Zonas = {};
      const [b, f] = [m.en([4]), m.en([5])];
      const p = m.entra([4, 'producto', 0.7]);
      const pM = m.entra([5, 'la posición', 0.86]);
      const en3d = m.u >= m.en([0, 0.1]);
      const v = puntaDe(m);
      const sel = (en: number): boolean => m.u >= m.en([4, en]) && p < 1;
      const filas =
        m.u < b
          ? [filaVec('v_1', COL.A, v.map(Math.round).slice(0, en3d ? 3 : 2))]
          : m.u < f
            ? [filaVec('A_1', COL.A, A1, { sel: sel(0.02) }), filaVec('B_1', COL.B, B1, { sel: sel(0.05) })]
            : [filaVec('r_1', COL.A, R1, { u: 'm' }), filaVec('F_1', COL.rojo, F1, { u: 'N' })];
      const salida =
        m.u < f
          ? {
              piezas: frases(piezasDe('A_1 × B_1 = (0; 0; 12)'), piezasDe('|A_1 × B_1| = 12'), piezasDe('θ = 30°')),
              a: m.u < b ? 0 : p,
            }
          : {
              piezas: frases(
                [...piezasDe('r_1 × F_1 = (5; −6; −7)'), { u: 'N·m' }],
                piezasDe(`|r_1 × F_1| = ${coma(largo(M1), 3)} N·m`),
              ),
              a: pM,
            };
      const mano = m.u >= m.en([2, 'Eje']) ? 'ejez' : 'plano';
      const zonas = regionVec(c, IZQ, ARRIBA, 640, {
        modo: en3d ? '3d' : '2d',
        alto: 464,
        tam: 11,
        alturaPlano: 240,
        on: { [mano]: true, girar: m.u >= m.en([0, 'Gire']) && m.u < m.en([0, 'elija']) },
        plano: (c, r) => {
          if (en3d) con(c, 1 - m.entra([4, 0, 0.05]), () => vistaA(c, r, m, suyas));
          else {
            const E = planoVec(c, r, { x0: -8, x1: 8, yc: 1 });
            vec(c, E, [0, 0], [v[0], v[1]], COL.A);
            rot(c, 'v_1', E.X(v[0]) - 10, E.Y(v[1]) - 4, COL.A, { align: 'right' });
          }
          con(c, m.ve([4, 0.03], [5]), () => vistaB(c, r, p));
          con(c, m.entra([5, 0.02]), () => vistaC(c, r, pM));
        },
        tabla: { filas },
        res: [salida],
      });
      lemas(c, m, [
        ['los vectores, en el espacio', 'cube'],
        ['el centro de la vista', 'crosshairs'],
        ['dos maneras de mover', 'up-down-left-right'],
        ['dos ángulos', 'compass'],
        ['el producto cruz', 'xmark'],
        ['el momento de una fuerza', 'rotate'],
      ]);
      return { ...zonas, ...suyas, ...columna(c, m) };
    },
    raton: [
      [[0, 0.1], '3D', true],
      [[0, 'Gire'], [300, 290], true],
      [
        [0, 0.5],
        [440, 270],
      ],
      [[0, 'elija'], 'vistas', true],
      [[1, 'la lupa'], 'acercar', true],
      [[1, 'en el centro'], 'centro', true],
      [[1, 0.77], 'enPunta', true],
      [[2, 'Plano'], 'plano', true],
      [[2, 'la lleva'], 'punta', true, [2, 0.66]],
      [[2, 'Eje'], 'ejez', true],
      [[2, 'la sube'], 'punta', true, [2, 0.95]],
      [[4, 0.08], 'A × B', true],
    ],
  }),
});
