import type { OpcionMenu } from '../../../core/documento/tipos';
import { nameToLatex } from '../../../core/escritura';
import { copiaTexto } from '../../../kits/dom';
import { nombreDeHoja } from '../../../math/formulas/lectura-llana';
import { cambiaAmpliada, transponer } from '../edita';
import { pegaDesdeTexto } from '../pega';
import type { MatrixRegion } from '../region';
import type { Vista } from '../tipos';
import { menuUsar } from './usar';

const VISTAS: Readonly<Record<Vista, readonly [nombre: string, sigue: Vista]>> = {
  both: ['rejilla y resultado', 'grid'],
  grid: ['solo rejilla', 'result'],
  result: ['solo resultado', 'both'],
};

/** The matrix's part of its context menu. */
export function acciones(r: MatrixRegion): OpcionMenu[] {
  const { name, aug, show } = r.ahora;
  const latex = r.lastResult?.display?.latex;
  const [nombre, sigue] = VISTAS[show];
  return [
    { label: 'Transponer', icon: 'fa-solid fa-rotate', run: () => transponer(r) },
    {
      label: aug ? 'Quitar la raya de la matriz ampliada' : 'Matriz ampliada [A|b] (la última columna es b)',
      icon: 'fa-solid fa-table-columns',
      run: () => cambiaAmpliada(r),
    },
    {
      label: `Usar «${name}» en una fórmula nueva…`,
      icon: 'fa-solid fa-square-root-variable',
      run: () => menuUsar(r, null),
    },
    { label: 'Escribir la matriz de un tirón…', icon: 'fa-solid fa-paste', run: () => void pegaDesdeTexto(r) },
    {
      label: 'Copiar LaTeX',
      icon: 'fa-solid fa-copy',
      disabled: !latex,
      run: () => void copiaTexto(`${nameToLatex(nombreDeHoja(name) ?? name).trim()} = ${latex}`),
    },
    {
      label: 'Copiar CSV',
      icon: 'fa-solid fa-file-csv',
      run: () => void copiaTexto(r.enClaro()),
    },
    {
      label: `Mostrar: ${nombre}`,
      icon: 'fa-solid fa-eye',
      run: () => r.commit({ show: sigue }, 'Cambiar vista de la matriz'),
    },
  ];
}
