import { registra } from '../../../torv';
import type { Modelo } from '../base/modelo';
import { Colores, FIJOS } from './colores';
import { figura3d } from './espacio';
import { figura2d } from './plano';
import { comentario } from './texto';
import type { OpcionesTikz } from './tipos';

export type { OpcionesTikz, VectorLeido } from './tipos';

const ESTILOS = [
  'vec/.style={-{Stealth[length=3mm, width=2.2mm]}, line width=1.3pt}',
  'res/.style={-{Stealth[length=3.4mm, width=2.6mm]}, line width=1.9pt}',
  'comp/.style={-{Stealth[length=2.4mm, width=1.8mm]}, line width=1pt}',
  'aux/.style={-{Stealth[length=2.4mm, width=1.8mm]}, line width=0.9pt, dashed}',
  'guia/.style={line width=0.6pt, dashed}',
  'eje/.style={-{Stealth[length=2.2mm, width=1.6mm]}, line width=0.7pt}',
  'ref/.style={gray, line width=0.6pt, dashed}',
  'rot/.style={font=\\small, inner sep=2.5pt}',
  'arcoang/.style={draw=arco, line width=0.9pt, angle radius=7mm, angle eccentricity=1.55, font=\\small}',
];

const PREAMBULO = [
  '\\usepackage{tikz}',
  // Without the last one a Spanish document breaks at the first angle.
  '\\usetikzlibrary{arrows.meta, angles, quotes, calc, babel}',
  '\\usepackage{amsmath}',
  ...Object.entries(FIJOS).map(([hex, nombre]) => `\\definecolor{${nombre}}{HTML}{${hex}}`),
  `\\tikzset{${ESTILOS.join(', ')}}`,
];

/** What a document with such pictures loads. */
const preambulo = (enEspacio: boolean): string[] =>
  enEspacio ? PREAMBULO.toSpliced(1, 0, '\\usepackage{tikz-3dplot}') : PREAMBULO;

/** The vectors and operations of a region as LaTeX: a whole document that compiles, or the picture alone. */
function tex(m: Pick<Modelo, 'modo' | 'vista'>, op: OpcionesTikz): string {
  const enEspacio = m.modo === '3d';
  const colores = new Colores();
  const { antes, abre, lineas } = enEspacio ? figura3d(op, colores) : figura2d(m.vista, op, colores);
  const notas = [
    ...op.leidos.flatMap(({ v, r }) =>
      r?.ok ? [] : [`no se dibuja «${v.nombre || v.id}»: ${r?.error ?? 'aún sin leer'}`],
    ),
    ...op.resultados.flatMap((r) =>
      r.ok ? r.avisos.map((a) => `${r.titulo}: ${a}`) : [`no se dibuja la operación «${r.titulo}»: ${r.error}`],
    ),
  ].map((t) => `% ${comentario(t)}`);
  const dibujo = [...notas, ...antes, abre, ...colores.lineas(), ...lineas, '\\end{tikzpicture}'];
  const con = enEspacio ? 'TikZ con tikz-3dplot' : 'TikZ';
  const todo = op.solo
    ? [
        `% Vectores de Torvaly (${con}). Preámbulo necesario:`,
        ...preambulo(enEspacio).map((l) => `%   ${l}`),
        ...dibujo,
      ]
    : [
        `% Vectores exportados por Torvaly (${con}).`,
        '\\documentclass[border=8pt]{standalone}',
        ...preambulo(enEspacio),
        '\\begin{document}',
        ...dibujo,
        '\\end{document}',
      ];
  return `${todo.join('\n')}\n`;
}

export const VectoresTikz = { tex, preambulo };

declare module '../../../torv' {
  interface Modulos {
    VectoresTikz: typeof VectoresTikz;
  }
}
registra('VectoresTikz', VectoresTikz);
