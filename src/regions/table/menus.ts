import type { OpcionMenu } from '../../core/documento/tipos';
import { TORV } from '../../torv';
import { ESTILOS } from './datos';
import { dibujaTabla } from './dibuja';
import type { TableRegion } from './region';
import type { DatosTabla } from './tipos';

const ponEstilo = (r: TableRegion, estilo: string): void => r.commit({ estilo }, 'Estilo de la tabla');

/** The styles as a menu below an element; without the menu service, the next style. */
export function menuEstilo(r: TableRegion, ancla: Element): void {
  if (!TORV.App?.menu) {
    const i = ESTILOS.findIndex((e) => e.id === r.ahora.estilo);
    ponEstilo(r, ESTILOS[(i + 1) % ESTILOS.length]!.id);
    return;
  }
  const caja = ancla.getBoundingClientRect();
  TORV.App.menu(
    ESTILOS.map(({ id, nombre }) => ({
      label: nombre,
      icon: id === r.ahora.estilo ? 'fa-solid fa-circle-check' : 'fa-regular fa-circle',
      run: () => ponEstilo(r, id),
    })),
    caja.left,
    caja.bottom + 4,
  );
}

/** A name for the vector that the sheet does not use yet: a second T would hide the first from what comes below. */
function nombreLibre(r: TableRegion): string {
  const usados = new Set(r.doc.graph.definitions().map((d) => d.name));
  let nombre = 'T';
  for (let k = 2; usados.has(nombre); k++) nombre = `T_${k}`;
  return nombre;
}

/** Each press exports the next column, from the first to the last, and then none. */
export function eligeExport(r: TableRegion): void {
  const exporta = (parche: Partial<DatosTabla>): void => r.commit(parche, 'Exportar columna');
  const { name, exportCol, columns } = r.ahora;
  if (!name) exporta({ name: nombreLibre(r), exportCol: 0 });
  else if (exportCol === null) exporta({ exportCol: columns.length - 1 });
  else if (exportCol + 1 < columns.length) exporta({ exportCol: exportCol + 1 });
  else r.commit({ name: '', exportCol: null }, 'Dejar de exportar');
}

export const accionesDeMenu = (r: TableRegion): OpcionMenu[] => [
  { label: 'Gráfica de la tabla', icon: 'fa-solid fa-chart-line', run: () => dibujaTabla(r) },
  { label: 'Copiar CSV', icon: 'fa-solid fa-file-csv', run: () => r.copiarCSV() },
  { label: 'Añadir columna', icon: 'fa-solid fa-plus', run: () => r.agregaColumna() },
  { label: 'Estilo de la tabla', icon: 'fa-solid fa-table-cells', run: () => r.menuEstilo() },
  {
    label: r.ahora.fija ? 'Soltar el encabezado' : 'Fijar el encabezado',
    icon: 'fa-solid fa-thumbtack',
    run: () => r.alternaFija(),
  },
  {
    label: 'Anchos automáticos',
    icon: 'fa-solid fa-arrows-left-right',
    run: () => r.commit({ anchos: [] }, 'Anchos automáticos'),
  },
  {
    label: r.ahora.name ? 'Exportar otra columna' : 'Exportar como vector',
    icon: 'fa-solid fa-arrow-up-from-bracket',
    run: () => r.eligeExport(),
  },
];
