import { esHueco, esProducto } from './atomos';
import { dejaFraccion } from './denominador';
import { type Campo, nucleo } from './nucleo';
import { reemplaza } from './trozos';

/** A unit that was chosen with its stroke on the line, «m/s²», as far as the caret or the sign of a product. */
const ELEGIDA = /^(?:\\mathrm\{[^{}]*\}|\^(?:\d|\{-?\d+\})|\\cdot(?![a-zA-Z])\s*|[/()])+$/;

/** «m/s²» drawn as a fraction; null for what is no such unit. */
function comoFraccion(latex: string): string | null {
  if (!ELEGIDA.test(latex)) return null;
  const [arriba = '', ...abajo] = latex
    .replace(/\\mathrm\{([^{}]*)\}/g, (_, dentro: string) => `\\mathrm{${dentro.replace('/', '}/\\mathrm{')}}`)
    .split('/');
  if (abajo.length !== 1) return null;
  return `\\frac{${arriba}}{${abajo[0]!.replace(/\\mathrm\{\((.*)\)\}$/, '\\mathrm{$1}').replace(/^\((.*)\)$/, '$1')}}`;
}

/**
 * Before what goes on behind the unit m/s² of a key, «10 m/s² t»: on one line the t would stand below the stroke too, so
 * the unit becomes a fraction.
 */
export function alzaUnidad(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const atomo = modelo?.at(mf.position);
  if (!modelo || !atomo) return;
  const conSigno = esProducto(atomo) && !atomo.style.variantStyle;
  const ultimo = conSigno ? atomo.leftSibling! : atomo;
  const hueco = atomo.siblings.slice(0, atomo.siblings.indexOf(ultimo)).findLast(esHueco);
  if (!hueco) return;
  const [desde, hasta] = [modelo.offsetOf(hueco), modelo.offsetOf(ultimo)];
  const fraccion = comoFraccion(modelo.getValue([desde, hasta], 'latex'));
  if (!fraccion) return;
  reemplaza(mf, desde, hasta, fraccion);
  dejaFraccion(mf);
  if (conSigno) mf.position++;
}
