import { Evaluator } from '../../../core/evaluador';
import { isQuantity } from '../../../core/evaluador/valores';
import { puedeMedir } from '../../../core/unidades/de-ley';
import type { Quantity } from '../../../core/unidades/tipos';
import { textoLlano } from '../a-texto';
import type { EstadoFormula } from '../vista';
import type { Duda, Lee } from './lecturas';
import { corta } from './otra-lectura';

const DE_NUMERO = String.raw`\d|\{,\}|\.|\\cdot\s*`;
const NUMEROS = `(?:${DE_NUMERO})+`;
/** A root of plain numbers at the beginning of a term, behind its number or above its first stroke. */
const RAIZ = new RegExp(
  String.raw`^((?:${DE_NUMERO}|\\pi\s*)*)((?:\\frac\{)?)\\sqrt(?:\{(${NUMEROS})\}|(\d))([\s\S]+)$`,
);
/** «√100 W/4 Ω», «√0,5 m/(9,8 m/s²)»: its unit, over another quantity. */
const ENTRE_MEDIDA = /^(?:\\,)*[a-zA-Z]+\}\{(?:\\left\()?(?:\\frac\{)?\d/;
/** Behind it another quantity, «√2·9,8 m/s²·5 m», or several letters, «√2 g h». */
const SIGUE = /\\cdot\s*\d|^(?:\\,)*[a-zA-Z](?:_\w)?\\,(?:\\,)*[a-zA-Z](?:_\w)?(?:\\,|\s)*$/;

/** The same term, behind its sign, with all of it under the root; `siempre`, whatever follows the root. */
function entera(termino: string, siempre: boolean): string {
  const [signo = ''] = /^[+-]/.exec(termino) ?? [];
  const [, factor = '', raya = '', varios, uno, detras = ''] = RAIZ.exec(termino.slice(signo.length).trim()) ?? [];
  const esSuya = !factor && detras !== '' && (siempre || SIGUE.test(detras));
  return esSuya || ENTRE_MEDIDA.test(detras) ? `${signo}${factor}\\sqrt{${raya}${varios ?? uno}${detras}}` : termino;
}

/**
 * A blank ended the root of «√2 g h» before its letters, and nobody writes those behind a root of numbers. Nor is the v of
 * v = √2·g·h a speed then.
 */
export function raizCorta({ latex, lastResult, id, doc, _st }: EstadoFormula, lee: Lee): Duda[] | null {
  if (!latex.includes('\\sqrt') || !isQuantity(lastResult?.value)) return null;
  const nombre = _st?.type === 'define' ? _st.name : _st?.type === 'eval' ? _st.nombre : undefined;
  const mide = ({ dim }: Quantity): boolean => !nombre || puedeMedir(nombre, dim);
  const noMide = !mide(lastResult.value);
  const lados = latex.split(/(\\coloneq|=)/);
  const otro = lados
    .map((lado) =>
      corta(lado, /^[+-]$/)
        .map((termino) => entera(termino, noMide))
        .join(''),
    )
    .join('');
  const leida = otro === latex ? null : lee(otro);
  const ambito = id === undefined ? null : doc?.graph.scopeFor(id);
  const { value } = leida ? Evaluator.runStatement(leida, ambito ?? null) : {};
  // √(2·5) m has no half metres
  if (!isQuantity(value) || !value.dim.every(Number.isInteger) || (noMide && !mide(value))) return null;
  const otra = { boton: 'Es la raíz de todo', latex: otro, ayuda: 'Pone debajo de la raíz lo que la sigue' };
  return [{ aviso: 'La raíz acabó en el blanco, y lo que sigue la multiplica.', otra }];
}

const DE_ANGULO = /\\sqrt\{\\frac(?:([23])([23])|\{([23])\}\{([23])\})\}/;

const SOBRE_SI = /\\sqrt\{\\frac(?:([a-z])(\1)|\{([a-z])\}\{(\3(?:\^\d)?)\})\}/;

/** «√3/2», the sine of 60°, and «√x/x», where the stroke stayed under the root. */
export function raizLarga({ latex, lastResult }: EstadoFormula): Duda[] | null {
  const [escrito, a, b, c, d] = lastResult?.error ? [] : (DE_ANGULO.exec(latex) ?? SOBRE_SI.exec(latex) ?? []);
  if (!escrito) return null;
  const [n, m] = [a ?? c, textoLlano(b ?? d!)];
  const otro = latex.replace(escrito, `\\frac{\\sqrt{${n}}}{${b ?? d}}`);
  const otra = { boton: `Es (√${n})/${m}`, latex: otro, ayuda: 'Deja debajo de la raíz solo el primer número' };
  return [{ aviso: `«√${n}/${m}» se leyó como la raíz de ${n}/${m}.`, otra }];
}
