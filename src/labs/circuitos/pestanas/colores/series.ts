/*
 * Words the facts about a resistor for the lab: what a colour means in a given band, how a
 * resistance compares with each standard series, and which series contain it. The exports share no
 * state; the numbers come from Resistencias, and here they only become text.
 */
import { Resistencias } from '../../../../math/circuito/resistencias';
import { LabRegion, type TablaLab } from '../../../../regions/lab';
import { si } from '../../../comun';

const { cif } = LabRegion;
const { NOMBRES_SERIE, SERIES_E, TOL_SERIE, colorDe, normalizado, seriesDe } = Resistencias;

/** What a colour says in a band. */
export function dicho(id: string, papel: string): string {
  const c = colorDe(id);
  if (!c) return '—';
  switch (papel) {
    case 'cifra':
      return cif(c.digito);
    case 'mult':
      return `×${cif(c.mult, 3)}`;
    case 'tol':
      return `±${cif(c.tol, 3)} %`;
    case 'tc':
      return `${cif(c.tc, 3)} ppm/K`;
    default:
      return '';
  }
}

/** The nearest value of each standard series. */
export const tablaSeries = (R: number): TablaLab => ({
  cab: ['serie', 'tolerancia con que se fabrica', 'valor más cercano', 'diferencia', '¿lo tiene?'],
  filas: NOMBRES_SERIE.map((serie) => {
    const { valor, diferencia, exacto } = normalizado(R, serie)!;
    // The difference is a fraction, so 0.02 reads as +2 %. Zero would take the minus sign, but a
    // row marked exacto shows a plain 0 % instead.
    const porciento = `${diferencia > 0 ? '+' : '−'}${cif(100 * Math.abs(diferencia), 3)} %`;
    return [
      `${serie} (${SERIES_E[serie].length} por década)`,
      `±${cif(TOL_SERIE[serie], 3)} %`,
      si(valor, 'Ω', 3),
      exacto ? '0 %' : porciento,
      exacto ? 'sí' : 'no',
    ];
  }),
});

/** Whether a resistance can be bought as such. */
export function textoSeries(R: number): string {
  const series = seriesDe(R);
  const vale = si(R, 'Ω', 6);
  const ultima = series.at(-1);
  if (!ultima)
    return `${vale} no está en ninguna serie normalizada (E6 a E96): mira en la tabla el más cercano de cada una.`;
  // The last name is joined with "y": three series read "las series E6, E12 y E24".
  const cuales =
    series.length === 1 ? `la serie ${ultima}` : `las series ${series.slice(0, -1).join(', ')} y ${ultima}`;
  return `${vale} ES un valor normalizado: está en ${cuales}.`;
}
