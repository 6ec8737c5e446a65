/*
 * Shows a 2×2 matrix as what it does to a figure of the plane: the image, the areas, the
 * orientation, the eigenvalues and the name of the transformation if it has one. The matrix lives
 * in four fields of the lab, ta and tb for the first row, tc and td for the second. transformacion
 * reads them and draws the two columns as arrows with draggable tips; arrastra writes a moved tip
 * back into the same fields, for the next run of transformacion to read.
 */
import { sinRuido } from '../../core/numerico/ruido';
import type { P2 } from '../../kits/plano/tipos';
import { Matrices } from '../../math/algebra/matrices';
import { type ChipLab, LabRegion, type ObjetoPlano, type ResultadoLab } from '../../regions/lab';
import { area, type Colores, exacto, flecha, linea, llano, PLANO, par, puntos, texto, vistaDe } from '../comun';
import type { AlgebraLab } from '.';
import { mtex, vtex } from './escribe';
import { areaDe, FIGURAS } from './figuras';
import { orientacion, tipoDe } from './tipo';

const { cif, cifCampo, cifTex } = LabRegion;

/**
 * Indexed with the -1, 0 or 1 of orientacion; JavaScript turns a number used as a key into a
 * string, so −1 finds '-1'.
 */
const ORIENTACION = { 1: 'se conserva', '-1': 'se invierte (reflexión)', 0: 'colapsa a una recta o punto' };

/** re ± im·i */
export const complejoTex = (re: number, im: number, n = 5): string => {
  // A coefficient of 1 is not written, and the sign is spaced only when a real part stands before
  // it: (2, −1) gives «2 - i» and (0, −1) gives «-i».
  const i = Math.abs(im) === 1 ? 'i' : `${exacto(Math.abs(im), n)}i`;
  return `${re === 0 ? '' : exacto(re, n)}${im < 0 ? (re === 0 ? '-' : ' - ') : re === 0 ? '' : ' + '}${i}`;
};

function valoresPropios(A: number[][]): ChipLab {
  const e = Matrices.eigen2(A);
  if (e.reales) return { rot: 'valores propios', tex: e.valores.map((x) => exacto(x, 5)).join(', ') };
  // Complex eigenvalues of a real matrix come as a conjugate pair, so one formula with ± covers
  // both and the sign of im can go. A quarter turn, [[0, −1], [1, 0]], has ±i.
  const [re, im] = [e.parteReal, Math.abs(e.parteImag)];
  return {
    rot: 'valores propios',
    tex: `${re === 0 ? '' : exacto(re, 4)} \\pm ${im === 1 ? '' : exacto(im, 4)}i`,
    title: 'complejos: no hay direcciones que se conserven (la transformación gira)',
  };
}

/** The directions that stay, from side to side of the window. */
function direcciones(A: number[][], lejos: number, color: string): ObjetoPlano[] {
  return Matrices.eigen(A).valores.flatMap(({ re, vectores: [v] }, i) => {
    if (!v) return [];
    // The vector is stretched to length lejos: (3, 4) with lejos = 10 gives (6, 8), and the line
    // runs from (−6, −8) to (6, 8).
    const [x, y] = v.map((c) => (c * lejos) / Math.hypot(...v)) as P2;
    const nombre = `dirección propia λ = ${llano(re, 4)}`;
    return [
      linea(
        `ev${i}`,
        [
          [-x, -y],
          [x, y],
        ],
        color,
        { grosor: 1.2, estilo: 'dot', encuadrar: false, nombre },
      ),
    ];
  });
}

