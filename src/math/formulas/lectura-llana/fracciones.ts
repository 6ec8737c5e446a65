import { cocienteDe } from '../../../core/unidades/de-libro';

const NUMERO = String.raw`\d+(?:[.,]\d+)?`;
const PARENTESIS = String.raw`\((?:[^()]|\([^()]*\))*\)`;
/** The 2 of 1/2x, and the 2^k of 1/2^k (x + 1), which is no coefficient for a power. */
const DIVISOR = String.raw`${NUMERO}(?:\^-?(?:\d+|\p{L}[\p{L}\d_]*|${PARENTESIS})|[²³])?`;
const DETRAS = String.raw`(?:${PARENTESIS}|[\p{L}_²³√]|\^-?(?:\d+|\p{L}|${PARENTESIS})|(?<=[\p{L}_])\d)+`;
/** «1/2x», «5/9(x-32)», «x/2(x+1)»; «100 m/20s» has a unit before the stroke, and 1/2π stands in laws. */
const COEFICIENTE = new RegExp(
  String.raw`(?<![\p{L}\d_.,^/)²³]\s*)(${NUMERO}|\p{L}(?=\/${NUMERO}\())\/(${DIVISOR})(?![\d.,^²³]|(?<=(?<!\d)1\/[24])(?:π|pi))(${DETRAS})`,
  'u',
);

/** «x^1/2»: nobody writes an exponent 1 for itself. */
const ELEVADO = new RegExp(String.raw`(${PARENTESIS}|[\p{L}\d_.,]+)\^1\/(\d+)(?![\p{L}\d(])`, 'u');

const UNIDAD = String.raw`[\p{L}°º]+(?:\^?\d|[²³])?`;
const POR = String.raw`\s*[·*]\s*${UNIDAD}`;
const COCIENTE = new RegExp(`(?<=\\d\\s*)(${UNIDAD}(?:${POR})*)/(${UNIDAD})((?:${POR})+)`, 'gu');
const FACTOR = new RegExp(POR, 'gu');

const unidades = (texto: string): string[] =>
  texto.split(/[\s·*]+/).flatMap((u) => (u ? u.replace('²', '^2').replace('³', '^3') : []));

/** «4180 J/kg*K»: books write J/(kg·K) so, and a plain text is read from left to right. */
function avisoDeDenominador(texto: string): string | undefined {
  for (const [, arriba = '', abajo = '', detras = ''] of texto.matchAll(COCIENTE)) {
    const factores = detras.match(FACTOR)!;
    const debajo = factores
      .map((_, i) => factores.slice(0, factores.length - i).join(''))
      .find((mas) => cocienteDe(unidades(arriba), unidades(abajo), unidades(mas)) === 'de-libro');
    if (debajo)
      return `En «${arriba}/${abajo}${debajo}» solo divide ${abajo}. Si divide todo lo que va detrás de la barra, escribe ${arriba}/(${abajo}${debajo}).`;
  }
  return undefined;
}

/**
 * How a fraction of a plain text was read that took with it what stands behind its number, or left its exponent or a unit.
 */
export function avisoDeFraccion(texto: string): string | undefined {
  const [todo, a, b, detras] = COEFICIENTE.exec(texto) ?? [];
  if (todo)
    return `«${todo}» se leyó como ${a}/(${b}${detras}). Si «${detras}» multiplica a la fracción, escribe (${a}/${b})·${detras}.`;
  const [raiz, base, n] = ELEVADO.exec(texto) ?? [];
  if (raiz) return `«${raiz}» se leyó como (${base}^1)/${n}. Para elevar a la fracción escribe ${base}^(1/${n}).`;
  return avisoDeDenominador(texto);
}
