import { nameToLatex } from '../../../core/escritura';
import { motivoDe } from '../../../kits/comun';
import { nombreDeHoja } from '../../../math/formulas/lectura-llana';
import { avisa } from '../edita';
import type { MatrixRegion } from '../region';
import { type Ancla, abre } from './comun';

const [RENGLON, AIRE, ENTRE, INTENTOS] = [44, 18, 14, 80];

/** The first free line below the region, as wide as it is: formulas made one after the other stand in their order. */
function yLibre(r: MatrixRegion): number {
  const caja = r.bounds();
  const [ancho, alto] = [caja.w || 320, caja.h || 90];
  const otras = [...r.doc.regions.values()].map((o) => o.bounds());
  let y = caja.y + alto + AIRE;
  for (let n = 0; n < INTENTOS; n++) {
    const tapa = otras.find((o) => o.x < caja.x + ancho && caja.x < o.x + o.w && o.y < y + RENGLON && y < o.y + o.h);
    if (!tapa) break;
    y = tapa.y + tapa.h + ENTRE;
  }
  return y;
}

function creaFormula(r: MatrixRegion, latex: string): void {
  try {
    r.doc.add({ type: 'math', latex, x: r.x, y: yLibre(r) }, { focus: true });
    avisa('Fórmula creada debajo. Se recalcula sola cuando cambies la matriz.', 'ok');
  } catch (error) {
    avisa(`No se pudo crear la fórmula: ${motivoDe(error)}`, 'bad');
  }
}

/** What can be written with a matrix n: its LaTeX, and the same in plain text. */
const USOS: [label: string, icon: string, latex: (n: string) => string, llano: (n: string) => string][] = [
  ['Determinante', 'fa-grip-lines-vertical', (n) => `\\det(${n})`, (n) => `det(${n})`],
  ['Traza', 'fa-slash', (n) => `\\operatorname{tr}(${n})`, (n) => `tr(${n})`],
  ['Rango', 'fa-stairs', (n) => `\\operatorname{rank}(${n})`, (n) => `rank(${n})`],
  ['Transpuesta', 'fa-rotate', (n) => `${n}^{T}`, (n) => `${n}ᵀ`],
  ['Inversa', 'fa-arrow-rotate-left', (n) => `${n}^{-1}`, (n) => `${n}⁻¹`],
  ['Adjunta', 'fa-table-cells', (n) => `\\operatorname{adj}(${n})`, (n) => `adj(${n})`],
  ['Escalonada reducida', 'fa-stairs', (n) => `\\operatorname{rref}(${n})`, (n) => `rref(${n})`],
  ['Valores propios', 'fa-arrows-left-right', (n) => `\\operatorname{eigen}(${n})`, (n) => `eigen(${n})`],
  ['Al cuadrado', 'fa-superscript', (n) => `${n}^{2}`, (n) => `${n}²`],
  ['Por un número', 'fa-xmark', (n) => `2\\cdot ${n}`, (n) => `2·${n} (con el punto, no «2${n}»)`],
  ['Por otra matriz', 'fa-xmark', (n) => `${n}\\cdot B`, (n) => `${n}·B (define B en otra región)`],
  ['Más otra matriz', 'fa-plus', (n) => `${n} + B`, (n) => `${n} + B (misma medida)`],
  [
    'Resolver A·x = b',
    'fa-equals',
    (n) => `\\operatorname{resolver}\\left(${n},\\begin{bmatrix}1\\\\1\\end{bmatrix}\\right)`,
    (n) => `resolver(${n}, b)`,
  ],
];

/** Writes a new formula with the matrix, below it. */
export function menuUsar(r: MatrixRegion, ancla: Ancla): void {
  const motivo = r.motivoNombre();
  if (motivo) {
    avisa(motivo);
    return;
  }
  const { name } = r.ahora;
  const nombre = nameToLatex(nombreDeHoja(name) ?? name).trim();
  abre(
    r,
    ancla,
    USOS.map(([label, icon, latex, llano]) => ({
      label,
      icon: `fa-solid ${icon}`,
      hint: llano(name),
      run: () => creaFormula(r, latex(nombre)),
    })),
  );
}
