import { coma } from '../../core/comun/texto';
import { type ElementoQuimico, type PropiedadPeriodica, TablaPeriodica } from '../../math/tabla-periodica';
import { LabRegion, type ResultadoLab } from '../../regions/lab';

const { PROPIEDADES, cientifica, enCelsius, propiedad } = TablaPeriodica;
const { cif } = LabRegion;

export type ClavePropiedad = PropiedadPeriodica['k'];

/** A result whose table can be pressed: the element that a row opens, or each of its cells. */
export interface ResultadoTabla extends ResultadoLab {
  clics?: (number | (number | null)[] | null)[];
}

export const propiedadDe = (k: ClavePropiedad): PropiedadPeriodica => PROPIEDADES.find((p) => p.k === k)!;

/** A value with the unit of its property. */
export const conUnidad = (x: number, { uni }: PropiedadPeriodica, cifras: number): string =>
  `${cif(x, cifras)}${uni && ` ${uni}`}`;

/** The value of a property, as it is read. */
export function escribe(el: ElementoQuimico, k: ClavePropiedad): string {
  const x = propiedad(el, k);
  if (x === null) return '—';
  switch (k) {
    case 'anio':
      return x < 0 ? `hacia el ${-x} a. C.` : String(x);
    case 'densidad':
      return `${x < 0.001 ? coma(cientifica(x, 4)) : cif(x, 4)} g/cm³`;
    case 'fusion':
    case 'ebullicion':
      return `${cif(x, 5)} K (${cif(enCelsius(x), 6)} °C)`;
    case 'masa':
      return `${cif(x, 6)} u`;
    default:
      return conUnidad(x, propiedadDe(k), 4);
  }
}
