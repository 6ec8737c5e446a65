import { Complejos } from '../../math/algebra/complejos';
import { unComplejo } from '../../math/calculo/riemann/lectores';
import { LabRegion } from '../../regions/lab';
import type { Z } from './escribe';

/** What reading needs of a laboratory: the values of expressions, with the sheet's names. */
type Sitio = Pick<LabRegion, 'evalua'>;

const NUMERO = String.raw`\d+(?:[.,]\d+)?`;
/** No letter, digit or underscore follows. */
const FIN = String.raw`(?![\p{L}\d_])`;

const TRAS_UNIDAD = new RegExp(String.raw`(?<![\p{L}\d_])([ij])\s*[·*]\s*(${NUMERO})${FIN}`, 'gu');
const TRAS_CIFRA = new RegExp(String.raw`(\d)\s*[·*]\s*([ij])${FIN}`, 'gu');

/** i·4 is 4i, and so are 4·i and 4*i. */
const pliega = (t: string): string => t.replace(TRAS_UNIDAD, '$2$1').replace(TRAS_CIFRA, '$1$2');

const TERMINO = new RegExp(`^[+-]?(?:${NUMERO}[ij]?|[ij](?:${NUMERO})?)$`);

/** Whether a text is a sum of terms such as 3, -2i and 4,5j. */
function esBinomica(texto: string): boolean {
  const t = texto.replace(/\s/g, '').replace(/[−–]/g, '-');
  const terminos = t.match(/[+-]?[^+-]+/g) ?? [];
  return t !== '' && terminos.join('') === t && terminos.every((x) => TERMINO.test(x));
}

/** Where the bracket that opens at `i` ends. */
function cierre(t: string, i: number): number {
  for (let hondura = 0, k = i; k < t.length; k++) {
    if (t[k] === '(') hondura++;
    else if (t[k] === ')' && --hondura === 0) return k + 1;
  }
  return t.length;
}

const DIVISOR = new RegExp(String.raw`\s*(?:${NUMERO}|[\p{L}_][\p{L}\d_]*(?=[\s(])|(?=\())`, 'uy');
const UNIDAD = new RegExp(String.raw`\s*[ij]${FIN}`, 'uy');

/** The sheet reads 3/4i as 3/(4i); among complex numbers it is three quarters of i. */
function sueltaUnidades(t: string): string {
  let r = '';
  let desde = 0;
  for (let barra = t.indexOf('/'); barra >= 0; barra = t.indexOf('/', barra + 1)) {
    DIVISOR.lastIndex = barra + 1;
    if (!DIVISOR.test(t)) continue;
    const fin = t[DIVISOR.lastIndex] === '(' ? cierre(t, DIVISOR.lastIndex) : DIVISOR.lastIndex;
    UNIDAD.lastIndex = fin;
    if (!UNIDAD.test(t)) continue;
    r += `${t.slice(desde, fin)}*`;
    desde = fin;
  }
  return r + t.slice(desde);
}

/** e^i·pi/3 without parentheses, up to the end of the text or the next sum. */
const EXPONENTE = /(?<![\p{L}\d_])e\s*\^\s*([+\-−]?[^()+\-−]*[ij][^()+\-−]*)/gu;

const SUELTA = /(?<![\p{L}\d_])j(?![\p{L}\d_(])|(?<=\d)j(?![\p{L}\d_(])/gu;

/** What the sheet makes of a text: a name, r∠θ, r·e^(iθ), or an expression such as (1+i)^2. */
function deLaHoja(lab: Sitio, escrito: string): Z {
  const t = sueltaUnidades(escrito.replace(EXPONENTE, 'e^($1)'));
  const valor = (() => {
    try {
      return lab.evalua(t);
    } catch (error) {
      // engineers write j
      const conI = t.replace(SUELTA, 'i');
      if (conI === t) throw error;
      return lab.evalua(conI);
    }
  })();
  return 're' in valor ? { re: valor.re, im: valor.im } : Complejos.C(LabRegion.aNumero(valor));
}

/** An expression whose parts are worth telling apart: not a lone word, nor a number behind its i. */
const conPartes = (t: string): boolean => /[+\-−*·/^(∠]/.test(t) && !/\d\s*[ij]\d/.test(t);

/** A complex number as it is typed: 3+4i, 5∠53.13, 2e^(i·pi/3), or an expression of the sheet. */
export function leeComplejo(lab: Sitio, escrito: string): Z {
  const t = escrito.trim();
  const llano = pliega(t);
  const binomica = esBinomica(llano) ? unComplejo(llano) : null;
  let z: Z | null = binomica && Complejos.C(...binomica);
  try {
    z ??= deLaHoja(lab, t);
  } catch (error) {
    // which part has no value is worth more than that the whole has none
    if (conPartes(t)) throw error;
  }
  if (z && Number.isFinite(Complejos.modulo(z))) return Complejos.limpiaZ(z);
  throw new Error(
    /[ij]/.test(t)
      ? `«${t}» no es un número complejo: escribe la i al final de cada término (3+4i, no 3+4i5) o una expresión como (1+i)^2.`
      : `«${t}» no es un número complejo. Escribe a+bi (3+4i), r∠θ (5∠53.13), r·e^(iθ) (2e^(i·pi/3)) o un nombre de la hoja.`,
  );
}
