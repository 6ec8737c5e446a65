import { numeroEscrito } from '../../../core/comun/bloque';
import { Gases } from '../../../math/fisica/gases';
import { LabRegion } from '../../../regions/lab';
import type { TermoLab } from '..';
import { escalaDe } from '../lee';

const { PRESION, VOLUMEN, aK, deK } = Gases;
const { cifCampo } = LabRegion;

/** How the sheet writes the units that it calls otherwise. */
export const HOJA_U: Readonly<Record<string, string>> = { m3: 'm^3', dm3: 'dm^3', cm3: 'cm^3' };

const ESCRITAS: Readonly<Record<string, string>> = { m3: 'm³', dm3: 'dm³', cm3: 'cm³' };

export const simbolo = (u: string): string => ESCRITAS[u] ?? u;
export const simboloT = (u: string): string => escalaDe(u).simbolo;
export const unidadTex = (u: string): string => `\\ \\text{${simbolo(u)}}`;

const PLANO = /^\s*[-+−]?\d+(?:[.,]\d+)?(?:[eE][-+]?\d+)?\s*$/;

/** Writes a field anew when it holds a plain number: a formula or a quantity says by itself what it means. */
function convierteCampo(lab: TermoLab, k: 'P1' | 'V1' | 'V2' | 'T1' | 'T2', f: (x: number) => number): void {
  const texto = lab.val(k);
  if (!PLANO.test(texto)) return;
  const x = f(numeroEscrito(texto.trim().replace('−', '-')));
  if (Number.isFinite(x)) lab.pon(k, cifCampo(x, 6));
}

/** Another unit changes how the state is written, not the state. */
export function cambiaUnidad(lab: TermoLab, k: 'uP' | 'uV' | 'uT', antes: string): void {
  const ahora = lab.val(k);
  if (k === 'uT') {
    for (const campo of ['T1', 'T2'] as const) convierteCampo(lab, campo, (x) => deK(aK(x, antes), ahora));
    return;
  }
  const tabla = k === 'uP' ? PRESION : VOLUMEN;
  const factor = (tabla[antes] ?? Number.NaN) / (tabla[ahora] ?? Number.NaN);
  for (const campo of k === 'uP' ? (['P1'] as const) : (['V1', 'V2'] as const)) {
    convierteCampo(lab, campo, (x) => x * factor);
  }
}
