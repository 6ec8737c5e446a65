import { TablaEstilos } from '../../../math/textos/tabla-estilos';
import { ESTILOS_TABLA } from '../catalogo';
import type { TextRegion } from '../region';
import { marcaFija } from './encabezado';
import { recalculaFormulas } from './formulas';
import { tablasDe } from './lugar';
import { aplicaPapeles } from './papeles';

const conEstilo = ({ classList }: Element): boolean =>
  ESTILOS_TABLA.some(({ id }) => classList.contains(id)) || !!TablaEstilos.leeClases(classList).diseno;

/** Makes the tables of fresh content ready: each has a look. */
export function preparaTablas(cuerpo: HTMLElement): void {
  for (const tabla of cuerpo.querySelectorAll('table')) {
    tabla.classList.add('torv-tt');
    if (!conEstilo(tabla)) tabla.classList.add(ESTILOS_TABLA[0].id);
    marcaFija(tabla);
  }
}

/** Brings totals and the roles of cells up to date; true when something changed. */
export function alDia(r: TextRegion): boolean {
  const tablas = tablasDe(r);
  if (tablas.length === 0) return false;
  const papeles = tablas.map(aplicaPapeles).includes(true);
  return recalculaFormulas(r) || papeles;
}
