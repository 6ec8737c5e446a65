import '../../src/kits/plano';
import '../../src/math/curvas/trazos-plano';
import '../../src/math/vectores/rotulos';
import { el } from '../../src/kits/dom';
import type { ConfPlano, ObjetoPlano, OpcionesPlano, P2, Plano } from '../../src/kits/plano/tipos';

const curva = (f: (x: number) => number, a: number, b: number, n = 300): P2[] =>
  Array.from({ length: n + 1 }, (_, i) => {
    const x = a + ((b - a) * i) / n;
    return [x, f(x)];
  });

interface Muestra {
  titulo: string;
  cfg: ConfPlano;
  op: OpcionesPlano;
  objs: ObjetoPlano[];
}

const MUESTRAS: Muestra[] = [
  {
    titulo: 'Funciones',
    cfg: { view: { x0: -7, x1: 7, y0: -3.4, y1: 3.4 }, xlab: 'x', ylab: 'y' },
    op: { rotulosColocados: true, leyenda: true, titulo: 'Senos y cosenos' },
    objs: [
      { tipo: 'area', id: 'a', pts: [[0, 0], ...curva(Math.sin, 0, Math.PI, 60)], color: 'var(--ok)', nombre: 'Área' },
      {
        tipo: 'linea',
        id: 'f',
        pts: curva(Math.sin, -20, 20, 800),
        color: 'var(--accent)',
        nombre: 'sen x',
        rotular: true,
      },
      {
        ...{ tipo: 'linea', id: 'g', pts: curva((x) => 2 * Math.cos(x / 2), -20, 20, 800), color: 'var(--copper)' },
        ...{ nombre: '2 cos(x/2)', rotular: true, estilo: 'dash' },
      },
      {
        tipo: 'linea',
        id: 'h',
        pts: curva((x) => 0.1 * x * x - 1, -20, 20),
        color: 'var(--bad)',
        nombre: 'p_1',
        rotular: true,
        nombreSub: true,
      },
      {
        tipo: 'puntos',
        id: 'p',
        pts: [
          [Math.PI / 2, 1],
          [-1, 2],
        ],
        color: 'var(--accent)',
        drag: true,
        nombre: 'Puntos',
      },
    ],
  },
  {
    titulo: 'Vectores',
    cfg: { view: { x0: -4, x1: 6, y0: -2, y1: 5 }, xlab: 'x (m)', ylab: 'y (m)' },
    op: { iguales: true, reglas: true },
    objs: [
      { tipo: 'vector', id: 'u', de: [0, 0], a: [4, 1], color: 'var(--accent)' },
      { tipo: 'vector', id: 'v', de: [0, 0], a: [1, 3], color: 'var(--copper)', punta: 'tri' },
      { tipo: 'vector', id: 's', de: [0, 0], a: [5, 4], color: 'var(--ok)', grosor: 3.2, punta: 'dardo' },
      { tipo: 'vector', id: 'c1', de: [4, 1], a: [5, 4], color: 'var(--copper)', estilo: 'dash', alpha: 0.6 },
      { tipo: 'vector', id: 'c2', de: [1, 3], a: [5, 4], color: 'var(--accent)', estilo: 'dot', punta: 'dardo-hueco' },
      { tipo: 'vector', id: 'w', de: [0, 0], a: [-0.3, -0.2], color: 'var(--bad)' },
      {
        tipo: 'puntos',
        id: 'h',
        pts: [
          [4, 1],
          [1, 3],
        ],
        simbolo: 'aro',
        radio: 11,
        drag: true,
        color: 'var(--ink)',
      },
      { tipo: 'texto', id: 'tu', x: 4, y: 1, txt: 'u_1', sub: true, colocar: 'punta', color: 'var(--accent)' },
      { tipo: 'texto', id: 'tv', x: 1, y: 3, txt: 'v', colocar: 'punta', color: 'var(--copper)' },
      { tipo: 'texto', id: 'ts', x: 5, y: 4, txt: 'u + v', colocar: 'punta', color: 'var(--ok)' },
    ],
  },
  {
    titulo: 'Rayos',
    cfg: { view: { x0: -8, x1: 8, y0: -3, y1: 3 } },
    op: { rejilla: false },
    objs: [
      {
        tipo: 'linea',
        pts: [
          [0, -2.4],
          [0, 2.4],
        ],
        grosor: 3,
        color: 'var(--ink-3)',
      },
      ...[1.6, 0.6, -0.8].flatMap((y, i): ObjetoPlano[] => [
        {
          ...{
            tipo: 'linea',
            id: `r${i}`,
            pts: [
              [-8, y],
              [0, y],
              [8, y - 8 * (y / 3)],
            ],
            sentido: true,
            halo: true,
          },
          ...{ distintivo: String(i + 1), color: ['var(--accent)', 'var(--bad)', 'var(--ok)'][i], grosor: 2 },
        },
      ]),
      {
        tipo: 'puntos',
        pts: [
          [3, 0],
          [-3, 0],
        ],
        simbolo: 'diamond',
        color: 'var(--copper)',
      },
      { tipo: 'texto', x: 3, y: 0, txt: 'F', dy: 16, align: 'center', color: 'var(--copper)' },
    ],
  },
  {
    titulo: 'Presión y frecuencia',
    cfg: { view: { x0: 0, x1: 5, y0: 101000, y1: 101400 }, xlab: 'f (Hz)', ylab: 'p (Pa)' },
    op: { logX: true, ejeY: 'borde' },
    objs: [
      { tipo: 'linea', id: 'l', pts: curva((x) => 101200 + 150 * Math.sin(3 * x), 0, 5), color: 'var(--accent)' },
      {
        tipo: 'puntos',
        pts: curva((x) => 101200 + 120 * Math.cos(2 * x), 0, 5, 12),
        simbolo: 'circle-open',
        color: 'var(--copper)',
      },
      {
        tipo: 'puntos',
        pts: curva((x) => 101200 + 60 * Math.cos(2 * x), 0, 5, 12),
        simbolo: 'square',
        radio: 4,
        color: 'var(--ok)',
      },
    ],
  },
];

const hechos: Plano[] = [];
Object.assign(globalThis, { planos: hechos });

/** Planes of several kinds, alive. */
export const planos = () =>
  el(
    'section',
    null,
    el('h2', null, 'Planos'),
    el(
      'div',
      { class: 'muestra-planos' },
      MUESTRAS.map(({ titulo, cfg, op, objs }) => {
        const host = el('div', { class: 'muestra-plano', 'data-titulo': titulo });
        const p = globalThis.VOZEV!(host, cfg);
        p.setOpts(op);
        p.setObjects(structuredClone(objs));
        hechos.push(p);
        return host;
      }),
    ),
  );
