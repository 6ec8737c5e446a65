/*
 * Mounts the matrix button of the maths tab: its body opens the size dialog and its arrow a
 * gallery of templates. The gallery joins the size card, a fixed list of common matrices and
 * whatever else the catalogue's family holds, without repeats. Where the sheet has the matrix
 * region type, the texts also tell a named matrix, which other formulas can use, from one written
 * loose inside a formula. The loose cards write through the same escribe as the other templates.
 */
import { Document } from '../../../../core/documento';
import { conParte } from '../../../../core/modulos';
import { conCasillas, pistaHuecos } from '../../../huecos';
import type { CintaPropia, Ficha, FichaGaleria } from '../../tipos';
import { escribe, plantillas } from './fichas';

/**
 * Kept as constants because ayuda recognises the two square sizes by comparing against these very
 * texts.
 */
const DOS = '\\begin{bmatrix}#?&#?\\\\#?&#?\\end{bmatrix}';
const TRES = '\\begin{bmatrix}#?&#?&#?\\\\#?&#?&#?\\\\#?&#?&#?\\end{bmatrix}';

/** What a class writes most, with letters in place of the slots. */
const SUELTAS: [rotulo: string, cara: string, latex: string][] = [
  ['2 × 2', '\\begin{bmatrix}a&b\\\\c&d\\end{bmatrix}', DOS],
  ['3 × 3', '\\begin{bmatrix}a&b&c\\\\d&e&f\\\\g&h&i\\end{bmatrix}', TRES],
  ['Columna 2', '\\begin{bmatrix}x\\\\y\\end{bmatrix}', '\\begin{bmatrix}#?\\\\#?\\end{bmatrix}'],
  ['Columna 3', '\\begin{bmatrix}x\\\\y\\\\z\\end{bmatrix}', '\\begin{bmatrix}#?\\\\#?\\\\#?\\end{bmatrix}'],
  ['Fila 3', '\\begin{bmatrix}a&b&c\\end{bmatrix}', '\\begin{bmatrix}#?&#?&#?\\end{bmatrix}'],
  ['Determinante', '\\begin{vmatrix}a&b\\\\c&d\\end{vmatrix}', '\\begin{vmatrix}#?&#?\\\\#?&#?\\end{vmatrix}'],
  ['Transpuesta', 'A^{T}', '#@^{T}'],
  ['Inversa', 'A^{-1}', '#@^{-1}'],
  ['det', '\\det(A)', '\\det\\left(#?\\right)'],
  ['Producto cruz', '\\vec{a}\\times\\vec{b}', '\\vec{#?}\\times\\vec{#?}'],
];

/** A matrix in a formula has no name; where the sheet has matrices with one, the card says so. */
function ayuda(rotulo: string, latex: string): string {
  // Only the 2 × 2 and 3 × 3 cards get the long warning; a column, a determinant or an inverse
  // keeps its plain label.
  if (!Document.hay('matrix') || (latex !== DOS && latex !== TRES)) return rotulo;
  // The label «2 × 2» becomes «2×2» inside the sentence.
  const tamano = rotulo.replaceAll(' ', '');
  return `Escribe una matriz ${tamano} SUELTA dentro de la fórmula: se calcula ahí mismo, pero ninguna otra fórmula podrá usarla. Para eso, «Filas × columnas…»`;
}

/**
 * The card shows letters (tex) but writes slots (latex), so the two texts differ on purpose;
 * pistaHuecos reads the one with slots.
 */
const suelta = (cinta: CintaPropia, [label, tex, latex]: (typeof SUELTAS)[number]): Ficha => ({
  tex,
  label,
  title: ayuda(label, latex) + pistaHuecos(latex),
  aria: label,
  run: () => escribe(cinta, latex),
});

/** The rest of the catalogue's family. */
function otras(cinta: CintaPropia): Ficha[] {
  // Catalogue cards carry their text already passed through conCasillas, so the fixed list needs
  // the same treatment or no repeat would be found.
  const puestas = new Set(SUELTAS.map(([, , latex]) => conCasillas(latex)));
  // Until the catalogue arrives plantillas gives an empty list, and the gallery then ends after
  // its last heading.
  return plantillas(cinta, 'matrices').filter((f) => !puestas.has(f.tex ?? ''));
}

/**
 * The dialog is imported on the press, not with the ribbon, and the button and the first card both
 * come through here.
 */
const eligeTamano = (cinta: CintaPropia): void =>
  conParte(import('../../controles/matriz-tamano'), ({ matrizTamano }) => matrizTamano(cinta));

const TAMANO =
  'Elegir filas y columnas con el ratón (hasta 20×20) y crear una MATRIZ EDITABLE CON NOMBRE: se escribe A, B, M… y a partir de ahí cualquier fórmula de la hoja puede pedir det(A), A⁻¹, Aᵀ o A·B, y todo se recalcula solo al cambiar un número. Desde el mismo diálogo se puede escribir, si se prefiere, una matriz suelta dentro de la fórmula';

/** Where the sheet has matrices with a name, they come first: other formulas can use them. */
function fichasMatriz(cinta: CintaPropia): FichaGaleria[] {
  // Asked each time the cards are built. Without matrix regions the first heading goes and the
  // size card gets the short title, since no named matrix can be promised.
  const conNombre = Document.hay('matrix');
  return [
    ...(conNombre ? [{ seccion: 'Para usarla en otros cálculos (con nombre)' }] : []),
    {
      tex: '\\begin{bmatrix}\\square&\\cdots\\\\\\vdots&\\square\\end{bmatrix}',
      label: 'Filas × columnas…',
      title: conNombre ? TAMANO : 'Elegir filas y columnas con el ratón (hasta 20×20)',
      q: 'tamaño nombre editable nxm filas columnas cualquier definir nombrar reusar',
      cls: 'is-ancha',
      run: () => eligeTamano(cinta),
    },
    { seccion: 'Suelta, dentro de la fórmula (sin nombre)' },
    ...SUELTAS.map((fila) => suelta(cinta, fila)),
    { seccion: 'Otras matrices y sus cuentas' },
    ...otras(cinta),
  ];
}

/** The body asks for a size; the arrow opens the templates. */
export function montaMatriz(cinta: CintaPropia, grupo: HTMLElement): void {
  const nombrada = Document.hay('matrix')
    ? ' y, si quieres, crea una matriz CON NOMBRE que puedan usar las demás fórmulas (A·B, det(A), A⁻¹)'
    : '';
  cinta._desplegable(grupo, {
    svg: 'matriz',
    label: 'Matriz',
    title: `Matrices y determinantes: elige FILAS y COLUMNAS (hasta 20×20)${nombrada} · pulsa para elegir filas y columnas, el triángulo para ver todas`,
    titulo: 'Matrices y determinantes',
    alias: 'determinante inversa transpuesta filas columnas',
    cls: 'is-row',
    cols: 5,
    espera: 'TEMPLATE_FAMILIES',
    // Built on request, so the catalogue's cards can be among them even if they came after the
    // button was mounted.
    items: () => fichasMatriz(cinta),
    principal: () => eligeTamano(cinta),
  });
}
