import { volado } from '../../core/comun/texto';
import { valencia } from './configuracion';
import type { PropiedadPeriodica } from './familias';
import type { Bloque, ElementoQuimico, EstadoElemento } from './tipos';

/** 25 °C, in K. */
export const T_AMBIENTE = 298.15;

export const kelvinACelsius = <T extends number | null>(K: T): T => (K === null ? K : K - 273.15) as T;

/** 1811 K are 1538 °C, not 1537.85: nobody has measured the rest. */
export const enCelsius = (K: number): number => Number(kelvinACelsius(K).toFixed(String(K).split('.')[1]?.length ?? 0));

/** Helium is drawn with the noble gases, but its two electrons are in 1s. */
export function bloquePorPosicion({ z, grupo }: ElementoQuimico): Bloque {
  if (z === 2) return 's';
  if (grupo === null) return 'f';
  if (grupo <= 2) return 's';
  return grupo >= 13 ? 'p' : 'd';
}

/** What the melting and boiling points say of it at 25 °C; null without a melting point. */
export function estadoDeducido({ fusion, ebullicion }: ElementoQuimico): EstadoElemento | null {
  if (fusion === null) return null;
  if (T_AMBIENTE < fusion) return 'sólido';
  if (ebullicion === null) return null;
  return T_AMBIENTE < ebullicion ? 'líquido' : 'gas';
}

/** What can be drawn along the table; null where it has not been measured. */
export function propiedad(el: ElementoQuimico | null, k: PropiedadPeriodica['k']): number | null {
  if (!el) return null;
  return k === 'valencia' ? valencia(el.z) : el[k];
}

/** 6.022 × 10²³; for what the sheet's own writer would round to 0. */
export function cientifica(x: number | null | undefined, cifras = 4): string {
  if (x === null || x === undefined || !Number.isFinite(x)) return '—';
  if (x === 0) return '0';
  const [mantisa, e] = Math.abs(x)
    .toExponential(cifras - 1)
    .split('e');
  return `${x < 0 ? '−' : ''}${Number(mantisa)} × 10${volado(Number(e))}`;
}

export const numeroLlano = (x: number, n = 6): string => (Number.isFinite(x) ? String(Number(x.toPrecision(n))) : '—');
