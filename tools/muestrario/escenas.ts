import { el } from '../../src/kits/dom';
import { GG3D } from '../../src/kits/escena3d';
import type { ConfEscena, Escena3D, ObjetoEscena, P3 } from '../../src/kits/escena3d/tipos';

interface Muestra {
  titulo: string;
  cfg: ConfEscena;
  objs: ObjetoEscena[];
}

const u: P3 = [3, 1, 0];
const v: P3 = [-1, 3, 1];
const w: P3 = [1, -3, 10].map((c) => c / 3) as P3;
const suma: P3 = [2, 4, 1];

const malla = (n: number, f: (a: number, b: number) => P3): P3[][] =>
  Array.from({ length: n + 1 }, (_, i) => Array.from({ length: n + 1 }, (__, j) => f(i / n, j / n)));

const MUESTRAS: Muestra[] = [
  {
    titulo: 'Producto vectorial',
    cfg: { vista: { azimut: 38, elevacion: 24 } },
    objs: [
      { tipo: 'vector', id: 'u', a: u, nombre: 'u', color: 'var(--accent)' },
      { tipo: 'vector', id: 'v', a: v, nombre: 'v', color: 'var(--ok)' },
      { tipo: 'vector', id: 'w', a: w, nombre: 'u × v', color: 'var(--bad)' },
      { tipo: 'poligono', id: 'p', pts: [[0, 0, 0], u, suma, v], color: 'var(--copper)', nombre: 'área' },
      { tipo: 'arco', id: 'a', de: u, a: v, etiqueta: 'Ángulo' },
      { tipo: 'linea', id: 'l', pts: [u, [3, 1, 2], null, [3, 1, 2], [0, 0, 2]], estilo: 'dash', color: 'gray' },
    ],
  },
  {
    titulo: 'Superficie atravesada',
    cfg: { opciones: { planoXZ: true, planoYZ: true } },
    objs: [
      {
        ...{ tipo: 'superficie', id: 's', color: 'var(--accent)', opacidad: 1, nombre: 'Silla' },
        malla: malla(30, (a, b) => [4 * a - 2, 4 * b - 2, (4 * a - 2) ** 2 / 2 - (4 * b - 2) ** 2 / 2]),
      },
      { tipo: 'vector', id: 'n', de: [0.5, 0.4, -2], a: [0.5, 0.4, 2.6], color: 'var(--bad)', nombre: 'n' },
      { tipo: 'punto', id: 'q', p: [-1, 1.5, 1.4], color: 'var(--copper)', nombre: 'P' },
    ],
  },
  {
    titulo: 'Vectores de la hoja',
    cfg: { vista: { tipo: 'ortografica' }, pasoComun: true },
    objs: [
      { tipo: 'vector', id: 'F', a: [4, 2, 3], fino: true, color: '#1f4fb5' },
      { tipo: 'vector', id: 'G', de: [4, 2, 3], a: [1, 5, 3], fino: true, grosor: 4, color: '#a1201f' },
      {
        tipo: 'linea',
        id: 'g',
        pts: [
          [4, 2, 3],
          [4, 2, 0],
          [0, 0, 0],
        ],
        estilo: 'dot',
        color: 'rgba(71,85,105,.7)',
      },
    ],
  },
  {
    titulo: 'Sólido de revolución',
    cfg: { vista: { azimut: 58, elevacion: 18 } },
    objs: [
      {
        ...{ tipo: 'superficie', id: 'r', color: 'var(--copper)', opacidad: 0.55 },
        malla: malla(28, (a, b) => {
          const r = Math.sqrt(4 * a);
          return [4 * a, r * Math.cos(2 * Math.PI * b), r * Math.sin(2 * Math.PI * b)];
        }),
      },
      { tipo: 'texto', id: 't', p: [4, 0, 2.4], txt: 'y = √x', size: 13 },
    ],
  },
  { titulo: 'Sin nada', cfg: {}, objs: [{ tipo: 'vector', a: [1, Number.NaN, 0] }] },
];

const hechas: Escena3D[] = [];
Object.assign(globalThis, { escenas: hechas });

/** Scenes of several kinds, alive. */
export const escenas = () =>
  el(
    'section',
    null,
    el('h2', null, 'Escenas en el espacio'),
    el(
      'div',
      { class: 'muestra-planos' },
      MUESTRAS.map(({ titulo, cfg, objs }) => {
        const host = el('div', { class: 'muestra-plano', 'data-titulo': titulo });
        hechas.push(GG3D(host, cfg).setObjetos(structuredClone(objs)));
        return host;
      }),
    ),
  );
