import { numeroEscrito } from '../../../core/comun/bloque';
import type { EstadoGas } from '../../../math/fisica/gases';
import { partirPares } from '../../../math/formulas/lectura-llana';
import { LabRegion } from '../../../regions/lab';
import type { TermoLab } from '..';
import { type EstadoTab, estado } from './estado';

const { cifCampo } = LabRegion;

export interface Medida extends EstadoGas {
  n: number | null;
}

const CABEZA = '# P (kPa)  V (L)  T (K)  n (mol)';
const MAXIMO = 40;
const CIFRAS = 6;
/** What the instruments err by at most. */
const ERROR = 0.005;

const esDato = (renglon: string): boolean => renglon.trim() !== '' && !renglon.trim().startsWith('#');

function medida(renglon: string, i: number): Medida {
  // what a table has in further columns is not the gas's
  const valores = partirPares(renglon).slice(0, 4).map(numeroEscrito);
  const [P = 0, V = 0, T = 0, n] = valores;
  if (valores.length < 3 || !valores.every((x) => Number.isFinite(x) && x > 0)) {
    throw new Error(
      `Datos, renglón ${i + 1} («${renglon.trim()}»): hacen falta P (kPa), V (L) y T (K) positivos, y si quieres n (mol). Corrígelo o pulsa «borrar los datos».`,
    );
  }
  return { P: P * 1000, V: V / 1000, T, n: n ?? null };
}

/** What was measured, in SI. */
export const datosDe = (lab: TermoLab): Medida[] =>
  lab
    .val('datos')
    .split('\n')
    .flatMap((renglon, i) => (esDato(renglon) ? [medida(renglon, i)] : []));

const MIDE: Partial<Record<EstadoTab['ley'], 'P' | 'V'>> = { charles: 'V' };

/** The final state as the instruments show it. */
function mide({ ley, inc, s2, n }: EstadoTab, conRuido: boolean): number[] {
  const que = ley === 'ideal' ? inc : (MIDE[ley] ?? 'P');
  const factor = (k: 'P' | 'V'): number => (conRuido && que === k ? 1 + (2 * Math.random() - 1) * ERROR : 1);
  return [(s2.P / 1000) * factor('P'), s2.V * 1000 * factor('V'), s2.T, n];
}

/** What is written now; the last state that could be worked out when that one cannot. */
function actual(lab: TermoLab): EstadoTab | null {
  try {
    return estado(lab);
  } catch {
    return lab._estadoGas;
  }
}

/** The buttons of the measurements. */
export function tomaDato(lab: TermoLab, que: string): string | null {
  if (que === 'borrar') {
    lab.pon('datos', '');
    return 'Borrar los datos';
  }
  const e = actual(lab);
  if (!e) return null;
  const texto = lab.val('datos').trimEnd();
  if (texto.split('\n').filter(esDato).length < MAXIMO) {
    const renglon = mide(e, lab.val('ruido') === '1')
      .map((x) => cifCampo(x, CIFRAS))
      .join(' ');
    lab.pon('datos', `${texto || CABEZA}\n${renglon}`);
  }
  return 'Tomar un dato';
}
