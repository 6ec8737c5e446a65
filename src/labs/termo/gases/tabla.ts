/*
 * Makes the table of states and measured data, and warns when the data don't belong together. Both
 * rest on `invariante`, which gives the quantity that the current law keeps constant: the table
 * shows it as the last column, and `avisoDeSeries` compares it between data.
 */
import type { EstadoGas } from '../../../math/fisica/gases';
import { LabRegion, type TablaLab } from '../../../regions/lab';
import type { Medida } from './datos';
import { type EstadoTab, enUnidades } from './estado';
import { simbolo, simboloT } from './unidades';

const { cif } = LabRegion;

const CIFRAS = 5;
/** Data of one series agree so well, without errors of measurement. */
const SERIE = 0.02;

interface Invariante {
  nombre: string;
  /**
   * `n` is needed only by the ideal gas; without it, or with 0, the result is null.
   */
  de(s: EstadoGas & { n?: number | null }): number | null;
}

/** What the law says that does not change. */
function invariante(e: EstadoTab): Invariante {
  const u = enUnidades(e);
  switch (e.ley) {
    case 'boyle':
      return { nombre: `P·V (${simbolo(e.uP)}·${simbolo(e.uV)})`, de: (s) => u.P(s) * u.V(s) };
    case 'charles':
      // The factor turns m³ into litres: 0,0224 m³ at 280 K gives 0,08 L/K.
      return { nombre: 'V/T (L/K)', de: (s) => (1000 * s.V) / s.T };
    case 'gay':
      return { nombre: 'P/T (kPa/K)', de: (s) => s.P / 1000 / s.T };
    case 'general':
      return { nombre: 'P·V/T (J/K)', de: (s) => (s.P * s.V) / s.T };
    case 'ideal':
      return { nombre: 'PV/(nT) (J/(mol·K))', de: (s) => (s.n ? (s.P * s.V) / (s.n * s.T) : null) };
  }
}

export function tabla(e: EstadoTab, datos: readonly Medida[]): TablaLab {
  const { nombre, de } = invariante(e);
  const u = enUnidades(e);
  const fila = (rot: string, s: EstadoGas & { n?: number | null }) => [
    rot,
    ...[u.P(s), u.V(s), u.T(s), s.T, de(s)].map((x) => cif(x, CIFRAS)),
  ];
  const conN = (s: EstadoGas) => ({ ...s, n: e.n });
  const estados =
    e.ley === 'ideal' ? [fila('estado', conN(e.s2))] : [fila('estado 1', conN(e.s1)), fila('estado 2', conN(e.s2))];
  return {
    cab: ['', `P (${simbolo(e.uP)})`, `V (${simbolo(e.uV)})`, `T (${simboloT(e.uT)})`, 'T (K)', nombre],
    filas: [
      ...estados.map(([rot = '', ...resto]) => [{ txt: rot, clase: 'valor' }, ...resto]),
      ...datos.map((d, i) => fila(`dato ${i + 1}`, d)),
    ],
  };
}

/** Tells when the data cannot be of one series. */
export function avisoDeSeries(e: EstadoTab, datos: readonly Medida[], conRuido: boolean): string | null {
  const { nombre, de } = invariante(e);
  const valores = datos.map(de).filter((x) => x !== null);
  const mayor = Math.max(...valores);
  // The spread is relative to the largest value: 10 and 10,1 differ by about 1 % and pass, 10 and
  // 10,5 by almost 5 % and bring the warning. The length test must come before the subtraction, as
  // an empty list has infinite extremes.
  if (conRuido || valores.length < 2 || (mayor - Math.min(...valores)) / Math.abs(mayor) <= SERIE) return null;
  // Cuts the unit off the name: 'V/T (L/K)' becomes 'V/T'.
  const corto = nombre.replace(/ \(.*$/, '');
  return `Tus datos no tienen el mismo ${corto}: son de series distintas (cambiaste algo que debía quedar constante). Pulsa «borrar los datos» para empezar una serie nueva.`;
}
