import { rozamientoCuerpo } from '../../math/fisica/fuerzas/cuerpo';
import { veredicto } from '../../math/fisica/fuerzas/veredicto';
import { VEREDICTO } from '../../regions/vectores/fisica/colores';
import { PLANTILLAS } from '../../regions/vectores/fisica/plantillas';
import { escena } from '../escena';
import { box, circulo, flecha, linea } from '../kit/formas';
import { formula } from '../kit/formula';
import { A, C } from '../kit/paletas';
import { type ArticuloMenu, menuApp } from '../kit/piezas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { bloque } from '../kit/simbolos';
import { ancho, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import { poli } from '../pintores/poli';
import { lemas } from '../pintores/rotulo';
import { COL, coma, GR, rot } from '../pintores/vectores/comun';
import { type Mapa, planoVec, vec } from '../pintores/vectores/plano';
import { regionVec } from '../pintores/vectores/region';
import { filaVec } from '../pintores/vectores/tabla';
import type { Caja, Lienzo, Punto, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { ARRIBA, asa, IZQ } from './pintores/columna';

const [W, T1, T2] = PLANTILLAS[0]!.fuerzas;
const PESO: Punto = [0, -122];
const dir = (g: number): Punto => [Math.cos(g * GR), Math.sin(g * GR)];
const [U1, U2] = [dir(T1!.dir!), dir(T2!.dir!)];
// both tensions hold the weight and cancel sideways
const D = U1[0] * U2[1] - U2[0] * U1[1];
const [M1, M2] = [(-U2[0] * 122) / D, (U1[0] * 122) / D];
const por = (k: number, [x, y]: Punto): Punto => [k * x, k * y];
const [F1, F2] = [por(M1, U1), por(M2, U2)];

/** The second tension while somebody drags its tip away, until it is found again. */
const segunda = (m: Momento): Punto => {
  const va = m.entra([3, 0.08, 0.34]) * (1 - m.entra([3, 'vuelve', 0.78]));
  return [lerp(F2[0], 100, va), lerp(F2[1], 60, va)];
};

/** What the drawing says of its forces. */
function insignia(c: Lienzo, x: number, y: number, texto: string, color: keyof typeof VEREDICTO, sub = ''): Caja {
  const { fondo, borde, letra } = VEREDICTO[color];
  const w = Math.max(ancho(c, texto, 15, 700), sub ? ancho(c, sub, 12, 400) : 0) + 24;
  const h = sub ? 42 : 28;
  box(c, x, y, w, h, { r: 6, fill: fondo, stroke: borde, lw: 1.5 });
  txt(c, texto, x + 12, y + 14.5, { size: 15, w: 700, color: letra });
  txt(c, sub, x + 12, y + 31, { size: 12, w: 400, color: letra });
  return [x, y, w, h];
}

/** The traffic light and its two cables. */
function semaforo(c: Lienzo, E: Mapa, a: number): void {
  con(c, a, () => {
    const [x, y, w] = E.r;
    const techo = E.Y(112);
    for (let i = 0; i < w - 40; i += 12) {
      linea(c, x + 20 + i, techo, x + 28 + i, techo - 8, { color: A.ink3, w: 1, cap: 'butt' });
    }
    linea(c, x + 20, techo, x + w - 20, techo, { color: '#1f2937', w: 2.4 });
    const o = [E.X(0), E.Y(0)] as const;
    for (const [ux, uy] of [U1, U2]) {
      linea(c, ...o, E.X((112 * ux) / uy), techo, { color: '#6b4a2b', w: 2 });
    }
    const alto = y + E.r[3] - 22 - E.Y(-38);
    box(c, o[0] - 15, E.Y(-38), 30, alto, { r: 4, fill: '#2b3544' });
    for (const [i, color] of ['#ef4444', '#f59e0b', '#22c55e'].entries()) {
      circulo(c, o[0], E.Y(-38) + (alto * (i + 0.5)) / 3, 7, { fill: color });
    }
  });
}

function colgado(c: Lienzo, r: Caja, m: Momento, zonas: Zonas): void {
  const unido = m.entra([2, 'Polígono', 0.6]) * (1 - m.entra([3, 0, 0.07]));
  const E = planoVec(c, r, {
    ...{ x0: -lerp(372, 205, unido), x1: lerp(372, 205, unido), yc: lerp(0, -61, unido), paso: 20, cada: 5, menor: 20 },
    ...{ rotX: [{ v: 'x' }, { u: '(N)' }], rotY: [{ v: 'y' }, { u: '(N)' }] },
  });
  semaforo(c, E, 1 - unido);
  const f2 = segunda(m);
  const fuerzas = [
    { nombre: 'w_1', F: PESO, cola: [0, 0], color: W!.color, lado: [10, 0] },
    { nombre: 'T_1', F: F1, cola: PESO, color: T1!.color, lado: [-24, -10] },
    { nombre: 'T_2', F: f2, cola: [PESO[0] + F1[0], PESO[1] + F1[1]], color: T2!.color, lado: [12, 0] },
  ] as const;
  for (const { nombre, F, cola, color, lado } of fuerzas) {
    const de: Punto = por(unido, [cola[0], cola[1]]);
    const a: Punto = [de[0] + F[0], de[1] + F[1]];
    vec(c, E, de, a, color, { w: 2.8 });
    const medio = lerp(1, 0.5, unido);
    rot(c, nombre, E.X(lerp(de[0], a[0], medio)) + lado[0], E.Y(lerp(de[1], a[1], medio)) + lado[1], color);
  }
  const punta: Punto = [E.X(f2[0]), E.Y(f2[1])];
  asa(c, punta, m.ve([3, 0.06], [3, 'Equilibrar']), T2!.color);
  zonas.punta = [punta[0] - 5, punta[1] - 5, 10, 10];
  const v = veredicto([PESO, F1, f2], { unidad: 'N' });
  con(c, m.entra([1, 'el letrero']), () => {
    zonas.letrero = insignia(c, r[0] + 14, r[1] + r[3] - 42, v.texto, v.color);
  });
}

/** A block on a ramp that somebody lifts. */
function rampa(c: Lienzo, [x, y, w, h]: Caja, m: Momento, zonas: Zonas): void {
  const th = Math.round(lerp(20, 30, m.entra([4, 'levante', 0.96])));
  const res = rozamientoCuerpo({ theta: th, muS: 0.45, muK: 0.3, masa: 25, fuerzas: [[0, -245]] });
  if (!res.ok) return;
  const [u, n]: [Punto, Punto] = [
    [Math.cos(th * GR), -Math.sin(th * GR)],
    [-Math.sin(th * GR), -Math.cos(th * GR)],
  ];
  const V: Punto = [x + 262, y + h - 40];
  const T: Punto = [V[0] + 330 * u[0], V[1] + 330 * u[1]];
  poli(c, [V, T, [T[0], V[1]]], { fill: 'rgba(100,116,139,.16)', stroke: A.ink2, lw: 1.6 });
  linea(c, x + 12, V[1], x + w - 12, V[1], { color: A.ink3, w: 1.4 });
  formula(c, piezasDe(`θ = ${th}°`), V[0] + 56, V[1] - 6, { tam: 15, color: COL.arco });
  const baja = res.estado === 'desliza' ? 45 * m.entra([4, 0.72, 0.99]) : 0;
  const S: Punto = [V[0] + (190 - baja) * u[0], V[1] + (190 - baja) * u[1]];
  bloque(c, ...S, 46, 40, { ang: th * GR });
  const P: Punto = [S[0] + 20 * n[0], S[1] + 20 * n[1]];
  const k = 0.3;
  const sale = (d: Punto, F: number, color: string, nombre: string, de: Punto, lado: Punto): void => {
    const fin: Punto = [de[0] + k * F * d[0], de[1] + k * F * d[1]];
    flecha(c, ...de, ...fin, { color, w: 2.6, punta: 11 });
    rot(c, nombre, fin[0] + lado[0], fin[1] + lado[1], color, { tam: 15 });
  };
  sale([0, 1], 245, W!.color, 'w_1', P, [8, 4]);
  sale(n, res.N, '#0a7b5c', 'N', P, [-20, 0]);
  sale(u, res.f, '#a1201f', 'f', S, [6, 16]);
  asa(c, T, m.ve([4, 'levante'], [4, 0.99]), COL.A);
  zonas.cumbre = [T[0] - 5, T[1] - 5, 10, 10];
  const color = res.estado === 'desliza' ? 'rojo' : 'verde';
  const texto =
    res.estado === 'desliza'
      ? `RESBALA plano abajo · |a| = ${coma(Math.abs(res.aceleracion ?? 0), 3)} m/s²`
      : `${res.veredicto} · a = 0`;
  const signo = res.estado === 'desliza' ? '>' : '<';
  const sub = `lo empuja ${coma(Math.abs(res.motriz))} N ${signo} μs·N = ${coma(res.tope)} N`;
  zonas.letrero = insignia(c, x + 14, y + 12, texto, color, sub);
}

const X = 726;

/** What the drawing found, large enough to read. */
function columna(c: Lienzo, m: Momento): Zonas {
  const zonas: Zonas = {};
  const menu = m.ve([0, 'Física'], [1]);
  con(c, menu, () => {
    const marca = m.u >= m.en([0, 'un semáforo']) ? 0 : -1;
    const filas = PLANTILLAS.map(({ nombre, icono }) => [`fa-solid fa-${icono}`, nombre] as const);
    txt(c, 'Plantillas de física', X, 152, { size: 18, w: 500, color: C.mut });
    c.translate(X, 168);
    c.scale(1.7, 1.7);
    const [una] = menuApp(c, 0, 0, filas, { w: 286, fh: 25, marca });
    zonas.plantilla = [X + 1.7 * una![0], 168 + 1.7 * una![1], 1.7 * una![2], 1.7 * una![3]];
  });
  const pon = (s: string, y: number, a: number, color: string): void => {
    formula(c, piezasDe(s), X + 10, y, { tam: 36, a, color });
  };
  const halladas = m.ve([1, 'las dos'], [2]);
  pon(`T_1 = ${coma(M1)} N`, 240, halladas, '#f0a35e');
  pon(`T_2 = ${coma(M2)} N`, 310, halladas, '#f484ac');
  pon('w_1 = 122 N', 380, halladas, C.acentoHi);
  const deFisica = (items: readonly ArticuloMenu[], y: number, marca: number, a: number): Caja => {
    let una: Caja = [0, 0, 0, 0];
    con(c, a, () => {
      txt(c, 'El botón Física', X, y - 18, { size: 18, w: 500, color: C.mut });
      c.translate(X, y);
      c.scale(1.9, 1.9);
      una = menuApp(c, 0, 0, items, { w: 220, fh: 25, marca })[marca] ?? una;
    });
    return [X + 1.9 * una[0], y + 1.9 * una[1], 1.9 * una[2], 1.9 * una[3]];
  };
  const unido = m.u >= m.en([2, 'Polígono']);
  const vistas = ['Escena', 'DCL', 'Polígono'].map(
    (s, i): ArticuloMenu => [`fa-${(i === 2) === unido && i !== 1 ? 'solid fa-circle-dot' : 'regular fa-circle'}`, s],
  );
  zonas.poligono = deFisica(vistas, 190, 2, m.ve([2, 0.04], [3]));
  const v = veredicto([PESO, F1, segunda(m)], { unidad: 'N' });
  const falta = m.ve([3, 0.06], [4]);
  con(c, falta, () => {
    txt(c, 'Las fuerzas suman', X + 10, 200, { size: 22, w: 500, color: C.mut });
    const bien = v.estado === 'equilibrio';
    pon(`${coma(v.modulo, 1)} N`, 254, 1, bien ? C.ok : C.mal);
  });
  zonas.equilibrar = deFisica(
    [
      ['fa-solid fa-scale-balanced', 'Equilibrar'],
      ['fa-solid fa-question', 'Marcar incógnita'],
      ['fa-solid fa-list-ol', 'Resolver en la hoja'],
    ],
    330,
    0,
    m.ve([3, 0.5], [4]),
  );
  const rampa = m.entra([4, 0.1]);
  pon('μ_s = 0,45', 220, rampa, C.ink);
  con(c, rampa, () => {
    txt(c, 'El rozamiento aguanta hasta', X + 10, 290, { size: 22, w: 500, color: C.mut });
    pon(`θ = ${coma(Math.atan(0.45) / GR, 1)}°`, 342, 1, C.cobre);
  });
  return zonas;
}

export const cap57 = escena(57, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const suyas: Zonas = {};
      const hay = m.u >= m.en([0, 0.92]);
      const enRampa = m.u >= m.en([4]);
      const f2 = segunda(m);
      const cuelga = [
        filaVec('w_1', W!.color, PESO, { u: 'N' }),
        filaVec('T_1', T1!.color, F1, { u: 'N' }),
        filaVec('T_2', T2!.color, f2, { u: 'N' }),
      ];
      const zonas = regionVec(c, IZQ, ARRIBA, 640, {
        barra: hay ? 'fisica' : 'plano',
        escala: hay ? { valor: enRampa ? '50' : '1', auto: true } : undefined,
        on: { fisica: m.u >= m.en([0, 'Física']) && !hay },
        alturaPlano: 240,
        tam: 12,
        plano: (c, r) => {
          if (enRampa) rampa(c, r, m, suyas);
          else if (hay) colgado(c, r, m, suyas);
          else planoVec(c, r, { x0: -14, x1: 14, yc: 0 });
        },
        tabla: { filas: enRampa ? [filaVec('w_1', W!.color, [0, -245], { u: 'N' })] : hay ? cuelga : [] },
      });
      lemas(c, m, [
        ['fuerzas en equilibrio', 'scale-balanced'],
        ['las tensiones, halladas', 'check'],
        ['el polígono de fuerzas', 'draw-polygon'],
        ['cuánto falta', 'hand-pointer'],
        ['el plano inclinado', 'mound'],
      ]);
      return { ...zonas, ...suyas, ...columna(c, m) };
    },
    focos: [['letrero', [1, 'el letrero'], [2]]],
    raton: [
      [[0, 'Física'], 'fisica', true],
      [[0, 'un semáforo'], 'plantilla', true],
      [[2, 0.04], 'fisica', true],
      [[2, 'Polígono'], 'poligono', true],
      [[3, 0.06], 'punta', true, [3, 0.36]],
      [[3, 0.48], 'fisica', true],
      [[3, 'Equilibrar'], 'equilibrar', true],
      [[4, 'levante'], 'cumbre', true, [4, 0.97]],
    ],
  }),
});
