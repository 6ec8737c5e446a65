import { Evaluator } from '../../../core/evaluador';
import { isQuantity } from '../../../core/evaluador/valores';
import type { Quantity } from '../../../core/unidades/tipos';
import { argumento } from '../../../math/formulas/latex/lectores';
import { textoLlano } from '../a-texto';
import type { EstadoFormula } from '../vista';
import { BASE } from './cociente';
import type { Duda, Lee } from './lecturas';
import { loMide } from './letras-de-libro';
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
  const mide = ({ dim }: Quantity): boolean => !nombre || loMide(nombre, dim) !== false;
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

const DESVIACION = /^(?:\\sigma|[sS])(?:_(?:\w|\{\w+\}))?\s*(?:=|\\coloneq)\s*$/;
const MENOS_CUADRADO = new RegExp(String.raw`^(-(?:${BASE}|\\[a-z]+)\s*\^2)?(?=\s*(?:=|$))`);

/** «σ = √(1·4+4·6)/20−2,4²»: the variance is below the root whole, and no square is taken from the root of a sum. */
function raizDeVarianza(latex: string): Duda[] | null {
  const desde = latex.indexOf('\\frac{\\sqrt{');
  const antes = latex.slice(0, desde);
  if (desde < 0 || !/(?:^|=|\\coloneq)\s*$/.test(antes)) return null;
  const arriba = argumento(latex, desde + 5);
  const abajo = argumento(latex, arriba.fin);
  const suma = argumento(arriba.txt, 5);
  // what was typed in parentheses keeps them
  const dentro = suma.txt.replace(/^\\left\((.*)\\right\)$/s, '$1');
  const [detras, resta = ''] = MENOS_CUADRADO.exec(latex.slice(abajo.fin)) ?? [];
  const entero =
    suma.fin === arriba.txt.length && corta(dentro, /^[+-]$/).length > 1 && /^(?:\d+|[nN])$/.test(abajo.txt);
  if (detras === undefined || !entero || (!resta && (!DESVIACION.test(antes) || abajo.txt === '2'))) return null;
  const otro = `${antes}\\sqrt{\\frac{${suma.txt}}{${abajo.txt}}${resta}}${latex.slice(abajo.fin + resta.length)}`;
  const otra = { boton: 'Es la raíz de todo', latex: otro, ayuda: 'Pone debajo de la raíz lo que la sigue' };
  return [{ aviso: 'La raíz es solo de la suma, como está dibujada.', aLaVista: true, otra }];
}

/** «√3/2», the sine of 60°, and «√x/x», where the stroke stayed under the root. */
export function raizLarga({ latex, lastResult }: EstadoFormula): Duda[] | null {
  const [escrito, a, b, c, d] = lastResult?.error ? [] : (DE_ANGULO.exec(latex) ?? SOBRE_SI.exec(latex) ?? []);
  if (!escrito) return lastResult?.error ? null : raizDeVarianza(latex);
  const [n, m] = [a ?? c, textoLlano(b ?? d!)];
  const otro = latex.replace(escrito, `\\frac{\\sqrt{${n}}}{${b ?? d}}`);
  const otra = { boton: `Es (√${n})/${m}`, latex: otro, ayuda: 'Deja debajo de la raíz solo el primer número' };
  return [{ aviso: `«√${n}/${m}» se leyó como la raíz de ${n}/${m}.`, otra }];
}