/** A matrix as what it does to the plane. */
export function transformacion(lab: AlgebraLab, T: Colores): ResultadoLab {
  const M = [lab.numero('ta'), lab.numero('tb'), lab.numero('tc'), lab.numero('td')] as const;
  const [a, b, c, d] = M;
  const A = [
    [a, b],
    [c, d],
  ];
  const det = a * d - b * c;
  const lado = orientacion(M, det);
  const aplica = ([x, y]: P2): P2 => [a * x + b * y, c * x + d * y];
  const figura = FIGURAS[lab.val('fig')] ?? FIGURAS.casa;
  const imagen = figura.map(aplica);
  // This area also sets the scale of what counts as noise below. |det A| is at most half the sum
  // of the squared entries, so antes times that sum is never less than the true area of the image.
  const antes = areaDe(figura);
  // of a figure that falls onto a line rounding leaves an area
  const ahora = sinRuido(areaDe(imagen), antes * Math.hypot(...M) ** 2);
  const tipo = tipoDe(M, det);
  // The images of (1, 0) and (0, 1) are the columns of A, not its rows: for ta = 2, tb = 1, tc =
  // 0, td = 3 they are (2, 0) and (1, 3), and det A = 6.
  const [e1, e2]: [P2, P2] = [
    [a, c],
    [b, d],
  ];
  const todo = [...figura, ...imagen, e1, e2, [0, 0] as P2];
  const vista = vistaDe(todo, 0.25, 1);
  // A corner of the window is at most √2 times the largest bound away from the origin, so a
  // half-line twice that bound long leaves the window in any direction. Bounds of −3 to 5 and −2
  // to 4 give 10.
  const lejos = Math.max(4, ...[vista.x0, vista.x1, vista.y0, vista.y1].map((x) => 2 * Math.abs(x)));
  const base = { grosor: 1.4, estilo: 'dash', grupo: 'canonica', leyenda: false } as const;
  const vertice = figura[1]!;
  return {
    resultados: [
      { rot: 'A', tex: mtex(A) },
      { rot: 'det A (factor de área)', tex: cifTex(det, 5), clase: lado ? 'ok' : 'bad' },
      {
        rot: 'área original → imagen',
        txt: `${cif(antes, 4)} → ${cif(ahora, 4)} (×${cif(ahora / antes, 4)})`,
      },
      { rot: 'orientación', txt: ORIENTACION[lado] },
      ...(tipo ? [{ rot: 'tipo', txt: tipo, clase: 'ok' }] : []),
      valoresPropios(A),
    ],
    pasos: [
      {
        tex: `\\begin{bmatrix}x'\\\\y'\\end{bmatrix} = \\begin{bmatrix}a&b\\\\c&d\\end{bmatrix}\\begin{bmatrix}x\\\\y\\end{bmatrix} = \\begin{bmatrix}ax + by\\\\cx + dy\\end{bmatrix}`,
        nota: 'Cada punto de la figura se multiplica por A. Las columnas de A son a dónde van e₁ = (1, 0) y e₂ = (0, 1).',
      },
      { tex: `${mtex(A)}${vtex(vertice)} = ${vtex(aplica(vertice))}`, nota: 'Un vértice, con números.' },
      {
        tex: `\\det A = ad - bc = ${par(a)} \\cdot ${par(d)} - ${par(b)} \\cdot ${par(c)} = ${cifTex(det, 5)}`,
        nota: 'El determinante es el área del paralelogramo que forman las columnas (a, c) y (b, d), con signo.',
      },
      {
        tex: `S_{\\text{imagen}} = |\\det A| \\cdot S_{\\text{original}} = ${cifTex(Math.abs(det), 4)} \\cdot ${cifTex(antes, 4)} = ${cifTex(ahora, 4)}`,
        nota: 'S es el área. Las dos se calcularon con la fórmula del polígono (cordón): su cociente es |det A|. El signo de det dice si se invierte la orientación.',
      },
    ],
    objetos: [
      area('orig', figura, T.s, { nombre: 'figura original' }),
      area('img', imagen, T.a, { nombre: 'imagen A·figura' }),
      flecha('e1', [0, 0], [1, 0], T.s, { ...base, nombre: 'base canónica e₁, e₂' }),
      flecha('e2', [0, 0], [0, 1], T.s, base),
      flecha('Ae1', [0, 0], e1, T.b, { nombre: 'A·e₁ = (a, c)' }),
      flecha('Ae2', [0, 0], e2, T.c, { nombre: 'A·e₂ = (b, d)' }),
      ...(lab.val('verProp') === '1' ? direcciones(A, lejos, T.d) : []),
      puntos('C', [e1, e2], T.d, { radio: 6.5, drag: true, nombre: 'las puntas (arrástralas)' }),
      texto('t1', e1, '(a, c)', T.b),
      texto('t2', e2, '(b, d)', T.c),
    ],
    vista,
    opcionesPlano: PLANO,
  };
}

/** The tip of a column of the matrix was moved. */
export function arrastra(lab: AlgebraLab, k: number, x: number, y: number): void {
  // k follows the order of the points of 'C' in transformacion, [e1, e2]: 0 writes the first
  // column and anything else the second. Changing that order there would move the wrong column
  // here.
  lab.pon(k === 0 ? 'ta' : 'tb', cifCampo(x, 4));
  lab.pon(k === 0 ? 'tc' : 'td', cifCampo(y, 4));
}
