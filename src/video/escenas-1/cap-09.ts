import { escena } from '../escena';
import { cifra, curva, punto } from '../kit/ejes';
import { F } from '../kit/escenario';
import { box, circulo, linea } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { etiqueta, pill, txt } from '../kit/texto';
import { clamp, lerp } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import { deslizador } from '../pintores/deslizador';
import { estado } from '../pintores/estado';
import { grafica } from '../pintores/grafica';
import { tema } from '../pintores/tema';
import type { Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';

const V0 = 20;
const G = 9.8;
const rad = (g: number): number => (g * Math.PI) / 180;
const grados = (m: Momento): number => lerp(30, 60, m.entra([1, 0.15, 0.85]));
const hecho = (m: Momento): number => m.en([0, 0.32]);

/** The time of the flight: it runs with the film's own seconds. */
function tiempo(m: Momento): number {
  const vuelo = (2 * V0 * Math.sin(rad(grados(m)))) / G;
  return clamp((m.u - m.en([3, 0.2])) * m.k.dur, 0, vuelo);
}

const cos2: readonly Pieza[] = [{ f: 'cos' }, { sup: [{ n: 2 }] }, { griega: 'θ' }];
const TRAYECTORIA: readonly Pieza[] = [
  { v: 'y' },
  { op: '=' },
  { v: 'x' },
  { f: 'tan' },
  { griega: 'θ' },
  { op: '−' },
  {
    frac: [
      [{ v: 'g' }, { v: 'x' }, { sup: [{ n: 2 }] }],
      [{ n: 2 }, { v: 'v' }, { sub: [{ n: 0 }] }, { sup: [{ n: 2 }] }, ...cos2],
    ],
  },
];

/** The region of controls: each answers its place. */
function controles(c: Lienzo, m: Momento, a: number): Zonas {
  const [x, y, w, h] = [232, 306, 270, 262];
  const rotulo = (s: string, rx: number, ry: number): void =>
    txt(c, s, rx, ry, { size: 9.5, w: 500, color: A.ink2, align: 'center' });
  const giro = 0.3 * Math.sin(m.lt * 0.9);
  con(c, a, () => {
    box(c, x, y, w, h, { r: 8, fill: A.surface, stroke: A.line, lw: 1, sombra: 8, sombraColor: 'rgba(20,30,45,.14)' });
    const k = 0.75 * Math.PI * (0.35 + giro) - Math.PI / 2;
    circulo(c, x + 52, y + 50, 27, { fill: A.sunk, stroke: A.lineStrong, lw: 1.5 });
    linea(c, x + 52, y + 50, x + 52 + 22 * Math.cos(k), y + 50 + 22 * Math.sin(k), { color: A.accent, w: 4 });
    rotulo('masa', x + 52, y + 92);
    const si = m.u > m.en([2, 0.42]);
    box(c, x + 118, y + 38, 44, 24, { r: 12, fill: si ? A.accent : A.lineStrong });
    circulo(c, x + (si ? 150 : 130), y + 50, 9, { fill: '#ffffff' });
    rotulo('con aire', x + 140, y + 92);
    box(c, x + 188, y + 37, 70, 26, { r: 5, fill: A.surface, stroke: A.line, lw: 1 });
    txt(c, 'Tierra', x + 196, y + 50.5, { size: 11, w: 500, color: A.ink });
    icono(c, 'fa-solid fa-caret-down', x + 246, y + 50, 9, A.ink2);
    rotulo('planeta', x + 223, y + 92);
    box(c, x + 16, y + 112, 92, 92, { r: 6, fill: A.sunk, stroke: A.line, lw: 1 });
    linea(c, x + 62, y + 112, x + 62, y + 204, { color: A.line, w: 1 });
    linea(c, x + 16, y + 158, x + 108, y + 158, { color: A.line, w: 1 });
    circulo(c, x + 78 + 60 * giro, y + 146, 6, { fill: A.accent });
    rotulo('viento', x + 62, y + 216);
    const t = tiempo(m);
    const corre = t > 0;
    box(c, x + 122, y + 130, 34, 34, { r: 17, fill: A.accent });
    icono(c, corre ? 'fa-solid fa-pause' : 'fa-solid fa-play', x + 139, y + 147, 14, '#ffffff');
    box(c, x + 166, y + 145, 92, 4, { r: 2, fill: A.line });
    if (corre) box(c, x + 166, y + 145, 92 * clamp(t / 3.6, 0, 1), 4, { r: 2, fill: A.accent });
    txt(c, `t = ${t.toFixed(2)} s`, x + 190, y + 180, {
      size: 12,
      w: 400,
      font: F.mono,
      color: A.ink,
      align: 'center',
    });
    rotulo('tiempo', x + 190, y + 216);
  });
  return {
    controles: [x, y, w, h],
    perilla: [x + 20, y + 18, 64, 64],
    interruptor: [x + 114, y + 34, 52, 32],
    lista: [x + 184, y + 33, 78, 34],
    pad: [x + 12, y + 108, 100, 100],
    juega: [x + 122, y + 130, 34, 34],
    reproductor: [x + 116, y + 122, 148, 70],
  };
}

export const cap09 = escena(9, {
  draw: toma(PARTE, {
    ventana: (m) => {
      const hay = m.u > hecho(m);
      const despues = m.entra([2, 0.1, 0.2]);
      return {
        lateral: 'Variables',
        marcar: m.u > m.en([0, 0.22]) && m.u < hecho(m) - 0.01 ? 'Deslizador' : undefined,
        estado: estado([hay, m.u > m.en([0, 0.6]), m.u > m.en([2, 0.05])].filter(Boolean).length),
        variables: hay
          ? [
              ['θ', `${Math.round(grados(m))} °`],
              ['g', '9.8 m/s²', despues],
              ['t', `${tiempo(m).toFixed(2)} s`, despues],
            ]
          : [],
      };
    },
    hoja: (c, m) => {
      const en = hecho(m);
      const g = grados(m);
      const fila = deslizador(c, 240, 284, 'θ', g / 90, String(Math.round(g)), '°', {
        a: m.u > en ? Math.min(1, (m.u - en) / 0.015) : 0,
        sel: m.u < m.en([1]),
      });
      const apagada = 1 - 0.75 * m.ve([2], [3]);
      const a = m.entra([0, 0.6, 0.7]) * apagada;
      const { E, caja } = grafica(
        c,
        [514, 304, 338, 262],
        { x: [0, 45], y: [0, 18] },
        {
          a,
          pasoX: 10,
          pasoY: 5,
          rotX: 'x (m)',
          rotY: 'y (m)',
          entrada: 'y(x)',
        },
      );
      const R = (V0 ** 2 * Math.sin(2 * rad(g))) / G;
      const y = (x: number): number => x * Math.tan(rad(g)) - (G * x * x) / (2 * V0 ** 2 * Math.cos(rad(g)) ** 2);
      curva(c, E, y, 0, R, 1, { a, color: A.accent, w: 2.2 });
      const t = tiempo(m);
      const x = V0 * Math.cos(rad(g)) * t;
      punto(c, E.X(x), E.Y(Math.max(0, y(x))), null, { a, color: A.copper, r: 5 });
      return {
        fila: fila.caja,
        pomo: [fila.pomo[0] - 8, fila.pomo[1] - 8, 16, 16],
        grafica: caja,
        cae: [E.X(R) - 3, E.Y(0) - 3, 6, 6],
        ...controles(c, m, m.entra([2, 0, 0.08])),
      };
    },
    encima: (c, m, z, zonas) => {
      const si = m.u > m.en([1, 0.15]);
      tema(c, TRAYECTORIA, { tam: 26, a: m.ve([0, 0.6], [2]), marca: si ? [4, 6] : -1 });
      con(c, m.ve([1, 0.15], [2]), () => {
        const redondo = Math.round(grados(m));
        const R = (V0 ** 2 * Math.sin(2 * rad(redondo))) / G;
        const [x, y] = zonas.cae!;
        const s = `θ = ${redondo}°  ·  alcance ${cifra(Number(R.toFixed(1)))} m`;
        etiqueta(c, s, 240, 400, x + 3, y + 3, 1, C.cobre);
        pill(c, 'v₀ = 20 m/s  ·  g = 9,8 m/s²', 240, 446, { size: 15, fill: 'rgba(11,17,24,.94)', stroke: C.linea });
      });
      const corre = `${tiempo(m).toFixed(2)}`;
      tema(c, [{ v: 't' }, { op: '=' }, { n: corre }, { u: 's' }], { tam: 34, a: m.entra([3, 0.15]), marca: 2 });
      const lateral = z?.lateral;
      return lateral && { enlace: [lateral[0] - 4, lateral[1] - 4, lateral[2] + 8, 92] };
    },
    cerca: [
      [[230, 258, 640, 296], [1]],
      ['controles', [2]],
      [undefined, [2, 0.76]],
      [[230, 258, 640, 296], [3]],
    ],
    focos: [
      ['cinta:Deslizador', [0, 0.12], [0, 0.36]],
      ['controles', [2, 0.04], [2, 0.22]],
      ['perilla', [2, 0.22], [2, 0.36]],
      ['interruptor', [2, 0.36], [2, 0.48]],
      ['lista', [2, 0.48], [2, 0.6]],
      ['pad', [2, 0.6], [2, 0.76]],
      ['enlace', [2, 0.78], [3], C.acento],
      ['reproductor', [3, 0.05]],
    ],
    rotulos: [
      ['Inicio › Deslizador', 'cinta:Deslizador', [0, 0.12], [0, 0.4], { color: C.cobre, lado: 'izq', y: 270 }],
      ['una variable que se cambia arrastrando', 'fila', [0, 0.42], [1], { lado: 'der' }],
      ['la región Controles', 'controles', [2, 0.04], [2, 0.22], { lado: 'der', color: C.cobre }],
      ['perilla', 'perilla', [2, 0.22], [2, 0.36], { lado: 'der', color: C.cobre }],
      ['interruptor', 'interruptor', [2, 0.36], [2, 0.48], { lado: 'der', color: C.cobre }],
      ['lista', 'lista', [2, 0.48], [2, 0.6], { lado: 'der', color: C.cobre }],
      ['pad XY', 'pad', [2, 0.6], [2, 0.76], { lado: 'der', color: C.cobre }],
      ['enlazados con la hoja', 'enlace', [2, 0.78], [3], { icono: 'fa-solid fa-link', lado: 'izq' }],
      ['▶ hace correr el tiempo t', 'reproductor', [3, 0.1], undefined, { lado: 'der', color: C.cobre }],
    ],
    raton: [
      [[0, 0.28], 'cinta:Deslizador', true],
      [[1, 0.13], 'pomo', false, [1, 0.9]],
      [[3, 0.15], 'juega', true, [3, 0.5]],
    ],
  }),
});
