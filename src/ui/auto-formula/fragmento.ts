import { isUnit } from '../../core/unidades/lee';

/** A number with what the field writes between it and its unit. */
const TRAS_CIFRA = /\d(?:\\[,;: ]|\s)*$/;
/** Behind the "=" that asks for a result stands its unit. */
const TRAS_IGUAL = /=(?:\\[,;: ]|\s)*$/;
/** The letters of a subscript belong to the name before it, those of an upright group to a unit or a text. */
const EN_GRUPO = /(?:_|\\(?:mathrm|text|textrm|operatorname)\s*)\{[^{}]*$/;

/** The letters just before the caret that may be the beginning of a name; empty when there are none. */
export function trozoEscrito(antes: string): string {
  const [, barra, letras = ''] = /(\\?)([A-Za-z]+)$/.exec(antes) ?? [];
  if (barra || !letras || EN_GRUPO.test(antes)) return '';
  const delante = antes.slice(0, -letras.length);
  return (TRAS_CIFRA.test(delante) || TRAS_IGUAL.test(delante)) && isUnit(letras) ? '' : letras;
}
