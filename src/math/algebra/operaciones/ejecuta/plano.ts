import type { TrazoGrafica, VistaGrafica } from '../../../../core/ajenos';
import { coma } from '../../../../core/comun/texto';
import { nombreTecleado } from '../../../../core/escritura';
import { exacto } from './escribe';

type Trazo = Partial<TrazoGrafica>;

/** What is seen at each side of a lone point. */
const ALREDEDOR = 5;

/** The window over an interval, with a part of it at each side; its height follows the curves. */
export function ventana(a: number, b: number, margen = 0.35): Partial<VistaGrafica> | undefined {
  if (!Number.isFinite(a) || !Number.isFinite(b)) return undefined;
  const [menor, mayor] = a <= b ? [a, b] : [b, a];
  const ancho = mayor - menor;
  const m = ancho > 1e-9 * Math.max(Math.abs(a), Math.abs(b)) ? ancho * margen : ALREDEDOR;
  return { x0: menor - m, x1: mayor + m, auto: true };
}

/** y = f(variable) */
export const curva = (expr: string, variable: string, mas: Trazo = {}): Trazo => ({
  tipo: 'fx',
  expr,
  variable,
  label: `f(${variable})`,
  grosor: 2.4,
  ...mas,
});

/** A vertical line with its caption. */
export const marca = (x: number, label: string, mas: Trazo = {}): Trazo => ({
  tipo: 'vline',
  expr: exacto(x),
  label: nombreTecleado(coma(label)),
  color: '#dc2626',
  style: 'dash',
  grosor: 1.6,
  ...mas,
});
