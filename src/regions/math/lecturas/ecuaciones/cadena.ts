import { valueText } from '../../../../core/evaluador/muestra';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { dimEq } from '../../../../core/unidades/dimension';
import type { Quantity } from '../../../../core/unidades/tipos';
import { tieneDatos } from '../../definiciones/asigna';
import { daDatoNuevo } from '../../definiciones/por-su-ley';
import { resultadoAqui, type Sitio } from '../../definiciones/sitio';
import { lecturaEn } from '../lectura';
import { corta } from '../otra-lectura';
import { conSuUnidad, cuentaConResultado, lados, sinLetras, sinPasos, ultimosNumeros } from './pasos';

const NOMBRE = /^\s*((?:\\Delta\s*)?\\?[a-zA-Z]+\d*(?:(?<=[A-Z])\\degree\s*)?(?:_(?:\w|\{[^{}]*\}))?)\s*$/;

/** sin 30 may have been one of degrees, as the number behind it says. */
const DE_ANGULO = /\\(?:sin|cos|tan)(?![a-z])/;

/**
 * «v = e/t = 60» as a definition that goes on calculating, with the result that somebody has written behind it. Null where
 * that number says more than the calculation does, as in «Q = 2·4 = 8 J».
 */
export function conSuCuenta(latex: string, sitio: Sitio): string | null {
  const cuenta = cuentaConResultado(latex);
  if (cuenta === null) return null;
  const [cabeza = '', ...pasos] = lados(latex).map((l) => l.trim());
  const resultado = pasos.pop()!;
  const vale = (t: string): Valor | undefined => resultadoAqui(lecturaEn(sitio)(`${t}=`), sitio).value;
  const escrito = vale(resultado);
  // the law goes on following its data, its numbers do not
  const ley = pasos.find((p) => tieneDatos(p, sitio));
  for (const paso of ley === undefined ? [cuenta] : [ley, cuenta]) {
    const valor = vale(paso);
    if (!isQuantity(valor) || !isQuantity(escrito)) continue;
    const definida = `${cabeza}\\coloneq ${paso}=`;
    if (!dimEq(valor.dim, escrito.dim, true)) {
      // 60 behind 150 km/2,5 h lacks only its unit
      if (escrito.isDimensionless() && valueText(valor).split(' ')[0] === valueText(escrito)) return definida;
      continue;
    }
    const cerca = Math.abs(valor.si - escrito.si) <= 0.01 * Math.abs(valor.si);
    // a number with ° or % behind one without it is another thing, and no slip
    const seCompara = !escrito.isDimensionless() || (!escrito.unit && !valor.unit && !DE_ANGULO.test(paso));
    if (cerca || (seCompara && !daDatoNuevo(sitio))) return definida + resultado;
  }
  return null;
}

/**
 * «P = V·I = 230·5 = 1150 W», as on the blackboard: the numbers that were written last, else the law below the values of its
 * letters. Null when it is no chain, or holds nothing to calculate.
 */
export function sinCadena(latex: string, sitio: Sitio): string | null {
  const [cabeza = '', ...pasos] = latex.split(/\\coloneq|=/);
  const [, nombre] = NOMBRE.exec(cabeza) ?? [];
  const escritos = pasos.filter((p) => p.trim());
  if (!nombre || escritos.length < 2) return null;
  const conCuenta = conSuCuenta(latex, sitio);
  if (conCuenta) return conCuenta;
  const valor = ultimosNumeros(latex) ?? escritos.find((p) => tieneDatos(p, sitio));
  return valor ? `${nombre}\\coloneq ${conSuUnidad(nombre, escritos[0]!, valor.trim())}` : null;
}

/** «1/R = 1/6 + 1/3 = 0,5», «I = F·Δt = Δp»: the equation, without what was written behind it. */
export function sinUltimoLado(latex: string): string | null {
  const partes = corta(latex, /^=$/);
  const [cabeza = '', ley = '', ultimo = '', otro] = partes;
  if (otro !== undefined || partes.some((l) => !l.replace('=', '').trim()) || !ultimo) return null;
  return /[a-zA-Z]/.test(cabeza) && !/[<>;,:]|\\(?:to|coloneq|placeholder)/.test(latex.replaceAll('{,}', ''))
    ? cabeza + ley
    : null;
}

/** What the last two steps of «3·(2 + 5) − 4 = 3·7 + 4 =» come to, where both are plain numbers and differ by more than a rounding. */
export function pasosDistintos(latex: string, vale: (paso: string) => Valor | undefined): [Quantity, Quantity] | null {
  if (sinPasos(latex) === null) return null;
  const [a, b] = lados(latex)
    .filter((t) => /\d/.test(t))
    .slice(-2)
    .map((t) => (sinLetras(t) ? vale(`${t}=`) : undefined));
  if (!isQuantity(a) || !isQuantity(b)) return null;
  return Math.abs(a.si - b.si) > 0.01 * Math.max(Math.abs(a.si), Math.abs(b.si)) ? [a, b] : null;
}
