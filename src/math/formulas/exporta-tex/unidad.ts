import { texEscapa } from '../../../core/evaluador/muestra/escrito';
import { isUnit } from '../../../core/unidades/registro';

const PARTES = /([/*·^()]|-?\d+(?:\.\d+)?)/;

const FIJAS: Readonly<Record<string, string>> = {
  '*': '\\cdot ',
  '·': '\\cdot ',
  '%': '\\%',
  percent: '\\%',
  degC: '{}^{\\circ}\\mathrm{C}',
  '°C': '{}^{\\circ}\\mathrm{C}',
  degF: '{}^{\\circ}\\mathrm{F}',
  '°F': '{}^{\\circ}\\mathrm{F}',
  deg: '{}^{\\circ}',
  '°': '{}^{\\circ}',
};

const recta = (t: string): string => (t ? `\\mathrm{${texEscapa(t)}}` : '');

function parte(t: string): string {
  if (/^[/()^]$/.test(t)) return t;
  if (Object.hasOwn(FIJAS, t)) return FIJAS[t]!;
  if (/^-?\d/.test(t)) return `{${t}}`;
  const ohm = /^(.*)(?:ohm|Ω|\u2126)$/su.exec(t);
  if (ohm) return `${/^[µμu]$/.test(ohm[1]!) ? '\\mu' : recta(ohm[1]!)}\\Omega`;
  // «u» alone is the unit of atomic masses
  if (/^[µμ]/.test(t) || (t.length > 1 && t.startsWith('u') && isUnit(t) && isUnit(t.slice(1)))) {
    return `\\mu${recta(t.slice(1))}`;
  }
  return recta(t);
}

/** A unit as somebody typed it, for formulas: "m/s^2", "uF", "°C". */
export const unidadATex = (unidad: string | null | undefined): string =>
  (unidad ?? '').replace(/\s/g, '').split(PARTES).filter(Boolean).map(parte).join('');
