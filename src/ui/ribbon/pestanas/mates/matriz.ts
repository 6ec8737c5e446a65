import { matrizTamano } from '../../controles/matriz-tamano';
import type { CintaPropia, FichaGaleria } from '../../tipos';
import { hayTipo } from '../comun';
import { plantillas } from './fichas';

/** Where the sheet has matrices with a name, they come first: other formulas can use them. */
function fichasMatriz(cinta: CintaPropia): FichaGaleria[] {
  const conNombre = hayTipo('matrix');
  return [
    ...(conNombre ? [{ seccion: 'Para usarla en otros cálculos (con nombre)' }] : []),
    {
      tex: '\\begin{bmatrix}\\square&\\cdots\\\\\\vdots&\\square\\end{bmatrix}',
      label: 'Filas × columnas…',
      title: conNombre
        ? 'Elige el tamaño y crea una matriz con nombre: otras fórmulas pueden pedir det(A), A⁻¹ o A·B'
        : 'Elige el tamaño con el ratón o escríbelo',
      q: 'tamaño nombre editable nxm filas columnas cualquier definir nombrar reusar',
      cls: 'is-ancha',
      run: () => void matrizTamano(cinta),
    },
    { seccion: 'Suelta, dentro de la fórmula (sin nombre)' },
    ...plantillas(cinta, 'matrices'),
  ];
}

/** The body asks for a size; the arrow opens the templates. */
export function montaMatriz(cinta: CintaPropia, grupo: HTMLElement): void {
  cinta._desplegable(grupo, {
    svg: 'matriz',
    label: 'Matriz',
    title: 'Elige filas y columnas · la flecha abre todas',
    titulo: 'Matrices y determinantes',
    alias: 'determinante inversa transpuesta filas columnas',
    cls: 'is-row',
    cols: 4,
    items: () => fichasMatriz(cinta),
    principal: () => void matrizTamano(cinta),
  });
}
